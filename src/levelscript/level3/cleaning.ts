import type { StepRecord } from '../common/kit/steps.ts';
import type { Result } from './Griddle.ts';

/** How a griddle gets clean, in steps 1 to 12: what each needs and forbids, what it shows, and what the girl says before it. */
export const cleaning = {
  table: [
    { obstacle: '13,14,15' },
    {},
    {},
    { precondition: '1', obstacle: '13,14,15' },
    { precondition: '4', obstacle: '13,14,15' },
    { obstacle: '7,8,9,10,11,12' },
    { obstacle: '8,13,14,15' },
    { obstacle: '9,13,14,15' },
    { obstacle: '13,14,15' },
    { precondition: '9', obstacle: '13,14,15' },
    { precondition: '10', obstacle: '13,14,15' },
    { precondition: '11', obstacle: '13,14,15' },
  ] satisfies StepRecord[],
  results: {
    1: { tool: '1chanzi', rubs: ['hide_1'], shows: ['show_1'] },
    4: { tool: '2pen', shows: ['show_4'] },
    5: { tool: '3mabu', rubs: ['show_1', 'grease'] },
    7: { tool: '4dao', spills: 'show_7', boils: 'show_7_1' },
    8: { tool: '6gsq', rubs: ['hide_8', 'show_7_1', 'crust'], shows: ['show_8'] },
    9: { tool: '7guaban', rubs: ['soot'], shows: ['show_9'] },
    10: { tool: '8dao', spills: '8yeti', boils: 'show_10' },
    11: { tool: '9zhijin', rubs: ['8yeti', 'show_10', 'smears'], shows: ['show_11'] },
    12: { tool: '10dao', spills: '10yeti', boils: 'show_12', removes: ['show_11', 'show_12', 'haze'] },
  } satisfies Record<number, Result>,
  signs: {
    1: '先用铲子铲掉焦渣',
    2: '火碱和热水要先混合：把一个拖到另一个上！',
    4: '清洁喷壶好了，往铁板上喷一喷',
    5: '满是泡沫，用抹布擦掉',
    6: '先打开铁板开关！',
    7: '焦垢还很硬，倒上煎锅液',
    8: '焦垢泡过了，用钢丝球使劲擦',
    9: '还有黑渣子，用刮片刮掉',
    10: '渣子松了，倒点水冲一冲',
    11: '全是水，用厨房纸擦干',
    12: '还有水印，倒点白醋',
  },
};
