import type { SpriteFrame } from '../assets/Texture.ts';
import type { Matrix } from '../geometry.ts';
import { type Animation, readAnimation } from './Animation.ts';
import { Json } from './Json.ts';
import { BONE_ROW, radians, SLOT_ROW } from './numbers.ts';

/** A picture on a bone; its matrix leads from the picture's middle to the bone. */
export interface Attachment extends Matrix {
  /** Name of the picture in the atlas. */
  picture: string;
  /** Missing when the atlas lacks the picture. */
  frame?: SpriteFrame;
  /** Size in which it is drawn. */
  width: number;
  height: number;
  color: number[];
}
/** Per slot, what the names of attachments stand for. */
export type Skin = Map<string, Attachment>[];

/**
 * A skeleton as its JSON file (4.x) describes it, made ready for playing: all that animations change lies in one row of
 * numbers, `rest`, and their keys hold final values for it. Any number of poses can share it.
 */
export class SkeletonData {
  /** Parents come before their children; the root's parent is -1. */
  readonly bones: { name: string; parent: number }[] = [];
  /** From the back to the front. */
  readonly slots: { name: string; bone: number; attachment: string | null }[] = [];
  /** The numbers of all bones, then those of all slots, when nothing plays. */
  readonly rest: Float64Array;
  private readonly skinsByName = new Map<string, Skin>();
  private readonly animationsByName = new Map<string, Animation>();
  /** Kinds of things in the file that aren't played. */
  readonly leftOut = new Set<string>();

  /** `name` is for messages; `frames` are the pictures of its atlas. */
  constructor(
    json: string,
    readonly name: string,
    private readonly frames: ReadonlyMap<string, SpriteFrame> = new Map(),
  ) {
    const file = new Json(parse(json, name), `Skeleton "${name}"`);
    const bones = file.part('bones').items();
    const slots = file.part('slots').items();
    if (!bones.length) file.fail('has no bones');
    this.rest = new Float64Array(bones.length * BONE_ROW + slots.length * SLOT_ROW);
    for (const row of bones) this.readBone(row);
    for (const row of slots) this.readSlot(row);
    this.skinsByName.set(
      'default',
      slots.map(() => new Map()),
    );
    for (const row of file.part('skins').items()) this.readSkin(row);
    for (const [key, row] of file.part('animations').entries())
      this.animationsByName.set(key, readAnimation(this, row, file.part('events')));
    for (const kind of ['ik', 'transform', 'path', 'physics']) if (file.part(kind).items().length) this.leftOut.add(`${kind} constraints`);
    if (this.leftOut.size) console.warn(`Skeleton "${name}" is shown without its ${[...this.leftOut].join(', ')}`);
  }

  get animations(): string[] {
    return [...this.animationsByName.keys()];
  }

  get skins(): string[] {
    return [...this.skinsByName.keys()];
  }

  /** Seconds; 0 for an unknown animation. */
  duration(animation: string): number {
    return this.animation(animation)?.duration ?? 0;
  }

  animation(name: string): Animation | undefined {
    return this.animationsByName.get(name);
  }

  skin(name: string): Skin | undefined {
    return this.skinsByName.get(name);
  }

  /** Where the numbers of a slot begin. */
  slotRow(index: number): number {
    return this.bones.length * BONE_ROW + index * SLOT_ROW;
  }

  private readBone(row: Json): void {
    const parent = row.textOrNull('parent');
    const angle = (key: string) => row.number(key, 0) * radians;
    const numbers = [row.number('x', 0), row.number('y', 0), angle('rotation'), row.number('scaleX', 1), row.number('scaleY', 1)];
    this.rest.set([...numbers, angle('shearX'), angle('shearY')], this.bones.length * BONE_ROW);
    if ((row.textOrNull('inherit') ?? row.textOrNull('transform') ?? 'normal') !== 'normal')
      this.leftOut.add('special inheritance of bones');
    this.bones.push({ name: row.text('name'), parent: parent === null ? -1 : row.indexOf(parent, this.bones, 'bone') });
  }

  private readSlot(row: Json): void {
    this.rest.set(row.color(), this.slotRow(this.slots.length));
    const bone = row.indexOf(row.text('bone'), this.bones, 'bone');
    this.slots.push({ name: row.text('name'), bone, attachment: row.textOrNull('attachment') });
  }

  /** What a skin lacks it takes from the one called "default", which comes first in the file. */
  private readSkin(row: Json): void {
    const skin: Skin = this.skinsByName.get('default')!.map(usual => new Map(usual));
    for (const [slot, attachments] of row.part('attachments').entries()) {
      const known = skin[attachments.indexOf(slot, this.slots, 'slot')];
      for (const [name, attachment] of attachments.entries()) {
        const type = attachment.textOrNull('type') ?? 'region';
        if (type === 'region') known.set(name, this.readAttachment(attachment, name));
        else this.leftOut.add(`attachments of type "${type}"`);
      }
    }
    this.skinsByName.set(row.text('name'), skin);
  }

  private readAttachment(row: Json, key: string): Attachment {
    const picture = row.textOrNull('path') ?? row.textOrNull('name') ?? key;
    const turn = row.number('rotation', 0) * radians;
    const scaleX = row.number('scaleX', 1);
    const scaleY = row.number('scaleY', 1);
    return {
      picture,
      frame: this.frames.get(picture),
      width: row.number('width', 0),
      height: row.number('height', 0),
      color: row.color(),
      a: Math.cos(turn) * scaleX,
      b: Math.sin(turn) * scaleX,
      c: -Math.sin(turn) * scaleY,
      d: Math.cos(turn) * scaleY,
      x: row.number('x', 0),
      y: row.number('y', 0),
    };
  }
}

function parse(json: string, name: string): unknown {
  try {
    return JSON.parse(json);
  } catch (error) {
    throw new Error(`Skeleton "${name}" is no JSON: ${error instanceof Error ? error.message : error}`);
  }
}
