import { Label, type Node, stopTweens, tween } from '../../../engine/index.ts';

/** Shows a speech bubble for so many seconds. A newer line cuts it short; its promise is kept all the same. */
export async function say(bubble: Node, text: string, seconds: number): Promise<void> {
  stopTweens(bubble);
  bubble.child('text')!.need(Label).text = text;
  bubble.active = true;
  bubble.opacity = 0;
  await tween(bubble).to(0.15, { opacity: 255 }).delay(seconds).to(0.15, { opacity: 0 }).start();
}
