import { describe, expect, test } from 'vitest';
import { Label, type Point } from '../../src/engine/index.ts';
import { getPolygonArea, lineCutPolygon, relationPointToPolygon } from '../../src/levelscript/level5/Level32613.cutPolygon.ts';
import { openAfter } from '../../tools/play/levels.ts';

const points = (text: string): Point[] =>
  text.split(' ').map(pair => {
    const [x, y] = pair.split(',').map(Number);
    return { x, y };
  });
const written = (polygon: readonly Point[]) => polygon.map(({ x, y }) => `${+x.toFixed(6)},${+y.toFixed(6)}`).join(' ');

const square = '0,0 10,0 10,10 0,10';
const u = '0,0 30,0 30,20 20,20 20,10 10,10 10,20 0,20';

describe('a cut', () => {
  test.each([
    ['parts a square', square, '-5,5 15,5', ['10,5 10,10 0,10 0,5', '10,5 0,5 0,0 10,0']],
    ['parts it alike the other way', square, '15,5 -5,5', ['10,5 10,10 0,10 0,5', '10,5 0,5 0,0 10,0']],
    ['that ends inside parts nothing', square, '-5,5 5,5', []],
    ['that misses parts nothing', square, '-5,15 15,15', []],
    [
      'makes three parts of a U',
      u,
      '-5,15 35,15',
      ['30,15 30,20 20,20 20,15', '10,15 10,20 0,20 0,15', '30,15 20,15 20,10 10,10 10,15 0,15 0,0 30,0'],
    ],
    ['goes through a corner', square, '-2,-1.4 12,8.4', ['10,7 10,10 0,10 0,0', '0,0 10,0 10,7']],
    ['goes from corner to corner', square, '12,12 -2,-2', ['10,10 0,10 0,0', '0,0 10,0 10,10']],
    ['touches a corner only', square, '12,8 8,12', ['10,10 10,10 0,10 0,0 10,0']],
  ])('%s', (_, polygon, line, parts) => {
    const [a, b] = points(line);
    expect(lineCutPolygon(a, b, points(polygon)).map(written)).toEqual(parts);
  });

  test('leaves the same areas, whatever corner of the outline comes first', () => {
    const corners = points(u);
    const [a, b] = points('-5,15 35,15');
    for (const i of corners.keys()) {
      const areas = lineCutPolygon(a, b, [...corners.slice(i), ...corners.slice(0, i)]).map(getPolygonArea);
      expect(areas.sort((x, y) => x - y)).toEqual([50, 50, 400]);
    }
  });
});

test('a point lies on a corner, on an edge, inside or outside', () => {
  const codes = points('0,0 0,5 5,5 20,5').map(point => relationPointToPolygon(point, points(square)));
  expect(codes).toEqual([2, 1, 0, -1]);
});

test('pork is weighed by what lies on the balance, until three kilograms do', async () => {
  const { level, player, dict } = await openAfter(32613, 0);
  await player.wait(1);
  for (const [moves, weight] of [
    ['drag meatPiece > landingPoint', '10.00'],
    ['drag meatPiece > node_choppingBlock', '0.00'],
    ['draw cut3 > path3', '0.00'],
    ['drag meatPiece > landingPoint', '6.89'],
    // the smaller part is the next one now
    ['drag meatPiece > landingPoint', '10.00'],
    ['drag meatPiece > node_choppingBlock', '3.11'],
    ['drag meatPiece > landingPoint', '3.00kg'],
  ]) {
    await player.play(moves);
    await player.wait(0.2);
    expect(dict.lbl_balance.need(Label).text, moves).toBe(weight);
  }
  level.close();
});
