/** What separately loaded bundles share through the global object. All of it starts absent. */
declare global {
  /** Kept by the sound service. */
  var isBgmMute: boolean | undefined;
  var isEffectMute: boolean | undefined;
  /** Testers are at work: the screen of a play offers to win at once. */
  var isDebug: boolean | undefined;
  /** Opens the testers' panel from the console, without code or switch. Releases for players don't have it. */
  var debugTest: { openPanel(): void } | undefined;
  /** The player's id on this host, once somebody has signed in. */
  var openid: string | undefined;
  /** The host's product-analytics client. */
  var analytics: import('./framework/Report.ts').Analytics | undefined;
  /** The log of the reporting service, to set its level in a device's console. */
  var Logger: import('./framework/lurnTT/Logger.ts').Logger | undefined;
  /** What the advert that brought the player added to the launch. */
  var ad_id: string | undefined;
  var video_id: string | undefined;
  var projectid: string | undefined;
  var promotionid: string | undefined;
  var mid1: string | undefined;
  var mid2: string | undefined;
  var mid3: string | undefined;
  var mid4: string | undefined;
  var mid5: string | undefined;
  var mid6: string | undefined;
  /** The bundle "level", once it has loaded. */
  var levelBundle: import('./engine/index.ts').Bundle | undefined;
  /** The level that waits out of sight: its prefab and its node. */
  var levelPrefab: import('./engine/index.ts').NodeData | undefined;
  var levelNode: import('./engine/index.ts').Node | undefined;
  /** Starts the level that waits out of sight, a frame after it is shown. */
  var levelReadyHandle: (() => void) | undefined;
  /** The step that the level on the screen is at. */
  var level_makingStep: number | undefined;
  /** The hint component enabled last. */
  var currentTipHelper: import('./levelscript/common/ZcTipHelper.ts').ZcTipHelper | undefined;

  /** Loaded art and sounds of all levels by address, and how many live levels hold each. */
  var ZezuzLevelBaseCaches: Map<string, { release(): void }> | undefined;
  var ZezuzLevelBaseAssetsDef: Map<string, number> | undefined;
  /** Levels loaded since the last release of art, and of sounds; the level loaded last. */
  var ZezuzLevelBaseReleaseAssetC: number | undefined;
  var ZezuzLevelBaseReleaseAudioC: number | undefined;
  var ZezuzLevelBaseReleaseAudioL: number | undefined;
}

export {};
