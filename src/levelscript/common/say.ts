import { Label, type Node, stopTweens, tween } from '../../engine/index.ts';
import { popUp } from './popUp.ts';

/** Shows a speech bubble for so many seconds. A newer line cuts it short; its promise is kept all the same. */
export async function say(bubble: Node, text: string, seconds: number): Promise<void> {
  write(bubble, text);
  bubble.active = true;
  bubble.opacity = 0;
  const hide = () => {
    bubble.active = false;
  };
  await tween(bubble).to(0.15, { opacity: 255 }).delay(seconds).to(0.15, { opacity: 0 }).call(hide).start();
}

/** The same for a line that stays until the next one. */
export function tell(bubble: Node, text: string): void {
  write(bubble, text);
  bubble.opacity = 255;
  popUp(bubble);
}

function write(bubble: Node, text: string): void {
  stopTweens(bubble);
  bubble.scale = 1;
  bubble.child('text')!.need(Label).text = text;
}
