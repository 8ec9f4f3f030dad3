/** A page that shows every drawing component in each of its ways. */
import { Graphics, Label, Mask, machine, Node, Sprite, Streak, tween } from '../../src/engine/index.ts';
import { openScreen, run } from '../../src/view/Screen.ts';

const screen = await openScreen(document.querySelector('canvas')!);
const { scene } = screen;
run(screen);
const picture = (await drawPicture()) as Blob;
const address = URL.createObjectURL(picture);
const frame = { texture: await machine.files.image(address) };

async function drawPicture() {
  const canvas = new OffscreenCanvas(120, 80);
  const pen = canvas.getContext('2d')!;
  for (const [i, color] of ['#e33', '#3b3', '#33e', '#eb3'].entries()) {
    pen.fillStyle = color;
    pen.fillRect((i % 2) * 60, i > 1 ? 40 : 0, 60, 40);
  }
  pen.fillStyle = '#fff';
  pen.fillRect(50, 30, 20, 20);
  return canvas.convertToBlob({ type: 'image/png' });
}

const at = (x: number, y: number, width = 120, height = 80, more: Partial<Node> = {}) => {
  const node = Object.assign(new Node(), { x, y, width, height, ...more });
  scene.root.addChild(node);
  return node;
};
at(0, 0, 750, 1334).add(Graphics).rect({ x: -375, y: -667, width: 750, height: 1334 }, { fill: 0xf6efe2 });

const row = 560;
at(-280, row).add(Sprite, { frame });
at(-120, row, 120, 80, { angle: 30, color: 0xff8888 }).add(Sprite, { frame });
at(40, row, 120, 80, { scaleX: -0.7, opacity: 128 }).add(Sprite, { frame });
at(200, row, 200, 100, { anchorX: 0, anchorY: 0 }).add(Sprite, { frame, mode: 'sliced', insets: [30, 30, 20, 20] });
at(200, row, 10, 10).add(Graphics).circle({ x: 0, y: 0 }, 5, { fill: 0 });

const fills = [
  ['horizontal', 0, 0.6],
  ['horizontal', 1, -0.3],
  ['vertical', 0, 0.5],
  ['radial', 0.25, -0.7],
  ['radial', 0, 0.1],
] as const;
fills.forEach(([fillType, fillStart, fillRange], i) => {
  at(-280 + i * 140, row - 130).add(Sprite, { frame, mode: 'filled', fillType, fillStart, fillRange });
});

const region = { x: 0, y: 0, width: 60, height: 40 };
at(-280, row - 250, 60, 40).add(Sprite, { frame: { ...frame, region } });
at(-180, row - 250, 100, 100).add(Sprite, {
  frame: { ...frame, region, untrimmed: { width: 100, height: 100 }, offset: { x: 20, y: 30 } },
});
at(-180, row - 250, 100, 100)
  .add(Graphics)
  .rect({ x: -50, y: -50, width: 100, height: 100 }, { stroke: { color: 0, width: 1 } });
for (const [x, turned] of [
  [-85, 270],
  [-35, 90],
] as const) {
  at(x, row - 250, 40, 60).add(Sprite, { frame: { ...frame, region: { x: 0, y: 0, width: 80, height: 120 }, turned } });
}

const corner = { vertices: [0, 0, 60, 0, 0, 40], places: [60, 0, 120, 0, 60, 40], triangles: [0, 1, 2] };
at(180, row - 390).add(Sprite, { frame: { ...frame, region: { ...region, x: 60 }, mesh: corner } });

const masked = (x: number, y: number, mask: Partial<Mask>) => {
  const node = at(x, y, 100, 80);
  node.add(Mask, mask);
  const child = Object.assign(new Node(), { width: 160, height: 120, angle: 15 });
  child.add(Sprite, { frame });
  node.addChild(child);
  return node;
};
masked(60, row - 250, {});
masked(180, row - 250, { shape: 'ellipse' });
masked(310, row - 250, { shape: 'ellipse', inverted: true });
masked(-280, row - 390, { shape: 'image', frame: { texture: await machine.files.image(URL.createObjectURL(await ring())) } });
masked(-130, row - 390, {
  shape: 'image',
  inverted: true,
  frame: { texture: await machine.files.image(URL.createObjectURL(await ring())) },
});
masked(20, row - 390, { shape: 'drawn' })
  .need(Mask)
  .polygon([
    { x: -50, y: -40 },
    { x: 50, y: -40 },
    { x: 0, y: 40 },
  ]);

async function ring() {
  const canvas = new OffscreenCanvas(100, 80);
  const pen = canvas.getContext('2d')!;
  pen.lineWidth = 20;
  pen.ellipse(50, 40, 38, 28, 0, 0, 7);
  pen.stroke();
  return canvas.convertToBlob({ type: 'image/png' });
}

const labels: [width: number, height: number, Partial<Label>][] = [
  [200, 50, { text: '小厨房 123' }],
  [200, 50, { text: '太长的文字会自动缩小一些', outline: { color: 0x7a3b10, width: 4 } }],
  [220, 120, { text: '长一点的句子会在盒子里自动换行，最多255个Labels，好。', wrap: true, size: 28 }],
  [220, 60, { text: 'Words break between words, and never leave the box they are in.', wrap: true, align: 'left', valign: 'top' }],
  [200, 50, { text: 'Right', align: 'right', valign: 'bottom', bold: false }],
  [0, 0, { text: 'no box' }],
];
labels.forEach(([width, height, label], i) => {
  const node = at(-250 + (i % 3) * 250, row - 540 - Math.floor(i / 3) * 150, width, height, { color: i === 1 ? 0xffffff : 0x5a3a1a });
  node.add(Graphics).rect(node.box(), { stroke: { color: 0xbbaa99, width: 2 } });
  node.add(Label, label);
});

const comet = at(0, -500, 20, 20, { color: 0xff8800 });
comet.add(Streak, { width: 40, seconds: 1 });
tween(comet).by(0.5, { x: 200, y: 60 }).by(0.5, { x: 100, y: -100 }).start();
document.title = 'ready';
