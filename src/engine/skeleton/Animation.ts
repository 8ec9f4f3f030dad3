import { type Channel, makeKeys, type Way } from './Channel.ts';
import type { Json } from './Json.ts';
import { ALPHA, BONE, BONE_ROW, radians } from './numbers.ts';
import type { SkeletonData } from './SkeletonData.ts';

export interface SkeletonEvent {
  time: number;
  name: string;
  int: number;
  float: number;
  string: string;
}

export interface Animation {
  /** Seconds. */
  duration: number;
  channels: Channel[];
  attachments: { slot: number; times: number[]; names: (string | null)[] }[];
  /** Slots from the back to the front. */
  drawOrder: { times: number[]; orders: number[][] };
  events: SkeletonEvent[];
}

/** The numbers of a bone that a timeline changes, and what its keys call them. */
const boneTimelines: Record<string, [number: keyof typeof BONE, field: string][]> = {
  rotate: [['rotation', 'value']],
  translate: [
    ['x', 'x'],
    ['y', 'y'],
  ],
  translatex: [['x', 'value']],
  translatey: [['y', 'value']],
  scale: [
    ['scaleX', 'x'],
    ['scaleY', 'y'],
  ],
  scalex: [['scaleX', 'value']],
  scaley: [['scaleY', 'value']],
  shear: [
    ['shearX', 'x'],
    ['shearY', 'y'],
  ],
  shearx: [['shearX', 'value']],
  sheary: [['shearY', 'value']],
};
/** The first part of the colour that a timeline changes, and how many. */
const colorTimelines: Record<string, [first: number, count: number]> = { rgba: [0, 4], rgb: [0, 3], alpha: [ALPHA, 1] };

/** `events` holds the usual values of the events by name. */
export function readAnimation(data: SkeletonData, file: Json, events: Json): Animation {
  const channels: Channel[] = [];
  const attachments: Animation['attachments'] = [];

  for (const [name, timelines] of file.part('bones').entries()) {
    const bone = timelines.indexOf(name, data.bones, 'bone') * BONE_ROW;
    for (const [kind, timeline] of timelines.entries()) {
      if (boneTimelines[kind]) channels.push(...boneChannels(data, bone, boneTimelines[kind], timeline.items()));
      else data.leftOut.add(`"${kind}" timelines`);
    }
  }
  for (const [name, timelines] of file.part('slots').entries()) {
    const slot = timelines.indexOf(name, data.slots, 'slot');
    for (const [kind, timeline] of timelines.entries()) {
      const rows = timeline.items();
      if (kind === 'attachment') attachments.push({ slot, times: timesOf(rows), names: rows.map(row => row.textOrNull('name')) });
      else if (colorTimelines[kind]) channels.push(...colorChannels(data.slotRow(slot), kind, rows));
      else data.leftOut.add(`"${kind}" timelines`);
    }
  }
  const orders = file.part('drawOrder').items();
  const drawOrder = { times: timesOf(orders), orders: orders.map(row => readOrder(data, row)) };
  const happenings = readEvents(file.part('events').items(), events);

  const ends = [...channels.map(c => c.end), ...[...attachments, drawOrder].map(t => t.times.at(-1) ?? 0), happenings.at(-1)?.time ?? 0];
  return { duration: Math.max(...ends), channels, attachments, drawOrder, events: happenings };
}

function boneChannels(data: SkeletonData, bone: number, numbers: (typeof boneTimelines)[string], rows: Json[]): Channel[] {
  return numbers.map(([number, field], nth) => {
    const target = bone + BONE[number];
    const rest = data.rest[target];
    // scales multiply what the bone has at rest; all else is added to it
    if (number === 'scaleX' || number === 'scaleY')
      return channel(
        target,
        rows,
        row => row.number(field, 1),
        nth,
        value => value * rest,
      );
    const unit = number === 'x' || number === 'y' ? 1 : radians;
    return channel(
      target,
      rows,
      row => row.number(field, 0),
      nth,
      value => value * unit + rest,
    );
  });
}

function colorChannels(slot: number, kind: string, rows: Json[]): Channel[] {
  const [first, count] = colorTimelines[kind];
  const part = (row: Json, nth: number) => (kind === 'alpha' ? row.number('value', 1) : row.color()[nth]);
  return Array.from({ length: count }, (_, nth) =>
    channel(
      slot + first + nth,
      rows,
      row => part(row, nth),
      nth,
      value => value,
    ),
  );
}

/** `nth` is the place of this number among those of its timeline; `final` makes the pose's number of a key's. */
function channel(target: number, rows: Json[], read: (row: Json) => number, nth: number, final: (value: number) => number): Channel {
  const times = timesOf(rows);
  const ways = rows.map((row, i): Way => {
    const curve = row.value('curve');
    if (curve === undefined || i === rows.length - 1) return 'steady';
    if (curve === 'stepped') return curve;
    const handles = Array.isArray(curve) ? curve.slice(nth * 4, nth * 4 + 4) : [];
    if (handles.length === 4 && handles.every(Number.isFinite)) return [handles[0], final(handles[1]), handles[2], final(handles[3])];
    return row.fail(`has the curve ${JSON.stringify(curve)}, not "stepped" or 4 numbers for each value`);
  });
  return {
    target,
    end: times.at(-1) ?? 0,
    keys: makeKeys(
      times,
      rows.map(row => final(read(row))),
      ways,
    ),
  };
}

function timesOf(rows: Json[]): number[] {
  const times = rows.map(row => row.number('time', 0));
  times.forEach((time, i) => {
    if (time < (times[i - 1] ?? 0)) rows[i].fail(`has the time ${time}, which is too early: keys are in the order of time`);
  });
  return times;
}

/** Some slots move by an offset; the others fill the places left, in their usual order. */
function readOrder(data: SkeletonData, row: Json): number[] {
  const order = data.slots.map(() => -1);
  for (const move of row.part('offsets').items()) {
    const slot = move.indexOf(move.text('slot'), data.slots, 'slot');
    const to = slot + move.number('offset', 0);
    if (order[to] !== -1) move.fail(`moves the slot to the place ${to}, which is taken or doesn't exist`);
    order[to] = slot;
  }
  const others = data.slots.map((_, i) => i).filter(i => !order.includes(i));
  return order.map(slot => (slot === -1 ? others.shift()! : slot));
}

function readEvents(rows: Json[], usualValues: Json): SkeletonEvent[] {
  return timesOf(rows).map((time, i) => {
    const row = rows[i];
    const name = row.text('name');
    const usual = usualValues.part(name);
    return {
      time,
      name,
      int: row.number('int', usual.number('int', 0)),
      float: row.number('float', usual.number('float', 0)),
      string: row.textOrNull('string') ?? usual.textOrNull('string') ?? '',
    };
  });
}
