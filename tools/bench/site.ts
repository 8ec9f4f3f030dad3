import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { gzipSync } from 'node:zlib';
import { build, type Rolldown } from 'vite';
import { edition } from '../ship/edition.ts';
import { shippedFile } from '../ship/files.ts';

export interface Site {
  /** Ends with a slash. */
  address: string;
  close(): void;
}

const types: Record<string, string> = { js: 'text/javascript', css: 'text/css', html: 'text/html', json: 'application/json' };

/** Serves the game as a release, packed as web servers do. Art is made when it is asked for, so the first visit is no measure. */
export async function serveRelease(): Promise<Site> {
  // a test runner's own would make it a build for development
  process.env.NODE_ENV = 'production';
  const { output } = (await build({
    logLevel: 'error',
    build: { write: false, rolldownOptions: { input: ['index.html', 'level.html'] } },
  })) as Rolldown.RolldownOutput;
  const files = new Map<string, string | Uint8Array | Promise<Buffer | undefined>>(
    output.map(file => [file.fileName, file.type === 'chunk' ? file.code : file.source]),
  );
  const root = `${edition()}/`;
  const server = createServer(async (request, response) => {
    const path = decodeURI(new URL(request.url!, 'http://localhost').pathname.slice(1));
    const type = types[path.split('.').pop()!];
    if (!files.has(path)) files.set(path, path.startsWith(root) ? shippedFile(path.slice(root.length)) : Promise.resolve(undefined));
    const file = await files.get(path);
    if (file === undefined) return response.writeHead(404).end();
    response.writeHead(200, { ...(type && { 'Content-Type': type, 'Content-Encoding': 'gzip' }) });
    response.end(type ? gzipSync(file) : file);
  });
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  return { address: `http://127.0.0.1:${(server.address() as AddressInfo).port}/`, close: () => server.close() };
}
