import { distance, type Point, rectHolds, registerComponent } from '../../engine/index.ts';
import { eaten } from '../common/kit/eaten.ts';
import { Hand } from '../common/kit/Hand.ts';
import { picturesIn } from '../common/kit/looks.ts';
import { type Card, NextPanel } from '../common/kit/NextPanel.ts';
import { eachName } from '../common/kit/names.ts';
import type { Beat, Name, Plan, PlanLevel, PlanScene, Sound } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';

const pond: PlanScene = { enter: [{ run: catchEel, hum: 'chitang_effect' }] };

/** Units a second. */
const EEL_SPEED = 1800;

/**
 * From a bait beside it the eel swims on into the shallows or the weed: there the tongs get it. From open water it escapes.
 * Left alone it swims home after a while.
 */
const hidingPlaces: Record<Name, Name[]> = { areaBox4: ['point1'], areaBox5: ['point1', 'point2'] };

/** The player throws a bait into the water, and then closes the tongs. */
async function catchEel(level: PlanLevel): Promise<void> {
  const guideHand = level.nodeOf('guideHand');
  const panel = new NextPanel(level.nodeOf('cj1_next'), guideHand);
  const hand = new Hand(guideHand);
  const cardOf = (thing: Name, place: Name): Card => ({
    things: [picturesIn(level.nodeOf(thing))],
    gesture: 'drop',
    targets: [picturesIn(level.nodeOf(place))],
  });
  const bait = cardOf('cj1_er', 'cj1_erTu');
  const tongs = cardOf('cj1_jia', 'cj1_jiaTu');
  for (;;) {
    await level.play([{ show: 'cj1_er', for: 0 }]);
    panel.show([bait, tongs]);
    const point = await lure(level, await tapped(level, hand, 'point1'));
    const [near] = Object.keys(hidingPlaces).filter(place => hidingPlaces[place].includes(point));
    if (near) await level.play([{ to: { longFish: near }, for: 0.5 }]);
    panel.show(near ? [tongs] : [bait, tongs]);
    const goal = await Promise.race([tapped(level, hand, near), level.rest(near ? 15 : 4)]);
    if (!goal) {
      hand.rest();
      await level.play([{ hide: 'touchBox1' }, { to: { longFish: 'longFishPos', clampSk: 'clampPos' }, for: 0.6 }]);
      continue;
    }
    const place = Object.keys(hidingPlaces).find(name => rectHolds(level.nodeOf(name).worldBox(), goal));
    if (place && hidingPlaces[place].includes(point)) {
      panel.show([]);
      return grab(level, place);
    }
    await miss(level, goal, place ? 'jia_effect' : 'fang_effect');
  }
}

/** Where the player taps the water next, or brings the tongs, in the space of the scene. Until then the hand takes them to a place. */
function tapped(level: PlanLevel, hand: Hand, place?: Name): Promise<Point> {
  const tongs = level.nodeOf('clampSk');
  const water = level.nodeOf('cj1_shui');
  if (place) {
    const carry = { goal: level.nodeOf(place).worldPosition, pictures: picturesIn(tongs) };
    void hand.act(() => ({ gesture: 'drop', start: tongs.worldPosition, carry }));
  }
  return new Promise(resolve => {
    level.nodeOf('touchBox1').active = true;
    level.listen('touchBox1', {
      move(_, { x, y }) {
        hand.rest();
        tongs.worldPosition = { x, y };
      },
      up({ lost }, { x, y }) {
        if (lost || !rectHolds(water.worldBox(), { x, y })) {
          void level.play([{ to: { clampSk: 'clampPos' } }]);
          return;
        }
        hand.rest();
        void level.play([{ hide: 'touchBox1' }]);
        resolve({ x, y });
      },
    });
  });
}

/** The bait drifts to the nearest point, and the eel comes for it. */
async function lure(level: PlanLevel, goal: Point): Promise<Name> {
  const apart = (point: Name) => distance(level.nodeOf(point).worldPosition, goal);
  const [point] = eachName('point1..5').sort((a, b) => apart(a) - apart(b));
  await level.play([
    { to: { clampSk: goal, deadFish: goal }, for: 0.5, wait: 0.5 },
    { sound: 'luoshui_effect', hide: 'cj1_er', show: 'deadFish', to: { deadFish: point, clampSk: 'clampPos' }, for: 0.5 },
    { to: { longFish: point }, for: distance(level.nodeOf('longFish').worldPosition, level.nodeOf(point).worldPosition) / EEL_SPEED },
    { sound: 'chi_effect', fadeOut: 'deadFish', for: 0.5 },
  ]);
  return point;
}

const grab = (level: PlanLevel, place: Name): Promise<void> =>
  level.play([
    { to: { longFish: place, clampSk: place, sandSk: place }, for: 0.3 },
    { sound: 'jia_effect', pose: 'cj1_jia,animation2', meanwhile: [{ play: 'sandSk' }] },
    { sound: 'zhuazhu_effect', hide: 'longFish', show: 'cj1_zhua', loop: 'cj1_shuita,animation2' },
    { to: { clampSk: 'clampPos' }, for: 0.5, wait: 1.5 },
  ]);

const miss = (level: PlanLevel, goal: Point, sound: Sound): Promise<void> =>
  level.play([
    { sound: 'taopao_effect', to: { longFish: 'longFishRef', clampSk: goal }, for: 0.3 },
    { sound, pose: 'cj1_jia,animation2' },
    { to: { longFish: 'longFishPos', clampSk: 'clampPos' }, for: 0.6 },
  ]);

const board: PlanScene = {
  next: 'cj2_next',
  moves: [
    {
      box: 'cj2_knifeBox',
      on: 'fishHead',
      first: '先切鱼头',
      step: 3,
      each: [
        { play: 'cj2_knifeSk1,animation2' },
        { home: 'cj2_knifeBox', by: { fishHead: { x: -60 } }, for: 0.5 },
        { fadeOut: 'fishHead', for: 0.5 },
      ],
    },
    {
      box: 'cj2_knifeBox',
      on: 'fishTail',
      first: '先切鱼尾',
      step: 4,
      each: [
        { play: 'cj2_knifeSk2,animation2' },
        { home: 'cj2_knifeBox', by: { fishTail: { x: 60 } }, for: 0.5 },
        { fadeOut: 'fishTail', for: 0.5 },
      ],
    },
    {
      box: 'slideBox1',
      do: 'down',
      first: '先翻面',
      step: 5,
      result: [{ hide: 'cj2_boadEll1', play: 'cj2_fan1' }, { show: 'cj2_boadEll2' }],
    },
    {
      box: 'cj2_knifeBox',
      on: 'cuttingBoardNode',
      first: '先把刀放上去',
      step: 6,
      quiet: true,
      result: [{ sound: 'fang_effect', show: 'cj2_boadKnife' }],
    },
    {
      box: 'slideBox2',
      do: 'right',
      first: '先剖开',
      result: [{ by: { cj2_boadKnife: { x: 340 } }, fadeIn: 'cj2_boadEll3', for: 0.6 }, { hide: ['cj2_boadKnife', 'cj2_boadEll2'] }],
    },
    {
      box: 'slideBox3',
      do: 'up',
      first: '先展开',
      result: [{ fadeOut: 'cj2_boadEll3', fadeIn: ['cj2_boadEll4', 'fishpond', 'cj2_flatKnife'] }],
    },
    {
      box: 'slideBox4',
      do: 'right',
      first: '先松开鱼骨',
      result: [
        { by: { cj2_flatKnife: { x: 420 } }, for: 0.6 },
        { hide: ['cj2_flatKnife', 'fishpond'], show: 'fishpondBox', home: 'cj2_knifeBox' },
      ],
    },
    {
      box: 'fishpondBox',
      // or anywhere else that is 150 units away
      on: ['cj2_gudie', 'cj2_pang1..4'],
      first: '先拿走鱼骨',
      within: 'middle',
      stays: true,
      keep: true,
      appears: false,
      result: [
        { to: { fishpondBox: 'cj2_guDie', cj2_gu: { scale: 0.61 } }, for: 0.3 },
        { hide: 'fishpondBox', show: 'cj2_guDie' },
      ],
    },
    { box: 'slideBox5', do: 'up', first: '先翻面', result: [{ hide: 'cj2_boadEll4', play: 'cj2_fan2' }, { show: 'cj2_boadEll6Box' }] },
    {
      box: 'cj2_boadEll6Box',
      on: 'cj2_bowlNode',
      first: '先把鳗鱼放进盆里',
      step: 12,
      appears: false,
      result: [
        { show: 'cj2_man', tick: 'rightMarkSk2_1', hint: true },
        { by: { cj2_zuo: { x: -750 } }, from: { cj2_chi: { x: 750 }, cj2_liao: { x: -750 } }, for: 0.5 },
      ],
    },
    {
      box: 'cj2_spoonBox',
      on: 'cj2_bowl2',
      step: 132,
      after: [12],
      // the signs go one by one, the player as he likes
      wanted: level => level.isDone(14),
      first: '先舀盐',
      result: [{ show: 'cj2_spoonBox2' }],
    },
    { box: 'cj2_spoonBox', on: 'cj2_bowl1', step: 131, after: [12], first: '先舀面粉', result: [{ show: 'cj2_spoonBox1' }] },
    {
      box: 'cj2_spoonBox1',
      on: 'cj2_bowlNode',
      first: '先倒面粉',
      step: 14,
      after: [131],
      times: 2,
      appears: false,
      each: [
        { show: 'cj2_fen', pour: { cj2_fenSk: 'cj2_fen@' }, write: { cj2_fenLbl: '面粉 @/2' } },
        { home: 'cj2_spoonBox', reopen: [131] },
      ],
    },
    {
      box: 'cj2_spoonBox2',
      on: 'cj2_bowlNode',
      first: '先倒盐',
      step: 15,
      after: [132],
      appears: false,
      result: [{ show: 'cj2_fen', pour: { cj2_yanSk: 'cj2_yan1' }, write: { cj2_yanLbl: '盐 1/1' } }, { home: 'cj2_spoonBox' }],
    },
    { after: [14, 15], result: [{ fadeOut: 'cj2_liao' }, { loop: 'cj2_handSk', hum: 'cuorou_effect', fadeOut: 'cj2_fen', for: 2 }] },
    { box: 'cj2_bowl3', on: 'cj2_bowlNode2', first: '先把盆放进水池', step: 'own', land: true },
    { box: 'faucetBox', first: '先打开水龙头', result: [{ loop: 'cj2_liu', fadeIn: 'cj2_shuiwei', for: 2 }] },
    {
      box: 'slideBox6',
      do: 'down',
      result: [
        { hide: 'cj2_bowl3', play: 'cj2_bowlSk' },
        { hide: 'cj2_shuiwei', show: 'cj2_bowl3', to: { cj2_bowl3: 'cj2_bowlNode' } },
        { loop: 'cj2_jing', wait: 1.5 },
      ],
    },
  ],
};

const fire: PlanScene = {
  next: 'cj3_next',
  moves: [
    { box: 'cj3_bowlBox', on: 'cj3_grillNode', first: '先倒木炭', result: [{ pour: { cj3_bowlSk: 'charcoalRoot1' } }] },
    {
      box: 'clampBox2',
      on: 'cj3_grillNode',
      first: '先摆好木炭',
      result: [{ show: 'cj3_clampSk' }, ...eachName('1..9').flatMap(layCoal), { hide: 'cj3_clampSk' }],
    },
    { box: 'cj3_dishBox', on: 'cj3_grillNode', first: '先放引火块', result: [{ from: { cj3_kuai: { y: 150 } }, for: 0.3 }] },
    {
      box: 'lighterBox',
      on: 'cj3_grillNode',
      first: '先点火',
      result: [
        { loop: 'cj3_dahuo', for: 1 },
        { loop: 'fireSk1..3', wait: 1 },
      ],
    },
    {
      box: 'slideBox7',
      do: 'up',
      result: [{ loop: 'cj3_shansk', fadeIn: 'cj3_hong', fadeOut: 'cj3_kuai', for: 2 }],
    },
  ],
};

/** The tongs take one from the heap to its place. */
function layCoal(coal: string): Beat[] {
  return [
    { to: { cj3_clampSk: `cj3_tan${coal}` }, for: 0.12 },
    { sound: 'jia_effect', to: { cj3_clampSk: `cj3_kong${coal}`, [`cj3_tan${coal}`]: `cj3_kong${coal}` }, for: 0.12 },
  ];
}

const sauce: PlanScene = {
  next: 'cj4_next',
  moves: [
    {
      box: 'flavourBox1..5',
      on: 'cj31_dishNode',
      first: '先放齐调料',
      times: 5,
      each: [{ pour: { 'flavourSk#': 'cj31_ceng#' } }],
      result: [
        { loop: 'cj31_kuaizi', hum: 'jiaoban_effect', fadeIn: ['cj31_dishSauce', 'cj31_dishMeat2'], fadeOut: 'flavourRoot', for: 2 },
      ],
    },
    {
      box: 'slideBox8',
      do: 'up',
      result: [
        { hide: ['cj31_dishMeat1', 'cj31_dishMeat2'], play: 'cj31_fan' },
        { show: 'cj31_dishMeat4' },
        { loop: 'cj31_kuaizi', hum: 'jiaoban_effect', fadeIn: 'cj31_jiangzhi', for: 2 },
      ],
    },
  ],
};

const grill: PlanScene = {
  next: 'cj5_next',
  moves: [
    { box: 'skewerBox', on: 'cj5_dishNode', first: '先用竹签串起来', result: [{ hide: 'cj5_rou', show: 'cj31_dishMeat3Box' }] },
    { box: 'cj31_dishMeat3Box', on: 'cj3_bakeNode', first: '先放到烤架上', appears: false, result: [{ show: 'bakeSk', loop: 'cj5_yan' }] },
    { box: 'brushBox1', on: 'cj5_dishNode', first: '先蘸酱', step: 28, result: [{ show: ['brushBox2', 'cj5_ci'] }] },
    {
      box: 'brushBox2',
      on: 'cj3_bakeNode',
      first: '先刷酱',
      step: 29,
      keep: true,
      result: [{ hide: 'brushBox2', loop: 'brushSk', fadeIn: 'cj3_bakeSauce', for: 0.4 }, { home: 'brushBox2' }],
    },
    {
      box: 'bakeBox',
      do: 'up',
      first: '先翻面',
      step: 30,
      times: 7,
      keep: true,
      guide: 3,
      each: [
        { by: { bakeSk: { y: 70 } }, fadeOut: 'cj3_bakeSauce', for: 0.15 },
        { fill: 'cj5_kao', by: { bakeSk: { y: -70 } }, write: { cj5_ci: '刷酱翻面 @/7' }, for: 0.15 },
        { reopen: [29] },
      ],
      result: [{ hide: 'brushBox2', wait: 0.6 }],
    },
  ],
};

const plate: PlanScene = {
  next: 'cj6_next',
  moves: [
    {
      box: 'cj4_sissorsBox',
      on: 'cj4_luoboNode',
      step: 31,
      times: 3,
      first: '先把萝卜剪完',
      each: [{ play: 'sissorsSk' }, { fadeIn: 'radishCircleBox@' }],
      result: [{ fadeOut: 'cj4_luobo' }],
    },
    { box: 'cj4_spoonBox', on: 'cj4_guoNode', step: 32, after: [], first: '先舀米饭', result: [{ fadeIn: 'cj4_spoonBox1' }] },
    {
      box: 'cj4_knifeBox',
      on: 'cj4_rouNode',
      step: 33,
      after: [],
      first: '先用刀切鳗鱼',
      result: [
        { play: 'cj4_knifeSk,animation2' },
        { sound: 'qietou_effect', play: 'cj4_knifeSk,animation2' },
        { hide: 'cj4_rou', show: 'cj4_meatBox' },
      ],
    },
    { after: [31, 32, 33], result: [{ tick: 'rightMarkSk6_1', hint: true }, { fadeIn: ['eggCakeBox', 'broccoliBox'] }] },
    { box: 'cj4_spoonBox1', on: 'cj4_wanNode', step: 34, first: '先盛米饭', result: [{ pour: { cj4_spoonSk1: 'bowl_rice1' } }] },
    { box: 'cj4_spoonBox2', on: 'cj4_wanNode', step: 35, first: '先盛满米饭', result: [{ pour: { cj4_spoonSk2: 'bowl_rice2' } }] },
    { box: 'cj4_meatBox', on: 'cj4_wanNode', step: 36, appears: false, first: '先铺鳗鱼', result: [{ fadeIn: 'bowl_meat' }] },
    { box: 'eggCakeBox', on: 'cj4_wanNode', after: [36], result: [{ fadeIn: 'bowl_eggCake' }] },
    { box: 'radishCircleBox1..3', on: 'cj4_wanNode', after: [36], times: 3, appears: false, each: [{ fadeIn: 'bowl_radishCircle#' }] },
    { box: 'broccoliBox', on: 'cj4_wanNode', after: [36], result: [{ fadeIn: 'bowl_broccoli' }] },
  ],
  leave: [{ copy: { cj4_wan: 'cj7_wan' } }],
};

const eat: PlanScene = {
  hint: false,
  enter: [
    { hide: 'cj7_wan', into: { cj4_wan: 'endNode' }, loop: 'otterSk,animation2', wait: 0.5 },
    ...eaten('cj7_zui', 'chi_effect', ['bowl_broccoli', 'bowl_eggCake', 'bowl_radishCircle1..3', 'bowl_meat']),
    { hide: 'bowl_rice1..2', show: ['bowl_rice3', 'cj7_fan1'] },
    ...eaten('cj7_zui', 'chi_effect', ['cj7_fan1']),
    { hide: 'bowl_rice3', show: ['bowl_rice1', 'cj7_fan2'] },
    ...eaten('cj7_zui', 'chi_effect', ['cj7_fan2', 'bowl_rice1']),
    { sound: 'f32296/shuitakaixin_effect', loop: 'otterSk,animation3', wait: 2 },
  ],
};

/** Grilled eel on rice: catch and clean an eel, light the coals, mix a sauce, grill it, and lay all of it in a bowl. */
export class Level32245 extends StepLevel {
  override readonly plan: Plan = {
    touchSound: 'naqi_effect',
    speed: 800,
    tickRest: 1,
    scenes: [pond, board, fire, sauce, grill, plate, eat],
    effectDict: {
      cj2_knifeBox: 'qietou_effect',
      slideBox1: 'fanmian_effect',
      slideBox2: 'qiekai_effect',
      slideBox3: 'fanmian_effect',
      slideBox4: 'guagu_effect',
      slideBox5: 'fanmian_effect',
      cj2_boadEll6Box: 'fang_effect',
      cj2_spoonBox: 'wa_effect',
      'cj2_spoonBox1..2': 'daofen_effect',
      cj2_bowl3: 'fang_effect',
      faucetBox: 'shui_effect',
      slideBox6: 'daoshui_effect',
      cj3_bowlBox: 'daotan_effect',
      clampBox2: 'jia_effect',
      cj3_dishBox: 'fang_effect',
      lighterBox: 'dahuo_effect',
      slideBox7: 'shanhuo_effect',
      'flavourBox1..3': 'daojiang_effect',
      'flavourBox4..5': 'daofen_effect',
      slideBox8: 'fanmian_effect',
      skewerBox: 'jia_effect',
      cj31_dishMeat3Box: 'kao_effect',
      brushBox1: 'jia_effect',
      brushBox2: 'shuajiang_effect',
      bakeBox: 'fanmian_effect',
      cj4_sissorsBox: 'jiandao_effect',
      cj4_knifeBox: 'qietou_effect',
    },
  };
}
registerComponent('Level-32245', Level32245);
