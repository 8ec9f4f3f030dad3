import { machine, registerComponent } from '../../engine/index.ts';
import { atLeast } from '../common/kit/gestures.ts';
import { type Act, Hand } from '../common/kit/Hand.ts';
import type { Beat, Name, Plan, PlanLevel, PlanMove, PlanScene, Sound, Values } from '../common/kit/Plan.ts';
import { Prey } from '../common/kit/Prey.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

/** Falls into its place. */
const above: Values = { y: 80, opacity: -255 };

/** The king wishes for a salmon. */
const opening: PlanScene = {
  enter: [
    { pose: 's1_a,animation2' },
    { pose: 's1_actorB,animation2' },
    { sound: 'shuitaking_effect', pose: 's1_a,animation3' },
    { pose: 's1_actorB,animation2' },
  ],
  moves: [],
  tick: false,
};

const pond: PlanScene = { hint: false, enter: [{ run: catchSalmon }] };

/** The net gets the first salmon under it; more often than not it slips out again. */
async function catchSalmon(level: PlanLevel): Promise<void> {
  const salmon = new Prey(level, {
    's2_fish1..3': {
      way: [
        { x: -450, y: 350, for: 1.2 },
        { x: -480, y: -350, for: 0.5 },
      ],
      away: [0, 1],
      late: 0.7,
    },
  });
  // the arrow says when to pull
  void level.eachFrame(() => {
    const isOpen = level.nodeOf('s2_touch_swipe').active;
    level.nodeOf('s2_jiantou').active = isOpen && salmon.touching(level.nodeOf('s2_catchZone')).length > 0;
    return !isOpen;
  });
  const hand = new Hand(level.nodeOf('guideHand'));
  const showStroke = () => void hand.act(() => pullNet(level));
  const strike = strikes(level, showStroke);
  showStroke();
  for (;;) {
    await strike();
    hand.rest();
    await level.play([{ sound: 'shuiwang_effect', react: 's2_a,animation2', hide: 's2_shuo', by: { s2_wang: { y: -260 } }, for: 0.15 }]);
    const [near] = salmon.touching(level.nodeOf('s2_catchZone'));
    if (near) await level.play([{ hide: near.name, show: 's2_buzhu' }]);
    await level.play([{ meanwhile: [{ play: 's2_shuihua' }], by: { s2_wang: { y: 130 } }, for: 0.3 }]);
    if (near && machine.random() > 0.6) break;
    const slip: Beat = { sound: 'taopao_effect', react: 's2_actorB,animation3', show: near?.name };
    await level.play([
      { ...(near && slip), write: { s2_shuozi: near ? '滑掉了，再来一次' : '等鱼游到网下面' } },
      { show: 's2_shuo', by: { s2_wang: { y: 130 }, 's2_buzhu/yu': { y: -300, opacity: -255 } }, for: 0.3 },
      { hide: 's2_buzhu', by: { 's2_buzhu/yu': { y: 300, opacity: 255 } }, for: 0 },
    ]);
    if (!near) showStroke();
  }
  await level.play([
    { hide: ['s2_touch_swipe', 's2_jiantou'], by: { s2_wang: { y: 70 } }, for: 0.2 },
    { sound: 'shuitaking_effect', loop: 's2_actorB,animation2', wait: 1 },
  ]);
  // the others swim on until they are out of sight
  void level.rest(3).then(() => salmon.end());
}

/** The hand waits for a salmon, and then pulls the net down on it. */
async function pullNet(level: PlanLevel): Promise<Act> {
  const net = level.nodeOf('s2_wangzi');
  await level.eachFrame(() => level.nodeOf('s2_jiantou').active || !level.nodeOf('s2_touch_swipe').active);
  const start = net.worldPosition;
  return { gesture: 'down', start, carry: { goal: { x: start.x, y: start.y - 260 }, pictures: [net] } };
}

const isFar = atLeast(60);

/**
 * Each stroke down brings the net down, whether the thumb is lifted in between or not. The returned function waits for that.
 *
 * @param miss after a touch without such a stroke
 */
function strikes(level: PlanLevel, miss: () => void): () => Promise<void> {
  let isStruck = false;
  let isCounted = false;
  let isMissed = true;
  level.listen('s2_touch_swipe', {
    down() {
      isCounted = false;
      isMissed = true;
    },
    move({ stroke }) {
      if (stroke.y > 0) isCounted = false;
      if (isCounted || !isFar(-stroke.y)) return;
      isCounted = isStruck = true;
      isMissed = false;
    },
    up({ lost }) {
      if (isMissed && !lost) miss();
    },
  });
  return () => {
    isStruck = false;
    return level.eachFrame(() => isStruck);
  };
}

/** After the roe is out, it and the fish are two lines of work; each has its tick. */
const clean: PlanScene = {
  next: 's3_next',
  tick: false,
  moves: [
    {
      box: 's3_touch_knife',
      on: 's3_touch_fishCut',
      first: '先用刀划开鱼肚',
      result: [
        { sound: 'qie_effect', play: 's3_knifeCut' },
        { fadeIn: 's3_cutMark', home: 's3_touch_knife' },
      ],
    },
    {
      box: 's3_touch_fishSwipe',
      do: 'down',
      first: '先取出鱼籽',
      result: [{ sound: 'nachu_effect', from: { s3_touch_fishPart: { y: 60, scale: -0.9 } }, for: 0.3 }],
    },
    {
      box: 's3_touch_fishPart',
      on: 's3_plate1Drop',
      first: '先把鱼籽放进碟子',
      step: 33,
      appears: false,
      result: [{ sound: 'fang_effect', fadeIn: 's3_zi1' }],
    },
    {
      box: 's3_touch_scissors',
      on: 's3_plate1Drop',
      result: [
        { sound: 'jiandao_effect', play: 's3_scissorsCut' },
        { fadeOut: 's3_zi1', fadeIn: 's3_zi2', back: true },
        { tick: 'rightMarkSk3' },
      ],
    },
    {
      box: 's3_touch_knife',
      on: 's3_touch_fishCut',
      first: '先切掉头尾',
      after: [33],
      result: [
        { sound: 'huadao_effect', play: 's3_knifeCut' },
        { hide: ['s3_fish', 's3_cutMark'], show: ['s3_touch_fish', 's3_tou', 's3_wei'], back: true },
        { by: { s3_tou: { x: -90 }, s3_wei: { x: 90 } }, fadeOut: ['s3_tou', 's3_wei'], for: 0.4 },
      ],
    },
    {
      box: 's3_touch_fish',
      on: 's3_sinkDrop',
      first: '先洗鱼身',
      within: 0,
      appears: false,
      result: [
        { sound: 'liushui_effect', show: 's3_xi', loop: 's3_waterSk', for: 1 },
        { hide: 's3_xi', show: ['s3_yurou', 's3_pi'], fadeIn: 's3_guadao', meanwhile: [{ loop: 's3_washFx', for: 1.2 }] },
      ],
    },
    {
      box: 's3_touch_scrape',
      do: 'up',
      first: '先用刮刀刮鱼皮',
      times: 3,
      each: [{ sound: 'gua_effect', by: { s3_pi: { fill: 0.3 }, s3_guadao: { y: 69 } }, for: 0.3 }],
      result: [{ fadeOut: ['s3_yurou', 's3_guadao'] }],
    },
    { box: 's3_touch_fillet', on: 's3_plate2Drop', first: '先把鱼肉放进盘子', result: [{ sound: 'naqi_effect', fadeIn: 's3_yupan' }] },
    {
      box: 's3_touch_seasoning1',
      on: 's3_plate2Drop',
      first: '先撒盐',
      result: [{ sound: 'sa_effect', pour: { s3_sa1: 's3_liao1' }, back: true }],
    },
    {
      box: 's3_touch_seasoning2',
      on: 's3_plate2Drop',
      result: [{ sound: 'sa_effect', pour: { s3_sa2: 's3_liao2' }, back: true }, ...wait('s3_timer', 1, 2), { tick: 'rightMarkSk31' }],
    },
  ],
};

/** A clock whose hand turns so often. */
function wait(clock: Name, seconds: number, turns: number): Beat[] {
  return [{ show: clock, hum: 'shizhong_effect', by: { [`${clock}Hand`]: { angle: -360 * turns } }, for: seconds }, { hide: clock }];
}

/** A round of the chopsticks, of which five loosen the roe from its skin. */
const stirRoe: Beat = { sound: 'jiaoban_effect', pose: 's4_kuaizi' };

const marinate: PlanScene = {
  next: 's4_next',
  moves: [
    {
      box: 's4_touch_seasoning1',
      on: 's4_touch_plate1',
      first: '先撒盐',
      result: [{ sound: 'sa_effect', pour: { s4_sa_a: 's4_sa' }, back: true }],
    },
    {
      box: 's4_touch_plate1',
      on: 's4_sinkDrop',
      first: '先去水池冲一冲',
      result: [
        { sound: 'liushui_effect', hide: 's4_sa', show: 's4_xi', loop: 's4_waterSk', for: 1 },
        { hide: 's4_xi', home: 's4_touch_plate1', meanwhile: [{ loop: 's4_touch_plate1/drip', for: 1 }] },
      ],
    },
    {
      box: 's4_touch_plate1',
      on: 's4_touch_bowl',
      first: '先把鱼籽倒进碗',
      result: [{ sound: 'dao_effect', hide: 's4_touch_plate1/y1', pour: { s4_daozi: 's4_touch_bowl/y1' } }, { home: 's4_touch_plate1' }],
    },
    {
      box: 's4_touch_kettle',
      on: 's4_touch_bowl',
      first: '先用水壶加水',
      result: [{ sound: 'dao_effect', pour: { s4_daoshui: 's4_shui' }, back: true }],
    },
    {
      box: 's4_touch_stirrer',
      on: 's4_touch_bowl',
      first: '先搅一搅',
      result: [
        stirRoe,
        stirRoe,
        stirRoe,
        { ...stirRoe, fadeOut: 's4_touch_bowl/y1', fadeIn: 's4_touch_bowl/y2' },
        stirRoe,
        { hide: 's4_kuaizi', home: 's4_touch_stirrer' },
      ],
    },
    {
      box: 's4_touch_bowl',
      on: 's4_sinkDrop',
      first: '先把水倒掉',
      result: [
        { sound: 'dao_effect', hide: 's4_shui', show: 's4_lou', play: 's4_lishui', wait: 0.3 },
        { hide: 's4_lou', home: 's4_touch_bowl' },
      ],
    },
    {
      box: 's4_touch_bowl',
      on: 's4_touch_plate1',
      first: '先把鱼籽倒回碟子',
      result: [{ sound: 'dao_effect', hide: 's4_touch_bowl/y2', pour: { s4_daozi2: 's4_touch_plate1/y2' }, back: true }],
    },
    {
      box: 's4_touch_seasoning2',
      on: 's4_touch_plate1',
      first: '先加酱油',
      result: [
        { sound: 'dao_effect', pour: { s4_liao1: 's4_touch_plate1/jy' }, back: true },
        { meanwhile: [{ wait: 1 }, { fadeOut: 's4_touch_plate1/jy', fadeIn: 's4_touch_plate1/zhi' }] },
      ],
    },
    {
      box: 's4_touch_seasoning3',
      on: 's4_touch_plate1',
      result: [
        { sound: 'dao_effect', pour: { s4_liao2: 's4_touch_plate1/hy' }, wait: 1, back: true },
        { fadeOut: 's4_touch_plate1/hy' },
        { shake: 's4_touch_plate1/y2', for: 1.2 },
      ],
    },
  ],
};

/** The knife cuts what lies on a plate, and comes back for the other one. */
const chop = (n: number, sound: Sound): PlanMove => ({
  box: 's5_touch_knife',
  on: `s5_touch_plate${n}`,
  first: '先把菜都切好',
  step: 500 + n,
  after: [],
  keep: true,
  result: [
    { hide: 's5_touch_knife', to: { s5_knifeCut: `s5_touch_plate${n}` }, for: 0 },
    { sound, play: 's5_knifeCut' },
    { sound, play: 's5_knifeCut' },
    { hide: `s5_touch_plate${n}/whole`, show: `s5_touch_plate${n}/cut`, home: 's5_touch_knife' },
  ],
});
const addCut = (n: number, first: string, after: number[]): PlanMove => ({
  box: `s5_touch_plate${n}`,
  on: 's5_pot',
  first,
  step: 50 + n,
  after,
  result: [
    { sound: 'fang_effect', hide: `s5_touch_plate${n}/cut`, from: { [`s5_cai${n}`]: above }, for: 0.4, back: true },
    { sound: 'chao_effect' },
  ],
});

const fry: PlanScene = {
  next: 's5_next',
  moves: [
    chop(3, 'qie_effect'),
    chop(4, 'huadao_effect'),
    { after: [503, 504], result: [{ fadeOut: 's5_touch_knife' }] },
    stove({ n: 5, on: 's5_touch_stoveOn', sound: 'kai_effect', after: [] }),
    {
      box: 's5_touch_plate1',
      on: 's5_pot',
      first: '先放黄油',
      result: [{ hide: 's5_touch_plate1/yt', back: true }, ...melt('s5_huangyou', 's5_rong', 'naqi_effect')],
    },
    {
      box: 's5_touch_plate2',
      on: 's5_pot',
      first: '先放奶酪',
      step: 52,
      result: [{ hide: 's5_touch_plate2/yt', back: true }, ...melt('s5_nailao', 's5_rong2', 'fang_effect')],
    },
    addCut(3, '先放洋葱', [52, 503]),
    addCut(4, '先放菠菜', [53, 504]),
    {
      box: 's5_touch_stirrer',
      on: 's5_pot',
      first: '先翻炒',
      result: [
        { sound: 'fang_effect', hum: 'chao_effect', loop: 's5_chan', fadeIn: 's5_touch_pot', for: 1.5 },
        { hide: ['s5_rong', 's5_rong2', 's5_cai3..4'], home: 's5_touch_stirrer', meanwhile: [{ play: 's5_yan' }] },
      ],
    },
    {
      box: 's5_touch_pot',
      on: 's5_bowlDrop',
      first: '先端锅倒进碗里',
      appears: false,
      away: 's5_guo',
      result: [{ sound: 'dao_effect', hide: 's5_guo', pour: { s5_dao: 's5_zai' } }, { show: 's5_guo' }],
    },
    stove({ n: 5, off: 's5_touch_stoveOff', sound: 'kai_effect' }),
  ],
};

function melt(piece: Name, melted: Name, sound: Sound): Beat[] {
  return [
    { sound, from: { [piece]: above }, for: 0.3 },
    { sound: 'chao_effect', fadeOut: piece, fadeIn: melted, for: 0.7 },
  ];
}

const wrap: PlanScene = {
  next: 's6_next',
  moves: [
    {
      box: 's6_touch_dough',
      on: 's6_boardDrop',
      first: '先放面团',
      result: [
        { sound: 'fang_effect', fadeIn: 's6_tuan', by: { s6_doughTray: { x: -500 } }, for: 0.3 },
        { from: { s6_coatBowl: { x: -500 } }, for: 0.3 },
      ],
    },
    {
      box: 's6_touch_roller',
      on: 's6_boardDrop',
      first: '先擀开面团',
      result: [{ hum: 'gan_effect', loop: 's6_gan', fadeOut: 's6_tuan', from: { s6_pi: { scale: -0.6 } }, for: 1.2 }],
    },
    {
      box: 's6_touch_brush',
      on: 's6_boardDrop',
      first: '先刷黄油',
      picture: 's6_dipPot',
      pick: [{ sound: 'na_effect', hide: 's6_dipPot/f3' }],
      put: [{ show: 's6_dipPot/f3' }],
      result: [
        { hide: 's6_dipPot/f3' },
        ...butter(1),
        ...dipAgain(2),
        ...butter(2),
        ...dipAgain(3),
        ...butter(3),
        { by: { s6_dipPot: { x: 700 } }, for: 0.5 },
      ],
    },
    {
      box: 's6_touch_plate2',
      on: 's6_boardDrop',
      first: '先铺菠菜馅',
      result: [{ sound: 'fang_effect', hide: 's6_touch_plate2/yt', pour: { s6_daoxian: 's6_xian' }, back: true }],
    },
    {
      box: 's6_touch_plate1',
      on: 's6_boardDrop',
      first: '先放三文鱼',
      result: [{ sound: 'fang_effect', hide: 's6_touch_plate1/yt', from: { s6_yu: above }, for: 0.4, back: true }],
    },
    {
      box: 's6_touch_boardSwipe',
      do: 'up',
      first: '先折起一半',
      result: [{ sound: 'zhe_effect', show: 's6_touch_boardSwipe2', from: { s6_zhe1: { height: -190 } }, for: 0.4 }],
    },
    coat({ to: { s6_dan: { fill: 1 } }, for: 0.4 }),
    {
      box: 's6_touch_boardSwipe2',
      do: 'down',
      first: '先包起来',
      result: [{ sound: 'zhe_effect', fadeOut: ['s6_pi', 's6_you1..3', 's6_xian', 's6_yu', 's6_zhe1', 's6_dan'], fadeIn: 's6_bao' }],
    },
    coat({ fadeOut: 's6_bao', fadeIn: 's6_bao2' }),
    {
      box: 's6_touch_knife',
      on: 's6_boardDrop',
      result: [
        ...[1, 2, 3].flatMap((): Beat[] => [
          { sound: 'huadao_effect', play: 's6_dao' },
          { by: { s6_dao: { x: 100 } }, for: 0 },
        ]),
        { home: 's6_touch_knife', fadeOut: 's6_bao2', fadeIn: 's6_bao3', wait: 1 },
      ],
    },
  ],
};

/** The three places at which the brush works. */
function stroke(n: number): Values {
  return { x: 190 * n - 380, y: 270 };
}
/** It spreads melted butter over a third of the dough. */
function butter(n: number): Beat[] {
  return [
    { to: { s6_shua: stroke(n) }, for: 0 },
    { sound: 'shua_effect', play: 's6_shua', fadeIn: `s6_you${n}`, for: 0.4 },
  ];
}
/** Back to the pot, in which less is left, and to the next place. */
function dipAgain(n: number): Beat[] {
  return [
    { show: 's6_fly', to: { s6_fly: stroke(n - 1) }, for: 0 },
    { to: { s6_fly: 's6_dipPot' }, for: 0.25 },
    { hide: `s6_dipPot/f${4 - n}`, to: { s6_fly: stroke(n) }, for: 0.3 },
    { hide: 's6_fly' },
  ];
}

/** Beaten egg is brushed on. */
function coat(egg: Beat): PlanMove {
  return {
    box: 's6_touch_coat',
    on: 's6_boardDrop',
    first: '先刷蛋液',
    picture: 's6_coatBowl',
    result: [{ sound: 'tumo_effect', play: 's6_shuadan', ...egg }, { home: 's6_touch_coat' }],
  };
}

/** How the tray looks in the oven, against its place on the table. */
const inOven: Values = { y: 340, scale: -0.6 };
const openOven: Beat = { sound: 'lakai_effect', hide: ['s7_men', 's7_inside'], show: 's7_kai' };

const bake: PlanScene = {
  next: 's7_next',
  moves: [
    { box: 's7_touch_ovenSwipe', do: 'down', first: '先拉出烤盘', result: [openOven, { from: { s7_tray: inOven }, for: 0.5 }] },
    { box: 's7_touch_food', on: 's7_trayDrop', first: '先放上鱼', result: [{ sound: 'naqi2_effect', fadeIn: 's7_sheng' }] },
    {
      box: 's7_touch_ovenSwipe2',
      do: 'up',
      first: '先推进烤箱',
      result: [
        { sound: 'lakai_effect', by: { s7_tray: inOven }, for: 0.5 },
        { hide: ['s7_tray', 's7_kai'], show: ['s7_men', 's7_inside', 's7_inside/raw'] },
      ],
    },
    {
      box: 's7_touch_ovenOn',
      first: '先打开开关',
      result: [
        { sound: 'kai_effect', fadeIn: ['s7_oven/o', 's7_ovenGlow'] },
        ...wait('s7_timer', 3, 3),
        {
          hide: ['s7_sheng', 's7_inside/raw'],
          show: ['s7_shu', 's7_inside/done'],
          fadeOut: ['s7_oven/o', 's7_ovenGlow'],
          meanwhile: [{ tick: 'rightMarkSk71' }],
        },
      ],
    },
    {
      box: 's7_touch_ovenSwipe3',
      do: 'down',
      first: '先拉出烤盘',
      result: [openOven, { show: 's7_tray', by: { s7_tray: { y: -340, scale: 0.6 } }, for: 0.5 }, { show: 's7_reqi' }],
    },
    {
      box: 's7_touch_knife',
      on: 's7_trayDrop',
      first: '先切开',
      step: 76,
      result: [
        { sound: 'huadao_effect', hide: ['s7_shu', 's7_reqi'], show: 's7_pian', play: 's7_knifeCut' },
        { by: { 's7_kuai2..3': { x: 25 }, s7_knifeCut: { x: 190 } }, for: 0.2 },
        { sound: 'huadao_effect', play: 's7_knifeCut' },
        { by: { s7_kuai3: { x: 25 } }, for: 0.2 },
        { hide: 's7_kuai2', show: 's7_touch_topping1..2', by: { s7_oven: { x: -750 } }, from: { s7_c2: { x: 750 } }, for: 0.4 },
      ],
    },
    { box: 's7_touch_topping1', on: 's7_touch_dz2', first: '先放中间两片', result: [{ sound: 'fang_effect', fadeIn: 's7_dish2/pian1' }] },
    {
      box: 's7_touch_topping2',
      on: 's7_touch_dz2',
      first: '先放中间那片',
      step: 77,
      result: [
        { sound: 'fang_effect', fadeIn: 's7_dish2/pian2' },
        { hide: 's7_pian', from: { 's7_dish2/tou': { y: -400 }, 's7_dish2/wei': { y: -400 } }, for: 0.4 },
        { fadeOut: 's7_tray' },
      ],
    },
    // head and tail come by themselves after the slices; who takes them before is told so
    { box: ['s7_kuai1', 's7_kuai3'], on: 's7_touch_dz2', after: [77], optional: true, appears: false, picture: false },
    {
      box: 's7_touch_spoon',
      on: 's7_dish1Drop',
      first: '先舀鱼籽',
      step: 78,
      after: [76],
      result: [{ sound: 'wa_effect', hide: 's7_dz1/man', show: ['s7_dz1/sheng', 's7_touch_spoon2'] }],
    },
    {
      box: 's7_touch_spoon2',
      on: 's7_touch_dz2',
      after: [77, 78],
      appears: false,
      result: [
        { sound: 'sa_effect', pour: { s7_daozi: 's7_dish2/yuzi' } },
        {
          sound: 'f31935/xing_effect',
          home: 's7_touch_spoon',
          fadeIn: ['s7_dish2/ning1..2', 's7_dish2/ye'],
          meanwhile: [{ play: 's7_xing' }],
          wait: 1,
        },
      ],
    },
  ],
  leave: [{ copy: { s7_dish2: 's8_dish' } }],
};

const dinner: PlanScene = {
  enter: [
    { pose: 's8_closing,animation2' },
    { sound: 'shuitaking_effect', loop: ['s8_closing,animation3', 's8_chushi,animation3'], wait: 1.5 },
  ],
  leave: [{ tick: 'rightMarkSk8' }, { run: level => level.playRightOnce() }],
  tick: false,
};

/** Salmon in pastry: catch a salmon for the king, prepare the fish and its roe, wrap, bake and serve it. */
export class Level32865 extends StepLevel {
  override readonly plan: Plan = {
    tells: {},
    endRest: 0,
    pickSound: 'na_effect',
    swipe: isFar,
    scenes: [opening, pond, clean, marinate, fry, wrap, bake, dinner],
  };
}
registerComponent('Level-32865', Level32865);
