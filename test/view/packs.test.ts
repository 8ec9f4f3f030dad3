import '../../src/view/bareHost.ts';
import { expect, test } from 'vitest';
import { pictureSize } from '../../assets/source.ts';
import { type Files, Texture, Unreachable } from '../../src/engine/index.ts';
import { HostSound } from '../../src/view/HostSound.ts';
import { hostFiles } from '../../src/view/hostFiles.ts';
import { withPacks } from '../../src/view/packs.ts';
import { shippedFile, shippedPaths } from '../../tools/ship/files.ts';
import { Backend } from '../../tools/simulated/Backend.ts';
import { simMachine } from '../../tools/simulated/simMachine.ts';

const index = {
  file: 'pack/7-a.bin',
  texts: { 'a.atlas': 'text' },
  sounds: { 'hop.mp3': 'jump.mp3' },
  pictures: [['a.png', 2] as const, ['b.png', 1] as const],
};

/** Files whose pictures tell their bytes by their size, and a stream that the test feeds. */
function openPack() {
  const streams: { address: string; take(...bytes: number[]): void; fail(): void }[] = [];
  const alone: Files = {
    text: async address => (address.endsWith('.json') ? JSON.stringify(index) : `alone ${address}`),
    image: async () => new Texture(0, 0),
    sound: async address => ({ duration: 1, release() {}, address }),
  };
  const files = withPacks(alone, {
    bring: (address, take) =>
      new Promise((_, reject) => {
        streams.push({ address, take: (...bytes) => take(new Uint8Array(bytes)), fail: () => reject(new Unreachable('broken')) });
      }),
    picture: async ([width, height = 0]) => new Texture(width, height),
  });
  return { files, streams, alone };
}

test('pictures of a pack are there as soon as their part has come; what lies in no pack is fetched alone, a sound where one like it lies', async () => {
  const { files, streams } = openPack();
  await files.pack!('x/pack/7');
  const [first, second] = [files.image('x/a.png'), files.image('x/b.png')];
  streams[0].take(3);
  streams[0].take(4);
  expect(await first).toMatchObject({ width: 3, height: 4 });
  expect(await Promise.race([second, 'still on its way'])).toBe('still on its way');
  streams[0].take(5);
  expect(await second).toMatchObject({ width: 5 });
  expect([streams.map(({ address }) => address), await files.text('x/a.atlas'), await files.text('x/c')]).toEqual([
    ['x/pack/7-a.bin'],
    'text',
    'alone x/c',
  ]);
  expect(await files.sound('x/hop.mp3')).toMatchObject({ address: 'x/jump.mp3' });
});

test('after a break of the network the next one who asks begins anew', async () => {
  const { files, streams, alone } = openPack();
  const { text } = alone;
  alone.text = () => Promise.reject(new Unreachable('offline'));
  await expect(files.pack!('x/pack/7')).rejects.toBeInstanceOf(Unreachable);
  alone.text = text;
  await files.pack!('x/pack/7');
  const lost = files.image('x/b.png');
  streams[0].take(3);
  streams[0].fail();
  await expect(lost).rejects.toBeInstanceOf(Unreachable);
  const found = files.image('x/b.png');
  await expect.poll(() => streams.length).toBe(2);
  streams[1].take(3, 4, 5);
  expect(await found).toMatchObject({ width: 5 });
});

test('hosts without a page take the pictures of a level out of its pack', async () => {
  const server = 'https://cdn.example.org/';
  const { machine } = simMachine(new Backend(), address => shippedFile(address.slice(server.length)));
  const files = hostFiles(machine, new HostSound(machine));
  const path = (await shippedPaths()).find(path => /pack\/22521/.test(path))!;
  const picture = path.replace(/pack.*/, 'image/f22521/f22521_7.png');
  await files.pack!(server + path.replace('.json', ''));
  expect(await files.image(server + picture)).toMatchObject((await pictureSize(picture))!);
  const shipped = await shippedPaths();
  const { sounds } = JSON.parse(String(await shippedFile(path.replace('22521', '32605'))));
  expect(Object.values(sounds).filter(file => !shipped.includes(path.replace(/pack.*/, '') + file))).toEqual([]);
});
