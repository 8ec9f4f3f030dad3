import { registerComponent } from '../../engine/index.ts';
import type { Beat, Name, Plan } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
import { stove } from '../common/kit/stove.ts';

const melt = (food: Name): Beat => ({ meanwhile: [{ fadeOut: food, for: 2 }] });

/** Popcorn: pick a cob, strip it, pop the corn, eat. */
export class Level32295 extends StepLevel {
  override readonly plan: Plan = {
    speed: 800,
    tickRest: 1,
    tells: { lastStep: 'levelFinishingEvent' },
    touchSound: 'naqi_effect',
    effectDict: {
      slideBox: 'zhaiyumi_effect',
      'leftLeafBox1..2': 'ye_effect',
      'rightLeafBox1..2': 'ye_effect',
      maizeClickBox1: 'bo_effect',
      'maizeClickBox2..4': 'bo2_effect',
      switchBox1: 'kai_effect',
      dishBox1: 'dao_effect',
      dishBox2: 'daoyumi_effect',
      dishBox3: 'dao_effect',
      dishBox4: 'tang_effect',
      potCoverBox: 'gai_effect',
    },
    scenes: [
      {
        // pick the cob
        moves: [
          {
            box: 'slideBox',
            do: 'down',
            step: 1,
            guide: true,
            result: [
              // the plant holds it for a moment
              { meanwhile: [{ pose: 'plantSk,bo' }], wait: 0.17 },
              { show: 'cj1_maize1', to: { cj1_maize1: { x: -215, y: -400, angle: -40, scale: 0.73 } }, for: 0.3 },
            ],
          },
        ],
      },
      {
        // pull off both pairs of leaves, strip the four cobs
        moves: [
          {
            box: 'leftLeafBox1..2',
            do: 'down',
            step: 2,
            guide: true,
            keep: true,
            result: [{ meanwhile: [{ by: { 'leftLeafBox1..2': { y: -2000 } }, for: 1 }] }],
          },
          {
            box: 'rightLeafBox1..2',
            do: 'down',
            step: 3,
            after: [],
            guide: true,
            keep: true,
            result: [{ meanwhile: [{ by: { 'rightLeafBox1..2': { y: -2000 } }, for: 1 }] }],
          },
          {
            box: 'maizeClickBox1..4',
            do: 'down',
            step: 4,
            after: [2, 3],
            times: 4,
            // four strips have room for small arrows only
            guide: 1,
            each: [{ play: 'cj2_maizeSk#,bo' }, { show: 'cj2_dishMaize#' }],
          },
        ],
      },
      {
        // pop the corn
        next: 'cj3_next',
        moves: [
          stove({ n: 3, on: 'switchBox1', lit: 'switch2', step: 8, guide: true }),
          {
            box: 'dishBox1',
            on: 'potArea',
            step: 9,
            guide: true,
            first: '先倒油',
            away: 'cj3_shade#',
            result: [
              { hide: 'cj3_shade#', pour: { maizeOilSk: 'oil' }, wait: 0.3 },
              { sound: 'f31969/youmaopao_effect', show: ['oilSk1', 'smokeSk1'], wait: 1 },
            ],
          },
          {
            box: 'dishBox2',
            on: 'potArea',
            step: 10,
            first: '先倒玉米粒',
            away: 'cj3_shade#',
            result: [{ hide: 'cj3_shade#', pour: { pot_maizeSk: 'pot_maize' } }],
          },
          {
            box: 'dishBox3',
            on: 'potArea',
            step: 11,
            first: '先放黄油',
            away: 'cj3_shade#',
            result: [{ hide: 'cj3_shade#', pour: { butterSk: 'pot_butter' } }, melt('pot_butter')],
          },
          {
            box: 'dishBox4',
            on: 'potArea',
            step: 12,
            after: [10],
            first: '先撒糖',
            away: 'cj3_shade#',
            result: [{ hide: 'cj3_shade#', pour: { sugarSk: 'pot_sugar' } }, melt('pot_sugar')],
          },
          {
            box: 'potCoverBox',
            on: 'potArea',
            step: 13,
            after: [11, 12],
            guide: true,
            result: [
              { show: 'potCover1', to: { potCover1: 'potCover2' }, for: 0.3 },
              { hide: 'potCover1', show: 'potCover2', meanwhile: [{ hum: 'zhu_effect', for: 4.5 }], wait: 1.5 },
              { hide: ['inductionCookerPot', 'potCover2', 'oil', 'pot_maize'], show: 'potSk', wait: 2 },
              { sound: 'bao_effect', play: 'potSk,animation2' },
              { show: ['popped', 'potCover2'], to: { potCover2: { x: 0, y: -405 } }, for: 0.4, meanwhile: [{ pose: 'poppedSk' }] },
            ],
          },
        ],
      },
      {
        // the otter eats
        hint: false,
        enter: [
          { pose: 'eatSk' },
          { pose: 'otterSk,animation2' },
          { loop: ['eatSk,animation3', 'otterSk,kaixin'], sound: 'end_effect', wait: 1 },
        ],
      },
    ],
  };
}
registerComponent('Level-32295', Level32295);
