import {
  distance,
  events,
  Label,
  type Node,
  type Point,
  type Rect,
  rectHolds,
  rectsMeet,
  registerComponent,
  stopTweens,
  type Touch,
  tween,
} from '../../engine/index.ts';
import { AUDIO_URL, LevelEvent } from '../common/LevelConstant.ts';
import { ZezuzLevelBase } from '../common/ZezuzLevelBase.ts';

/** "归位全部火锅料": every ingredient of the hot pot goes back to its spot on the board. */
export class Level22521 extends ZezuzLevelBase {
  static override readonly properties: readonly string[] = [...ZezuzLevelBase.properties, 'AllTime', 'dis', 'isRotation'];

  /** Seconds that the player has from the first touch on; 0: no limit. */
  AllTime = 60;
  /** A piece fits a spot when their anchors are nearer than this. */
  dis = 60;
  /** Filled spots turn a little. */
  isRotation = false;

  private spots: Node[] = [];
  private readonly filled = new Set<Node>();
  private readonly placed = new Set<Node>();
  /** The piece in the player's hand or in flight, and where it was picked up. */
  private currentNode: Node | null = null;
  private startPos: Point = { x: 0, y: 0 };
  private _curTouchId = -1;
  private maxZindex = 109;
  private isOpen = false;
  private lblTime: Label | null = null;

  override onLevelStart(): void {
    const { bg, root0, ro, touchArea } = this.dict;
    this.spots = root0.children.filter(spot => spot !== ro);
    for (const spot of this.spots) spot.opacity = 0;
    root0.active = bg.active = true;
    touchArea.on('touchstart', touch => this.pick(touch));
    touchArea.on('touchmove', touch => this.drag(touch));
    touchArea.on('touchend', touch => this.release(touch));
    touchArea.on('touchcancel', touch => this.release(touch));
    this.initCountDown();
  }

  override get isBusy(): boolean {
    return this.currentNode !== null;
  }

  private pick(touch: Touch): void {
    if (this.currentNode || this.isWon || this.isEnd) return;
    const pieces = [...this.dict.bg.children].reverse();
    const piece = pieces.find(one => !this.placed.has(one) && rectHolds(one.worldBox(), touch));
    if (!piece) return;
    piece.zIndex = ++this.maxZindex;
    this.currentNode = piece;
    this.startPos = piece.position;
    this._curTouchId = touch.id;
    this.startTime();
  }

  private drag(touch: Touch): void {
    if (touch.id !== this._curTouchId || !this.currentNode) return;
    this.currentNode.x += touch.dx;
    this.currentNode.y += touch.dy;
  }

  private async release(touch: Touch): Promise<void> {
    const piece = this.currentNode;
    if (touch.id !== this._curTouchId || !piece) return;
    this._curTouchId = -1;
    void this.playClickSound();
    const spot = this.isEnd ? undefined : this.spotFor(piece);
    if (spot) await this.moveToNode(piece, spot);
    else if (!this.isOverBoard(piece)) await tween(piece).to(0.2, this.startPos).start();
    this.currentNode = null;
    if (spot) await this.finish(spot);
  }

  private isOverBoard(piece: Node): boolean {
    return rectsMeet(piece.worldBox(), shrunk(this.dict.ro.worldBox(), 0.95));
  }

  /** A piece's name lists the spots that it fits. */
  private spotFor(piece: Node): Node | undefined {
    if (!this.isOverBoard(piece)) return undefined;
    const names = piece.name.split(',');
    const isNear = (spot: Node) => distance(spot.worldPosition, piece.worldPosition) < this.dis;
    return this.spots.find(spot => !this.filled.has(spot) && names.includes(spot.name) && isNear(spot));
  }

  /** The piece flies onto the spot, which appears in its stead. */
  private async moveToNode(piece: Node, spot: Node): Promise<void> {
    void this.playRemoteSound(AUDIO_URL.SUC);
    this.placed.add(piece);
    this.filled.add(spot);
    // the clocks stand from the last piece on, however long a message still shows
    if (this.isWon) events.emit(LevelEvent.levelEndEvent);
    await tween(piece).to(0.1, piece.parent!.toLocal(spot.worldPosition)).start();
    piece.active = false;
    spot.active = true;
    spot.opacity = 255;
    if (this.isRotation) void tween(spot).by(0.2, { angle: 30 }).start();
  }

  private async finish(spot: Node): Promise<void> {
    const isLast = this.isWon;
    const text = (this.record() as { cfg?: Record<string, string | string[]> } | undefined)?.cfg?.[spot.name];
    if (text) {
      void this.playLevelSound(spot.name);
      await this.showMsg([text].flat().join(','));
    }
    if (isLast) this.after(1.5, () => void this.playRight());
  }

  private async showMsg(text: string): Promise<void> {
    const { msg } = this.dict;
    stopTweens(msg);
    msg.child('text')!.need(Label).text = text;
    msg.active = true;
    msg.opacity = 0;
    await tween(msg).to(0.15, { opacity: 255 }).delay(3).to(0.15, { opacity: 0 }).start();
  }

  private get isWon(): boolean {
    return this.placed.size === this.dict.bg.children.length;
  }

  private initCountDown(): void {
    this.lblTime = this.node.child('lblTime')?.get(Label) ?? null;
    if (!this.lblTime) return;
    this.lblTime.node.active = this.hasCountDown;
    this.lblTime.text = String(this.AllTime);
  }

  private get hasCountDown(): boolean {
    return this.useCoundDown && this.AllTime > 0;
  }

  private startTime(): void {
    if (this.isOpen || !this.hasCountDown) return;
    this.isOpen = true;
    const timer = this.every(1, () => {
      if (this.isWon) return timer.cancel();
      this.AllTime--;
      if (this.AllTime >= 0) {
        if (this.lblTime) this.lblTime.text = String(this.AllTime);
        return;
      }
      timer.cancel();
      void this.playError();
    });
  }
}
registerComponent('Level-22521', Level22521);

const shrunk = ({ x, y, width, height }: Rect, part: number): Rect => ({
  x: x + (width * (1 - part)) / 2,
  y: y + (height * (1 - part)) / 2,
  width: width * part,
  height: height * part,
});
