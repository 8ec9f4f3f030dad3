import { registerComponent } from '../../engine/index.ts';
import { cuttingBoard } from '../common/kit/cuttingBoard.ts';
import { eaten } from '../common/kit/eaten.ts';
import type { Beat, Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { sink } from '../common/kit/sink.ts';
import { stove } from '../common/kit/stove.ts';

const pickAvocado: PlanScene = {
  next: 'cj1_next',
  // the plug is in the sink already
  enter: [{ show: 'plugged', hide: 'coverBox' }],
  moves: [
    leaves('left', 1),
    leaves('right', 101),
    {
      box: 'avocadoBox1',
      on: 'mouthNode',
      first: '先喂猛犸象',
      step: 2,
      after: [1, 101],
      held: 'avocadoBox1/sp',
      away: 'avocado1',
      picture: ['avocado1', 'mouthNode'],
      pick: [{ sound: 'f31935/naqi_effect', loop: 'cj1_mammothSk,animation2' }],
      put: [{ loop: 'cj1_mammothSk' }],
      result: [
        {
          meanwhile: [{ loop: 'cj1_mammothSk,animation3' }],
          hide: 'avocado1',
          show: 'cj1_bite',
          to: { cj1_bite: { x: -144, y: -165, scale: 0.3 } },
          for: 0.6,
        },
        { hide: 'cj1_bite', wait: 0.9 },
        { show: 'cj1_yum', wait: 0.7 },
        { hide: 'cj1_yum', pose: ['cj1_mammothSk,animation4', 'cj1_treeSk,animation2'] },
        // its call shakes the tree
        {
          sound: ['xiang_effect', 'ye_effect'],
          from: { avocadoBox2: { y: 420 }, cj1_later: { x: 400 } },
          loop: ['cj1_treeSk', 'cj1_mammothSk'],
          meanwhile: [{ wait: 0.5 }, { sound: 'xiang_effect' }],
        },
      ],
    },
    { box: 'avocadoBox2', on: 'cj1_basketArea', step: 3, appears: false, result: [{ show: 'basketAvocado' }] },
  ],
};

/** Two leaves hang over the avocado on each side. */
function leaves(side: 'left' | 'right', step: number): PlanMove {
  const leaf = `${side}Leaf#`;
  return {
    box: `${side}Box1..2`,
    do: side,
    first: '先拨开叶子',
    step,
    after: [],
    times: 2,
    each: [{ fadeOut: leaf, by: { [leaf]: { x: side === 'left' ? -200 : 200 } }, for: 1 }],
  };
}

/** The one spoon is away until its spoonful is in the bowl. */
const mashAvocado: PlanScene = {
  next: 'cj2_next',
  moves: [
    // a spoonful is enough: before the cup has its turn, all is done
    { box: 'yogurtNode', on: 'cj2_bowlNode', step: 'own', after: [11], optional: true, picture: false },
    { box: 'cj2_avocadoBox', on: 'cj2_board', first: '先把牛油果放上砧板', step: 4, after: [], result: [{ show: 'cj2_whole' }] },
    {
      box: 'cj2_knifeBox1',
      on: 'cj2_board',
      first: '先切成两半',
      step: 5,
      result: [
        { show: 'cj2_slideKnife', by: { cj2_slideKnife: { x: -120 } }, for: 0.5 },
        { hide: ['cj2_slideKnife', 'cj2_whole'], show: 'boardAvocado2_1..2' },
        { by: { boardAvocado2_1: { x: -150 }, boardAvocado2_2: { x: 150 } }, for: 0.5 },
      ],
    },
    {
      box: 'cj2_knifeBox2',
      on: 'boardAvocado2_2',
      first: '先去掉右边的果核',
      step: 6,
      result: [{ show: 'cj2_stoneKnife', hide: 'cj2_he', pose: 'cj2_knifeSk' }],
    },
    {
      box: 'slideBox1',
      do: 'side',
      first: '先去掉右边的果核',
      step: 7,
      guide: true,
      result: [
        { by: { cj2_stoneKnife: { angle: 50 } }, for: 0.3 },
        { by: { cj2_stoneKnife: { y: 160, opacity: -255 } }, for: 0.4 },
      ],
    },
    ...scoop(1),
    ...scoop(2),
    {
      box: 'spoonBox',
      on: 'cj2_bowlNode',
      step: 9,
      after: [81, 82],
      first: '先把果肉压碎',
      quiet: true,
      result: [
        { sound: 'jiya_effect', loop: 'cj2_bowlSpoonSk1', fadeOut: 'cj2_bowlPulpRoot1', fadeIn: 'cj2_crushed', for: 2 },
        { home: 'spoonBox' },
      ],
    },
    {
      box: 'spoonBox',
      on: 'yogurtNode',
      step: 10,
      first: '先用勺子舀酸奶',
      quiet: true,
      picture: ['spoonBox', 'cj2_cup'],
      result: [{ sound: 'niansui_effect', show: 'yogurtSpoonBox' }],
    },
    {
      box: 'yogurtSpoonBox',
      on: 'cj2_bowlNode',
      first: '先放勺里的酸奶',
      step: 'own',
      appears: false,
      result: [{ fadeIn: 'cj2_yogurt', home: 'spoonBox' }],
    },
    {
      box: 'spoonBox',
      on: 'cj2_bowlNode',
      step: 11,
      quiet: true,
      result: [
        { sound: 'jiaoban_effect', loop: 'cj2_bowlSpoonSk2', fadeOut: ['cj2_yogurt', 'cj2_crushed'], fadeIn: 'cj2_mash', for: 2 },
        { home: 'spoonBox', wait: 0.3 },
      ],
    },
  ],
};

/** The halves are scooped in either order. */
function scoop(half: 1 | 2): PlanMove[] {
  return [
    {
      box: 'spoonBox',
      on: `boardPulp${half}`,
      step: 800 + half,
      after: [7],
      first: '先用勺子挖果肉',
      quiet: true,
      result: [
        { sound: 'wakai_effect', play: `pulp_spoonSk${half}` },
        { hide: `boardPulp${half}`, show: `pulp_spoonBox${half}` },
      ],
    },
    {
      box: `pulp_spoonBox${half}`,
      on: 'cj2_bowlNode',
      first: '先把果肉放进碗里',
      step: 80 + half,
      appears: false,
      result: [{ fill: 'cj2_bowlPulpRoot1', home: 'spoonBox' }],
    },
  ];
}

// the plug is in already, and stays there
const [, faucet, wash] = sink({ name: '', box: 'foodBox11..16', washed: 'foodBox2@' });
const [knife, ...foods] = cuttingBoard(
  { on: 'cj3_board', knife: 'cj3_knifeSk,animation3', tool: 'cj3_knifeBox1', press: 'cj3_knifeBox2' },
  { box: 'foodBox21..26', appears: false, lies: 'foodBox3@', touches: 3, flies: 'smallDishRoot1/*' },
);

const cutVegetables: PlanScene = {
  next: 'cj3_next',
  moves: [
    faucet,
    wash,
    {
      box: 'cj3_dishBox',
      first: '先摆好碟子',
      step: 16,
      after: [],
      result: [{ to: Object.fromEntries([1, 2, 3, 4, 5, 6].map(n => [`smallDishRoot1/${n}`, `dishPlaces/${n}`])), for: 0.5 }],
    },
    { ...knife, step: 15, after: [16] },
    ...foods,
  ],
};

const mixSalsa: PlanScene = {
  next: 'cj4_next',
  moves: [
    {
      box: 'cj4_lemonBox',
      on: 'cj4_clampBox',
      after: [],
      step: 'own',
      first: '先榨汁',
      astray: '先榨汁',
      result: [{ sound: 'zhiya_effect', hide: 'cj4_clampBox', play: 'cj4_clampSk' }, { show: 'cj4_flavourBox6' }],
    },
    {
      box: 'cj4_flavourBox1..9',
      on: 'cj4_bowlNode',
      step: 18,
      after: [],
      times: 9,
      appears: false,
      first: '先放齐配料',
      alongside: true,
      each: [{ pour: { 'flavourSk#': 'flavour#' } }],
    },
    {
      box: 'cj4_spoonBox',
      on: 'cj4_bowlNode',
      step: 19,
      result: [
        { loop: 'cj4_bowlSpoonSk', fadeOut: 'flavourRoot', fadeIn: 'cj4_bowlWater', for: 2 },
        { home: 'cj4_spoonBox', wait: 0.3 },
      ],
    },
    // what is in it belongs there, not the squeezer
    { box: 'cj4_clampBox', on: 'cj4_bowlNode', step: 0, when: () => false },
  ],
};

const fryBeef: PlanScene = {
  next: 'cj5_next',
  enter: [{ lock: 'inductionCookerPot' }],
  moves: [
    stove({ n: 5, on: 'switchBox1', step: 20 }),
    {
      box: 'oilBottleBox',
      on: 'potNode',
      step: 21,
      first: '先倒油',
      result: [{ pour: { pourSk: 'cj5_oil' } }, { meanwhile: [{ wait: 1 }, { show: ['oilSk1', 'smokeSk2'] }] }],
    },
    { box: 'beefBox', on: 'potNode', step: 22, first: '先放牛肉', result: [{ show: 'potBeef1', shake: 'potBeef1', for: 2 }] },
    // the spatula waits for its second turn
    turn(1, 23, { fadeOut: 'potBeef1', fadeIn: 'potBeef2' }, { show: 'turnerBox2' }),
    { box: 'spiceBox', on: 'potNode', step: 24, first: '先撒孜然', result: [{ pour: { spiceSk: 'cj5_spice' } }] },
    turn(2, 25, { fadeOut: ['potBeef2', 'cj5_spice'], fadeIn: 'potBeef3' }),
    {
      box: 'kettleBox',
      on: 'potNode',
      step: 26,
      first: '先加水',
      result: [
        { play: 'kettleSk', fadeOut: ['potBeef3', 'cj5_oil'], fadeIn: ['cj5_water', 'potBeef4'], for: 1 },
        { fadeOut: 'cj5_water', fadeIn: 'cj5_sauce', for: 2 },
      ],
    },
    stove({
      n: 5,
      off: 'switchBox2',
      boils: ['oilSk1', 'smokeSk2'],
      step: 27,
      result: [{ unlock: 'inductionCookerPot' }],
    }),
    {
      box: 'inductionCookerPot',
      on: 'cj5_plate',
      step: 28,
      result: [{ hide: ['potBeef4', 'cj5_sauce'], pour: { potSk: 'cj5_plateBeef' }, back: true }, { wait: 0.5 }],
    },
  ],
};

function turn(n: 1 | 2, step: number, change: Beat, ...then: Beat[]): PlanMove {
  return {
    box: `turnerBox${n}`,
    on: 'potNode',
    step,
    first: '先翻炒',
    result: [{ ...change, loop: 'turnerSk1', shake: 'inductionCookerPot', for: 2 }, ...then],
  };
}

const DISHES = 3;

type Bowl = 1 | 2 | 3;

/** The spoon tips over the dish, and flies home. */
const tip = (bowl: Bowl): Beat => ({ pour: { [`cj6_spoonSk${bowl}`]: `cj6_food${bowl}` } });
const back: Beat = { home: 'cj6_spoonBox', from: { cj6_spoonBox: { x: 60, y: -30 } }, for: 0.12 };

/** After each dish but the last. */
const nextDish = (beat: Beat): Beat[] => Array.from({ length: DISHES - 1 }, (_, i) => ({ nth: i + 1, ...beat }));

/** Only the bowl whose turn it is stands open. The one spoon is back soon: eighteen drags shall not wait for it. */
const serve: PlanScene = {
  next: 'cj6_next',
  moves: [
    take(1),
    give(1, [{ meanwhile: open(2, 1) }, back]),
    take(2),
    give(2, [{ meanwhile: open(3, 2) }, back]),
    take(3),
    {
      ...give(3, []),
      times: DISHES,
      each: [
        tip(3),
        // the next dish can be begun while this one leaves
        ...nextDish({ reopen: [291, 30, 292, 31, 293] }),
        { meanwhile: [{ hide: 'cj6_bowlSpoonBox1..2', ...back }] },
        ...nextDish({ meanwhile: open(1, 3) }),
        { write: { cj6_count: `@/${DISHES}` }, sound: 'f31935/xing_effect', meanwhile: [{ play: 'starSk1' }], wait: 0.3 },
        ...nextDish({ to: { cj6_dish: { x: -750 } }, for: 0.25 }),
        ...nextDish({ hide: 'cj6_food1..3', to: { cj6_dish: { x: 750 } }, for: 0 }),
        ...nextDish({ to: { cj6_dish: { x: 0 } }, for: 0.25 }),
      ],
      result: [],
    },
  ],
};

function take(bowl: Bowl): PlanMove {
  return {
    box: 'cj6_spoonBox',
    on: `cj6_bowl${bowl}`,
    step: 290 + bowl,
    first: `先舀${['牛油果', '蔬菜', '牛肉'][bowl - 1]}`,
    result: [{ show: `cj6_bowlSpoonBox${bowl}` }],
  };
}

function give(bowl: Bowl, then: Beat[]): PlanMove {
  return {
    box: `cj6_bowlSpoonBox${bowl}`,
    on: 'cj6_dishNode',
    first: '先放到饼上',
    step: 29 + bowl,
    appears: false,
    result: [tip(bowl), ...then],
  };
}

/** The lid goes from one bowl to the other. */
function open(bowl: Bowl, last: Bowl): Beat[] {
  return [{ show: `cj6_bowlNode${bowl}`, fadeOut: `cj6_lid${bowl}`, fadeIn: `cj6_lid${last}` }, { hide: `cj6_bowlNode${last}` }];
}

const eat: PlanScene = {
  hint: false,
  enter: [
    { loop: ['otterSk,animation3', 'cj7_mammothSk,animation3'], wait: 0.3 },
    { meanwhile: eatUp(1) },
    ...eatUp(2),
    { sound: 'f32296/end_effect', pose: 'starSk2', loop: ['otterSk,animation2', 'cj7_mammothSk,animation2'] },
    { sound: 'kaixin_effect', wait: 1.5 },
  ],
};

/** Each has a dish; the third one is for the player. */
function eatUp(dish: 1 | 2): Beat[] {
  return eaten(`cj7_mouth${dish}`, 'chidou_effect', [`cj7${dish}_food3`, `cj7${dish}_food2`, `cj7${dish}_food1`, `cj7${dish}_crust`]);
}

/** Beef with avocado: share with a mammoth, mash an avocado, cut six vegetables for a salsa, fry beef, serve three dishes. */
export class Level32603 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tickRest: 1,
    tells: { lastStep: 'levelFinishingEvent' },
    pickSound: 'f31935/naqi_effect',
    effectDict: {
      'leftBox1..2': 'ye_effect',
      'rightBox1..2': 'ye_effect',
      avocadoBox1: 'chidou_effect',
      avocadoBox2: 'lanzi_effect',
      cj2_avocadoBox: 'SockDrop2_effect',
      cj2_knifeBox1: 'qiekai_effect',
      cj2_knifeBox2: 'daohe_effect',
      slideBox1: 'zhuanhe_effect',
      faucetBox: 'longtou_effect',
      'foodBox11..16': 'xicai_effect',
      'foodBox21..26': 'caiban_effect',
      foodBox22: 'Leaf_effect',
      foodBox26: 'Leaf_effect',
      cj3_dishBox: 'fang_effect',
      'cj4_flavourBox1..8': 'spread_effect',
      cj4_flavourBox2: 'dao_effect',
      cj4_flavourBox4: 'dao_effect',
      cj4_flavourBox6: 'dao_effect',
      cj4_flavourBox8: 'dao_effect',
      cj4_flavourBox9: 'jiya_effect',
      cj4_spoonBox: 'jiaoban_effect',
      switchBox1: 'di_effect',
      oilBottleBox: 'daoyou_effect',
      beefBox: 'niurou_effect',
      'turnerBox1..2': 'chao_effect',
      spiceBox: 'dao_effect',
      kettleBox: 'shuidaoruyouguo_effect',
      switchBox2: 'guan_effect',
      cj6_spoonBox: 'sheng_effect',
      'cj6_bowlSpoonBox1..2': 'sheng_effect',
      cj6_bowlSpoonBox3: 'jiao_effect',
    },
    scenes: [pickAvocado, mashAvocado, cutVegetables, mixSalsa, fryBeef, serve, eat],
  };
}
registerComponent('Level-32603', Level32603);
