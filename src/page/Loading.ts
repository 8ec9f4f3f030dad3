import { bundle, clock, Graphics, instantiate, Label, machine, Node, type Scene, Sprite, type Timer, tween } from '../engine/index.ts';

/** Seen before any picture has come; as the page around it. */
const GROUND = 0xffd58f;
/** Seconds between two tries while the network is down. */
const PAUSE = 3;
/** Seconds that a part may take before the player is told that the network is slow. */
const PATIENCE = 10;

/** What the player sees while the game loads, with a bar that tells how far it is. The start doesn't wait for it. */
export class Loading {
  private readonly node = new Node('Loading');
  /** 0 to 1. */
  private reached = 0;
  private isOpening = false;
  private note: Node | null = null;
  private slow?: Timer;

  constructor(scene: Scene) {
    // above everything that is made ready behind it
    this.node.zIndex = 1;
    this.node.add(Graphics).rect({ x: -500, y: -1500, width: 1000, height: 3000 }, { fill: GROUND });
    scene.root.addChild(this.node);
  }

  reach(part: number): void {
    this.reached = part;
    this.note?.destroy();
    this.note = null;
    this.slow?.cancel();
    this.slow = clock.after(PATIENCE, () => this.tell());
    this.show();
  }

  async leave(): Promise<void> {
    this.slow?.cancel();
    await tween(this.node).to(0.2, { opacity: 0 }).start();
    this.node.destroy();
  }

  /** Kept when the player taps, or after a while. */
  async askToRetry(): Promise<void> {
    const note = this.tell();
    await Promise.race([new Promise<void>(tapped => note.once('touchend', tapped)), machine.wait(PAUSE)]);
  }

  /** The note stays until the next part is reached. Drawn here, so that it can be read when nothing could be loaded. */
  private tell(): Node {
    this.note ??= this.drawNote();
    return this.note;
  }

  private show(): void {
    const fill = this.node.find('Look/Track/Fill')?.get(Sprite);
    if (fill) void tween(fill).to(0.15, { fillRange: this.reached }).start();
    else void this.open();
  }

  private drawNote(): Node {
    const note = new Node('Retry');
    const text = new Node('Text');
    Object.assign(note, { y: -380, width: 520, height: 110 });
    note.add(Graphics).rect(note.box(), { fill: 0x3a2a1c, opacity: 0.88 }, 30);
    Object.assign(text, { width: 480, height: 60 });
    text.add(Label, { text: '网络异常，点击重试', size: 36 });
    note.addChild(text);
    note.on('touchend', () => machine.restart?.());
    this.node.addChild(note);
    return note;
  }

  private async open(): Promise<void> {
    if (this.isOpening) return;
    this.isOpening = true;
    try {
      const look = instantiate(await bundle('game').prefab('prefab/Loading'));
      if (!this.node.isValid) return;
      look.name = 'Look';
      this.node.insertChild(look, 0);
      this.show();
    } catch (error) {
      machine.failed(error);
    } finally {
      this.isOpening = false;
    }
  }
}
