import type { Beat, Name, PlanLevel, PlanMove, Values } from '../common/kit/Plan.ts';

/** Upright strips that are rolled up with one touch, so that another one can lie across where they were. */
interface Fold {
  /** Ends the names of its parts: `aBox_102` to touch, and `kou_102`, the pieces that lie over the strip across. */
  code: number;
  /** The box over the rolls. */
  rolls: Name;
  strips: number[];
  /** Its steps: rolled up, and down again over the strip across. */
  up: number;
  down: number;
}

/** Rows from the top: the step of the strip across, and what has to be folded for it. */
const rows: { lay: number; folds: Fold[] }[] = [
  { lay: 43, folds: [{ code: 102, rolls: 'aBox_1002', strips: [2, 4], up: 42, down: 44 }] },
  { lay: 46, folds: [{ code: 101, rolls: 'aBox_1001', strips: [1, 3], up: 45, down: 47 }] },
  { lay: 49, folds: [{ code: 203, rolls: 'aBox_2003', strips: [2, 4], up: 48, down: 50 }] },
  {
    lay: 53,
    folds: [
      { code: 301, rolls: 'aBox_3001', strips: [1], up: 51, down: 54 },
      { code: 401, rolls: 'aBox_4001', strips: [3], up: 52, down: 55 },
    ],
  },
];
/** Folds of a later row that can be tapped too, by the row whose turn it is. */
const tempting: Record<number, Fold[]> = { 0: rows[2].folds, 2: rows[3].folds };

/** All strips lie ready and are alike. */
const upright = 'moveBox_38..41';
const across = ['moveBox_43', 'moveBox_46', 'moveBox_49', 'moveBox_53'];

/** From the middle of the pie to the ends of the strips, and from row to row. */
const END = 235;
const ROW = 96;

const boxOf = ({ code }: Fold): Name => `aBox_${code}`;
/** While another fold came too early it is away: that one has to be undone first. */
const isThere = (fold: Fold) => (level: PlanLevel) => level.nodeOf(boxOf(fold)).active;

/** The strips of a fold end at this height, and their rolls lie there. */
function roll({ strips }: Fold, y: number): Beat {
  const to: [Name, Values][] = strips.flatMap(n => [
    [`mt_${n}`, { fill: (y - END) / (2 * END) }],
    [`juan_${n}`, { y }],
  ]);
  return { to: Object.fromEntries(to), for: 0.3 };
}
const rollsOf = ({ strips }: Fold) => strips.map(n => `juan_${n}`);
const rollUp = (fold: Fold, row: number, others: Fold[]): Beat[] => [
  { ...roll(fold, ROW * (2 - row)), hide: [fold, ...others].map(boxOf), show: rollsOf(fold) },
  // a second tap on its arrows doesn't undo it
  { wait: 1 },
  { show: fold.rolls },
];
const rollDown = (fold: Fold): Beat[] => [roll(fold, -END), { hide: [...rollsOf(fold), fold.rolls] }];

/** Tapped again before anything lies across, a fold is undone. */
const undo = (fold: Fold, others: Fold[], isDue: boolean): PlanMove => ({
  box: fold.rolls,
  do: 'touch',
  step: 0,
  keep: true,
  // without a hint a player who folded too early would not know how to go on
  guide: isDue ? undefined : 3,
  picture: rollsOf(fold)[0],
  when: (level: PlanLevel) => level.isDone(fold.up) === isDue,
  each: [...rollDown(fold), { show: [fold, ...others].map(boxOf), reopen: isDue ? [fold.up] : [] }],
});

const arrowsOf = (fold: Fold) => fold.strips.map((_, i) => `${boxOf(fold)}/jian${i + 1}`);

/** Shows where the next strip is to lie, and what is to be folded for it. */
const beginRow = (row: number): Beat[] => {
  if (!rows[row]) return [];
  const { folds } = rows[row];
  return [{ show: [`xu_${row + 1}`, ...[...folds, ...(tempting[row] ?? [])].map(boxOf), ...folds.flatMap(arrowsOf)] }];
};

const weaveRow = ({ lay, folds }: (typeof rows)[number], row: number): PlanMove[] => {
  const before = rows[row - 1]?.folds.map(fold => fold.down) ?? [38];
  const others = tempting[row] ?? [];
  return [
    ...folds.map(
      (fold): PlanMove => ({
        box: boxOf(fold),
        do: 'touch',
        first: '先点箭头',
        step: fold.up,
        after: before,
        appears: false,
        when: isThere(fold),
        // each strip of the last row has its own arrow
        guide: folds.length > 1 ? 2 : 5,
        picture: `${boxOf(fold)}/0`,
        result: rollUp(fold, row, others),
      }),
    ),
    {
      box: across,
      on: 'area_wan3',
      step: lay,
      after: folds.map(fold => fold.up),
      result: [{ hide: `xu_${row + 1}`, fadeIn: `mt_${row + 5}` }],
    },
    ...folds.flatMap((fold): PlanMove[] => [
      {
        box: fold.rolls,
        do: 'touch',
        first: '先展开派皮卷',
        step: fold.down,
        picture: rollsOf(fold)[0],
        after: [lay],
        appears: false,
        result: [{ fadeIn: `kou_${fold.code}` }, ...rollDown(fold), ...beginRow(row + 1)],
      },
      undo(fold, others, true),
    ]),
  ];
};

/** Folds that come too early. Until one is undone, what is due can't be folded. */
const foldEarly = ({ folds }: (typeof rows)[number], row: number): PlanMove[] => {
  const others = tempting[row] ?? [];
  return others.flatMap((fold): PlanMove[] => {
    const rest = [...folds, ...others].filter(other => other !== fold);
    const own = rows.findIndex(each => each.folds.includes(fold));
    return [
      { box: boxOf(fold), do: 'touch', step: 0, keep: true, when: isThere(fold), each: rollUp(fold, own, rest) },
      undo(fold, rest, false),
    ];
  });
};

/** All that is laid, rolled up or rolled down, and sounds alike. */
export const woven: Name[] = [upright, ...across, ...rows.flatMap(({ folds }) => folds.flatMap(fold => [boxOf(fold), fold.rolls]))];

/** A lattice of four strips upright and four across, and a button to begin it anew. */
export const weaving: PlanMove[] = [
  {
    box: upright,
    on: 'area_wan3',
    times: 4,
    each: [{ fadeIn: 'mt_@' }],
    result: [{ show: across }, ...beginRow(0)],
  },
  ...rows.flatMap(weaveRow),
  ...rows.flatMap(foldEarly),
  {
    box: 'clickBox_refresh',
    step: 0,
    keep: true,
    each: [
      { reset: 'cj6_mian' },
      { reopen: [38, ...rows.flatMap(({ lay, folds }) => [lay, ...folds.flatMap(({ up, down }) => [up, down])])] },
    ],
  },
];
