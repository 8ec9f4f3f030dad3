import type { Node } from '../../src/engine/index.ts';
import { lookAlike } from '../../src/levelscript/common/kit/looks.ts';
import { Sign } from '../../src/levelscript/common/kit/signs.ts';

/** What the game itself tells the player: its hand, ticks, panel and chevrons, and texts that a picture would cut through. */
export function guidesIn(root: Node): Node[] {
  const all = [...root.all()];
  const guides = all.filter(node => /guide|rightMark|stepDone/i.test(node.name));
  const isGuide = (node: Node) =>
    node instanceof Sign ||
    /_bubble$|^lblTitle$|^cutTips|warm|warn/i.test(node.name) ||
    guides.some(guide => guide === node || lookAlike([node], [guide]));
  return all.filter(node => node.active && isGuide(node));
}
