import { beforeEach, expect, test } from 'vitest';
import { Mask, type Node } from '../../src/engine/index.ts';
import { doubleFingerScaleCtl } from '../../src/levelscript/common/component/doubleFingerScale/doubleFingerScaleCtl.ts';
import { Stage } from '../engine/stage.ts';

const stage = new Stage();
let view: doubleFingerScaleCtl;
let map: Node;

beforeEach(() => {
  const frame = stage.put({ width: 500, height: 500 });
  map = stage.put({ name: 'map', width: 1000, height: 1000 }, frame);
  view = frame.add(doubleFingerScaleCtl);
  stage.run(0.1);
});

const down = (id: number, x: number, y = 0) => stage.scene.touches.begin(id, x, y);
const move = (id: number, x: number, y = 0) => stage.scene.touches.move(id, x, y);
const up = (id: number) => {
  const { x, y } = stage.scene.touches.down.find(touch => touch.id === id)!;
  stage.scene.touches.end(id, x, y);
};

test('two fingers stay on what they touch, however slowly they part; one that is left moves the map on', () => {
  expect(map.scale).toBe(1.1);
  down(1, -100, 50);
  down(2, 100, 50);
  const touched = map.toLocal({ x: 0, y: 50 });
  for (let way = 1; way <= 100; way++) {
    move(1, -100 - way / 2, 50);
    move(2, 100 + way / 2, 50);
  }
  expect(map.scale).toBeCloseTo(1.65);
  expect(map.toLocal({ x: 0, y: 50 }).y).toBeCloseTo(touched.y);
  const { x } = map;
  up(1);
  move(2, 140, 50);
  expect(map.x).toBeCloseTo(x - 10);
});

test('a step beyond the largest scale is left out; fingers on one spot do nothing', () => {
  view.smoothOperate(map, { x: 0, y: 0 }, 2.97);
  down(1, -100);
  down(2, 100);
  move(2, 110);
  expect(map.scale).toBeCloseTo(2.97);
  move(2, -100);
  move(2, 100);
  expect(map.scale).toBeCloseTo(2.97);
});

test('its edges stay outside of the frame, each way by itself, also after zooming out', () => {
  view.smoothOperate(map, { x: 0, y: 0 }, 1);
  view.mapMove(-250, 100);
  expect(map.position).toEqual({ x: -250, y: 100 });
  view.mapMove(-1, 50);
  expect(map.position).toEqual({ x: -250, y: 150 });
  view.smoothOperate(map, { x: 0, y: 0 }, 2);
  view.mapMove(-500, 0);
  view.smoothOperate(map, { x: 0, y: 0 }, 1);
  expect(map.x).toBe(-250);
});

test('a place on the map is shown as far as the edges allow, also when its scale is out of reach', () => {
  view.setMapScale(2, { x: -700, y: 900 });
  expect([map.scale, map.position]).toEqual([2, { x: -700, y: 750 }]);
  view.setMapScale(9, { x: 800, y: 0 });
  expect([map.scale, map.position]).toEqual([2, { x: 750, y: 0 }]);
});

test('what is carried to the edge stays there while the map comes, and is laid back among its siblings', () => {
  view.node.add(Mask);
  view.setMapScale(2, { x: 0, y: 0 });
  const [first, piece, last] = [0, 40, 0].map(x => stage.put({ x, width: 40 }, map));
  const twin = stage.put();
  view.dealTouchMoveNode({ x: 5, y: 0 }, piece, { followNode: twin });
  piece.x += 70;
  expect(piece.worldPosition).toEqual({ x: 220, y: 0 });
  view.dealTouchMoveNode({ x: 5, y: 0 }, piece, { edgeDistance: 40, moveSpeed: 0.5, followNode: twin });
  stage.run(0.4);
  expect([map.x, twin.x].map(Math.round)).toEqual([-100, -100]);
  expect([piece.worldPosition, piece.worldBox().width]).toEqual([{ x: 220, y: 0 }, 80]);
  // no touch reaches it where the frame hides it
  piece.on('touchstart', () => {});
  piece.x = 140;
  expect([235, 265].map(x => stage.scene.touches.targetAt({ x, y: 0 }) === piece)).toEqual([false, false]);
  expect(stage.scene.touches.targetAt({ x: 245, y: 0 })).toBe(piece);

  view.resetTouchMoveNode(piece);
  const { x } = map;
  stage.run(0.2);
  expect([map.children, map.x, piece.scale, Math.round(piece.worldPosition.x)]).toEqual([[first, piece, last], x, 1, 280]);
});

test('in the strict pattern fingers count only inside the frame, however far the map sticks out', () => {
  map.on('touchstart', () => {});
  for (const [isStrict, way] of [
    [true, 0],
    [false, -20],
  ] as const) {
    view.setStrictPattern(isStrict);
    stage.drag([300, 0], [280, 0]);
    expect(map.x).toBe(way);
  }
});

test('a tap is told with its place on the map, but no move, no pinch, and no finger that was down when it was locked', () => {
  const taps: number[] = [];
  view.touchClickCb = (_, { x }) => taps.push(Math.round(x));
  down(1, 110);
  move(1, 112);
  up(1);
  expect(taps).toEqual([102]);
  stage.drag([0, 0], [50, 0], [0, 0]);
  down(1, -100);
  down(2, 100);
  up(2);
  up(1);
  down(1, 0);
  view.locked = true;
  view.locked = false;
  move(1, 100);
  up(1);
  expect([taps, map.x]).toEqual([[102], 0]);
});

test('the wheel zooms towards the mouse, and tells when it rests', () => {
  let stops = 0;
  view.imgScaleStopByWheelCb = () => stops++;
  const point = map.toLocal({ x: 200, y: 0 });
  for (let turn = 0; turn < 2; turn++) {
    stage.scene.touches.wheel(200, 0, -1200);
    stage.run(0.15);
  }
  expect([map.scale.toFixed(2), stops]).toEqual(['1.34', 0]);
  expect(map.toLocal({ x: 200, y: 0 }).x).toBeCloseTo(point.x);
  stage.run(0.1);
  expect(stops).toBe(1);
});
