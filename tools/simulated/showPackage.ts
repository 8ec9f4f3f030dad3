import { readFile } from 'node:fs/promises';
import { text } from 'node:stream/consumers';
import { type PreviewServer, preview } from 'vite';
import { type HostName, hosts } from '../../src/framework/hosts.ts';
import { pageScript } from '../pageScript.ts';

const page = (host: string) => `<!doctype html>
<html data-host="${host}">
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width, user-scalable=no">
  <title>${host}</title>
  <style>
    body { margin: 0; overflow: hidden }
    canvas { display: block; width: min(100vw, 60vh); height: 100vh; margin: auto; touch-action: none }
  </style>
  <canvas></canvas>
  <script type="module" src="host.js"></script>
  <script defer src="game.js"></script>
</html>`;

/** Browsers keep what is stored for each port, so each host has its own player record. */
const portFor = (host: string) => 4180 + Object.keys(hosts).indexOf(host as HostName);

/** A trial needs no upload: the files of a release are asked for by its folder, which the build has left here too. */
async function builtFile(address: string): Promise<Buffer | undefined> {
  const [path] = /\/[0-9a-f]{8}\/.*/.exec(new URL(address).pathname) ?? [];
  return path ? readFile(`dist/asset-server${path}`).catch(() => undefined) : undefined;
}

/** Serves the finished package of a mini-game host, with a simulated host around it, and passes on what it asks of other servers. */
export async function showPackage(host: string, port = portFor(host)): Promise<PreviewServer> {
  const hostScript = await pageScript('tools/simulated/pageHost.ts');
  return preview({
    build: { outDir: `dist/${host}` },
    preview: { port },
    plugins: [
      {
        name: 'simulated-host',
        configurePreviewServer({ middlewares }) {
          middlewares.use(async (request, response, next) => {
            const [path, address = ''] = request.url!.split('/outside/');
            if (path === '/') return response.setHeader('Content-Type', 'text/html').end(page(host));
            if (path === '/host.js') return response.setHeader('Content-Type', 'text/javascript').end(hostScript);
            if (!address) return next();
            const url = decodeURIComponent(address);
            const body = (await text(request)) || undefined;
            const type = request.headers['content-type'];
            try {
              const file = await builtFile(url);
              if (file) return response.end(file);
              const answer = await fetch(url, {
                method: request.method,
                body,
                headers: type ? { 'Content-Type': type } : {},
              });
              response.statusCode = answer.status;
              response.end(new Uint8Array(await answer.arrayBuffer()));
            } catch {
              // to the page it is a server out of reach, as it is to us
              response.destroy();
            }
          });
        },
      },
    ],
  });
}
