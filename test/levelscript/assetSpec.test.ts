import { expect, test } from 'vitest';
import { pictureSpec, skeletonSpec, tipPictureAddress } from '../../src/levelscript/common/assetSpec.ts';

test.each([
  ['12', { address: 'image/f22521/f22521_12' }],
  ['1=ro', { address: 'image/f22521/f22521_1' }],
  ['!1=bg', { address: 'image/f22521/f22521_1', priority: 1 }],
  ['?1', { address: 'image/f22521/f22521_1', priority: 2 }],
  ['f26323.!17=frame', { address: 'image/f26323/f26323_17', priority: 1 }],
  ['f31935.148,5,,6', { address: 'image/f31935/f31935_148', insets: ['5', '', '6'] }],
  ['c.sz=guideHand', { address: 'image/common/sz' }],
  ['c.qerm.019', { address: 'image/common/qerm/019' }],
  ['a.b.c.d', { address: 'image/f22521/f22521_a.b.c.d' }],
  ['5#leaf=x', { address: 'image/f22521/f22521_5', frame: 'f22521_leaf' }],
])('the name %j asks for a picture', (name, spec) => {
  expect(pictureSpec(name, 'f22521')).toEqual(spec);
});

test.each([
  ['!f31935.dao,animation3=knifeSk2', { address: 'skeleton/f31935/dao', priority: 1, animation: 'animation3' }],
  ['dao,a,b', { address: 'skeleton/f22521/dao', animation: 'a', skin: 'b' }],
  ['dao,a,b,c', { address: 'skeleton/f22521/dao,a,b,c' }],
])('the name %j asks for a skeleton', (name, spec) => {
  expect(skeletonSpec(name, 'f22521')).toEqual(spec);
});

test('tip pictures keep the folder in their file name', () => {
  expect(['f26592_2', 'c.bg=x', 'f1.2'].map(name => tipPictureAddress(name, 'cf20000'))).toEqual([
    'tips/cf20000/f26592_2',
    'tips/common/c.bg',
    'tips/f1/f1.2',
  ]);
});
