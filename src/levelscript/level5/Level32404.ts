import { distance, type Node, type Point, registerComponent } from '../../engine/index.ts';
import { writeNote } from '../common/kit/freeMoves.ts';
import type { Plan, PlanLevel, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';
import { LevelUtil } from '../common/LevelUtil.ts';
import { tell } from '../common/say.ts';

type Side = 'lf' | 'rg';

/** The note stands there from the beginning, and again after any other try, until a civet comes out. */
const callThem = (level: PlanLevel) => tell(level.nodeOf('cj1_note'), '草丛晃动时向上滑，请出麝香猫');

const feedCivets: PlanScene = {
  next: 'cj1_next',
  enter: [{ meanwhile: [{ run: rustle }] }],
  moves: [
    ...civet('lf', 1),
    ...civet('rg', 2),
    {
      box: ['goodBox_1..4', 'badBox_1..2'],
      on: 'area_lanzi',
      step: 0,
      keep: true,
      quiet: true,
      alongside: true,
      each: [{ run: level => (isAlone(level) ? callThem(level) : writeNote(level, 'cj1_note', '红果子是麝香猫的点心')) }],
    },
    {
      box: ['moveBox_lf1..2', 'moveBox_rg1..2'],
      on: 'area_lanzi',
      step: 3,
      after: [],
      times: 4,
      appears: false,
      each: [{ fill: 'lanziNode' }],
    },
  ],
};

const isAlone = (level: PlanLevel) => !['cj1_mao1', 'cj1_mao2'].some(civet => level.nodeOf(civet).isShown);

/** It comes out of the shaking grass, eats two good fruits, and leaves their beans. */
function civet(side: Side, step: 1 | 2): PlanMove[] {
  const grass = `${side}Cao`;
  const found = 100 + step;
  const figure = `cj1_mao${step}`;
  const area = `area_${side}`;
  const wish = `cj1_yao${step}`;
  return [
    {
      box: `slideBox_${side}`,
      do: 'up',
      step: found,
      after: [],
      appears: false,
      // while the grass comes back nobody is in there either
      when: level => level.nodeOf(`slideBox_${side}`).isShown,
      guide: true,
      result: [
        {
          sound: 'caodong',
          hide: [grass, `cj1_kan${step}`, 'cj1_note'],
          show: [`${grass}2`, figure],
          from: { [figure]: { y: -50 } },
          for: 0.3,
        },
        { show: wish },
      ],
    },
    // nobody is in there now
    {
      box: grass,
      do: 'up',
      step: 0,
      keep: true,
      alongside: true,
      // a stroke may begin before it shakes, and would bring the grass back over the civet
      when: level => !level.nodeOf(`slideBox_${side}`).isShown,
      each: [
        {
          sound: 'caodong',
          hide: grass,
          show: `${grass}2`,
          run: callThem,
          wait: 2,
        },
        { hide: `${grass}2`, show: grass },
      ],
      miss: [{ shake: grass, run: callThem, for: 0.3 }],
    },
    {
      box: 'goodBox_1..4',
      on: area,
      step,
      after: [found],
      times: 2,
      each: [{ nth: 2, hide: wish }, { sound: 'chidou', hide: `${wish}/guo1`, loop: `${figure},eat`, wait: 1.8 }, { loop: figure }],
      result: [
        { lock: grass, hide: `${grass}2`, loop: `${grass},animation2`, wait: 2 },
        { fadeOut: figure },
        { sound: 'doudo', hide: grass, show: `${grass}2`, fadeIn: `moveBox_${side}1..2` },
      ],
    },
    {
      box: 'goodBox_1..4',
      on: area,
      step: 0,
      keep: true,
      quiet: true,
      alongside: true,
      when: level => !level.nodeOf(wish).isShown,
      each: [{ run: level => (level.isGone(`slideBox_${side}`) ? writeNote(level, 'cj1_note', '它吃饱啦') : callThem(level)) }],
    },
    {
      box: 'badBox_1..2',
      on: area,
      step: 0,
      when: level => level.nodeOf(figure).isShown,
      each: [
        { sound: 'shengqi', show: `cj1_qi${step}`, loop: `${figure},animation2`, wait: 1.8 },
        { hide: `cj1_qi${step}`, loop: figure },
      ],
    },
  ];
}

/** Every moment the grass shakes where a civet still hides, on one side or on both, and it peeps out. */
async function rustle(level: PlanLevel): Promise<void> {
  const sides: Side[] = ['lf', 'rg'];
  const isHidden = (side: Side) => !level.isGone(`slideBox_${side}`);
  const isQuiet = (side: Side) => isHidden(side) && level.nodeOf(`${side}Cao`).isShown;
  while (sides.some(isHidden)) {
    await level.rest(LevelUtil.getRandomInt(3, 7));
    // where the player has just looked in vain, the grass comes back first
    while (!sides.some(isQuiet)) await level.rest(0.1);
    const quiet = sides.filter(isQuiet);
    const shaking = LevelUtil.getRandomItem([...quiet.map(side => [side]), quiet]);
    const [grass, boxes] = [shaking.map(side => `${side}Cao,animation2`), shaking.map(side => `slideBox_${side}`)];
    const peeping = shaking.map(side => (side === 'lf' ? 'cj1_kan1' : 'cj1_kan2'));
    await level.play([{ sound: 'caodong', show: boxes, meanwhile: [{ loop: [...grass, ...peeping] }], wait: 2 }]);
    const missed = shaking.filter(isHidden);
    await level.play([{ hide: [...boxes, ...peeping], loop: missed.map(side => `${side}Cao`) }]);
  }
}

const washAndDry: PlanScene = {
  next: 'cj2_next',
  moves: [
    { box: 'clickBox_4', first: '先打开水龙头', each: [{ loop: 'cj2_shui', fadeIn: 'show_4', for: 1 }], result: [] },
    { box: 'moveBox_5', on: 'area_tong', first: '先倒咖啡豆', result: [{ hide: 'moveBox_5/dou', fadeIn: 'hide_6', back: true }] },
    {
      box: 'slideBox_6',
      do: 'right',
      first: '先洗干净',
      each: [{ loop: 'cj2_jiao', fadeOut: 'hide_6', fadeIn: 'moveBox_7', for: 1 }],
      result: [],
    },
    { box: 'moveBox_7', on: 'area_boji', first: '先把豆子放进簸箕', appears: false },
    {
      box: 'slideBox_8',
      do: 'right',
      keep: true,
      each: [{ by: { slideBox_8: { x: 500 } }, fadeOut: 'hide_8', for: 0.6 }],
      result: [{ fadeOut: 'show_7', fadeIn: 'show_8', for: 1.2 }],
    },
  ],
};

const roast: PlanScene = {
  next: 'cj3_next',
  moves: [
    stove({ n: 3, on: 'clickBox_9', lit: 'show_9' }),
    { box: 'moveBox_10', on: 'area_board', first: '先放咖啡豆' },
    {
      box: 'moveBox_11',
      on: 'area_board',
      first: '先翻炒',
      each: [{ hide: 'show_10', loop: 'cj3_chao', shake: 'potNode', for: 1.5 }],
      result: [{ show: ['show_11', 'cj3_yan'] }],
    },
    stove({ n: 3, off: 'clickBox_12', lit: 'show_9', boils: 'cj3_yan', result: [{ hide: 'show_11', show: 'moveBox_13' }] }),
    { box: 'moveBox_13', on: 'area_wan', appears: false },
  ],
};

const brew: PlanScene = {
  next: 'cj4_next',
  moves: [
    {
      box: 'slideBox_14',
      do: 'up',
      keep: true,
      first: '先打开豆仓',
      each: [{ by: { slideBox_14: { y: 120 } }, fadeOut: 'slideBox_14', for: 0.3 }],
      result: [{ fadeIn: 'cj4_wei1' }],
    },
    { box: 'moveBox_15', on: 'area_qufenqu', first: '先放粉碗', result: [{ hide: 'cj4_wei1', show: 'moveBox_19' }] },
    {
      box: 'moveBox_16',
      on: 'area_doucang',
      first: '先倒咖啡豆',
      result: [{ pour: { cj4_daodou: 'show_16' } }, { show: 'gaizi', from: { gaizi: { y: 100 } }, for: 0.2 }],
    },
    { box: 'slideBox_17', do: 'left', picture: 'keduRoot', first: '先调整刻度', each: [{ by: { cj4_zhen: { angle: 100 } }, for: 0.3 }] },
    {
      box: 'clickBox_18',
      after: [15, 16, 17],
      first: '先磨豆',
      each: [{ show: 'show_18', hide: 'show_16', hum: 'modou', loop: 'cj4_modou', fadeIn: 'cj4_fen', for: 1.2 }],
      result: [{ hide: 'show_18' }],
    },
    {
      box: 'moveBox_19',
      on: 'area_tiaozhengqu',
      first: '先拿出粉碗',
      astray: '先放到垫子上，抹平压实',
      appears: false,
      result: [{ show: 'moveBox_22' }],
    },
    {
      box: 'moveBox_20',
      on: 'area_tiaozhengqu',
      first: '先抹平',
      each: [{ play: 'cj4_bu', fadeOut: 'hide_20', fadeIn: 'show_20' }],
      result: [],
    },
    {
      box: 'moveBox_21',
      on: 'area_tiaozhengqu',
      first: '先压实',
      each: [{ play: 'cj4_yafen2', fadeIn: 'cj4_ping' }],
      result: [{ fadeIn: 'cj4_wei2' }],
    },
    {
      box: 'moveBox_22',
      on: 'area_cuiququ',
      first: '先装上粉碗',
      appears: false,
      result: [{ hide: 'cj4_wei2', show: ['show_22', 'cj4_wei5'] }],
    },
    {
      box: 'moveBox_23',
      on: 'area_cuiququ',
      first: '先放杯子',
      picture: ['moveBox_23', 'cj4_wei5'],
      result: [{ hide: 'cj4_wei5', show: 'cj4_bei' }],
    },
    {
      box: 'clickBox_24',
      after: [22, 23],
      first: '先萃取咖啡',
      each: [{ show: ['show_24', 'cj4_kafei'], hum: 'kafei', fadeIn: 'moveBox_25', for: 1.2 }],
      result: [{ hide: ['show_24', 'cj4_kafei', 'cj4_bei'] }],
    },
    { box: 'moveBox_25', on: 'area_kafeidian', first: '先端出咖啡', appears: false, result: [{ fadeIn: ['show_25', 'cj4_gang'] }] },
    {
      box: 'moveBox_26',
      on: 'area_lahuagang',
      first: '先倒牛奶',
      astray: '先倒进拉花缸，打出奶泡',
      each: [{ pour: { cj4_daoniunai: 'moveBox_27' } }],
      result: [{ show: 'cj4_wei3', hide: 'cj4_gang' }],
    },
    {
      box: 'moveBox_27',
      on: 'area_penzui',
      first: '先打奶泡',
      astray: '先用喷嘴打出奶泡',
      quiet: true,
      each: [{ hide: 'cj4_wei3', show: 'penqi1', loop: 'penqi2', hum: 'penqi', for: 3.8 }],
      result: [{ hide: 'penqi1', show: ['moveBox_28', 'cj4_wei4'], tick: 'rightMarkSk4_1' }],
    },
    {
      box: 'moveBox_28',
      on: 'area_lahuagang',
      first: '先放回拉花缸',
      astray: '先把拉花缸放回桌上',
      appears: false,
      result: [{ hide: 'cj4_wei4', show: ['show_28', 'cj4_zang'] }],
    },
    // the milk is wanted in the next scene: who brings it now hears what is left to do
    { box: 'show_28', on: 'area_kafeidian', step: 0, when: () => false },
    { box: 'moveBox_29', on: 'area_penzui', first: '先把喷嘴擦干净', each: [{ loop: 'cj4_ca', fadeOut: 'cj4_zang', for: 1 }] },
  ],
};

const drawHeart: PlanScene = {
  next: 'cj5_next',
  moves: [
    {
      box: 'moveBox_30',
      on: 'area_kafeibei',
      picture: ['moveBox_30', 'cj5_bei'],
      result: [
        { sound: 'fang', show: 'moveBox_31', fadeIn: 'dottedLine', to: { uiLayer_5: { scale: 1.2 } }, for: 0.5 },
        { show: ['touchBox', 'cj5_guide'] },
      ],
    },
    { step: 31, alongside: true, each: [{ run: pour }, { to: { uiLayer_5: { scale: 1 } }, for: 0.5 }] },
  ],
};

/** So near a dot, in units, the milk meets it. */
const REACH = 50;

/** The jug goes as the finger goes. Its milk draws the heart along the dots, one after the other, either way round. */
function pour(level: PlanLevel): Promise<void> {
  const jug = level.nodeOf('moveBox_31');
  const tip = level.nodeOf('pencil');
  const heart = level.nodeOf('show_31');
  const dots = [...level.nodeOf('dottedLine').children];
  let last = 0;
  const moveTip = (dx: number, dy: number) => {
    const { x, y } = jug.worldPosition;
    jug.worldPosition = { x: x + dx, y: y + dy };
  };
  const backToLine = () => {
    const [from, to] = [tip.worldPosition, dots[last].worldPosition];
    moveTip(to.x - from.x, to.y - from.y);
  };
  backToLine();
  return new Promise(resolve => {
    level.listen('touchBox', {
      down: () => void level.play([{ hide: 'cj5_guide', sound: 'lahua' }]),
      move(_, { dx, dy }) {
        const from = tip.worldPosition;
        moveTip(dx, dy);
        const away = (dot: Node) => distance(dot.worldPosition, tip.worldPosition);
        // also past a dot, as long as none of the others is nearer: nobody draws the line exactly
        const isMet = (dot: Node) =>
          wayFrom(dot.worldPosition, from, tip.worldPosition) < REACH || dots.slice(last).every(other => away(dot) <= away(other));
        // the line ends where it begins
        if (!last && !isMet(dots[1]) && isMet(dots[dots.length - 2])) dots.reverse();
        // a quick finger passes several dots at once
        while (last < dots.length - 1 && isMet(dots[last + 1])) {
          last++;
          dots[last].active = false;
          Object.assign(heart, { active: true, opacity: (255 * last) / (dots.length - 1) });
        }
        if (last < dots.length - 1) return true;
        void level.play([{ hide: ['touchBox', 'dottedLine'], fadeOut: 'moveBox_31', wait: 0.5 }]).then(resolve);
        return false;
      },
      up() {
        backToLine();
        if (!last) void level.play([{ show: 'cj5_guide' }]);
      },
    });
  });
}

/** How far a point lies from the way between two others. */
function wayFrom(point: Point, from: Point, to: Point): number {
  const length = distance(from, to);
  const part = length && ((point.x - from.x) * (to.x - from.x) + (point.y - from.y) * (to.y - from.y)) / length ** 2;
  const passed = Math.min(1, Math.max(0, part));
  return distance(point, { x: from.x + (to.x - from.x) * passed, y: from.y + (to.y - from.y) * passed });
}

const drink: PlanScene = {
  hint: false,
  enter: [{ sound: 'f31956/kaixin_effect', loop: ['end_xx', 'cj6_ke,animation2', 'cj6_shuita,animation2'], wait: 1.5 }],
};

/** Civet coffee: feed two civets, wash and roast what they leave, brew it, and draw a heart with milk. */
export class Level32404 extends StepLevel {
  override readonly plan: Plan = {
    endRest: 3,
    tells: { lastStep: 'finishEvent' },
    scenes: [feedCivets, washAndDry, roast, brew, drawHeart, drink],
  };
}
registerComponent('Level-32404', Level32404);
