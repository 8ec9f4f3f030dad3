import type { Matrix } from '../geometry.ts';
import { valueAt } from './Channel.ts';
import { ALPHA, BONE, BONE_ROW } from './numbers.ts';
import type { Attachment, SkeletonData, Skin } from './SkeletonData.ts';

/** How a slot looks now. Its matrix leads from the middle of its picture to the skeleton's origin, y upwards. */
export interface SlotLook extends Matrix {
  /** Nothing is drawn without one. */
  attachment: Attachment | null;
  /** Tint as 0xRRGGBB. */
  color: number;
  /** 0 to 1. */
  alpha: number;
}

/** A skeleton at one moment: `apply` an animation, then `updateWorld`. Neither makes new objects. */
export class Pose {
  /** From the back to the front. The same objects all the time; their order changes with the animation. */
  readonly slots: SlotLook[];
  private readonly looks: SlotLook[];
  private readonly rest: Float64Array;
  private readonly numbers: Float64Array;
  /** Per bone a, b, c, d, x, y, from the bone's space to the skeleton's. */
  private readonly world: Float64Array;
  private readonly shown: (string | null)[];
  private readonly usualOrder: readonly number[];
  private order: readonly number[];
  private drawnOrder: readonly number[];
  private skin: Skin;

  constructor(readonly data: SkeletonData) {
    this.rest = data.rest.slice();
    this.numbers = data.rest.slice();
    this.world = new Float64Array(data.bones.length * 6);
    this.looks = data.slots.map(() => ({ a: 1, b: 0, c: 0, d: 1, x: 0, y: 0, attachment: null, color: 0xffffff, alpha: 1 }));
    this.slots = [...this.looks];
    this.shown = data.slots.map(slot => slot.attachment);
    this.usualOrder = this.order = this.drawnOrder = data.slots.map((_, i) => i);
    this.skin = data.skin('default') ?? [];
    this.updateWorld();
  }

  /** An unknown skin leaves the usual one. */
  setSkin(name: string): void {
    const skin = this.data.skin(name);
    if (!skin) console.warn(`The skeleton "${this.data.name}" has no skin "${name}", only ${this.data.skins.join(', ')}`);
    this.skin = skin ?? this.data.skin('default')!;
  }

  /** A slot's own alpha, 0 to 1, without what an animation makes of it; 0 for an unknown slot. */
  alpha(slot: string): number {
    return this.rest[this.alphaOf(slot)] ?? 0;
  }

  /** Stays for all animations but those that fade this very slot. */
  setAlpha(slot: string, alpha: number): void {
    // a number outside of the row, for an unknown slot, changes nothing
    this.rest[this.alphaOf(slot)] = alpha;
  }

  /** Takes up the pose of an animation at a time in seconds; what the animation leaves alone is at rest. */
  apply(name: string | null, time = 0): void {
    const { rest, numbers, shown } = this;
    const { slots } = this.data;
    numbers.set(rest);
    for (let i = 0; i < slots.length; i++) shown[i] = slots[i].attachment;
    this.order = this.usualOrder;
    const animation = name === null ? undefined : this.data.animation(name);
    if (!animation) return;
    for (const { target, keys } of animation.channels) if (time >= keys[0]) numbers[target] = valueAt(keys, time);
    for (const { slot, times, names } of animation.attachments) {
      const key = lastBefore(times, time);
      if (key >= 0) shown[slot] = names[key];
    }
    const key = lastBefore(animation.drawOrder.times, time);
    if (key >= 0) this.order = animation.drawOrder.orders[key];
  }

  /** Brings `slots` up to date. Answers whether anything looks different than before. */
  updateWorld(): boolean {
    this.placeBones();
    let changed = false;
    for (let i = 0; i < this.looks.length; i++) if (this.updateSlot(i)) changed = true;
    if (this.order !== this.drawnOrder) {
      this.drawnOrder = this.order;
      for (let i = 0; i < this.slots.length; i++) this.slots[i] = this.looks[this.order[i]];
      changed = true;
    }
    return changed;
  }

  private alphaOf(slot: string): number {
    const index = this.data.slots.findIndex(s => s.name === slot);
    return index < 0 ? -1 : this.data.slotRow(index) + ALPHA;
  }

  private placeBones(): void {
    const { numbers, world } = this;
    const { bones } = this.data;
    for (let i = 0; i < bones.length; i++) {
      const from = i * BONE_ROW;
      const to = i * 6;
      const up = bones[i].parent * 6;
      const x = numbers[from];
      const y = numbers[from + BONE.y];
      const rotation = numbers[from + BONE.rotation];
      const scaleX = numbers[from + BONE.scaleX];
      const scaleY = numbers[from + BONE.scaleY];
      const shearX = numbers[from + BONE.shearX];
      const shearY = numbers[from + BONE.shearY];
      const cos = Math.cos(rotation + shearX);
      const sin = Math.sin(rotation + shearX);
      const even = shearX === shearY;
      const a = cos * scaleX;
      const b = sin * scaleX;
      const c = -(even ? sin : Math.sin(rotation + shearY)) * scaleY;
      const d = (even ? cos : Math.cos(rotation + shearY)) * scaleY;
      if (up < 0) {
        world[to] = a;
        world[to + 1] = b;
        world[to + 2] = c;
        world[to + 3] = d;
        world[to + 4] = x;
        world[to + 5] = y;
        continue;
      }
      const ua = world[up];
      const ub = world[up + 1];
      const uc = world[up + 2];
      const ud = world[up + 3];
      world[to] = ua * a + uc * b;
      world[to + 1] = ub * a + ud * b;
      world[to + 2] = ua * c + uc * d;
      world[to + 3] = ub * c + ud * d;
      world[to + 4] = ua * x + uc * y + world[up + 4];
      world[to + 5] = ub * x + ud * y + world[up + 5];
    }
  }

  private updateSlot(i: number): boolean {
    const look = this.looks[i];
    const { numbers, world } = this;
    const name = this.shown[i];
    const at = this.data.slotRow(i);
    const found = name === null ? undefined : this.skin[i]?.get(name);
    const alpha = found ? Math.min(1, numbers[at + ALPHA] * found.color[ALPHA]) : 0;
    if (!found || alpha <= 0) {
      const wasSeen = look.attachment !== null;
      look.attachment = null;
      return wasSeen;
    }
    const m = this.data.slots[i].bone * 6;
    const wa = world[m];
    const wb = world[m + 1];
    const wc = world[m + 2];
    const wd = world[m + 3];
    const a = wa * found.a + wc * found.b;
    const b = wb * found.a + wd * found.b;
    const c = wa * found.c + wc * found.d;
    const d = wb * found.c + wd * found.d;
    const x = wa * found.x + wc * found.y + world[m + 4];
    const y = wb * found.x + wd * found.y + world[m + 5];
    const color =
      (part(numbers[at] * found.color[0]) << 16) | (part(numbers[at + 1] * found.color[1]) << 8) | part(numbers[at + 2] * found.color[2]);
    const same =
      look.attachment === found &&
      look.a === a &&
      look.b === b &&
      look.c === c &&
      look.d === d &&
      look.x === x &&
      look.y === y &&
      look.color === color &&
      look.alpha === alpha;
    if (same) return false;
    look.attachment = found;
    look.a = a;
    look.b = b;
    look.c = c;
    look.d = d;
    look.x = x;
    look.y = y;
    look.color = color;
    look.alpha = alpha;
    return true;
  }
}

const part = (value: number) => Math.max(0, Math.min(255, Math.round(value * 255)));

/** Place of the last time that has come; -1 before the first. */
function lastBefore(times: number[], time: number): number {
  let i = times.length - 1;
  while (i >= 0 && times[i] > time) i--;
  return i;
}
