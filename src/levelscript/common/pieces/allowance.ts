import { Label, type Node, tween } from '../../../engine/index.ts';

/** For `wrong` of a board: the label tells how many wrong drops the player has left, and without any the play is lost. */
export function allowance(label: Node, drops: number, lose: () => unknown): () => void {
  const text = label.need(Label);
  const tell = (left: number) => {
    text.text = `剩余错误次数:${left}`;
  };
  let left = drops;
  tell(left);
  return () => {
    tell(--left);
    void tween(label).to(0.1, { scale: 1.25 }).to(0.2, { scale: 1 }).start();
    if (!left) lose();
  };
}
