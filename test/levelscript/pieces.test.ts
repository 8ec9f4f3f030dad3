import { expect, test, vi } from 'vitest';
import { Label } from '../../src/engine/index.ts';
import { allowance } from '../../src/levelscript/common/pieces/allowance.ts';
import { Pieces } from '../../src/levelscript/common/pieces/Pieces.ts';
import { PuzzleLevel } from '../../src/levelscript/common/pieces/PuzzleLevel.ts';
import { Stage } from '../engine/stage.ts';

const stage = new Stage();

test('a drop on the bed of another costs one of the allowed mistakes, one beside all beds nothing; the last one loses', async () => {
  class Garden extends PuzzleLevel {
    protected override async solve(): Promise<void> {}
  }
  const level = stage.put().add(Garden);
  const bulb = stage.put({ name: '1', y: -300 });
  const beds = stage.put();
  const left = stage.put().add(Label);
  const lose = vi.fn();
  for (const [i, name] of ['bed1', 'bed2', 'bed3'].entries()) stage.put({ name, x: 100 * i - 100 }, beds);
  beds.children[2].active = false;
  const wrong = allowance(left.node, 2, lose);
  void new Pieces(level, { pieces: [bulb], areas: beds, middle: true, miss: 'stay', wrong }).play();
  const dropAt = async (x: number, y: number) => {
    stage.drag([bulb.x, bulb.y], [x, y]);
    stage.run(0.5);
    // the end of a motion is told after the frame
    await new Promise(setImmediate);
    return [left.text, lose.mock.calls.length, bulb.active];
  };
  expect(await dropAt(0, -60)).toEqual(['剩余错误次数:2', 0, true]);
  // the player is called away
  const { touches } = stage.scene;
  touches.begin(0, bulb.x, bulb.y);
  touches.move(0, -45, 0);
  touches.cancelAll();
  stage.run(0.5);
  expect(left.text).toBe('剩余错误次数:2');
  // covered, and not to be seen yet
  expect(await dropAt(100, 0)).toEqual(['剩余错误次数:2', 0, true]);
  expect(await dropAt(-45, 0)).toEqual(['剩余错误次数:1', 0, true]);
  expect(await dropAt(0, 0)).toEqual(['剩余错误次数:0', 1, true]);
  expect(await dropAt(-55, 0)).toEqual(['剩余错误次数:0', 1, false]);
});
