import { clock, ease, Graphics, Label, Node, Scene, tween } from '../../engine/index.ts';
import { language } from '../language.ts';

const WIDTH = 620;

/** Short messages over everything. Drawn here, so that they can be read when nothing could be loaded. */
class Tips {
  private shown: Node | null = null;

  /** `time` in seconds; 1 means the longer standard time. A new message takes the place of the last one. */
  show(text: string, time = 0): void {
    this.shown?.destroy();
    const toast = draw('Tips', text);
    toast.opacity = 0;
    this.shown = toast;
    void tween(toast).to(0.15, { opacity: 255 }, ease.quadOut).start();
    clock.after(time > 1 ? time : time ? 3 : 1.5, () => void this.leave(toast));
  }

  /** Stays until it is destroyed. It can be read at once, also when the scene is about to stand still. */
  hold(text: string): Node {
    return draw('Waiting', text);
  }

  private async leave(toast: Node): Promise<void> {
    await tween(toast)
      .to(0.2, { opacity: 0, y: toast.y + 40 })
      .start();
    toast.destroy();
  }
}

function draw(name: string, text: string): Node {
  const words = language.t(text);
  const lines = Math.ceil([...words].length / 18);
  const message = new Node(name);
  const label = new Node('Text');
  // above the loading screen too
  Object.assign(message, { width: WIDTH, height: 50 + lines * 44, zIndex: 3 });
  message.add(Graphics).rect(message.box(), { fill: 0x3a2a1c, opacity: 0.88 }, 24);
  Object.assign(label, { width: WIDTH - 60, height: lines * 44 });
  label.add(Label, { text: words, size: 32, wrap: true });
  message.addChild(label);
  Scene.current.root.addChild(message);
  return message;
}

export const tips = new Tips();
