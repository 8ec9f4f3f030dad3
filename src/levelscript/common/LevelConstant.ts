import { GameEvent } from '../../levelEvents.ts';

export { LevelEvent } from '../../levelEvents.ts';

/** Set by the build (`define`), e.g. "https://cdn.example.org/". Without it the assets lie beside the page; hosts without a page need it. */
declare const ASSET_SERVER: string | undefined;

/** Remote asset root, ends with "/". */
export const domain = `${typeof ASSET_SERVER === 'string' ? ASSET_SERVER : ''}qv_webview/zezuz_level_asset_depository/`;

/** Set by builds that put the pictures of each level into one file. */
declare const IS_PACKED: boolean | undefined;
export const isPacked = typeof IS_PACKED === 'boolean' && IS_PACKED;

/** Stands before a path in place of `domain` to mark it as local. */
export const domain_local = 'local://';

/** Bundle that holds the level art and sounds. Empty: they come from `domain`. */
export const ASSET_LOCAL_BUNDLE: string = '';

/** Common sounds, as paths below `domain`. */
export const AUDIO_URL = {
  CLICK: 'audio/common/click.mp3',
  RIGHT: 'audio/common/right.mp3',
  ERROR: 'audio/common/error.mp3',
  BOBO: 'audio/common/bobo.mp3',
  HANDCLAP: 'audio/common/handclap.mp3',
  HIT: 'audio/common/hit.mp3',
  FIGHT: 'audio/common/fight.mp3',
  BALL_COLLIDE: 'audio/common/ball_collide.mp3',
  PULLDOWN_WOOD: 'audio/common/pulldown_wood.mp3',
  XIU: 'audio/common/xiu.mp3',
  SUC: 'audio/common/suc.mp3',
  STAR: 'audio/common/star.mp3',
  MIX: 'audio/common/mix.mp3',
  DANGER: 'audio/common/danger.mp3',
  SHUTTER_SOUND: 'audio/common/shutter_sound.mp3',
  BALLON_BOOM: 'audio/common/ballon_boom.mp3',
  FIREWORK: 'audio/common/firework.mp3',
  LIGHTNINGSTROKE: 'audio/common/leiji.mp3',
  ELIMINATE: 'audio/common/eliminate.mp3',
  BOOM: 'audio/common/boom.mp3',
  BOX: 'audio/common/box.mp3',
  JUMPSCARE: 'audio/common/jumpscare.mp3',
  SLAPFACE: 'audio/common/slapface.mp3',
  COLLISION: 'audio/common/collision.mp3',
  SMOKE: 'audio/common/smoke.mp3',
  Door: 'audio/common/door.mp3',
  GLASS_BREAK: 'audio/common/glass_break.mp3',
  GIRL_CRY: 'audio/common/girl_cry.mp3',
  DROP: 'audio/common/drop.mp3',
  PAGE: 'audio/common/page.mp3',
  SCRATCH: 'audio/common/scratch.mp3',
  BGM: 'audio/common/bgm.mp3',
  BGM2: 'audio/common/bgm2.mp3',
  BGM3: 'audio/common/bgm3.mp3',
  BGM4: 'audio/common/bgm4.mp3',
  BGM5: 'audio/common/bgm5.mp3',
  BGM6: 'audio/common/bgm6.mp3',
  BGM7: 'audio/common/bgm7.mp3',
  BGM8: 'audio/common/bgm8.mp3',
  BGM9: 'audio/common/bgm9.mp3',
} as const;

/** what levels and the game tell each other on the global event target. */
export const LEVEL_EVENT = {
  GAME_HIDEBG: 'game_hideBg',
  GAME_SHOWBG: 'game_showBg',
  GAME_CHANGEBG: 'game_changeBg',
  GAME_ASSET_DOWNDOWN_FAIL: 'game_asset_download_fail',
  REWARDVIDEO: 'rewardVideo',
  QERM_OPEN_INPUTBOX: 'qerm_openInputBox',
  ...GameEvent,
  GAME_SHOWTIPBTN: 'game_showTipBtn',
  GAME_HIDETIPBTN: 'game_hideTipBtn',
  GAME_RESHOWTIPBTNVIDEOICON: 'game_reShowTipBtnVideoIcon',
} as const;
