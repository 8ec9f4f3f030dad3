import { bundle, machine, type Scene } from '../engine/index.ts';
import { askForConsent, needsConsent } from './consent.ts';
import { Loading } from './Loading.ts';

/** Put in by the build. */
declare const FOR_TESTERS: boolean;
declare const ASSET_SERVER: string | undefined;

/** They grow with each level, so they lie where level art does: packages of mini-game hosts have room for 4 MB. */
const REMOTE_BUNDLES = ['hints', 'level'];

/** The parts of the game, each in a file of its own, in the order in which they load. */
export interface Parts {
  framework(): Promise<unknown>;
  game(): Promise<typeof import('../game/index.ts')>;
  levels(): Promise<typeof import('../levelscript/common/playLevel.ts')>;
  /** A pack with all that is shown first. */
  firstFiles?: string;
  /** Where the game lies in a page. */
  restart?(leaving?: () => void): Promise<void>;
}

const STAGES = 7;
/** Seconds that the first files may take together, until each is asked for by itself. */
const PATIENCE = 2;

/** Loads the game behind a loading screen. The first screen takes touches while that still fades. */
export async function start(scene: Scene, parts: Parts): Promise<void> {
  machine.restart = parts.restart;
  const loading = new Loading(scene);
  let stage = 0;
  const next = () => loading.reach(++stage / STAGES);
  /** One more try by itself, then the player is told. */
  const load = async <T>(part: () => Promise<T>): Promise<T> => {
    for (let tries = 1; ; tries++) {
      try {
        return await part();
      } catch (error) {
        machine.failed(error);
        if (tries > 1) await loading.askToRetry();
      }
    }
  };

  if (parts.firstFiles) await Promise.race([machine.files.pack?.(parts.firstFiles).catch(machine.failed), machine.wait(PATIENCE)]);
  next();
  if (needsConsent()) await load(() => askForConsent(scene));
  next();
  await load(parts.framework);
  next();
  const { game, parking } = await load(parts.game);
  next();
  const greeting = game.start();
  const { preloadLevel } = await load(parts.levels);
  parking.make = preloadLevel;
  globalThis.levelBundle = bundle('level');
  if (typeof ASSET_SERVER === 'string') for (const name of REMOTE_BUNDLES) bundle(name).root = ASSET_SERVER;
  next();
  await greeting;
  next();
  if (FOR_TESTERS) (await import('../game/popups/Debug.ts')).listenForCodes(scene);
  await game.showFirst();
  next();
  void loading.leave();
}
