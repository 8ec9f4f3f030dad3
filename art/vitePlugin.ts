/** Serves the asset pack while developing, and bakes all of it into a build. */
import { cpSync } from 'node:fs';
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, extname, join, resolve } from 'node:path';
import type { Plugin } from 'vite';
import { domain } from '../src/levelscript/common/LevelConstant.ts';
import { forgetOld } from './cache.ts';
import { allPaths, checkPrefabs, fileAt, forgetPrefabs } from './source.ts';

const contentTypes: Record<string, string> = {
  '.json': 'application/json',
  '.png': 'image/png',
  '.mp3': 'audio/mpeg',
  '.atlas': 'text/plain; charset=utf-8',
};
/** Painting runs on all cores by itself; more at once would only fill the memory. */
const AT_ONCE = 32;

export function artPack(): Plugin {
  let folder = '',
    isPackage = false;
  return {
    name: 'art-pack',
    configResolved(config) {
      folder = resolve(config.root, config.build.outDir);
      isPackage = Boolean(config.define?.HOST_API);
    },

    configureServer(server) {
      const report = async () => {
        for (const mistake of await checkPrefabs()) server.config.logger.warn(mistake);
      };
      void report();
      server.watcher.on('all', (_, file) => {
        if (!/[\\/]src[\\/](level|game)[\\/].*\.(prefab|json)$/.test(file)) return;
        forgetPrefabs();
        void report();
        server.ws.send({ type: 'full-reload' });
      });
      server.middlewares.use(async (request, response, next) => {
        const path = (request.url ?? '').replace(/[?#].*$/, '').replace(/^\//, '');
        if (!path.startsWith(domain) && !path.startsWith('bundle/')) return next();
        try {
          const file = await fileAt(path);
          if (file) response.setHeader('Content-Type', contentTypes[extname(path)] ?? 'application/octet-stream');
          response.statusCode = file ? 200 : 404;
          response.end(file ?? `No prefab names ${path}`);
        } catch (error) {
          next(error);
        }
      });
    },

    async writeBundle() {
      const mistakes = await checkPrefabs();
      if (mistakes.length) this.error(`Prefabs to mend:\n${mistakes.join('\n')}`);
      // the package of a mini-game host leaves level art and hints to the asset server
      const left = allPaths().filter(path => !isPackage || /^bundle\/(?!hints)/.test(path));
      const bake = async () => {
        for (let path = left.pop(); path !== undefined; path = left.pop()) {
          const file = await fileAt(path);
          if (!file) throw new Error(`Nothing is made for ${path}`);
          await mkdir(dirname(join(folder, path)), { recursive: true });
          await writeFile(join(folder, path), file);
        }
      };
      await Promise.all(Array.from({ length: AT_ONCE }, bake));
      await forgetOld();
      cpSync(join(import.meta.dirname, 'licences'), join(folder, 'licences'), { recursive: true });
    },
  };
}
