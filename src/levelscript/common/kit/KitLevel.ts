import { clock, events, machine, type Node, type Timer } from '../../../engine/index.ts';
import { isHalted } from '../halt.ts';
import { Snapshot } from '../Snapshot.ts';
import { ZezuzLevelBase } from '../ZezuzLevelBase.ts';
import { Beats } from './Beats.ts';
import { Fingers, type Made } from './Fingers.ts';
import { Guide, type OpenMove } from './Guide.ts';
import { Homes } from './Homes.ts';
import { gestureOf, heldBy, isPlayed } from './moves.ts';
import { eachName, fillIn, holderOf, stepOf } from './names.ts';
import type { At, Beat, Name, Plan, PlanMove, PlanScene, Sound } from './Plan.ts';
import { type Outcome, Results, type Uses, usesOf } from './Results.ts';
import { type Row, type StepRecord, Steps } from './Steps.ts';
import { TextHints } from './TextHints.ts';
import { atRest, type Hands } from './TouchFollower.ts';

const PANEL = 750;

/**
 * A level played from a plan: scene after scene, each a list of moves whose results are played as beats. How a touch finds its
 * move is told by the two frames, `StepLevel` and `SceneLevel`.
 */
export abstract class KitLevel extends ZezuzLevelBase {
  abstract readonly plan: Plan;
  /** Seconds of a fade that says nothing else. */
  protected readonly fadeTime: number = 0.25;
  /** The way that a swipe must be longer than. */
  abstract readonly swipe: number;

  homes!: Homes;
  steps!: Steps;
  protected readonly fingers = new Fingers(this);
  /** The one on the screen. */
  protected scene: PlanScene = {};
  private beats!: Beats;
  private sounds = new Map<Name, Sound>();
  protected readonly guide = new Guide(this);
  private textHints!: TextHints;
  private readonly locked = new Set<Name>();
  /** Boxes that an accepted move took out of view. */
  private readonly gone = new Set<Name>();
  private readonly saved = new Map<Node, Snapshot>();
  /** Results under way; a scene ends when none is left. */
  private playing = 0;
  private readonly results = new Results();
  private sceneOver = () => {};
  /** A scene that slides in. Nobody can aim yet: what is dropped lies there until it is over. */
  slide?: Promise<void>;
  private begun = false;
  /** The hint step in which the last step is made; the closing has no hints. */
  private lastHint = Number.POSITIVE_INFINITY;

  override onLevelLoad(): void {
    const { plan } = this;
    this.homes = new Homes(plan.speed ?? 1000);
    this.beats = new Beats(this, this.fadeTime);
    this.textHints = new TextHints(plan);
    const moves = plan.scenes.flatMap(scene => scene.moves ?? []);
    this.steps = new Steps(moves, this.touchList);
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
    for (const node of Object.values(this.dict)) this.fingers.ignore(node);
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

  private begin(): void {
    if (this.begun) return;
    this.begun = true;
    this.textHints.start(this.node);
    this.every(0.2, () => this.guide.show(this.openMoves()));
    void this.perform().catch(machine.failed);
  }

  private async perform(): Promise<void> {
    const { scenes, tickRest = 0, endRest = 1 } = this.plan;
    let free = this.busy();
    this.level_makingStep = 1;
    if (this.dict.blackMask) await this.play([{ fadeOut: 'blackMask', for: 0.3 }]);
    for (const [i, scene] of scenes.entries()) {
      this.scene = scene;
      this.enterScene(scene);
      this.guide.enter(scene);
      if (i) await this.changeScene(i);
      this.slide = undefined;
      this.node.scene?.touches.again();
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
      this.textHints.drop(scene.moves ?? []);
      this.announceEnd();
      await this.play(scene.leave);
      if (scene.tick !== false) await this.showRightMark(scene.tick ?? `rightMarkSk${i + 1}`);
      if (i === scenes.length - 1) break;
      this.level_makingStep++;
      await this.rest(tickRest);
    }
    await this.rest(endRest);
    if (!this.isEnd) this.gameRight();
  }

  private changeScene(index: number): Promise<void> {
    const strip = this.dict.scenes ?? this.dict.scene;
    this.slide = this.play([{ to: { [strip.name]: { x: -PANEL * index } }, for: 0.5 }]);
    return this.slide;
  }

  /** A scene comes into view. It takes touches already, which count as soon as it stands. */
  protected abstract enterScene(scene: PlanScene): void;

  private checkScene(): void {
    if (this.playing === 0 && this.steps.allUsed(this.scene.moves ?? [])) this.sceneOver();
  }

  /** What the level's own record says of each step. */
  private get touchList(): StepRecord[] {
    return (this.record() as { touchList?: StepRecord[] } | null)?.touchList ?? [];
  }

  /** The moves of the scene on the screen; with a box, those that are made with it. */
  rowsNow(box?: Name): Row[] {
    return this.steps.rows.filter(
      row => this.scene.moves?.includes(row.move) && (!box || (row.boxes.includes(box) && !row.laid.includes(box))),
    );
  }

  protected boxesNow(): Set<Name> {
    return new Set(this.rowsNow().flatMap(row => row.boxes));
  }

  /**
   * The row whose turn it is for this box, once what waits is made; before its turn, the first that is still to come. What has no use
   * left is carried in vain.
   */
  nextRow(box: Name): Row | undefined {
    const rows = this.rowsNow(box);
    return (
      this.fingers.foresee(() => rows.find(row => this.steps.isOpen(row))) ??
      rows.find(row => this.steps.isLeft(row)) ??
      rows.find(row => gestureOf(row.move) === 'drop')
    );
  }

  /** Answers as it will be when all that plays is over, and then these moves are made. */
  foresee<T>(moves: readonly Made[], answer: () => T): T {
    const { steps } = this,
      restore = steps.save();
    const end = ({ done, reopen }: Outcome) => {
      for (const step of done) steps.setPartState(step);
      for (const step of reopen) steps.setPartState(step, false);
      // what then happens by itself
      const next = this.rowsNow().find(row => !row.boxes.length && steps.isOpen(row));
      if (next) make(next);
    };
    const make = (row: Row) => {
      const outcome = this.outcomeOf(row);
      steps.use(row);
      end(outcome);
    };
    for (const outcome of this.results.outcomes) end(outcome);
    for (const { row } of moves) make(row);
    try {
      return answer();
    } finally {
      restore();
    }
  }

  /** Whether all these boxes can make their move one after the other, with nothing else in between. */
  canFollow({ move }: Row, boxes: Name[]): boolean {
    const made: Made[] = [];
    return boxes.every(box => {
      const isNext = (row: Row) => String(row.move.on) === String(move.on) && this.steps.isOpen(row),
        row = this.foresee(made, () => this.rowsNow(box).find(isNext));
      if (row) made.push({ row, waits: false });
      // what a condition says after a move, nobody knows yet
      return row && !row.move.when;
    });
  }

  /** What one more of these moves changes in the ledger. */
  private outcomeOf(row: Row): Outcome {
    const { each = [] } = row.move,
      isLast = this.steps.isLast(row),
      result = isLast ? this.resultOf(row) : [];
    return {
      done: [...(isLast ? [row.step] : []), ...[...each, ...result].flatMap(beat => beat.done ?? [])],
      reopen: (isLast ? result : each).flatMap(beat => beat.reopen ?? []),
    };
  }

  /** Whether a move must wait for its turn, or for a result that needs the same things. */
  mustWait(row: Row, box: Name, target?: Node): boolean {
    return this.isClosed || !this.steps.isOpen(row) || this.results.holdUp(this.usesOf(row, box, target));
  }

  atOf(row: Row, box: Name, made: number, target?: Node): At {
    const thing = row.move.takes && heldBy(this, row.move, this.nodeOf(box));
    if (thing) return { box: thing, nth: made, on: target?.name };
    return { box, nth: row.boxes.length > 1 ? row.boxes.indexOf(box) + 1 : made, on: target?.name };
  }

  /** The nodes that a move needs. */
  private usesOf(row: Row, box: Name, target?: Node): Uses {
    const { each = [], carry = [], on = [], open } = row.move,
      last = this.steps.isLast(row),
      result = last ? this.resultOf(row) : [],
      places = eachName(on).filter(name => !target || [target, target.parent].includes(this.nodeOf(holderOf(name))));
    return usesOf(this, open ? [] : [...each, ...result], this.atOf(row, box, row.made + 1, target), [box, carry, places]);
  }

  /** Accepts a move. What was moved goes out of view, and comes back while its step needs more of it. */
  async take(row: Row, box: Name, moved: Node[], target?: Node): Promise<void> {
    const comesBack = row.boxes.length < row.times && row.used + 1 < row.times;
    if (!row.move.keep && moved.length && (gestureOf(row.move) === 'drop' || !comesBack)) {
      for (const node of moved) node.active = false;
      if (!comesBack) this.gone.add(box);
    }
    await this.accept(row, box, target);
    if (!comesBack) return;
    for (const node of moved) this.homes.restoreNode(node);
    // it waits out of sight while another step has to be done again
    this.nodeOf(box).active = this.steps.isOpen(row);
  }

  /** Plays the result of an accepted move: counts it, sounds, beats, and the end of the scene. */
  private async accept(row: Row, box: Name, target?: Node): Promise<void> {
    const { move } = row;
    const uses = this.usesOf(row, box, target),
      outcome = this.outcomeOf(row),
      last = this.steps.use(row, target),
      at: At = { ...this.atOf(row, box, row.made, target), last },
      result = last ? this.resultOf(row) : [];
    if (move.takes) this.gone.add(at.box);
    let free = this.results.begin(move.open ? new Set() : uses, outcome);
    if (last) this.textHints.drop([move]);
    this.playing++;
    this.guide.progress();
    this.guide.show(this.openMoves());
    if (box && !move.quiet) this.playEffectOf(box, row.step);
    this.announceEnd();
    try {
      await this.play(move.each, at);
      if (last) {
        if (move.open) {
          free();
          free = this.results.begin(usesOf(this, result, at), outcome);
        }
        await this.play(result, { ...at, last: false });
        this.setPartState(row.step);
      }
    } finally {
      this.playing--;
      free();
    }
    this.refreshMoves();
    this.fingers.judgeEarly();
    this.checkScene();
  }

  private resultOf({ move, step }: Row): Beat[] {
    return move.result ?? this.usualResult(step);
  }

  /** What comes of a step whose move says nothing else. */
  usualResult(step: number): Beat[] {
    const has = (label: string) => (this.dict[label] ? label : []);
    return [{ fadeIn: has(`show_${step}`), fadeOut: has(`hide_${step}`) }];
  }

  /** The player takes up a box to make this move with it. */
  protected takeUp(move: PlanMove, box: Name): void {
    if (move.pick) void this.play(move.pick, { box, nth: 0 });
    else if (this.plan.pick) void this.playLevelSound(this.plan.pick);
  }

  /** Answers a move that can't be made, by the plan's own beats or by a shake of what was hit. */
  async refuse(box: Name, move: PlanMove | undefined, hit: Node | undefined): Promise<void> {
    if (!move?.miss) {
      if (hit) this.guide.refuse(box, hit, this.openMoves());
      return;
    }
    const free = this.results.begin(usesOf(this, move.miss));
    try {
      await this.play(move.miss);
    } finally {
      free();
      this.fingers.judgeEarly();
    }
  }

  /** Shows the boxes whose turn has come, and what tells the player of them. */
  protected refreshMoves(): void {
    const rows = this.rowsNow(),
      open = rows.filter(row => row.step > 0 && this.steps.isOpen(row));
    for (const name of open.filter(row => row.move.appears !== false).flatMap(row => row.boxes)) {
      if (!this.nodeOf(name).active && !this.gone.has(name)) void this.play([{ fadeIn: name }]);
    }
    this.guide.progress();
    this.guide.show(this.openMoves());
    for (const row of open.filter(row => !row.boxes.length)) void this.accept(row, '');
  }

  /** What the player can do now. */
  private openMoves(): OpenMove[] {
    if (this.isClosed) return [];
    const isThere = ({ move, step, laid }: Row, name: Name) => {
      const box = this.nodeOf(name);
      // conditions of taps and strokes that make a step are a matter of the right moment
      return (
        !laid.includes(name) &&
        !this.isLocked(name) &&
        !this.fingers.isWaiting(name) &&
        box.isShown &&
        ((step > 0 && gestureOf(move) !== 'drop') || (move.when?.(this, atRest(box)) ?? true))
      );
    };
    return this.rowsNow()
      .filter(row => (row.step > 0 || row.move.guide) && this.steps.isOpen(row))
      .map(row => ({ row, boxes: row.boxes.filter(name => isThere(row, name)) }))
      .filter(({ boxes }) => boxes.length);
  }

  /** With the last step the play is won: the game's clock stands from now on, however long the closing plays. */
  private announceEnd(): void {
    const { scenes } = this.plan,
      isLast = this.steps.allUsed() && !scenes.slice(scenes.indexOf(this.scene) + 1).some(isPlayed);
    if (this.isRight || this.isEnd || !isLast) return;
    this.isRight = true;
    this.lastHint = this.level_makingStep;
    events.emit('game_success1');
  }

  private lose(): void {
    if (this.isRight) return;
    this.busy();
    void this.playError();
  }

  // What beats and a level's own code do with it.

  /** The node of a label or path, with the touched box's number and count filled in. */
  nodeOf(name: Name, at?: At): Node {
    const found = this.findNode(name, at);
    if (!found) throw new Error(`Level ${this.levelID} has no node "${fillIn(name, at)}": mend its prefab or its plan`);
    return found;
  }

  findNode(name: Name, at?: At): Node | undefined {
    const [label, ...way] = fillIn(name, at).split('/');
    return way.reduce<Node | undefined>((node, part) => node?.child(part) ?? node?.children[Number(part)], this.dict[label]);
  }

  play(beats?: Beat[], at?: At): Promise<void> {
    return this.beats.play(beats, at);
  }

  /** Touches for a level's own code, by the same one finger. */
  listen(box: Name, hands: Hands): void {
    this.fingers.listen(this.nodeOf(box), hands);
  }

  /** Runs once a frame, with the passed time in sixtieths of a second, until it answers true. It stands still while the game halts the play. */
  eachFrame(step: (frames: number) => boolean): Promise<void> {
    return new Promise(resolve => {
      let before = clock.now;
      const timer: Timer = this.every(0, () => {
        const frames = (clock.now - before) * 60;
        before = clock.now;
        if (isHalted() || !step(frames)) return;
        timer.cancel();
        resolve();
      });
    });
  }

  setPartState(step: number, completed = true): void {
    if (!this.steps.setPartState(step, completed)) this.lose();
    const rows = this.steps.rows.filter(row => row.step === step);
    if (completed) this.textHints.drop(rows.map(row => row.move));
    else {
      for (const name of rows.flatMap(row => row.boxes)) this.giveBack(name);
      for (const thing of rows.flatMap(row => eachName(row.move.takes))) this.gone.delete(thing);
    }
  }
  /** The box of a step that is to be done again. */
  protected giveBack(name: Name): void {
    if (this.gone.delete(name)) this.homes.restoreNode(this.nodeOf(name));
  }

  save(node: Node): void {
    this.saved.set(node, new Snapshot(node));
  }
  reset(node: Node): void {
    const saved = this.saved.get(node);
    if (!saved) throw new Error(`"${node.name}" can't be reset: an earlier beat must save it`);
    saved.restore();
    this.fingers.forgetRubs();
    // they are as they were, so nothing has to bring them back
    for (const box of this.gone) if (saved.holds(this.nodeOf(box))) this.gone.delete(box);
  }

  setLocked(box: Name, locked: boolean): void {
    if (locked) this.locked.add(box);
    else this.locked.delete(box);
  }
  isLocked(box: Name): boolean {
    return this.locked.has(box);
  }
  isGone(box: Name): boolean {
    return this.gone.has(box);
  }
  isGliding(node: Node): boolean {
    return this.beats.isGliding(node);
  }

  async showRightMark(name: Name): Promise<void> {
    void this.playLevelSound('f31935/dagou_effect');
    await this.play([{ play: name }]);
  }

  override func_getTipsOrder(): number {
    return Math.min(this.level_makingStep, this.lastHint);
  }
  override func_getTips(): string | null {
    return this.textHints.next(1);
  }
  /** Otherwise the text names things that nobody can see yet. */
  get isTipDue(): boolean {
    return this.textHints.isAbout(this.scene);
  }
  func_getAnswer(): string | null {
    return this.textHints.next();
  }

  /** A sound that repeats until the returned function runs. */
  hum(sound: Sound): () => void {
    void this.playLevelSound(sound, true);
    return () => this.stopLevelSound(sound);
  }
  private playEffectOf(box: Name, step: number): void {
    const sound = this.sounds.get(box) ?? (this.touchList[step - 1] ?? this.touchList[stepOf(box) - 1])?.audio;
    if (sound) void this.playLevelSound(sound);
    else if (this.plan.effectDict) void this.playClickSound();
  }
}
