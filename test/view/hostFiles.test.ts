import '../../src/view/bareHost.ts';
import { expect, test, vi } from 'vitest';
import { HostSound } from '../../src/view/HostSound.ts';
import { hostFiles, hostRequest } from '../../src/view/hostFiles.ts';
import type { Download, HostMachine } from '../../src/view/hostMachine.ts';

/** A machine whose server answers so. */
const machineFor = (answer: Download) =>
  ({
    downloadFile: ({ success }) => success(answer),
    request: ({ success }) => success({ ...answer, data: 'pots' }),
    getFileSystemManager: () => ({ readFile: ({ filePath, success }) => success({ data: filePath }) }),
  }) as Pick<HostMachine, 'downloadFile' | 'request' | 'getFileSystemManager'> as HostMachine;

test.each([
  ['most hosts', { statusCode: 200, tempFilePath: 'here' }, 'here', 200],
  ['AliPay', { tempFilePath: 'here' }, 'here', 200],
  ['an older AliPay', { status: 200, apFilePath: 'here' }, 'here', 200],
  ['a missing file', { statusCode: 404, tempFilePath: 'here' }, /answers 404/, 404],
] as const)('%s: a download and a request are read as they are meant', async (_, answer, found, status) => {
  const machine = machineFor(answer);
  const text = await hostFiles(machine, new HostSound(machine)).text('https://cdn/level.json').catch(String);
  expect(text).toMatch(found);
  expect(await hostRequest(machine)({ method: 'GET', url: 'https://game/' })).toEqual({ status, text: 'pots' });
});

test('a sound that got lost on its way is asked for again', async () => {
  const answers = [404, 200];
  const machine = {
    ...machineFor({}),
    downloadFile: ({ success }) => success({ statusCode: answers.shift(), tempFilePath: 'here' }),
  } as HostMachine;
  const files = hostFiles(machine, new HostSound(machine));
  await expect(files.sound('https://cdn/hop.mp3')).rejects.toThrow('404');
  expect(await files.sound('https://cdn/hop.mp3')).toMatchObject({ path: 'here' });
});

test('sounds use few voices, since hosts have only so many: none twice, the earliest goes first, and what repeats stays', () => {
  const heard = new Set<{ src: string }>();
  const sound = new HostSound({
    createInnerAudioContext() {
      const voice = { src: '', play() {}, stop() {}, destroy: () => heard.delete(voice) };
      heard.add(voice);
      return voice;
    },
  } as unknown as HostMachine);
  const play = (name: string, options = {}) => sound.play(sound.describe(name, new ArrayBuffer(0)), options);
  const names = () => [...heard].map(({ src }) => src).join(' ');
  play('tune', { loop: true });
  play('muted', { volume: 0 });
  for (const name of 'abbcdefgh') play(name);
  const last = play('i');
  expect(names()).toBe('tune c d e f g h i');
  sound.stop(last);
  expect(names()).toBe('tune c d e f g h');
});

test('an answer that takes longer than a file may is one all the same, so that no report goes out twice', async () => {
  vi.useFakeTimers();
  const machine = { request: ({ success }) => void setTimeout(success, 25_000, { statusCode: 200, data: 'taken' }) } as HostMachine;
  const answer = hostRequest(machine)({ method: 'POST', url: 'https://report/' }).catch(String);
  await vi.advanceTimersByTimeAsync(25_000);
  expect(await answer).toEqual({ status: 200, text: 'taken' });
});
