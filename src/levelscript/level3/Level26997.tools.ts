/** A change of the picture, by labels of the prefab. */
export interface Moment {
  /** Seconds since the tool was used. */
  at?: number;
  show?: string[];
  hide?: string[];
  fade?: string[];
  /** Seconds in which they fade (1.5). */
  within?: number;
  /** Fades when it has stayed for a second more. */
  dry?: string;
  /** Glides on by the place of its own first child. */
  slide?: string;
}

export interface Tool {
  name: string;
  /** What the cook sees while this is the next tool. Its name he leaves to the hints. */
  sign: string;
  /** It is refused until these are used ... */
  needs?: number[];
  /** ... and once one of these is. */
  bars?: number[];
  /** Before these it is taken, but does harm. The hints then say what was wrong. */
  after?: number[];
  mistake?: string;
  /** The harm ends the play. */
  isFatal?: boolean;
  work: Moment[];
}

/** Shows itself at work for so many seconds. What fades from the first moment on goes under its strokes. */
const works = (effect: string, seconds: number, first: Moment, then: Moment): Moment[] => [
  { ...first, within: seconds, show: [effect, ...(first.show ?? [])] },
  { ...then, at: seconds, hide: [effect, ...(then.hide ?? [])] },
];

/** By their numbers, which are in a sensible order. */
export const tools: Record<string, Tool> = {
  1: { name: '刮刀', sign: '好厚的污垢！先刮下来看看', bars: [4, 5], work: works('1gua', 0.5, { fade: ['mud'] }, {}) },
  2: {
    name: '润滑油',
    sign: '螺丝锈死了，硬拧会断，先让它变滑',
    work: works('2you', 0.5, {}, { show: ['sym2-water', 'oil'], fade: ['sym2-water', 'oil'] }),
  },
  3: {
    name: '螺丝刀',
    sign: '螺丝松动了，快把它们拧下来',
    after: [2],
    mistake: '螺丝生锈了，需要先使用润滑油，再使用螺丝刀。',
    isFatal: true,
    work: [
      { show: ['3ning'] },
      { at: 1.5, hide: ['rustyScrew1'], slide: '3ning' },
      { at: 3.2, hide: ['3ning', 'rustyScrew2', 'oldHandle'] },
    ],
  },
  4: {
    name: '容器',
    sign: '锈太厚，得泡一泡，可是泡在哪儿？',
    needs: [3],
    bars: [6],
    after: [1],
    mistake: '需要先使用刮刀刮掉污垢，再使用容器。',
    work: [{ show: ['container'] }],
  },
  5: {
    name: '醋酸溶液',
    sign: '空盆子泡不掉锈，倒点酸酸的东西',
    needs: [4],
    after: [1],
    mistake: '需要先使用刮刀刮掉污垢，再使用醋酸溶液。',
    work: [
      { show: ['5dao'] },
      { at: 0.2, show: ['acid'] },
      { at: 1.2, hide: ['acid', '5dao'], show: ['acidBath', 'sym5-water-stay'], fade: ['crust'], within: 1 },
      { at: 2.2, hide: ['acidBath', 'container'], dry: 'sym5-water-stay' },
    ],
  },
  6: {
    name: '刷子',
    sign: '锈泡软了，趁现在使劲刷！',
    bars: [7],
    after: [5],
    mistake: '需要先使用醋酸溶液浸泡，再使用刷子。',
    work: works('6shua', 1, { show: ['sym6-2'], fade: ['rust'] }, {}),
  },
  7: {
    name: '水枪',
    sign: '满刀脏泡沫，冲干净才看得清',
    bars: [8],
    after: [6],
    mistake: '需要先使用刷子，再使用水枪冲洗。',
    work: works('7pen', 1, { fade: ['grime'] }, { fade: ['sym6-2'], show: ['rinsed'] }),
  },
  8: {
    name: '喷砂枪',
    sign: '锈皮好硬，水冲不动，用沙子打掉',
    needs: [7],
    work: works('8pen', 1, { fade: ['skin'] }, { show: ['blasted'] }),
  },
  9: {
    name: '除锈剂',
    sign: '只剩一点锈了，喷点药水化掉它',
    needs: [8],
    bars: [10],
    work: works('9pen', 1, { show: ['sym9-water'], fade: ['specks'] }, { show: ['sym9'], fade: ['sym9-water'] }),
  },
  10: {
    name: '砂轮机',
    sign: '坑坑洼洼，手磨太慢，让轮子转起来',
    after: [9],
    mistake: '需要先使用除锈剂，再使用砂轮机。',
    work: works('9damo', 1, { fade: ['pits'] }, { show: ['sym10'] }),
  },
  11: { name: '抛光膏', sign: '平了，可还灰蒙蒙的，先抹点什么？', bars: [12], work: works('11tu', 0.5, {}, { show: ['sym11'] }) },
  12: {
    name: '抛光机',
    sign: '抹匀了，飞快地转着擦，擦到发亮！',
    needs: [11],
    after: [10],
    mistake: '需要先使用砂轮机，再使用抛光机。',
    work: works('12pao', 1, { hide: ['sym11'], show: ['sym12-paomo'] }, { fade: ['sym12-paomo'], show: ['mirror'] }),
  },
  13: { name: '刀把', sign: '亮得能照镜子！可是手往哪儿握呢？', needs: [12], work: [{ show: ['sym13'] }] },
  14: { name: '螺丝钉', sign: '握着晃来晃去的，得固定住', needs: [13], work: [{ show: ['screw1', 'screw2'] }] },
  15: {
    name: '磨刀石',
    sign: '又亮又结实，就是切不动豆腐！',
    after: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14],
    mistake: '需要使用完全部道具，最后使用磨刀石。',
    isFatal: true,
    work: works('15mo', 1, {}, { show: ['sharpEdge'] }),
  },
};
