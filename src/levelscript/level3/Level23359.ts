import { Label, type Node, type Point, registerComponent, tween } from '../../engine/index.ts';
import { type CutName, Halves } from '../common/pieces/Halves.ts';
import { PuzzleLevel } from '../common/pieces/PuzzleLevel.ts';

/** "菜式名称配对": halves of dish names are swapped until every dish has its name. The id of a name is that of its picture. */
export class Level23359 extends PuzzleLevel {
  protected readonly names: readonly CutName[] = [
    { id: '14', left: '白切', right: '鸡' },
    { id: '2', left: '北京', right: '烤鸭' },
    { id: '3', left: '麻婆', right: '豆腐' },
    { id: '4', left: '小笼', right: '汤包' },
    { id: '5', left: '西湖', right: '醋鱼' },
    { id: '6', left: '扬州', right: '炒饭' },
    { id: '7', left: '兰州', right: '拉面' },
    { id: '8', left: '番茄', right: '炒蛋' },
    { id: '9', left: '四喜', right: '丸子' },
    { id: '10', left: '冰糖', right: '葫芦' },
    { id: '11', left: '重庆', right: '火锅' },
    { id: '12', left: '宫保', right: '鸡丁' },
    { id: '13', left: '东坡', right: '肘子' },
    { id: '15', left: '油焖', right: '大虾' },
    { id: '16', left: '煎饼', right: '果子' },
  ];
  /** How near a half must come to another one to trade places. */
  protected readonly minDistance: number = 80;
  /** Whether a half can be laid on a dish that has its name. */
  protected readonly reuses: boolean = true;

  protected override get hints() {
    return this.names.map(({ id, left, right }) => ({ id, tips: `${left}—${right}` }));
  }

  protected placeOf(i: number): Point {
    return { x: 234 * (i % 3) - 240, y: 385 - 195 * Math.floor(i / 3) };
  }

  protected override async solve(): Promise<void> {
    const { names, minDistance: snap, reuses } = this;
    await new Halves(this, {
      names,
      block: this.dict.itemNode,
      places: names.map((_, i) => this.placeOf(i)),
      snap,
      reuses,
      joined: (id, block) => this.serve(names.find(name => name.id === id)!, block),
    }).play();
    // the tick comes in its place
    this.dict.rule.active = false;
  }

  protected override finale(): Promise<void> {
    return this.rest(0.3);
  }

  /** A tag with the whole name takes the place of the block. */
  private serve({ id, left, right }: CutName, block: Node): void {
    const { cai, doneNode, [id]: picture } = this.dict;
    const tag = doneNode.clone();
    cai.addChild(tag);
    tag.worldPosition = block.worldPosition;
    const [first, second] = ['lbDoneLeftName', 'lbDoneRightName'].map(label => tag.child(label)!.need(Label));
    first.text = left;
    second.text = right;
    // the name stands in the middle, however long its halves are
    first.node.x = second.node.x = ((left.length - right.length) * first.size) / 2;
    tag.insertChild(picture, 0);
    picture.position = { x: 0, y: 0 };
    picture.opacity = 0;
    tag.active = picture.active = true;
    void this.unveil(tag, picture);
  }

  protected async unveil(_tag: Node, picture: Node): Promise<void> {
    await tween(picture).delay(0.3).to(0.5, { opacity: 255 }).start();
  }
}
registerComponent('Level-23359', Level23359);
