/** The popups by themselves, over a picture of the game, for the walk through them in popups.ts. */
import * as engine from '../../src/engine/index.ts';
import * as framework from '../../src/framework/index.ts';
import '../../src/game/popups/index.ts';
import { openScreen, run } from '../../src/view/Screen.ts';

const screen = await openScreen(document.querySelector('canvas')!);
framework.platform.init();
run(screen);
const ground = Object.assign(new engine.Node('Ground'), { width: 750, height: 2000, color: 0xf3c98b });
ground.add(engine.Graphics).rect(ground.box());
screen.scene.root.addChild(ground);
Object.assign(globalThis, { game: { engine, ...framework, scene: screen.scene } });
