/**
 * Writes a picture of a level, drawn by the real renderer:
 *
 *     npm run look -- 22521 [--after 3] [--wait 0.5] [--size 750x1000] [--out file.png]
 *
 * `--after` plays the first moves of the level's play-through before, `--wait` tells how many seconds later the picture is taken (1).
 * Any number of these can run side by side.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { parseArgs } from 'node:util';
import { chromiumFile, softwareGraphics } from '../chromium.ts';
import { pageScript } from '../pageScript.ts';

/** Seconds until it gives up. */
const PATIENCE = 60;

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: {
    after: { type: 'string', default: '0' },
    wait: { type: 'string', default: '1' },
    size: { type: 'string', default: '750x1334' },
    out: { type: 'string' },
  },
});
const [level] = positionals,
  [width, height] = values.size.split('x').map(Number),
  file = values.out ?? `.cache/look/${level}.png`;
if (!Number(level) || !width || !height) {
  console.error('Write: npm run look -- 22521 [--after 3] [--wait 0.5] [--size 750x1000] [--out file.png]');
  process.exit(2);
}

const profile = mkdtempSync(join(tmpdir(), 'look-')),
  script = pageScript('tools/look/page.ts'),
  art = import('../../art/source.ts');

let browser: ChildProcess | undefined;
const server = createServer(async (request, response) => {
  const path = new URL(request.url!, 'http://localhost').pathname.slice(1);
  const answer = request.method === 'POST' ? take(path, await bodyOf(request)) : await give(path);
  response.writeHead(answer === undefined ? 404 : 200, { 'Content-Type': path.endsWith('.js') ? 'text/javascript' : '' });
  response.end(answer);
});
server.listen(0, '127.0.0.1', () => {
  const { port } = server.address() as AddressInfo;
  const args = ['--headless', `--user-data-dir=${profile}`, '--no-sandbox', '--no-zygote', '--in-process-gpu', ...softwareGraphics];
  browser = spawn(chromiumFile(), [...args, `http://127.0.0.1:${port}/`], { stdio: 'ignore', detached: true });
  browser.on('exit', () => finish('Chromium has ended before the picture was there'));
});
setTimeout(() => finish(`No picture after ${PATIENCE} seconds`), PATIENCE * 1000);

async function give(path: string): Promise<string | Buffer | undefined> {
  // a frame has exactly the wanted size, whatever window the browser opens
  if (path === '')
    return `<iframe src="page?level=${level}&after=${values.after}&wait=${values.wait}" style="border:0;width:${width}px;height:${height}px"></iframe>`;
  if (path === 'page')
    return `<body style="margin:0"><canvas style="display:block"></canvas>
      <script>onerror = message => void fetch('failure', { method: 'POST', body: message })</script>
      <script type="module" src="page.js"></script>`;
  if (path === 'page.js') return script;
  if (path === 'moves') return readFileSync(`test/levels/${level}.play`);
  return (await art).fileAt(decodeURI(path));
}

function take(path: string, body: Buffer): string {
  if (path === 'errors') console.error(body.toString());
  else if (path === 'failure') finish(body.toString());
  else {
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, body);
    console.log(file);
    finish();
  }
  return '';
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
