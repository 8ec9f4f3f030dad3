import type { StepRecord } from '../../common/kit/steps.ts';
import type { Result } from './recipe.ts';

/** How a griddle gets clean and greased, in steps 1 to 13: what each needs and forbids, what it shows, and what the girl says before it. */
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
    1: { tool: '1chanzi', over: 'hide_1' },
    4: { tool: '2pen', over: 'ways', flows: true, leaves: ['show_4'] },
    5: { tool: '3mabu', over: 'ways', wipes: ['show_4', 'show_1'] },
    7: { tool: '4dao', over: 'ways', flows: true, leaves: ['show_7'], boils: 'show_7_1' },
    8: { tool: '6gsq', over: 'ways', wipes: ['hide_8', 'show_7', 'show_7_1'], leaves: ['show_8'] },
    9: { tool: '7guaban', over: 'ways', wipes: ['show_8'], leaves: ['show_9'] },
    10: { tool: '8dao', over: 'ways', flows: true, wipes: ['show_9'], leaves: ['8yeti'], boils: 'show_10' },
    11: { tool: '9zhijin', over: 'ways', wipes: ['8yeti', 'show_10'], leaves: ['show_11'] },
    12: {
      tool: '10dao',
      over: 'ways',
      flows: true,
      wipes: ['show_11'],
      leaves: ['10yeti'],
      boils: 'show_12',
      removes: ['10yeti', 'show_12'],
      shows: ['mirror'],
    },
    13: { tool: '11huangyou', over: 'ways', flows: true, leaves: ['show_13'], removes: ['mirror'] },
  } satisfies Record<number, Result>,
  signs: {
    1: '哇，糊了一大片！先把烤焦的铲掉吧',
    2: '还是油乎乎的！火碱加热水，会变出什么？',
    4: '清洁喷壶做好啦！快往油上喷',
    5: '泡泡把油吃掉啦，快擦干净',
    6: '铁板凉凉的，焦垢化不开，先加热！',
    7: '热起来啦！焦垢好硬，倒点什么泡软它？',
    8: '泡软啦，使劲搓一搓！',
    9: '搓出好多黑泥，把它刮走！',
    10: '还有脏印子，冲一冲吧',
    11: '湿漉漉的，快吸干它',
    12: '留下白白的水印了，酸酸的能去掉它！',
  },
};
