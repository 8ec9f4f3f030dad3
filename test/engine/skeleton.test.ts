import { expect, test, vi } from 'vitest';
import { atlasFrames, Node, readAtlas, Scene, Skeleton, SkeletonData, Texture } from '../../src/engine/index.ts';
import { Pose } from '../../src/engine/skeleton/Pose.ts';
import { Track } from '../../src/engine/skeleton/Track.ts';

/** An arm that stands up at rest, on a root of double width; its hand is half as large. "wave" lasts two seconds. */
const arm = {
  bones: [
    { name: 'root', x: 10, y: 20, scaleX: 2 },
    { name: 'arm', parent: 'root', x: 100, rotation: 90 },
    { name: 'hand', parent: 'arm', x: 50, scaleX: 0.5, scaleY: 0.5 },
  ],
  slots: [
    { name: 'hand', bone: 'hand', attachment: 'palm' },
    { name: 'ring', bone: 'hand', attachment: 'ring', color: 'ff8000ff' },
  ],
  skins: [
    {
      name: 'default',
      attachments: {
        hand: { palm: { x: 4, width: 8, height: 6 }, fist: { path: 'closed hand', width: 5, height: 5 } },
        ring: { ring: { width: 2, height: 2 } },
      },
    },
    { name: 'gloves', attachments: { hand: { palm: { path: 'glove', width: 9, height: 9 } } } },
  ],
  animations: {
    wave: {
      bones: {
        arm: { rotate: [{ curve: [0.5, 0, 0.5, -90] }, { time: 1, value: -90 }, { time: 2 }] },
        hand: { scale: [{ curve: 'stepped' }, { time: 1, x: 3 }] },
      },
      slots: {
        hand: {
          attachment: [
            { time: 1, name: 'fist' },
            { time: 1.5, name: null },
          ],
        },
        ring: {
          alpha: [
            { time: 1, value: 1 },
            { time: 2, value: 0 },
          ],
        },
      },
      drawOrder: [{ time: 1, offsets: [{ slot: 'hand', offset: 1 }] }, { time: 1.5 }],
      events: [
        { time: 0, name: 'up' },
        { time: 1, name: 'down' },
      ],
    },
    point: { bones: { hand: { translatex: [{ value: 1 }] } } },
  },
};
const data = () => new SkeletonData(JSON.stringify(arm), 'arm');

test('a pose places pictures by nested bones, along straight, stepped and curved ways', () => {
  const pose = new Pose(data());
  const k = Math.SQRT1_2;
  // at s = 1/4 the curve has come 0.296875 of its time and 0.15625 of its way
  const turn = ((90 - 90 * 0.15625) * Math.PI) / 180;
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  const cases: [animation: string | null, time: number, matrix: number[]][] = [
    [null, 0, [0, 0.5, -1, 0, 210, 72]],
    ['wave', 0, [0, 0.5, -1, 0, 210, 72]],
    ['wave', 0.296875, [cos, sin / 2, -sin, cos / 2, 210 + 104 * cos, 20 + 52 * sin]],
    ['wave', 0.5, [k, k / 2, -k, k / 2, 210 + 104 * k, 20 + 52 * k]],
    ['wave', 1, [3, 0, 0, 0.5, 310, 20]],
    ['point', 5, [0, 0.5, -1, 0, 210, 73]],
  ];
  for (const [animation, time, matrix] of cases) {
    pose.apply(animation, time);
    pose.updateWorld();
    const { a, b, c, d, x, y } = pose.slots.find(s => s.attachment?.picture !== 'ring')!;
    [a, b, c, d, x, y].forEach((value, i) => {
      expect(value, `${animation} at ${time}, number ${i}`).toBeCloseTo(matrix[i], 4);
    });
  }
});

test('pictures, their order and their colour change with the animation and the skin', () => {
  const pose = new Pose(data());
  const seen = (time: number) => {
    pose.apply('wave', time);
    pose.updateWorld();
    return pose.slots.map(s => s.attachment && `${s.attachment.picture} ${s.color.toString(16)} ${s.alpha.toFixed(2)}`);
  };
  expect(seen(0.9)).toEqual(['palm ffffff 1.00', 'ring ff8000 1.00']);
  expect(seen(1.25)).toEqual(['ring ff8000 0.75', 'closed hand ffffff 1.00']);
  expect(seen(1.5)).toEqual([null, 'ring ff8000 0.50']);
  expect(seen(2)).toEqual([null, null]);
  pose.setSkin('gloves');
  expect(seen(0)).toEqual(['glove ffffff 1.00', 'ring ff8000 1.00']);
});

test('broken skeletons are refused with what is wrong and where', () => {
  const cases: [change: object, message: RegExp][] = [
    [{ bones: [{ name: 'arm', parent: 'root' }] }, /"arm" > bones > 0 .*"root"/],
    [{ slots: [{ name: 'hand', bone: 'hand', color: 'red' }] }, /slots > 0 .*"red"/],
    [{ animations: { wave: { bones: { arm: { rotate: [{ value: '9' }] } } } } }, /wave > bones > arm > rotate > 0 .*"9"/],
    [{ animations: { wave: { bones: { arm: { translate: [{ curve: [0, 0, 1, 1] }, { time: 1 }] } } } } }, /translate > 0 .*curve/],
    [{ animations: { wave: { bones: { arm: { rotate: [{ time: 1 }, { time: 0.5 }] } } } } }, /rotate > 1 .*0\.5/],
  ];
  for (const [change, message] of cases) expect(() => new SkeletonData(JSON.stringify({ ...arm, ...change }), 'arm')).toThrow(message);
  expect(() => new SkeletonData('<html>', 'arm')).toThrow(/"arm" is no JSON/);
});

test('a track completes each loop and each single play, whatever the steps', () => {
  const track = new Track(() => 'test');
  const log: string[] = [];
  track.data = data();
  track.onComplete = name => log.push(name);
  track.onEvent = event => log.push(event.name);
  track.play('wave', true);
  for (let i = 0; i < 120; i++) track.step(1 / 60);
  expect(log.splice(0)).toEqual(['up', 'down', 'wave']);
  track.step(5);
  expect(log.splice(0)).toEqual(['up', 'down', 'wave', 'up', 'down', 'wave', 'up', 'down']);
  expect(track.time).toBeCloseTo(1);

  track.timeScale = 2;
  track.queue('wave');
  track.step(0.5 + 1 + 10);
  expect(log.splice(0)).toEqual(['wave', 'up', 'down', 'wave']);
  expect([track.isPlaying, track.time]).toEqual([false, 2]);

  // what a listener starts is neither overrun nor cut short by the rest of the step
  track.onComplete = () => track.play('wave', true);
  track.play('wave');
  track.step(100);
  expect([track.isPlaying, track.time]).toEqual([true, 0]);
});

test('a clip that cannot be shown is over after a second of clock', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const track = new Track(() => 'level/knife');
  const log: string[] = [];
  track.onComplete = name => log.push(name);
  track.timeScale = 0.1;
  track.play('cut');
  track.step(0.9);
  expect(log).toEqual([]);
  track.step(0.1);
  track.step(5);
  expect(log.splice(0)).toEqual(['cut']);

  track.data = data();
  track.play('cut', true);
  track.step(3);
  expect(log.splice(0)).toEqual(['cut', 'cut', 'cut']);
  expect(warn.mock.calls).toEqual([[expect.stringMatching(/level\/knife.*"cut"/)]]);

  // a skeleton that comes late is played from its beginning
  track.data = null;
  track.timeScale = 1;
  track.play('wave');
  track.step(0.9);
  track.data = data();
  track.step(1.9);
  expect(log).toEqual([]);
  track.step(0.1);
  expect(log).toEqual(['wave']);
  warn.mockRestore();
});

test('a skeleton on a node ends its clips unseen and is drawn again only when it moved', () => {
  const scene = new Scene();
  const node = new Node('arm');
  const log: string[] = [];
  scene.isDrawn = true;
  const skeleton = node.add(Skeleton, { data: data(), animation: 'wave' });
  node.active = false;
  scene.root.addChild(node);
  const drawn = (seconds: number) => {
    scene.changed = [];
    node.changes = 0;
    scene.step(seconds);
    return scene.changed.length > 0;
  };
  skeleton.onComplete(name => log.push(name));
  drawn(10);
  expect(log).toEqual([]);
  node.active = true;
  expect(drawn(0.5)).toBe(true);
  expect(drawn(1.5)).toBe(true);
  expect(log.splice(0)).toEqual(['wave']);
  expect(drawn(1)).toBe(false);

  node.active = false;
  skeleton.play('wave');
  expect(drawn(2)).toBe(false);
  expect(log).toEqual(['wave']);

  // at speed 0 it stands still; a slot's own alpha stays with every animation
  node.active = true;
  skeleton.timeScale = 0;
  skeleton.play('point', true);
  skeleton.setSlotAlpha('hand', 0.5);
  skeleton.play('wave', true);
  expect(drawn(1)).toBe(false);
  expect(skeleton.pose?.slots[0].alpha).toBe(0.5);
  expect(skeleton.slotAlphas).toEqual([
    ['hand', 0.5],
    ['ring', 1],
  ]);
  scene.destroy();
});

test('atlas text in both forms gives the same pictures', () => {
  const texts = [
    'hand.png\nsize: 64, 32\nfilter: Linear, Linear\npalm\nrotate: 90\nbounds: 2, 3, 10, 8\noffsets: 1, 0, 12, 14\nring\nbounds: 20, 3, 4, 4\n\nhand2.png\nsize: 8, 8\nbig hand\nbounds: 0, 0, 8, 8\n',
    '\r\nhand.png\r\nsize: 64,32\r\nformat: RGBA8888\r\npalm\r\n  rotate: true\r\n  xy: 2, 3\r\n  size: 10, 8\r\n  orig: 12, 14\r\n  offset: 1, 0\r\n  index: -1\r\nring\r\n  rotate: false\r\n  xy: 20, 3\r\n  size: 4, 4\r\n\r\nhand2.png\r\nsize: 8,8\r\nbig hand\r\n  xy: 0, 0\r\n  size: 8, 8\r\n',
  ];
  for (const text of texts) {
    const pages = readAtlas(text);
    const textures = pages.map(page => new Texture(page.width, page.height));
    expect(pages.map(page => page.name)).toEqual(['hand.png', 'hand2.png']);
    const frames = atlasFrames(pages, textures);
    expect([...frames.keys()]).toEqual(['palm', 'ring', 'big hand']);
    expect(frames.get('palm')).toEqual({
      texture: textures[0],
      region: { x: 2, y: 3, width: 10, height: 8 },
      turned: 90,
      untrimmed: { width: 12, height: 14 },
      // a border of 1 on both sides, and of 6 above
      offset: { x: 0, y: -3 },
    });
    expect(frames.get('big hand')?.texture).toBe(textures[1]);
  }
  expect(() => readAtlas('a.png\nsize: 8, 8\nhand\nbounds: 1, 2, x, 4')).toThrow(/"hand" has "bounds: 1, 2, x, 4"/);
});
