import { customers } from '../common/kit/customers.ts';
import { freeMoves, overBin, writeNote } from '../common/kit/freeMoves.ts';
import type { Clip, Name, PlanLevel, PlanMove, PlanScene, Sound } from '../common/kit/Plan.ts';
import { Grill, type Helping, type Seasoning, seasonings } from './Level32606.Grill.ts';

/** Seconds without progress until a hand shows what the customer still wants. */
const PATIENCE = 5;
const free = freeMoves('s3_note', PATIENCE);

/** Has to be cut before it can be grilled. */
const CORN = 11;
/** Seconds until a skewer is done. */
const GRILLING = 3;

/** From the middle of a skewer to the finger below it, and degrees between two in a hand. */
const GRIP = 190;
const FAN = 10;
/** From the finger to the middle of what counts of all skewers in a hand. */
const REACH = 150;
/** The grill lies right under the customers: skewers that were raised less than this go back to it. */
const RAISED = 60;

const three = (...skewers: number[]): number[] => skewers.flatMap(skewer => [skewer, skewer, skewer]);
/** Food × 100 + helpings of chilli × 10 + sauce; the signs show the same. */
const orders = [[111, 111, 411], three(221, 1021), three(701, 601), three(1121, 821), three(1210, 310)];

interface Tool {
  box: Name;
  carry: Name;
  /** At work on one skewer. */
  clip: Clip;
  sound: Sound;
}
const tools: Record<Seasoning, Tool> = {
  oil: { box: 's3_touch_y', carry: 's3_oilBrush', clip: 's3_oilBrushSk', sound: 'shuayou_effect' },
  cumin: { box: 's3_zrfShaker', carry: 's3_t_zrf', clip: 's3_szr_a', sound: 'sa_effect' },
  sauce: { box: 's3_gjTool', carry: 's3_gjBrush', clip: 's3_gjBrushSk', sound: 'sa_effect' },
  chilli: { box: 's3_touch_ljf', carry: 's3_ljfPic', clip: 's3_slj_a', sound: 'sa_effect' },
};

/** Customers want skewers from the grill, with what the sign says on them. */
export function serveSkewers(): PlanScene {
  const grill = new Grill(orders);
  const { offer, ...wasted } = overBin('s3_binBox', -580, 'naqi_effect');
  /** All skewers in one hand. */
  const bunch = {
    box: 's3_touch_sk',
    carry: 's3_cookSlots',
    appears: false,
    pick: [{ run: level => fanOut(level, grill) }, ...wasted.pick],
    put: [{ run: level => layBack(level, grill) }, ...wasted.put],
  } satisfies Partial<PlanMove>;
  const layDown: PlanMove = { ...bunch, on: 's3_grillArea', step: 0, keep: true, when: (_, { dy }) => dy < RAISED };
  const waste: PlanMove = {
    ...bunch,
    on: 's3_binBox',
    offer,
    step: 0,
    keep: true,
    each: [{ run: () => grill.clear(), hide: 's3_touch_sk', reset: 's3_cookSlots' }],
  };

  const queue = customers({
    actors: 's3_actors',
    way: { from: 800, to: -600 },
    signs: 's3_signBoard',
    sign: 'pops',
    feelings: 's3_feeling',
    tick: 'rightMarkSk3',
    rounds: 2,
    orders,
    itemsOf: () => grill.codes,
    goods: { ...bunch, on: 's3_handArea' },
    taken: [
      { run: level => explain(level, grill) },
      { sound: 'zhuang_effect', hide: 's3_touch_sk', show: 's3_skwBag', run: level => pack(level, grill) },
      { from: { 's3_skwBag/gz': { y: 140 } }, for: 0.4 },
      { to: { s3_skwBag: { y: 400, scale: 0.6, opacity: 0 } }, for: 0.3 },
      { reset: 's3_skwBag' },
    ],
    next: [{ run: () => grill.welcome() }],
  });

  return {
    enter: [{ save: ['s3_cookSlots', 's3_skwBag'] }, { meanwhile: queue.enter }],
    guide: PATIENCE,
    moves: [
      layDown,
      ...queue.moves,
      { ...waste, guide: PATIENCE, when: () => grill.wanted === 'bin' },
      waste,
      ...[1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12].flatMap(food => layFood(grill, food)),
      ...cutCorn(grill),
      ...seasonings.flatMap(seasoning => season(grill, seasoning)),
    ],
    // the cook, who has served them all
    leave: [
      { from: { s3_cheerSk: { y: -300 } }, fadeIn: 's3_cheer', for: 0.4 },
      { sound: 'f32121/shuitakaixin_effect', loop: 's3_cheerSk', wait: 1 },
    ],
    tick: false,
  };
}

/** As they lie on the grill. */
const lying = ({ skewers }: Grill): Name[] => skewers.map((_, i) => `s3_cookSlots/${i + 1}/0`);

/** They spread above the finger, which holds them all by their ends. */
function fanOut(level: PlanLevel, grill: Grill): void {
  const finger = level.node.scene!.touches.down.at(-1)!;
  const names = lying(grill);
  level.nodeOf('s3_touch_sk/box').worldPosition = { x: finger.x, y: finger.y + REACH };
  for (const [i, name] of names.entries()) {
    const angle = FAN * ((names.length - 1) / 2 - i);
    const turn = (angle * Math.PI) / 180;
    const skewer = level.nodeOf(name);
    skewer.angle = angle;
    skewer.worldPosition = { x: finger.x - GRIP * Math.sin(turn), y: finger.y + GRIP * Math.cos(turn) };
  }
}
function layBack(level: PlanLevel, grill: Grill): void {
  for (const name of lying(grill)) Object.assign(level.nodeOf(name), { position: { x: 0, y: 0 }, angle: 0 });
}

const complaints: Record<Seasoning | 'food', string> = {
  food: '烤串的种类或数量不对',
  oil: '忘了刷油',
  cumin: '忘了撒孜然',
  sauce: '看看牌子，酱不对',
  chilli: '看看牌子，辣椒不对',
};
/** What is wrong with the goods is written down, and hops on the sign. */
function explain(level: PlanLevel, { fault }: Grill): void {
  if (!fault) return;
  const sign = level.nodeOf('s3_signBoard').children.findIndex(({ active }) => active) + 1;
  const wish = {
    food: ['s3_want1', 's3_want2'],
    oil: [`s3_oil${sign}`],
    cumin: [`s3_cumin${sign}`],
    sauce: [`s3_sauce${sign}`],
    chilli: [`s3_hot${sign}`],
  };
  writeNote(level, 's3_note', complaints[fault]);
  void level.play([{ shake: wish[fault].map(part => `s3_signBoard/${sign}/${part}`), wait: 3.5 }]);
}

/** The grill is free again at once. */
function pack(level: PlanLevel, grill: Grill): Promise<void> {
  const into = Object.fromEntries(lying(grill).map((skewer, i) => [skewer, `s3_skwBag/gz/${i + 1}`]));
  grill.serve();
  return level.play([{ into }]);
}

function layFood(grill: Grill, food: number): PlanMove[] {
  return free({
    box: `s3_touch_sw_${food}`,
    carry: `s3_skw_${food}`,
    on: 's3_grillArea',
    alongside: true,
    unless: () => grill.notLaid(),
    wanted: () => grill.wanted === food,
    each: [
      { run: level => void roast(level, grill, food) },
      ...(food === CORN ? [{ hide: ['s3_touch_sw_11', 's3_cut'], show: ['s3_cutArea', 's3_cob'] }] : []),
    ],
  });
}

/** The skewers can be taken up when all of them are done. */
async function roast(level: PlanLevel, grill: Grill, food: number): Promise<void> {
  const skewer = grill.lay(food);
  const place = `s3_cookSlots/${grill.skewers.length}`;
  await level.play([
    { sound: 'kao_effect', hide: 's3_touch_sk', lock: 's3_touch_sk', copy: { [`s3_skwTpl_${food}`]: place }, wait: GRILLING },
  ]);
  // it may have left with the others meanwhile
  if (!grill.skewers.includes(skewer)) return;
  await level.play([{ meanwhile: [{ fadeOut: `${place}/0/raw`, fadeIn: `${place}/0/done` }] }]);
  skewer.isDone = true;
  if (grill.isDone) await level.play([{ show: 's3_touch_sk', unlock: 's3_touch_sk' }]);
}

function cutCorn(grill: Grill): PlanMove[] {
  return free({
    box: 's3_cutArea',
    do: 'down',
    unless: () => undefined,
    wanted: () => grill.wanted === CORN,
    each: [
      { sound: ['huadao_effect', 'qie_effect'], hide: 's3_cutArea', play: 's3_knifeSk', wait: 0.5 },
      { sound: 'qie_effect', play: 's3_knifeSk', fadeOut: 's3_cob', fadeIn: 's3_cut', for: 0.3 },
      { show: 's3_touch_sw_11' },
    ],
  });
}

/** All skewers that can take it get it at once, and the tool goes from one to the next. Who drops it again meanwhile gives them more. */
function season(grill: Grill, seasoning: Seasoning): PlanMove[] {
  const { box, carry, clip, sound } = tools[seasoning];
  const helpings: Helping[] = [];
  const treat = async (level: PlanLevel) => {
    const isAtWork = helpings.length > 0;
    helpings.push(...grill.season(seasoning));
    if (isAtWork) return;
    for (; helpings.length; helpings.shift()) {
      const [{ skewer, nth }] = helpings;
      const place = grill.skewers.indexOf(skewer) + 1;
      // it may have left with the others meanwhile
      if (!place) continue;
      const marks = `s3_cookSlots/${place}/0/puts`;
      level.nodeOf(clip).worldPosition = level.nodeOf(marks).worldPosition;
      await level.play([{ sound, play: clip, fadeIn: `${marks}/${seasoning}${seasoning === 'chilli' ? nth : ''}`, for: 0.15 }]);
    }
    await level.play([{ show: carry }]);
  };
  return free({
    box,
    carry,
    on: 's3_grillArea',
    alongside: true,
    unless: () => grill.notSeasoned(seasoning),
    wanted: () => grill.wanted === seasoning,
    each: [{ hide: carry, run: treat }],
  });
}
