import { eachName } from './names.ts';
import type { Beat, Name, Names, PlanMove } from './Plan.ts';

interface Washing {
  /** What the names of the sink's parts begin with, as in `use sink name cj2_`. */
  name: string;
  /** What goes into the water. */
  box: Names;
  /** What lies there then, clean, with its child `dirt` over it. */
  washed: Name;
  /** Seconds until it is full (2). */
  fills?: number;
  /** Seconds until one is clean (0.5). */
  for?: number;
  /** The water gets dirty while the first one is washed; otherwise slowly, when all are clean. */
  muddy?: true;
}

/** A sink as moves of a plan: plug it, open the tap, wash, and let the water out. Then it can be used again. */
export function sink({ name, box, washed, fills = 2, for: seconds = 0.5, muddy }: Washing): PlanMove[] {
  const [plug, plugged, water, stream, sparkle] = ['coverBox', 'plugged', 'water', 'waterSk', 'clearSk'].map(part => name + part);
  const darken = (seconds: number): Beat => ({ meanwhile: [{ fadeOut: `${name}clean`, fadeIn: `${name}dirty`, for: seconds }] });
  return [
    { box: plug, on: `${name}cover`, first: '先塞住水池', guide: 2, result: [{ show: plugged }] },
    {
      box: `${name}faucetBox`,
      first: '先放水',
      guide: 2,
      keep: true,
      result: [
        { show: `${name}clean`, hide: `${name}dirty` },
        { sound: 'f31935/shuilongtouliushui_effect', loop: stream, fadeIn: water, for: fills },
      ],
    },
    {
      box,
      on: `${name}platformNode`,
      first: '先洗干净',
      astray: '先洗干净',
      times: eachName(box).length,
      each: [
        ...(muddy ? [{ nth: 1, ...darken(0.5) }] : []),
        // it stays in the water until it is clean
        { lock: washed, show: washed, fadeOut: `${washed}/dirt`, for: seconds },
        { unlock: washed, sound: 'f31935/xing_effect', to: { [sparkle]: washed }, for: 0, meanwhile: [{ play: sparkle }] },
      ],
      result: muddy ? [] : [darken(2)],
    },
    {
      box: `${name}centerCoverBox`,
      first: '先放掉脏水',
      keep: true,
      result: [{ hide: [plugged, `${name}centerCoverBox`], home: plug, fadeOut: water, for: 1 }],
    },
  ];
}
