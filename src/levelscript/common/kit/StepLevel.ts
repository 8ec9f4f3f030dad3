import { centreOf, events, machine, type Node, rectHolds, Scene } from '../../../engine/index.ts';
import { Snapshot } from '../Snapshot.ts';
import { gestureOf, moreThan } from './gestures.ts';
import { Homes, isFlying } from './Homes.ts';
import { Beats } from './inside/Beats.ts';
import { Fingers } from './inside/Fingers.ts';
import { Guide, type OpenMove } from './inside/Guide.ts';
import { isPlayed } from './inside/moves.ts';
import { Results, type Uses, usesOf } from './inside/Results.ts';
import { Stage } from './inside/Stage.ts';
import { TextHints } from './inside/TextHints.ts';
import { type Fact, Ledger, type MadeMove } from './Ledger.ts';
import { picturesIn } from './looks.ts';
import { eachName, holderOf, stepOf } from './names.ts';
import type { At, Beat, Name, Plan, PlanLevel, PlanMove, PlanScene, Reach, Sound } from './Plan.ts';
import { post } from './signs.ts';
import { type Row, readSteps, type StepRecord } from './steps.ts';
import { atRest, type Hands } from './TouchFollower.ts';

const USUAL_SWIPE = moreThan(30);

/**
 * A level that is played from a plan: scene after scene, each a list of moves whose results are played as beats.
 *
 * The way of a touch: `Fingers` finds out which move it is. A right one comes to `accept`, which writes it into the ledger and plays
 * its result. Then the next boxes have their turn (`refreshMoves`), what came too early is judged again, and the scene ends when
 * nothing is left to do. A wrong one comes to `reject`.
 */
export abstract class StepLevel extends Stage implements PlanLevel {
  abstract readonly plan: Plan;

  /** What happened so far. */
  ledger!: Ledger;
  homes!: Homes;
  /** A scene that slides in. Nobody can aim yet: what is dropped lies there until it is over. */
  slide?: Promise<void>;
  readonly guide = new Guide(this);
  private readonly fingers = new Fingers(this);
  private readonly results = new Results();
  private beats!: Beats;
  private textHints!: TextHints;
  private sounds = new Map<Name, Sound>();
  private readonly saved = new Map<Node, Snapshot>();
  /** Moves whose `miss` plays now. */
  private readonly missed = new Set<PlanMove>();
  /** The one on the screen. */
  private scene: PlanScene = {};
  private sceneOver = () => {};
  private begun = false;

  override onLevelLoad(): void {
    const { plan } = this;
    this.homes = new Homes(plan.speed ?? 1000);
    this.beats = new Beats(this, plan.fade ?? 0.25);
    this.ledger = new Ledger(
      readSteps(
        plan.scenes.flatMap(scene => scene.moves ?? []),
        this.touchList,
      ),
    );
    this.textHints = new TextHints(this.ledger.rows, this.touchList);
    this.sounds = new Map(Object.entries(plan.effectDict ?? {}).flatMap(([boxes, sound]) => eachName(boxes).map(box => [box, sound])));
  }

  override onLevelImportantReady(): void {
    this.begin();
  }
  /** A level without important assets starts when all are there. */
  override onLevelAssetsReady(): void {
    this.begin();
  }

  override onLevelDisable(): void {
    for (const node of [Scene.current.root, ...Object.values(this.dict)]) this.fingers.ignore(node);
    this.stopLevelAllSound();
  }

  /** Some touches would have to wait. */
  override get isBusy(): boolean {
    return this.isClosed || this.results.holdUp('all');
  }
  /** All touches wait. */
  private get isClosed(): boolean {
    return super.isBusy;
  }
  override busy(): () => void {
    const free = super.busy();
    return () => {
      free();
      this.fingers.judgeEarly();
    };
  }

  get swipe(): Reach {
    return this.plan.swipe ?? USUAL_SWIPE;
  }

  // Scenes

  private begin(): void {
    if (this.begun) return;
    this.begun = true;
    this.textHints.start(this.node);
    this.fingers.watch(Scene.current.root);
    this.every(0.2, () => this.guide.show());
    void this.perform().catch(machine.failed);
  }

  private async perform(): Promise<void> {
    const { scenes, tickRest = 0, endRest = 1 } = this.plan;
    let free = this.busy();
    this.level_makingStep = 1;
    if (this.dict.blackMask) await this.play([{ fadeOut: 'blackMask', for: 0.3 }]);
    for (const [i, scene] of scenes.entries()) {
      const isLast = i === scenes.length - 1;
      this.scene = scene;
      if (i && scene.hint !== false) this.level_makingStep++;
      for (const name of this.boxesNow()) this.homes.record(this.nodeOf(name));
      this.fingers.attend();
      this.guide.enter(scene);
      if (i) await this.changeScene(i);
      this.slide = undefined;
      this.node.scene?.touches.again();
      if (isLast) this.tell('lastScene');
      // what such a scene has to touch, its own code listens to
      if (!scene.moves) free();
      await this.play(scene.enter);
      free();
      this.refreshMoves();
      await new Promise<void>(resolve => {
        this.sceneOver = resolve;
        this.checkScene();
      });
      free = this.busy();
      this.guide.leave();
      for (const { step } of this.rowsNow()) this.textHints.drop(step);
      this.announceEnd();
      await this.play(scene.leave);
      if (scene.tick !== false) await this.showRightMark(scene.tick ?? `rightMarkSk${i + 1}`);
      if (!isLast) await this.rest(scene.tickRest ?? tickRest);
    }
    this.tell('lastTick');
    await this.rest(endRest);
    if (!this.isEnd) this.gameRight();
  }

  /** It takes touches already, which count as soon as it stands. */
  private changeScene(index: number): Promise<void> {
    const strip = this.dict.scenes ?? this.dict.scene;
    const [from, to] = [index, index + 1].map(n => this.nodeOf(`scene${n}`).x);
    const seam = Object.assign(post(), { x: (from + to) / 2 });
    strip.addChild(seam);
    this.slide = this.play([{ to: { [strip.name]: { x: -to } }, for: this.plan.slide ?? 0.5 }]).then(() => seam.destroy());
    return this.slide;
  }

  private checkScene(): void {
    if (!this.results.outcomes.length && this.ledger.areMade(this.rowsNow())) this.sceneOver();
  }

  private get scenesToCome(): PlanScene[] {
    const { scenes } = this.plan;
    return scenes.slice(scenes.indexOf(this.scene) + 1);
  }

  /**
   * With the last step the play is won: the game's clock stands from now on, however long the closing plays. What others can go on
   * beside may still ask for touches, such as food on the board, and is awaited.
   */
  private announceEnd(): void {
    const { rows } = this.ledger;
    const isOver = ({ step, move }: Row) => !step || move.optional || !move.alongside || this.isDone(step);
    const isLast = this.ledger.areMade(rows) && rows.every(isOver) && !this.scenesToCome.some(isPlayed);
    if (isLast && this.decide('right')) this.tell('lastStep');
  }

  private tell(moment: keyof NonNullable<Plan['tells']>): void {
    const { [moment]: event } = this.plan.tells ?? { lastStep: 'levelEndEvent' };
    if (event) events.emit(event);
  }

  // Moves

  /** The moves of the scene on the screen; with a box, those that it still makes. */
  rowsNow(box?: Name): Row[] {
    return this.ledger.rows.filter(
      row => this.scene.moves?.includes(row.move) && (!box || (row.boxes.includes(box) && !this.ledger.isSpent(row, box))),
    );
  }
  boxesNow(): Set<Name> {
    return new Set(this.rowsNow().flatMap(row => row.boxes));
  }

  /** The ledger as it will be when all that plays is over, and what waits for it is made; then these moves too. */
  soon(moves: readonly MadeMove[] = []): Ledger {
    return this.ledger.foresee(this.results.outcomes, [...this.fingers.early.moves, ...moves], this.rowsNow());
  }

  /**
   * The row whose turn it is for this box, once what waits is made; before its turn, the first that is still to come. What has no use
   * left is carried in vain.
   */
  nextRow(box: Name): Row | undefined {
    const rows = this.rowsNow(box);
    const soon = this.soon();
    return (
      rows.find(row => soon.isOpen(row)) ?? rows.find(row => this.ledger.isLeft(row)) ?? rows.find(row => gestureOf(row.move) === 'drop')
    );
  }

  /** Whether all these boxes can make their move one after the other, with nothing else in between. */
  canFollow({ move }: Row, boxes: Name[]): boolean {
    const made: MadeMove[] = [];
    return boxes.every(box => {
      const soon = this.soon(made);
      const row = this.rowsNow(box).find(each => String(each.move.on) === String(move.on) && soon.isOpen(each));
      if (row) made.push({ row, box });
      // what a condition says after a move, nobody knows yet
      return row && !row.move.when;
    });
  }

  /** Whether a move must wait for its turn, or for a result that needs the same things or is still at work on its box. */
  mustWait(move: MadeMove): boolean {
    const { row, box } = move;
    return this.isClosed || !this.ledger.isOpen(row) || this.results.workOn(box) || this.results.holdUp(this.usesOf(move));
  }

  /** The nodes that a move needs. */
  usesOf(move: MadeMove): Uses {
    const { row, box, target } = move;
    const { each = [], carry = [], on = [], alongside } = row.move;
    const result = this.ledger.isLast(row) ? this.resultOf(row) : [];
    const places = eachName(on).filter(name => !target || [target, target.parent].includes(this.nodeOf(holderOf(name))));
    return usesOf(this, alongside ? [] : [...each, ...result], this.atOf(move, this.ledger.made(row) + 1), [box, carry, places]);
  }

  /** @param made how many of these moves there were, with this one */
  atOf({ row, box, target, thing }: MadeMove, made: number): At {
    const nth = row.boxes.length > 1 && !thing ? row.boxes.indexOf(box) + 1 : made;
    return { box: thing ?? box, nth, made, on: target?.name };
  }

  /**
   * Writes an accepted move down and plays its result: its sound, its beats, and the end of the scene.
   * @param over runs before anything else that waits for the result
   */
  async accept(move: MadeMove, over = () => {}): Promise<void> {
    const { row, box } = move;
    const uses = this.usesOf(move);
    const outcome = this.ledger.outcomeOf(row);
    const last = this.ledger.isLast(row);
    const result = last ? this.resultOf(row) : [];
    this.learn(move);
    const at: At = { ...this.atOf(move, this.ledger.made(row)), last };
    let free = this.results.begin(row.move.alongside ? new Set() : uses, outcome, this.boxesAt(move));
    this.fingers.attend();
    if (last) this.textHints.drop(row.step);
    this.guide.progress(row);
    if (box && !row.move.quiet) this.playEffectOf(box, row.step);
    this.announceEnd();
    try {
      await this.play(row.move.each, at);
      if (last) {
        if (row.move.alongside) {
          free();
          free = this.results.begin(usesOf(this, result, at), outcome);
        }
        await this.play(result, { ...at, last: false });
        this.setPartState(row.step);
      }
    } finally {
      free();
    }
    over();
    this.refreshMoves();
    this.fingers.judgeEarly();
    this.checkScene();
  }

  /** What lies at the target of a move and could be carried away from there. */
  private boxesAt({ row, box, target }: MadeMove): Name[] {
    if (!target || row.move.alongside) return [];
    const place = centreOf(target.worldBox());
    return [...this.boxesNow()].filter(name => {
      const node = this.nodeOf(name);
      return name !== box && node.isShown && !this.homes.isLent(node) && rectHolds(node.worldBox(), place);
    });
  }

  /** Whether a box stays where it is: it is locked, something is done to it, or it is still being made. */
  isHeld(box: Name): boolean {
    return this.ledger.isLocked(box) || this.results.workOn(box) || this.beats.isComing(this.nodeOf(box));
  }

  private resultOf({ move, step }: Row): Beat[] {
    return move.result ?? this.usualResult(step);
  }

  /** What comes of a step whose move says nothing else. */
  usualResult(step: number): Beat[] {
    const has = (label: string) => (this.dict[label] ? label : []);
    return [{ fadeIn: has(`show_${step}`), fadeOut: has(`hide_${step}`) }];
  }

  /** Answers a move that can't be made, by the plan's own beats or by a shake of what was hit. */
  async reject(box: Name, move: PlanMove | undefined, hit: Node | undefined): Promise<void> {
    if (!move?.miss) {
      if (hit) this.refuse(box, hit);
      return;
    }
    if (this.missed.has(move)) return;
    this.missed.add(move);
    const free = this.results.begin(usesOf(this, move.miss));
    try {
      await this.play(move.miss);
    } finally {
      this.missed.delete(move);
      free();
      this.fingers.judgeEarly();
    }
  }

  /** Shows the boxes whose turn has come, and what tells the player of them. */
  private refreshMoves(): void {
    const open = this.rowsNow().filter(row => row.step > 0 && this.ledger.isOpen(row));
    for (const name of open.filter(row => row.move.appears !== false).flatMap(row => row.boxes)) {
      const box = this.nodeOf(name);
      // what an invisible box carries would be pale in the hand
      if (!box.active && !this.ledger.isGone(name)) void this.play([picturesIn(box).length ? { fadeIn: name } : { show: name }]);
    }
    this.fingers.attend();
    this.guide.progress();
    for (const row of open.filter(row => !row.boxes.length)) void this.accept({ row, box: '' });
  }

  /** Whether something is in the player's hand, or flies home from there. */
  isAway(node: Node): boolean {
    return this.fingers.load.holds(node.name) || isFlying(node);
  }

  /** Whether a box is there and can make this move, when its turn has come. */
  isFree(row: Row, box: Name, steps = this.ledger): boolean {
    return this.nodeOf(box).isShown && !steps.isSpent(row, box) && !steps.isLocked(box) && !this.fingers.early.has(box);
  }

  /** What the player can do now, or when so many steps are done. */
  openMoves(steps = this.ledger): OpenMove[] {
    if (this.isClosed) return [];
    const isThere = (row: Row, name: Name) => {
      const { move, step } = row;
      // conditions of taps and strokes that make a step are a matter of the right moment
      const isTimed = step > 0 && gestureOf(move) !== 'drop';
      return this.isFree(row, name, steps) && (isTimed || (move.when?.(this, atRest(this.nodeOf(name))) ?? true));
    };
    return this.rowsNow()
      .filter(row => (row.step > 0 || row.move.guide) && steps.isOpen(row))
      .map(row => ({ row, boxes: row.boxes.filter(name => isThere(row, name) && (row.move.wanted?.(this, name) ?? true)) }))
      .filter(({ boxes }) => boxes.length);
  }

  /** What the player can do next: while a result plays, what comes after it. */
  nextMoves(): OpenMove[] {
    const now = this.openMoves();
    return now.length ? now : this.openMoves(this.soon());
  }

  /** What the level's own record says of each step. */
  private get touchList(): StepRecord[] {
    return (this.record() as { touchList?: StepRecord[] } | null)?.touchList ?? [];
  }

  private playEffectOf(box: Name, step: number): void {
    const sound = this.sounds.get(box) ?? (this.touchList[step - 1] ?? this.touchList[stepOf(box) - 1])?.audio;
    if (sound) void this.playLevelSound(sound);
    else if (this.plan.effectDict) void this.playClickSound();
  }

  // What beats and a level's own code do with it

  async play(beats?: Beat[], at?: At): Promise<void> {
    await this.beats.play(beats, at);
    this.guide.redrawSoon();
  }

  /** Touches for a level's own code, by the same one finger. */
  listen(box: Name, hands: Hands): void {
    this.fingers.listen(this.nodeOf(box), hands);
  }

  refuse(box: Name, hit: Node): void {
    this.guide.refuse(box, hit);
  }

  isDone(step: number): boolean {
    return this.ledger.isCompletedById(step);
  }
  isMade(step: number): boolean {
    return this.ledger.areMade(this.ledger.rows.filter(row => row.step === step));
  }
  isGone(box: Name): boolean {
    return this.ledger.isGone(box);
  }

  learn(fact: Fact): void {
    this.ledger = this.ledger.with(fact);
  }

  setPartState(step: number, completed = true): void {
    if (completed) {
      this.learn({ done: step });
      if (this.ledger.isLostBy(step)) void this.playError();
      this.announceEnd();
      this.textHints.drop(step);
      return;
    }
    const back = this.ledger.goneFrom(step);
    this.learn({ reopen: step });
    this.results.reopened(step);
    for (const box of back.map(name => this.nodeOf(name))) if (!this.fingers.load.carries(box)) this.homes.restoreNode(box);
    this.fingers.attend();
  }

  save(node: Node): void {
    const saved = this.homes.atHome(() => new Snapshot(node));
    this.saved.set(node, saved);
  }
  reset(node: Node): void {
    const saved = this.saved.get(node);
    if (!saved) throw new Error(`"${node.name}" can't be reset: an earlier beat must save it`);
    saved.restore();
    this.fingers.forgetRubs();
    // they are as they were, so nothing has to bring them back
    for (const back of this.ledger.allGone) if (saved.holds(this.nodeOf(back))) this.learn({ back });
  }

  isGliding(node: Node): boolean {
    return this.beats.isGliding(node);
  }

  async showRightMark(name: Name): Promise<void> {
    void this.playLevelSound('f31935/dagou_effect');
    // for what is only played the title gives way
    await this.play([{ pose: name }, { hide: name }]);
  }

  override func_getTipsOrder(): number {
    return this.level_makingStep;
  }
  override func_getTips(): string | null {
    return this.plan.texts ? this.textHints.due(this.openMoves().map(({ row }) => row.step)) : null;
  }
  /** Otherwise the text names things that nobody can see yet. */
  get isTipDue(): boolean {
    const later = this.scenesToCome.flatMap(scene => scene.moves ?? []);
    return !this.ledger.rows.some(({ step, move }) => step === this.textHints.step && later.includes(move));
  }
  func_getAnswer(): string | null {
    return this.plan.texts ? this.textHints.next() : null;
  }
  /** From now on the hints say only this. */
  setFailTips(text: string): void {
    this.textHints.fail(text);
  }
}
