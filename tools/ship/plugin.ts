/** Serves the game's files while developing, and bakes all of them into a build. */
import { cpSync } from 'node:fs';
import { extname, join, resolve } from 'node:path';
import type { Plugin } from 'vite';
import { forgetOld } from '../../art/cache.ts';
import { forgetPrefabs } from '../../assets/catalogue.ts';
import { checkPrefabs } from '../../assets/source.ts';
import { domain } from '../../src/levelscript/common/LevelConstant.ts';
import { partFor } from '../release.ts';
import { readRelease } from '../releaseFile.ts';
import { bake } from './bake.ts';
import { edition } from './edition.ts';
import { shippedFile, shippedPaths } from './files.ts';

const contentTypes: Record<string, string> = {
  '.json': 'application/json',
  '.png': 'image/png',
  '.mp3': 'audio/mpeg',
  '.atlas': 'text/plain; charset=utf-8',
};
/** Where none has been drawn yet, hint pages take most of a build's time. Tests of releases do without: `HINTS=none npm run build`. */
const isWanted = (path: string) => process.env.HINTS !== 'none' || !path.startsWith('bundle/hints/');
/** Files that one process makes at once. */
const BATCH = 32;

export function gameFiles(): Plugin {
  let folder = '';
  let isPackage = false;
  let assetServer: string | undefined;
  return {
    name: 'game-files',
    config: (_, { command }) => ({
      define: { IS_PACKED: command === 'build', EDITION: JSON.stringify(command === 'build' ? edition() : '') },
    }),
    configResolved(config) {
      folder = resolve(config.root, config.build.outDir);
      isPackage = Boolean(config.define?.HOST_API);
      if (config.command === 'build') ({ assetServer } = partFor(config.mode, readRelease()));
    },

    configureServer(server) {
      const report = async () => {
        for (const mistake of await checkPrefabs()) server.config.logger.warn(mistake);
      };
      void report();
      server.watcher.on('all', (_, file) => {
        if (!/[\\/](src[\\/](level|game)[\\/].*\.(prefab|json)|assets[\\/]studio[\\/].*)$/.test(file)) return;
        forgetPrefabs();
        void report();
        server.ws.send({ type: 'full-reload' });
      });
      server.middlewares.use(async (request, response, next) => {
        const path = (request.url ?? '').replace(/[?#].*$/, '').replace(/^\//, '');
        if (!path.startsWith(domain) && !path.startsWith('bundle/')) return next();
        try {
          const file = await shippedFile(path);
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
      const paths = (await shippedPaths()).filter(isWanted);
      const later = paths.filter(path => !/^bundle\/(?!hints|level)/.test(path));
      // only pages open faster with what they show first in one file
      const first = paths.filter(path => !later.includes(path) && !(isPackage && path.startsWith('bundle/start/')));
      // a page may be open when the next release comes
      const home = isPackage ? folder : resolve(folder, edition());
      await bake(batchesOf(first), home);
      if (assetServer) await bake(batchesOf(later), resolve(folder, '../asset-server', edition()));
      // a package for trying out asks the development server for them
      else if (!isPackage) await bake(batchesOf(later), home);
      await forgetOld();
      cpSync(join(import.meta.dirname, '../../art/licences'), join(folder, 'licences'), { recursive: true });
    },
  };
}

/** The hint pages of a level stay together, since one play paints them all. They take longest, so they come first. */
function batchesOf(paths: string[]): string[][] {
  const hints = new Map<string, string[]>();
  const others: string[][] = [];
  for (const path of paths) {
    const [, level] = /hints\/.*\/(\d+)_\w+\.png$/.exec(path) ?? [];
    if (level) hints.set(level, [...(hints.get(level) ?? []), path]);
    else if (!others.length || others.at(-1)!.length === BATCH) others.push([path]);
    else others.at(-1)!.push(path);
  }
  return [...hints.values(), ...others];
}
