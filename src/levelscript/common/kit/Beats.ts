import { ease, type Node, Skeleton, Sprite, type Tween, tween } from '../../../engine/index.ts';
import type { KitLevel } from './KitLevel.ts';
import { placesOf } from './moves.ts';
import { eachName, fillIn, fillInClip } from './names.ts';
import type { At, Beat, Clip, Look, Names } from './Plan.ts';

const GLIDE = 0.3;

/** Plays the beats of a result one after the other. Whatever takes time ends once, also when its art is missing. */
export class Beats {
  private readonly fades = new WeakMap<Node, Tween<Node>>();
  private readonly glides = new WeakMap<Node, Tween<Node>>();

  /** @param fadeTime seconds of a fade that says nothing else */
  constructor(
    private readonly level: KitLevel,
    private readonly fadeTime: number,
  ) {}

  async play(beats: Beat[] = [], at?: At): Promise<void> {
    for (const beat of beats) await this.one(beat, at);
  }

  fadeIn(node: Node, seconds = this.fadeTime): Promise<void> {
    if (!node.active) node.opacity = 0;
    node.active = true;
    return this.replace(this.fades, node, tween(node).to(seconds, { opacity: 255 }));
  }

  fadeOut(node: Node, seconds = this.fadeTime): Promise<void> {
    const hide = () => {
      node.active = false;
      node.opacity = 255;
    };
    return this.replace(this.fades, node, tween(node).to(seconds, { opacity: 0 }).call(hide));
  }

  /** A clip played once. */
  clip(clip: Clip, at?: At): Promise<void> {
    const [node, name] = this.skeleton(clip, at);
    return new Promise(resolve => {
      node.need(Skeleton).onComplete(() => resolve());
      node.need(Skeleton).play(name);
    });
  }

  private async one(beat: Beat, at?: At): Promise<void> {
    const level = this.level;
    const nodes = (names: Names | undefined) => eachName(names).map(name => level.nodeOf(name, at));
    const clips = (list: Clip | Clip[] | undefined) => (list ? [list].flat().flatMap(eachName) : []);
    const seconds = beat.for ?? GLIDE;
    const timed: unknown[] = [];

    for (const node of nodes(beat.show)) this.show(node);
    for (const node of nodes(beat.hide)) node.active = false;
    for (const node of nodes(beat.home)) level.homes.restoreNode(node);
    for (const [name, places] of Object.entries(beat.into ?? {})) this.put(level.nodeOf(name, at), placesOf(level, places, at)[0]);
    for (const node of nodes(beat.fill)) this.show(firstHidden(node));
    for (const name of eachName(beat.lock)) level.setLocked(fillIn(name, at), true);
    for (const name of eachName(beat.free)) level.setLocked(fillIn(name, at), false);
    for (const sound of [beat.sound ?? []].flat()) level.playEffect(fillIn(sound, at));

    for (const node of nodes(beat.fadeIn)) timed.push(this.fadeIn(node, beat.for));
    for (const node of nodes(beat.fadeOut)) timed.push(this.fadeOut(node, beat.for));
    for (const clip of clips(beat.play)) timed.push(this.clip(clip, at).then(() => this.hideClip(clip, at)));
    for (const clip of clips(beat.pose)) timed.push(this.clip(clip, at));
    for (const clip of clips(beat.loop)) {
      const [node, name] = this.skeleton(clip, at);
      node.need(Skeleton).play(name, true);
      if (beat.for !== undefined) timed.push(level.rest(beat.for).then(() => this.hideClip(clip, at)));
    }
    for (const [names, goal] of Object.entries(beat.to ?? {})) {
      const values = typeof goal === 'string' ? { x: 0, y: 0 } : goal;
      for (const node of nodes(names))
        timed.push(this.glide(node, typeof goal === 'string' ? placeOn(level.nodeOf(goal, at), node) : values, seconds));
    }
    for (const [names, way] of Object.entries(beat.by ?? {})) {
      for (const node of nodes(names)) timed.push(this.glide(node, plus(node, way), seconds));
    }
    for (const [names, way] of Object.entries(beat.from ?? {})) {
      for (const node of nodes(names)) {
        const place = { ...now(node, way), ...level.homes.placeOf(node) };
        set(node, plus(node, way));
        node.active = true;
        timed.push(this.glide(node, place, seconds));
      }
    }

    if (beat.hint && !at?.last) level.setCurStep(level.func_getTipsOrder() + 1);
    if (beat.meanwhile) void this.play(beat.meanwhile, at);
    if (beat.run) timed.push(beat.run(level, at ?? { box: '', nth: 0, last: false }));
    if (beat.tick) timed.push(level.showRightMark(beat.tick === true ? undefined : beat.tick));

    const stopHum = beat.hum ? level.hum(fillIn(beat.hum, at)) : undefined;
    const stopShaking = nodes(beat.shake).map(shake);
    if (!timed.length && beat.for !== undefined) timed.push(level.rest(beat.for));
    await Promise.all(timed);
    if (beat.wait) await level.rest(beat.wait);
    stopHum?.();
    for (const stop of stopShaking) stop();
    for (const step of beat.done ?? []) level.setPartState(step);
    if (!at?.last) for (const step of beat.reopen ?? []) level.setPartState(step, false);
  }

  private show(node: Node | undefined): void {
    if (!node) return;
    this.fades.get(node)?.stop();
    node.active = true;
    node.opacity = 255;
  }

  private put(node: Node, place: Node | undefined): void {
    if (!place) throw new Error(`No place is free for "${node.name}": give its holder more slots in the prefab`);
    place.addChild(node);
    node.position = { x: 0, y: 0 };
    this.show(node);
    this.level.homes.settle(node);
  }

  private skeleton(clip: Clip, at?: At): [node: Node, animation: string] {
    const [name, animation = 'animation'] = clip.split(',');
    const node = this.level.nodeOf(name, at);
    this.show(node);
    return [node, fillInClip(animation, at)];
  }

  private hideClip(clip: Clip, at?: At): void {
    this.level.nodeOf(clip.split(',')[0], at).active = false;
  }

  private glide(node: Node, { fill, ...values }: Look, seconds: number): Promise<unknown> {
    if (!seconds) set(node, { fill, ...values });
    const sprite = fill === undefined ? undefined : node.need(Sprite);
    const turn = sprite && tween(sprite).to(seconds, { fillRange: fill }).start();
    const moved = this.replace(
      this.glides,
      node,
      tween(node)
        .to(seconds, values, ease.sineInOut)
        .call(() => this.level.homes.settle(node)),
    );
    return Promise.all([moved, turn]);
  }

  /** A new fade or glide ends the old one on that node. */
  private replace(kind: WeakMap<Node, Tween<Node>>, node: Node, next: Tween<Node>): Promise<void> {
    kind.get(node)?.stop();
    kind.set(node, next);
    return next.start();
  }
}

const firstHidden = (holder: Node): Node | undefined => holder.children.find(child => !child.active);

/** Where a node must lie in its parent to cover another one. */
function placeOn(target: Node, node: Node): Look {
  const { x, y } = node.parent?.toLocal(target.worldPosition) ?? target.position;
  return { x, y };
}

const read = (node: Node, key: keyof Look): number => (key === 'fill' ? node.need(Sprite).fillRange : node[key]);
const now = (node: Node, way: Look): Look => Object.fromEntries(Object.keys(way).map(key => [key, read(node, key as keyof Look)]));
const plus = (node: Node, way: Look): Look =>
  Object.fromEntries(Object.entries(way).map(([key, value]) => [key, read(node, key as keyof Look) + value]));

function set(node: Node, { fill, ...values }: Look): void {
  Object.assign(node, values);
  if (fill !== undefined) node.need(Sprite).fillRange = fill;
}

/** Hops on its place, as a pot does that is stirred; the answer stops it. */
function shake(node: Node): () => void {
  const { y } = node;
  const hopping = tween(node).by(0.15, { y: -10 }).by(0.3, { y: 20 }).by(0.15, { y: -10 }).forever();
  void hopping.start();
  return () => {
    hopping.stop();
    node.y = y;
  };
}
