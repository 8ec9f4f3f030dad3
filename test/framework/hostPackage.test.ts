import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createContext, runInContext } from 'node:vm';
import { build } from 'vite';
import { afterAll, expect, test, vi } from 'vitest';
import { Backend } from '../../tools/simulated/Backend.ts';
import { simMachine } from '../../tools/simulated/simMachine.ts';

const ASSET_SERVER = 'https://cdn.example.org/';

/** What not every host has. */
const lacking = {
  onTouchCancel: undefined,
  onShow: undefined,
  onHide: undefined,
  onKeyboardInput: undefined,
  onKeyboardComplete: undefined,
};

const folder = mkdtempSync(join(tmpdir(), 'package-'));
afterAll(() => rmSync(folder, { recursive: true }));

test('the package for a host starts the game where there is nothing but the host object', async () => {
  vi.stubEnv('NODE_ENV', 'production');
  await build({
    mode: 'wechat',
    logLevel: 'error',
    define: { ASSET_SERVER: JSON.stringify(ASSET_SERVER) },
    build: { outDir: folder },
  });
  const { machine, texts, touch } = simMachine(new Backend(), folder, ASSET_SERVER),
    showShareMenu = vi.fn(),
    errors: unknown[] = [];
  // otherwise the first level comes before the main screen
  machine.setStorageSync('user_isFirst', 'false');
  const world = createContext({
    wx: Object.assign(machine, { showShareMenu, ...lacking }),
    console: { log() {}, warn() {}, error: (...line: unknown[]) => errors.push(line) },
    setTimeout,
    requestAnimationFrame: (frame: (now: number) => void) => setTimeout(() => frame(performance.now()), 16),
  });
  runInContext('delete Array.prototype.at; delete String.prototype.replaceAll; delete Object.hasOwn', world);
  runInContext(readFileSync(join(folder, 'game.js'), 'utf8'), world);
  await vi.waitFor(() => expect([...texts]).toContain('每日订单'), 30_000);
  // below the host's menu button
  await vi.waitFor(() => {
    touch('start', 348, 80);
    touch('end', 348, 80);
    expect([...texts]).toContain('设置');
  }, 10_000);
  expect([errors, showShareMenu.mock.calls.length]).toEqual([[], 1]);
}, 120_000);
