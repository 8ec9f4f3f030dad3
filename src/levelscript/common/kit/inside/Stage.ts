import { clock, type Node, type Timer } from '../../../../engine/index.ts';
import { isHalted } from '../../halt.ts';
import { ZezuzLevelBase } from '../../ZezuzLevelBase.ts';
import { fillIn } from '../names.ts';
import type { At, Name, Sound } from '../Plan.ts';

/** A level whose nodes are found by the names of its plan. */
export abstract class Stage extends ZezuzLevelBase {
  /** The node of a label or path, with the touched box's number and count filled in. */
  nodeOf(name: Name, at?: At): Node {
    const found = this.findNode(name, at);
    if (!found) throw new Error(`Level ${this.levelID} has no node "${fillIn(name, at)}": mend its prefab or its plan`);
    return found;
  }

  findNode(name: Name, at?: At): Node | undefined {
    const [label, ...way] = fillIn(name, at).split('/');
    return way.reduce<Node | undefined>((node, part) => node?.child(part) ?? node?.children[Number(part)], this.dict[label]);
  }

  /** Runs once a frame, with the passed time in sixtieths of a second, until it answers true. It stands still while the game halts the play. */
  eachFrame(step: (frames: number) => boolean): Promise<void> {
    return new Promise(resolve => {
      let before = clock.now;
      const timer: Timer = this.every(0, () => {
        const frames = (clock.now - before) * 60;
        before = clock.now;
        if (isHalted() || !step(frames)) return;
        timer.cancel();
        resolve();
      });
    });
  }

  /** A sound that repeats until the returned function runs. */
  hum(sound: Sound): () => void {
    void this.playLevelSound(sound, true);
    return () => this.stopLevelSound(sound);
  }
}
