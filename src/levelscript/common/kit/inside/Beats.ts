import { centreOf, ease, Label, machine, type Node, rectsMeet, Skeleton, Sprite, type Tween, tween } from '../../../../engine/index.ts';
import { SKIP } from '../../labels.ts';
import { fadesTo } from '../Homes.ts';
import { eachName, fillIn, fillInClip, skeletonOf } from '../names.ts';
import type { At, Beat, Clip, Name, Names, Values } from '../Plan.ts';
import type { StepLevel } from '../StepLevel.ts';
import { placesOf } from './moves.ts';

const GLIDE = 0.3;
/** When what a vessel pours begins to arrive, and how long it takes, in parts of its clip. */
const POURS = { from: 0.2, for: 0.6 };

/** Texts that lie over all scenes. */
const CAPTIONS = ['lblTitle', 'WarmTips'];

/** Plays the beats of a result one after the other. Whatever takes time ends once, also when its art is missing. */
export class Beats {
  private readonly fading = new WeakMap<Node, Tween<Node>>();
  private readonly gliding = new WeakMap<Node, Tween<Node>>();
  private readonly goals = new WeakMap<Node, Values>();
  /** What a beat takes its time to bring into view, such as dough that is kneaded. */
  private readonly coming = new WeakSet<Node>();
  /** The clip that a figure repeats when nothing happens. */
  private readonly idle = new WeakMap<Node, string>();
  private readonly copies = new Set<Node>();
  /** How many vessels pour behind a caption. */
  private readonly pouring = new WeakMap<Node, number>();
  /** Ends what a skeleton plays. */
  private readonly breakOff = new WeakMap<Node, () => void>();

  /** @param fadeTime seconds of a fade that says nothing else */
  constructor(
    private readonly level: StepLevel,
    private readonly fadeTime: number,
  ) {}

  async play(beats: Beat[] = [], at?: At): Promise<void> {
    for (const beat of beats) if (!beat.nth || beat.nth === at?.made) await this.one(beat, at);
  }

  private async one(beat: Beat, at?: At): Promise<void> {
    const { level } = this;
    this.change(beat, at);
    const timed: unknown[] = [...this.fades(beat, at), ...this.clips(beat, at), ...this.glides(beat, at)];
    if (beat.hint && !at?.last) level.level_makingStep++;
    if (beat.meanwhile) void this.play(beat.meanwhile, at);
    if (beat.run) timed.push(this.run(beat, at));
    if (beat.tick) timed.push(level.showRightMark(beat.tick));
    if (!timed.length && beat.for !== undefined) timed.push(level.rest(beat.for));

    const stopHum = beat.hum ? level.hum(fillIn(beat.hum, at)) : undefined;
    const stopShaking = this.nodes(beat.shake, at).map(shake);
    const coming = beat.for ? this.nodes(beat.fadeIn, at) : [];
    for (const node of coming) this.coming.add(node);
    await Promise.all(timed);
    for (const node of coming) this.coming.delete(node);
    // what plays when the level goes is over at once, and nothing may come of it any more
    if (!level.isValid) await new Promise(() => {});
    if (beat.wait) await level.rest(beat.wait);
    stopHum?.();
    for (const stop of stopShaking) stop();

    if (beat.back && at) this.change({ home: at.box, lock: at.box });
    for (const step of beat.done ?? []) level.setPartState(step);
    if (!at?.last) for (const step of beat.reopen ?? []) level.setPartState(step, false);
  }

  /** A mistake in a level's own code is reported, and the play goes on. */
  private async run(beat: Beat, at: At = { box: '', nth: 0 }): Promise<void> {
    try {
      await beat.run?.(this.level, at);
    } catch (error) {
      machine.failed(error);
    }
  }

  /** All that takes no time. */
  private change(beat: Beat, at?: At): void {
    const { level } = this;
    for (const name of eachName(beat.show)) if (!this.setSlot(name, at, 1)) this.show(level.nodeOf(name, at));
    for (const name of eachName(beat.hide)) if (!this.setSlot(name, at, 0)) level.nodeOf(name, at).active = false;
    for (const node of this.nodes(beat.home, at)) level.homes.restoreNode(node);
    for (const node of this.nodes(beat.save, at)) level.save(node);
    for (const node of this.nodes(beat.reset, at)) this.reset(node);
    for (const [name, places] of Object.entries(beat.into ?? {})) this.put(level.nodeOf(name, at), places, at);
    for (const [name, places] of Object.entries(beat.copy ?? {})) {
      const copy = level.nodeOf(name, at).clone();
      // no label: who says `cube` means the one that was copied
      copy.name += SKIP;
      this.copies.add(copy);
      this.put(copy, places, at);
    }
    for (const holder of this.nodes(beat.fill, at)) this.show(holder.children.find(child => !child.active));
    for (const [name, text] of Object.entries(beat.write ?? {})) level.nodeOf(name, at).need(Label).text = fillIn(text, at);
    for (const name of eachName(beat.lock)) level.learn({ lock: fillIn(name, at) });
    for (const name of eachName(beat.unlock)) level.learn({ unlock: fillIn(name, at) });
    for (const clip of [beat.react ?? []].flat()) this.react(clip, at);
    for (const sound of [beat.sound ?? []].flat()) void level.playLevelSound(fillIn(sound, at));
  }

  private reset(node: Node): void {
    // first it brings back what is in the hand, with all that lies in that
    this.level.reset(node);
    const inside = new Set(node.all());
    for (const copy of this.copies) if (inside.has(copy) && this.copies.delete(copy)) copy.destroy();
    for (const each of inside) fadesTo.delete(each);
  }

  private fades(beat: Beat, at?: At): Promise<void>[] {
    const seconds = beat.for ?? this.fadeTime;
    // what comes in its place covers it first, or what lies behind shines through both
    const late = beat.fadeIn ? seconds / 2 : 0;
    const appear = (node: Node) => {
      // half there at once, or what was laid down would be gone for a moment
      if (!node.active) node.opacity = beat.for === undefined ? 128 : 0;
      node.active = true;
      fadesTo.set(node, 255);
      return this.replace(
        this.fading,
        tween(node)
          .to(seconds, { opacity: 255 })
          .call(() => fadesTo.delete(node)),
      );
    };
    const vanish = (node: Node) => {
      const hide = () => {
        Object.assign(node, { active: false, opacity: 255 });
        fadesTo.delete(node);
      };
      fadesTo.set(node, 0);
      return this.replace(
        this.fading,
        tween(node)
          .delay(late)
          .to(seconds - late, { opacity: 0 })
          .call(hide),
      );
    };
    return [...this.nodes(beat.fadeIn, at).map(appear), ...this.nodes(beat.fadeOut, at).map(vanish)];
  }

  private clips(beat: Beat, at?: At): Promise<unknown>[] {
    const each = (clips: Clip | Clip[] = []) => [clips].flat().flatMap(eachName);
    const hide = (clip: Clip) => {
      const node = this.level.nodeOf(skeletonOf(clip), at);
      node.active = false;
      fadesTo.delete(node);
    };
    const repeat = (clip: Clip) => {
      void this.clip(clip, at, true);
      if (beat.for === undefined) return undefined;
      // a hand that is soon gone is no part of what the panel shows
      fadesTo.set(this.level.nodeOf(skeletonOf(clip), at), 0);
      return this.level.rest(beat.for).then(() => hide(clip));
    };
    const playOnce = async (clip: Clip, pours = false) => {
      const cover = this.uncover(this.level.nodeOf(skeletonOf(clip), at), pours);
      if (await this.clip(clip, at)) hide(clip);
      cover();
    };
    return [
      ...each(beat.play).map(clip => playOnce(clip)),
      ...Object.entries(beat.pour ?? {}).flatMap(([clip, contents]) => [playOnce(clip, true), this.arrive(clip, contents, at)]),
      ...each(beat.pose).map(clip => this.clip(clip, at)),
      ...each(beat.loop).flatMap(clip => repeat(clip) ?? []),
    ];
  }

  /** Captions let see what is poured behind them, which is lifted and tipped there. The answer brings them back. */
  private uncover(node: Node, pours: boolean): () => void {
    const { x, y } = centreOf(node.worldBox());
    // a bowl stands on its side to pour, as high as it is wide
    const reach = Math.max(pours ? node.width : 0, 0.7 * Math.max(node.width, node.height));
    const around = { x: x - reach, y: y - reach, width: 2 * reach, height: 2 * reach };
    const captions = CAPTIONS.flatMap(name => this.level.node.child(name) ?? []).filter(caption => rectsMeet(caption.worldBox(), around));
    const count = (more: number) => {
      for (const caption of captions) {
        const pouring = (this.pouring.get(caption) ?? 0) + more;
        this.pouring.set(caption, pouring);
        void this.replace(this.fading, tween(caption).to(0.15, { opacity: pouring ? 0 : 255 }));
      }
    };
    count(1);
    return () => count(-1);
  }

  /** What is poured comes into view while the vessel still pours. What stands high, as in a glass, fills up from below. */
  private async arrive(clip: Clip, contents: Names, at?: At): Promise<void> {
    const { length } = this.level.nodeOf(skeletonOf(clip), at).need(Skeleton);
    const spriteOf = (name: Name) => this.level.nodeOf(name, at).get(Sprite);
    const isColumn = (name: Name) => {
      const { width, height } = this.level.nodeOf(name, at);
      return height > width && spriteOf(name)?.mode === 'simple';
    };
    const names = eachName(contents);
    const columns = names.filter(isColumn);
    await this.level.rest(POURS.from * length);
    for (const name of columns) Object.assign(spriteOf(name)!, { mode: 'filled', fillType: 'vertical', fillStart: 0, fillRange: 0 });
    const beat: Beat = {
      show: columns,
      to: Object.fromEntries(columns.map(name => [name, { fill: 1 }])),
      fadeIn: names.filter(name => !columns.includes(name)),
      for: POURS.for * length,
    };
    await this.play([beat], at);
    for (const name of columns) spriteOf(name)!.mode = 'simple';
  }

  /** Shows a skeleton with a clip. Answers true at the end of its first round, and false when another clip takes its place before. */
  private clip(clip: Clip, at?: At, loop = false): Promise<boolean> {
    const [name, animation = 'animation'] = clip.split(',');
    const node = this.level.nodeOf(name, at);
    const skeleton = node.need(Skeleton);
    this.show(node);
    this.breakOff.get(node)?.();
    if (loop) this.idle.set(node, fillInClip(animation, at));
    return new Promise(resolve => {
      this.breakOff.set(node, () => resolve(false));
      skeleton.onComplete(() => resolve(true));
      skeleton.play(fillInClip(animation, at), loop);
    });
  }

  private react(clip: Clip, at?: At): void {
    const node = this.level.nodeOf(skeletonOf(clip), at);
    const skeleton = node.need(Skeleton);
    void this.clip(clip, at);
    skeleton.queue(this.idle.get(node) ?? skeleton.animation, true);
  }

  private glides({ to = {}, by = {}, from = {}, for: seconds = GLIDE }: Beat, at?: At): Promise<unknown>[] {
    const { homes } = this.level;
    const each = <T>(ways: Record<Name, T>, goalOf: (node: Node, way: T) => Values) =>
      Object.entries(ways).flatMap(([names, way]) =>
        this.nodes(names, at).map(node => {
          homes.reclaim(node);
          return this.glide(node, goalOf(node, way), seconds);
        }),
      );
    return [
      ...each(to, (node, goal) => (typeof goal === 'string' ? placeOn(this.level.nodeOf(goal, at), node) : goal)),
      ...each(by, (node, way) => {
        // what is in the hand just now goes on from its own place, or it would belong in mid-air
        const start = this.aimOf(node) ?? (this.level.isAway(node) ? homes.placeOf(node) : {});
        return { ...start, ...plus(node, way, start) };
      }),
      ...each(from, (node, way) => {
        const place = { ...now(node, way), ...homes.placeOf(node) };
        set(node, plus(node, way));
        node.active = true;
        return place;
      }),
    ];
  }

  private glide(node: Node, look: Values, seconds: number): Promise<unknown> {
    // on its way home it turns round
    if (look.x !== undefined || look.y !== undefined) this.level.homes.halt(node);
    if (!seconds) set(node, look);
    // what lands may shrink on its way, and still gets there
    const aim = seconds ? { ...this.aimOf(node), ...look } : look;
    const { fill, ...values } = aim;
    const settle = () => this.level.homes.settle(node);
    const moved = this.replace(this.gliding, tween(node).to(seconds, values, ease.sineInOut).call(settle));
    const filled = fill === undefined ? undefined : tween(node.need(Sprite)).to(seconds, { fillRange: fill }).start();
    this.goals.set(node, aim);
    return Promise.all([moved, filled]);
  }

  /** Where a glide brings the node: what goes on from there doesn't lose the rest of its way. */
  private aimOf(node: Node): Values | undefined {
    return this.gliding.has(node) ? this.goals.get(node) : undefined;
  }

  /** A new fade or glide ends the old one on that node. */
  private async replace(kind: WeakMap<Node, Tween<Node>>, next: Tween<Node>): Promise<void> {
    kind.get(next.target)?.stop();
    kind.set(next.target, next);
    await next.start();
    if (kind.get(next.target) === next) kind.delete(next.target);
  }

  /** Whether a node glides now, by itself or with what it lies in. */
  isGliding(node: Node): boolean {
    return this.gliding.has(node) || (node.parent !== null && this.isGliding(node.parent));
  }

  /** Whether a node is still being made. */
  isComing(node: Node): boolean {
    return this.coming.has(node);
  }

  private nodes(names: Names | undefined, at?: At): Node[] {
    return eachName(names).map(name => this.level.nodeOf(name, at));
  }

  private show(node: Node | undefined): void {
    if (!node) return;
    this.fading.get(node)?.stop();
    fadesTo.delete(node);
    node.active = true;
    node.opacity = 255;
  }

  /** Answers whether the name is that of a slot: 'skeleton:slot'. */
  private setSlot(name: Name, at: At | undefined, alpha: number): boolean {
    const [skeleton, slot] = fillIn(name, at).split(':');
    if (slot) this.level.nodeOf(skeleton).need(Skeleton).setSlotAlpha(slot, alpha);
    return Boolean(slot);
  }

  private put(node: Node, places: Names, at?: At): void {
    const free = placesOf(this.level, places, at);
    const place = free.find(({ name }) => name === at?.on) ?? free[0];
    if (!place) throw new Error(`No place is free for "${node.name}": give its holder more slots in the prefab`);
    place.addChild(node);
    node.position = { x: 0, y: 0 };
    this.show(node);
    this.level.homes.settle(node);
  }
}

/** Where a node must lie in its parent to cover another one. */
function placeOn(target: Node, node: Node): Values {
  const { x, y } = node.parent?.toLocal(target.worldPosition) ?? target.position;
  return { x, y };
}

const read = (node: Node, key: keyof Values): number => (key === 'fill' ? node.need(Sprite).fillRange : node[key]);
/** The values that a node has where a look has some. */
export const now = (node: Node, way: Values): Values =>
  Object.fromEntries(Object.keys(way).map(key => [key, read(node, key as keyof Values)]));
const plus = (node: Node, way: Values, aim: Values = {}): Values =>
  Object.fromEntries(
    Object.entries(way).map(([key, value]) => [key, (aim[key as keyof Values] ?? read(node, key as keyof Values)) + value]),
  );

export function set(node: Node, { fill, ...values }: Values): void {
  Object.assign(node, values);
  if (fill !== undefined) node.need(Sprite).fillRange = fill;
}

/** Hops on its place, as a pot does that is stirred; the answer stops it. */
function shake(node: Node): () => void {
  const { parent, y } = node;
  const hopping = tween(node).by(0.15, { y: -10 }).by(0.3, { y: 20 }).by(0.15, { y: -10 }).forever();
  void hopping.start();
  return () => {
    hopping.stop();
    // it may have come home meanwhile
    if (node.parent === parent) node.y = y;
  };
}
