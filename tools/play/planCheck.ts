/** What a plan and its prefab must agree on. What a prefab must have by itself, assets/check.ts finds. */
import { heardIn } from '../../assets/catalogue.ts';
import { centreOf, Label, type Node, Polygon, Skeleton, Sprite, Touch } from '../../src/engine/index.ts';
import { AUDIO_EXT, levelSoundAddress } from '../../src/levelscript/common/assetSpec.ts';
import { gestureOf } from '../../src/levelscript/common/kit/gestures.ts';
import { isPlayed, targetOf } from '../../src/levelscript/common/kit/inside/moves.ts';
import { picturesIn } from '../../src/levelscript/common/kit/looks.ts';
import { eachName, fillIn, fillInClip, holderOf, skeletonOf } from '../../src/levelscript/common/kit/names.ts';
import type { At, Beat, Clip, Name, Names, PlanMove, PlanScene, Values } from '../../src/levelscript/common/kit/Plan.ts';
import { StepLevel } from '../../src/levelscript/common/kit/StepLevel.ts';
import type { StepRecord } from '../../src/levelscript/common/kit/steps.ts';
import { domain } from '../../src/levelscript/common/LevelConstant.ts';
import { preloadLevel } from '../../src/levelscript/common/playLevel.ts';
import { hintPages } from '../hints/pages.ts';
import { mainLine } from '../ship/lists.ts';
import { startHeadless } from './headless.ts';
import { playOf } from './playFiles.ts';

/** What the maker of a cooking level has to mend. */
export async function planFaults(id: number): Promise<string[]> {
  const { scene, during, frame } = startHeadless();
  const level = await during(preloadLevel(scene, id));
  if (!(level instanceof StepLevel)) return [];
  while (level._loadAssetCount < level._loadAssetTotal) await frame();
  // in view, but not playing yet
  level.node.x = 0;
  level.node.active = true;
  const faults = new PlanCheck(level, id).faults();
  scene.destroy();
  return faults;
}

/** A beat with its place in the plan. */
interface Found {
  beat: Beat;
  at?: At;
  where: string;
}

class PlanCheck {
  private readonly wrong = new Set<string>();
  private readonly found: Found[] = [];
  private readonly records: StepRecord[];

  constructor(
    private readonly level: StepLevel,
    private readonly id: number,
  ) {
    this.records = (level.record() as { touchList?: StepRecord[] } | null)?.touchList ?? [];
  }

  faults(): string[] {
    const { plan } = this.level;
    for (const [i, scene] of plan.scenes.entries()) this.checkScene(scene, i);
    for (const { beat, at, where } of this.found) this.checkBeat(beat, at, where);
    this.checkShown();
    this.checkHolders();
    this.checkRecord();
    for (const sound of Object.values(plan.effectDict ?? {})) if (sound) this.checkSound(sound, 'effectDict');
    for (const { step } of this.level.ledger.rows) {
      const { audio } = this.records[step - 1] ?? {};
      if (audio) this.checkSound(audio, `JSON row ${step}`);
    }
    for (const [label, node] of Object.entries(this.level.dict))
      if (/^area_/.test(label) && !node.get(Polygon)) this.add('prefab', `"${label}" has no outline: write [area x y x y x y] behind it`);
    const time = mainLine().find(({ devid }) => devid === this.id)?.time ?? Number.POSITIVE_INFINITY;
    const waits = this.found.reduce((sum, { beat, at }) => sum + this.secondsOf(beat, at), 0);
    if (waits > time / 2) this.add('plan', `its results play ${Math.round(waits)} s, more than half of the level's ${time} s in menu.json`);
    const blocks = new Set(hintPages(playOf(this.id)).map(({ key }) => parseInt(key, 10))).size;
    const within = this.found.filter(({ beat, at }) => beat.hint && !at?.last).length;
    const playable = plan.scenes.filter(scene => isPlayed(scene) && scene.hint !== false).length + within;
    if (blocks !== playable)
      this.add(`src/level/${this.id}.play`, `${blocks} blocks for ${playable} hint steps: put an empty line between them, and only there`);
    return [...this.wrong];
  }

  private add(where: string, what: string): void {
    this.wrong.add(`${this.id}, ${where}: ${what}`);
  }

  /** The nodes of these names; each that is missing is a fault. */
  private nodes(names: Names | undefined, at: At | undefined, where: string): Node[] {
    return eachName(names).flatMap(name => {
      const [wanted, slot] = fillIn(name, at).split(':');
      try {
        const node = this.level.nodeOf(wanted);
        const here = [...(this.level.dict[where.split(',')[0].replace(' ', '')]?.all() ?? [])];
        if (!here.includes(node) && here.some(({ name }) => name === wanted))
          this.add(where, `another scene has a "${wanted}" too, and that one is meant: give this one a name of its own`);
        if (!slot) return node;
        const slots = node.get(Skeleton)?.slotAlphas.map(([known]) => known) ?? [];
        if (!slots.includes(slot)) this.add(where, `"${wanted}" has no slot "${slot}", only ${slots.join(', ') || 'a picture'}`);
      } catch {
        this.add(where, `the prefab has no "${wanted}"`);
      }
      return [];
    });
  }

  private checkScene(scene: PlanScene, i: number): void {
    const where = `scene ${i + 1}`;
    const [panel] = this.nodes(`scene${i + 1}`, undefined, where);
    if (panel && Math.abs(panel.x) !== 750 * i) this.add(where, `"scene${i + 1}" must lie at ${750 * i},0, or at ${-750 * i},0`);
    if (scene.tick !== false) this.nodes(scene.tick || `rightMarkSk${i + 1}`, undefined, where);
    this.nodes(scene.next, undefined, where);
    this.collect([...(scene.enter ?? []), ...(scene.leave ?? [])], undefined, where);
    for (const move of scene.moves ?? []) this.checkMove(move, where);
    this.checkCovers(scene.moves ?? [], where);
  }

  private checkMove(move: PlanMove, scene: string): void {
    const boxes = eachName(move.box);
    const targets = eachName(move.on);
    const slots = targets.flatMap(name =>
      name === holderOf(name)
        ? name
        : this.nodes(holderOf(name), undefined, scene).flatMap(holder => holder.children.map(slot => slot.name)),
    );
    const row = this.level.ledger.rows.find(row => row.move === move)!;
    const times = move.times ?? 1;
    if (move.result?.length && row.step && this.level.ledger.rows.findLast(({ step }) => step === row.step) !== row)
      this.add(`${scene}, "${boxes[0]}"`, `its result never plays, as a later move ends step ${row.step}: write \`each\``);
    if (!boxes.length) this.collect([...(move.each ?? []), ...(move.result ?? [])], undefined, scene);
    boxes.forEach((name, i) => {
      const where = `${scene}, "${name}"`;
      const [box] = this.nodes(name, undefined, where);
      const counts = boxes.length > 1 ? [i + 1] : Array.from({ length: times }, (_, n) => n + 1);
      for (const nth of counts) {
        const at: At = { box: eachName(move.takes)[nth - 1] ?? name, nth, last: nth === times, on: slots[(nth - 1) % slots.length] };
        this.collect(move.each, at, where);
        if (at.last) this.collect(move.result ?? this.level.usualResult(row.step), { ...at, last: false }, where);
        for (const names of [move.carry, move.held, move.away, move.takes, move.picture || undefined]) this.nodes(names, at, where);
      }
      for (const beats of [move.miss, move.pick, move.put, move.taken, move.rub && [move.rub as Beat]])
        this.collect(beats, { box: name, nth: 0 }, where);
      this.checkSteps(move.after, where);
      const [target] = this.nodes(targets.map(holderOf), undefined, where);
      if (!box) return;
      if (!box.width || !box.height) this.add(where, 'it has no size, so no finger can touch it: write one behind its place');
      if (move.carry && (box.get(Sprite) || box.get(Skeleton)))
        this.add(where, 'a box that takes a picture along shows nothing itself: give that a node of its own and name it in `carry`');
      const { x, y } = centreOf(box.worldBox());
      if (gestureOf(move) === 'drop' && target && targetOf(this.level, row, box, new Touch(0, x, y)))
        this.add(where, `it lies on its own target at home, so every touch drops it there: move it away from "${target.name}"`);
    });
  }

  /** A box that is seen over another one must be gone when it is the other one's turn. */
  private checkCovers(moves: PlanMove[], where: string): void {
    const { ledger } = this.level;
    const turnsOf = (name: string) =>
      ledger.rows.flatMap((row, turn) => (row.step && moves.includes(row.move) && row.boxes.includes(name) ? turn : []));
    const boxes = [...new Set(moves.flatMap(move => eachName(move.box)))]
      .map(name => ({ name, node: this.level.dict[name], turns: turnsOf(name) }))
      .filter(({ node, turns }) => node && turns.length);
    const order = [...this.level.node.all()];
    for (const low of boxes)
      for (const high of boxes) {
        const turn = Math.min(...low.turns);
        // one without a picture lets touches through
        const isThere =
          picturesIn(high.node).length > 0 &&
          (high.node.active || Math.min(...high.turns) < turn) &&
          !this.isHiddenBefore(turn, high.name, where);
        if (!isThere || Math.max(...high.turns) <= turn || order.indexOf(high.node) <= order.indexOf(low.node)) continue;
        if (high.node.holds(centreOf(low.node.worldBox())))
          this.add(
            where,
            `"${high.name}" lies over "${low.name}", whose turn comes first: put its line above that of "${low.name}", or hide it until then`,
          );
      }
  }

  /** Whether a beat of the scene hides the node before that turn. */
  private isHiddenBefore(turn: number, name: string, where: string): boolean {
    const earlier = new Set(this.level.ledger.rows.slice(0, turn).flatMap(({ boxes }) => boxes));
    return this.found.some(
      ({ beat, at, where: place }) =>
        place.split(',')[0] === where &&
        (!at || earlier.has(at.box)) &&
        [beat.hide, beat.fadeOut].flatMap(eachName).some(hidden => fillIn(hidden, at) === name),
    );
  }

  private collect(beats: Beat[] | undefined, at: At | undefined, where: string): void {
    for (const beat of beats ?? []) {
      this.found.push({ beat, at, where });
      this.collect(beat.meanwhile, at, where);
    }
  }

  private checkSteps(numbers: number[] | undefined, where: string): void {
    for (const step of numbers ?? [])
      if (!this.level.ledger.partInfo[step])
        this.add(where, `no move makes step ${step}: write \`step: ${step}\` into the one that is meant`);
  }

  private checkBeat(beat: Beat, at: At | undefined, where: string): void {
    this.checkSteps([beat.done ?? [], beat.reopen ?? []].flat(), where);
    const goals = Object.values(beat.to ?? {}).filter(goal => typeof goal === 'string');
    const named = [
      beat.show,
      beat.hide,
      beat.fadeIn,
      beat.fadeOut,
      ...Object.values(beat.pour ?? {}),
      beat.shake,
      beat.fill,
      beat.home,
      beat.save,
      beat.reset,
      beat.lock,
      beat.unlock,
      goals,
    ];
    const holders = Object.entries({ ...beat.into, ...beat.copy })
      .flat(2)
      .map(holderOf);
    for (const names of [...named, holders, ...[beat.to, beat.by, beat.from].map(ways => Object.keys(ways ?? {}))])
      this.nodes(names, at, where);
    for (const values of [beat.to, beat.by, beat.from].flatMap(ways => Object.values<Name | Values>(ways ?? {})))
      if (typeof values === 'object' && Math.abs(values.opacity ?? 0) === 1)
        this.add(where, 'an opacity of 1 is nearly nothing: it goes up to 255');
    for (const label of this.nodes(Object.keys(beat.write ?? {}), at, where))
      if (!label.get(Label)) this.add(where, `"${label.name}" shows no text: give it one in quotes`);
    for (const sound of [beat.sound ?? [], beat.hum ?? []].flat()) this.checkSound(fillIn(sound, at), where);
    for (const clip of clipsOf(beat)) this.secondsOfClip(clip, at, where);
  }

  private checkSound(sound: string, where: string): void {
    if (!heardIn(this.id).includes(domain + levelSoundAddress(sound, this.level.assetFolder) + AUDIO_EXT))
      this.add(where, `no sound "${sound}": add ${sound} to the line "sounds" of src/level/${this.id}.prefab`);
  }

  private secondsOfClip(clip: Clip, at?: At, where = ''): number {
    const [name, animation = 'animation'] = clip.split(',');
    const wanted = fillInClip(animation, at);
    const seconds = this.nodes(name, at, where).map(node => {
      const skeleton = node.get(Skeleton);
      if (!skeleton) this.add(where, `"${node.name}" plays "${wanted}", but is no skeleton: write "~" and its clips behind its look`);
      else if (!skeleton.animations.includes(wanted))
        this.add(where, `"${node.name}" has no clip "${wanted}", only ${skeleton.animations.join(', ')}`);
      return skeleton?.data?.duration(wanted) ?? 0;
    });
    return Math.max(0, ...seconds);
  }

  /** How long the player has to wait for a beat, at least. */
  private secondsOf(beat: Beat, at?: At): number {
    const clips = [beat.play ?? [], beat.pose ?? [], Object.keys(beat.pour ?? {})].flat().map(clip => this.secondsOfClip(clip, at));
    return Math.max(beat.for ?? 0, ...clips) + (beat.wait ?? 0);
  }

  /** Nothing that a result brings into view is seen before, unless something hides it first. */
  private checkShown(): void {
    const hiders = this.found.flatMap(({ beat, at, where }) =>
      this.nodes([beat.hide, beat.fadeOut, clipsOf(beat).map(clip => skeletonOf(clip))].flatMap(eachName), at, where),
    );
    const moved = this.level.plan.scenes
      .flatMap(scene => scene.moves ?? [])
      .flatMap(move => eachName(move.box).flatMap(box => [box, ...eachName(move.carry).map(name => fillIn(name, { box, nth: 0 }))]));
    const away = new Set([...hiders, ...this.nodes(moved, undefined, 'plan')]);
    for (const { beat, at, where } of this.found)
      for (const node of this.nodes([beat.show, beat.fadeIn, ...Object.values(beat.pour ?? {})].flatMap(eachName), at, where))
        if (node.active && !away.has(node))
          this.add(where, `"${node.name}" is to appear, but is seen from the start: write [hidden] behind it`);
  }

  /** Holders whose children appear one by one need a hidden child for each time. */
  private checkHolders(): void {
    const needed = new Map<Node, number>();
    for (const { beat, at, where } of this.found)
      for (const holder of this.nodes(beat.fill, at, where)) needed.set(holder, (needed.get(holder) ?? 0) + 1);
    for (const [holder, count] of needed) {
      const hidden = holder.children.filter(child => !child.active).length;
      if (hidden < count || hidden < holder.children.length)
        this.add('prefab', `"${holder.name}" is filled ${count} times: it needs as many children, all [hidden], and no others`);
    }
  }

  /** Each step of the level's record is made somewhere, and the last one can't come before another. */
  private checkRecord(): void {
    const last = this.records.length;
    const { ledger, plan } = this.level;
    const made = new Set([...ledger.rows.map(row => row.step), ...this.found.flatMap(({ beat }) => beat.done ?? [])]);
    for (let step = 1; step <= last; step++)
      if (!made.has(step)) this.add('plan', `no move and no \`done\` makes step ${step} of its JSON record`);
    const before = new Set([last]);
    for (const step of before) for (const needed of ledger.partInfo[step]?.precondition ?? []) before.add(needed);
    const closing = plan.scenes.findLast(scene => scene.moves)?.moves ?? [];
    for (const { step, move } of ledger.rows)
      if (last && step && closing.includes(move) && !before.has(step))
        this.add('JSON record', `its last step can be done before step ${step}, which loses the level: add ${step} to a precondition`);
  }
}

const clipsOf = ({ play = [], pour = {}, pose = [], loop = [], react = [] }: Beat): Clip[] =>
  [play, Object.keys(pour), pose, loop, react].flat().flatMap(eachName);
