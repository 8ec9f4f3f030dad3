import { Label, machine, tween } from '../../../engine/index.ts';
import { popUp } from '../popUp.ts';
import { type Tip, ZcTipHelper } from '../ZcTipHelper.ts';
import { ZezuzLevelBase } from '../ZezuzLevelBase.ts';

/** From so many seconds on the level's own clock warns. */
const HURRY = 3;
const RED = 0xe8473c;

/** A level that is one puzzle: it is won when `solve` is over. */
export abstract class PuzzleLevel extends ZezuzLevelBase {
  static override readonly properties: readonly string[] = [...ZezuzLevelBase.properties, 'AllTime'];

  /** Seconds left on the level's own clock; 0 from the start on: it has none. */
  AllTime = 0;
  /** Below that the play is lost: 0 is shown for a second, or not at all. */
  protected readonly lastSecond: number = 0;
  /** Seconds for which the last tick is shown. */
  protected readonly tickTime: number = 1;
  private tipHelper: ZcTipHelper | null = null;
  private isTimed = false;

  /** Plays until the player has solved the puzzle. */
  protected abstract solve(): Promise<void>;
  /** For the hint button, in this order; the id of a hint is that of its piece. */
  protected get hints(): readonly Tip[] {
    return [];
  }
  /** What is still to be seen before the tick. The node `cheer` comes up by itself. */
  protected async finale(): Promise<void> {}

  override onLevelStart(): void {
    this.showTime();
  }

  override onLevelAssetsReady(): void {
    this.perform().catch(machine.failed);
  }

  override func_getTips(): string | null {
    return this.tipHelper?.show(1) ?? null;
  }
  func_getAnswer(): string | null {
    return this.tipHelper?.show(this.hints.length) ?? null;
  }
  /** What is said when a place is filled. Empty: its sound is heard, but nothing said. */
  protected remark(key: string): string | undefined {
    const { [key]: text } = (this.record() as { cfg?: Record<string, string | string[]> } | undefined)?.cfg ?? {};
    return text === undefined ? undefined : [text].flat().join('，');
  }

  /** The piece is where it belongs: its hint is done with. */
  deleteTip(key: string): void {
    this.tipHelper?.delete(key);
  }

  /** From now on the hints say only what the player did wrong first. */
  protected failTips(text: string): void {
    if (!this.tipHelper?.isFailTips) this.tipHelper?.setFailTips(text);
  }

  /** Starts the level's own clock, unless it runs already or the game has one for the whole play. */
  protected startTime(): void {
    if (this.isTimed || !this.hasTime) return;
    this.isTimed = true;
    const timer = this.every(1, () => {
      if (this.isRight) return timer.cancel();
      this.AllTime--;
      if (this.AllTime >= 0) this.showTime();
      if (this.AllTime >= this.lastSecond) return;
      timer.cancel();
      void this.playError();
    });
  }

  private get hasTime(): boolean {
    return this.useCoundDown && this.AllTime > 0;
  }

  private showTime(): void {
    const time = this.node.child('lblTime');
    if (!time) return;
    time.active = this.isTimed || this.hasTime;
    const label = time.need(Label);
    label.text = label.text.replace(/\d+/, String(this.AllTime));
    if (!this.isTimed || this.AllTime > HURRY) return;
    time.color = RED;
    void tween(time).to(0.3, { scale: 1.2 }).to(0.3, { scale: 1 }).start();
  }

  private async perform(): Promise<void> {
    if (this.hints.length) {
      this.tipHelper = this.node.add(ZcTipHelper);
      this.tipHelper.initWordTip(this.hints);
    }
    await this.solve();
    // the time may have run out while the last piece was flying
    if (!this.decide('right')) return;
    const { cheer, tickPlace } = this.dict;
    if (cheer) popUp(cheer);
    // the place for the tick grows with it
    await Promise.all([this.finale(), this.rest(0.3)]);
    await this.celebrate(tickPlace, this.tickTime);
  }
}
