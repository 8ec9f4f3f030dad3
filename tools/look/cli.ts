/**
 * Writes pictures of a level, drawn by the real renderer:
 *
 *     npm run look -- 32070 --all         or: lobster --all
 *     npm run look -- 32070 --film
 *     npm run look -- 32070 [--after 3] [--wait 0.5] [--size 750x1000] [--out file.png]
 *
 * `--all` makes sheets with a picture before each line of the play-through, and one with the hint pages. `--film` shows
 * the whole play, with a picture every 0.6 seconds, and below it the line and the second. Without them, `--after` plays as far as
 * that line, by the numbers on the sheets, and `--wait` tells how many seconds later the picture is taken (1).
 * Any number of these can run side by side.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { parseArgs } from 'node:util';
import { chromiumFile, softwareGraphics } from '../chromium.ts';
import { hintPages } from '../hints/pages.ts';
import { levelCalled } from '../levelCalled.ts';
import { pageScript } from '../pageScript.ts';
import { playOf } from '../play/playFiles.ts';
import { mainLine } from '../ship/lists.ts';
import { type Picture, sheetsOf } from './sheets.ts';

/** Seconds without a picture until it gives up; machines may be busy. */
const PATIENCE = 120;
/** Drawing takes most of the time, and on sheets all is small. */
const SMALLER = 0.65;

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: {
    all: { type: 'boolean' },
    film: { type: 'boolean' },
    after: { type: 'string', default: '0' },
    wait: { type: 'string', default: '1' },
    size: { type: 'string' },
    out: { type: 'string' },
  },
});
const level = levelCalled(positionals[0]);
const isOnSheets = values.all || values.film;
// pictures on a sheet are small, and every pixel costs time without a graphics card
const [width, height] = (values.size ?? (isOnSheets ? '375x667' : '750x1334')).split('x').map(Number);
const file = values.out ?? `.cache/look/${level}${values.film ? '-film' : ''}.png`;
const play = playOf(level);
if (!width || !height) {
  console.error('Write: npm run look -- 32070 --all, --film, or [--after 3] [--wait 0.5] [--size 750x1000] [--out file.png]');
  process.exit(2);
}

const profile = mkdtempSync(join(tmpdir(), 'look-'));
const script = pageScript('tools/look/page.ts');
// others have no hint pages
const isInMenu = mainLine().some(({ devid }) => devid === level);
const art = import('../../assets/source.ts');

let browser: ChildProcess | undefined;
const scenes: Picture[] = [];
const hints: Picture[] = [];
const server = createServer(async (request, response) => {
  const path = new URL(request.url!, 'http://localhost').pathname.slice(1);
  const answer = request.method === 'POST' ? await take(path, await bodyOf(request)) : await give(path);
  response.writeHead(answer === undefined ? 404 : 200, { 'Content-Type': path.endsWith('.js') ? 'text/javascript' : '' });
  response.end(answer);
});
server.listen(0, '127.0.0.1', () => {
  const { port } = server.address() as AddressInfo;
  const args = ['--headless', `--user-data-dir=${profile}`, '--no-sandbox', '--no-zygote', '--in-process-gpu', ...softwareGraphics];
  browser = spawn(chromiumFile(), [...args, `http://127.0.0.1:${port}/`], { stdio: 'ignore', detached: true });
  browser.on('exit', () => finish('Chromium has ended before the picture was there'));
});
const patience = setTimeout(() => finish(`No picture after ${PATIENCE} seconds`), PATIENCE * 1000);
for (const mistake of await (await art).checkLevelPrefab(level)) console.error(mistake);

async function give(path: string): Promise<string | Buffer | undefined> {
  // a frame has exactly the wanted size, whatever window the browser opens
  const all = `all${isInMenu ? '&hints' : ''}`;
  const wish = values.film ? 'film' : values.all ? all : `after=${values.after}&wait=${values.wait}`;
  const [w, h] = [width, height].map(side => Math.round(isOnSheets ? side * SMALLER : side));
  if (path === '') return `<iframe src="page?level=${level}&${wish}" style="border:0;width:${w}px;height:${h}px"></iframe>`;
  if (path === 'page')
    return `<body style="margin:0"><canvas style="display:block"></canvas>
      <script>onerror = message => void fetch('failure', { method: 'POST', body: message })</script>
      <script type="module" src="page.js"></script>`;
  if (path === 'page.js') return script;
  if (path === 'moves') return play;
  return (await art).fileAt(decodeURI(path));
}

async function take(path: string, body: Buffer): Promise<string> {
  patience.refresh();
  const [kind, key, second] = path.split('/');
  if (kind === 'errors') console.error(body.toString());
  else if (kind === 'line') scenes.push({ text: lineOf(Number(key)), png: body });
  else if (kind === 'film') scenes.push({ text: `${key}  ${second} s`, png: body });
  else if (kind === 'hint') hints.push({ text: `${key} ${hintPages(play).find(page => page.key === key)!.text}`, png: body });
  else if (kind === 'picture') write(file, body);
  else {
    // what was seen until a level got stuck helps most
    const [columns, rows] = values.film ? [7, 3] : [4, 2];
    for (const [i, sheet] of (await sheetsOf(scenes, columns, rows)).entries()) write(file.replace(/(\.\w+)?$/, `-${i + 1}.png`), sheet);
    for (const [i, sheet] of (await sheetsOf(hints, 5, 4)).entries()) write(file.replace(/(\.\w+)?$/, `-hints-${i + 1}.png`), sheet);
    finish(body.toString());
  }
  return '';
}

/** Line 0 is what comes after the last one. */
const lineOf = (line: number) => (line ? `${line}  ${play.split('\n')[line - 1].replace(/\s+#/, '  #')}` : 'then');

function write(file: string, content: Buffer): void {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
  console.log(file);
}

/** Ends the browser with all its processes, then this one. */
function finish(failure?: string): void {
  if (failure) console.error(failure);
  browser?.removeAllListeners('exit').on('exit', () => {
    rmSync(profile, { recursive: true, force: true, maxRetries: 5, retryDelay: 50 });
    process.exit(failure ? 1 : 0);
  });
  process.kill(-browser!.pid!, 'SIGKILL');
}

async function bodyOf(request: IncomingMessage): Promise<Buffer> {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part);
  return Buffer.concat(parts);
}
