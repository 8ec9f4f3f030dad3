import { type Node, tween } from '../../engine/index.ts';
import { write } from './write.ts';

const WIDTH = 710;
/** Letters in a line of a hint, and its height. */
const LINE = 17;
const LINE_HEIGHT = 42;

/** Unrolls a strip with a text that fits it. */
export async function unroll(strip: Node, label: Node, text: string): Promise<void> {
  // a still longer text is written smaller
  const lines = Math.min(4, Math.max(2, Math.ceil(text.length / LINE)));
  label.active = false;
  label.height = lines * LINE_HEIGHT;
  strip.height = label.height + 28;
  write(label, text);
  strip.width = 0;
  strip.active = true;
  await tween(strip).to(0.3, { width: WIDTH }).start();
  label.active = true;
}
