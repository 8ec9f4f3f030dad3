import { afterEach, expect, test, vi } from 'vitest';
import { Device } from './device.ts';
import { type HostName, hosts, type Outcome, outcomes, type SimOptions, simHost } from './simHost.ts';

let device: Device;
let leave = () => {};
afterEach(() => {
  leave();
  vi.useRealTimers();
});

/** The game in a host, with an id for every kind of advert. */
async function open(name: HostName, options?: SimOptions, phone = new Device()) {
  device = phone;
  const host = simHost(name, options),
    game = await device.launch();
  leave = host.remove;
  for (const entry of Object.values(game.PROJECT_CONFIG)) {
    for (const id of ['rewardId', 'bannerId', 'insertId', 'blockAdId', 'appBoxAdId', 'nativeAdId'] as const) entry[id] = id;
  }
  Object.assign(game.settings, host.settings);
  game.platform.init();
  await vi.advanceTimersByTimeAsync(1000);
  const tap = () => {
    game.scene.touches.begin(1, 0, 0);
    game.scene.touches.end(1, 0, 0);
  };
  return { ...game, ...host, tap };
}

/** What a failure is answered with. */
const failure: Partial<Record<HostName, number>> = { vivo: -4, h5: 1 };
/** They don't tell how far a silent video is: only the player's touch shows that nothing covers the game. */
const untold: HostName[] = ['kuaishou', 'h5'];

test.each((Object.keys(hosts) as HostName[]).flatMap(name => outcomes.map(outcome => [name, outcome] as const)))(
  '%s: a video that ends "%s" is answered once, and the game goes on',
  async (name, first) => {
    let fate: Outcome = first;
    const { platform, scene, sound, tap } = await open(name, { outcome: () => fate });
    const answer = vi.fn(),
      next = vi.fn();
    platform.showRewardAds(answer);
    await vi.advanceTimersByTimeAsync(12_000);
    tap();
    await vi.advanceTimersByTimeAsync(1000);
    const failed = failure[name] ?? -1,
      codes: Record<Outcome, number> = {
        done: 0,
        twice: 0,
        early: 1,
        noad: failed,
        noshow: failed,
        silent: untold.includes(name) ? 1 : failed,
      };
    expect(answer.mock.calls.map(([code]) => code)).toEqual([codes[first]]);
    expect([scene.paused, sound.getMute()]).toEqual([false, false]);

    fate = 'done';
    platform.showRewardAds(next);
    await vi.advanceTimersByTimeAsync(3000);
    expect([next.mock.calls.map(([code]) => code), answer.mock.calls.length]).toEqual([[0], 1]);
  },
);
