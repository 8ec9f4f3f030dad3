import type { StepRecord } from '../common/kit/Steps.ts';
import type { Result } from './Griddle.ts';

/** How a griddle gets clean, in steps 1 to 12: what each needs and forbids, what it shows, and what the girl sees before it. */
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
    1: { tool: '1chanzi', removes: ['hide_1'], shows: ['show_1'] },
    4: { tool: '2pen', shows: ['show_4'] },
    5: { tool: '3mabu', removes: ['show_1', 'grease'] },
    7: { tool: '4dao', spills: 'show_7', boils: 'show_7_1' },
    8: { tool: '6gsq', removes: ['hide_8', 'show_7_1', 'crust'], shows: ['show_8'] },
    9: { tool: '7guaban', removes: ['soot'], shows: ['show_9'] },
    10: { tool: '8dao', spills: '8yeti', boils: 'show_10' },
    11: { tool: '9zhijin', removes: ['8yeti', 'show_10', 'smears'], shows: ['show_11'] },
    12: { tool: '10dao', spills: '10yeti', boils: 'show_12', removes: ['show_11', 'show_12', 'haze'] },
  } satisfies Record<number, Result>,
  signs: {
    1: '铁板上粘着一块块焦渣……',
    4: '好油呀！火碱加上热水，就是清洁剂',
    5: '满是泡沫，快擦掉',
    6: '铁板还是凉的，开关在这儿！',
    7: '铁板热了，可焦垢还是硬硬的',
    8: '焦垢化开了，使劲擦！',
    9: '还有一层黑黑的渣子',
    10: '渣子刮松了，冲一冲吧',
    11: '铁板上全是水',
    12: '还有点白白的水印',
  },
};
