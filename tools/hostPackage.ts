/** Makes the folder that a mini-game host's own tools take: `npm run build -- wechat`. */
import { mkdir, readdir, stat, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import type { Plugin } from 'vite';
import { gameIcon } from '../art/icon.ts';
import { PROJECT_CONFIG } from '../src/framework/Constant.ts';
import { hostBuild } from '../src/framework/hosts.ts';
import { type Release, readRelease } from './releaseFile.ts';

/** Megabytes that hosts accept. */
const LIMIT = 4;
/** The first runtime of quick games with all kinds of adverts that the game shows. */
const OLDEST_PLATFORM = 1094;
/** Quick games bring their icon along. */
const ICON = 'icon.png';

export function hostPackage(): Plugin {
  let folder = '';
  let host = '';
  return {
    name: 'host-package',
    apply: (_, { mode, command }) => command === 'build' && Boolean(hostBuild(mode).api),

    config(config, { mode }) {
      config.define = { ...config.define, HOST_API: JSON.stringify(hostBuild(mode).api) };
      // in place of the pages
      config.build = {
        outDir: config.build?.outDir,
        target: config.build?.target,
        emptyOutDir: true,
        modulePreload: false,
        // hosts want one script
        chunkSizeWarningLimit: 2000,
        rolldownOptions: {
          input: 'src/page/miniGame.ts',
          // it only serves to load parts one by one
          checks: { emptyImportMeta: false, pluginTimings: false },
          output: { format: 'iife', entryFileNames: 'game.js', codeSplitting: false },
        },
      };
    },

    configResolved(config) {
      folder = resolve(config.root, config.build.outDir);
      host = config.mode;
    },

    // after the art has been written
    writeBundle: {
      order: 'post',
      sequential: true,
      async handler() {
        await mkdir(folder, { recursive: true });
        for (const [name, content] of Object.entries(descriptions(host, readRelease()))) {
          await writeFile(join(folder, name), JSON.stringify(content, null, 2));
        }
        if (hostBuild(host).api === 'qg') await writeFile(join(folder, ICON), await gameIcon());
        const size = await sizeOf(folder);
        if (size > LIMIT * 2 ** 20) {
          this.error(`The package has ${(size / 2 ** 20).toFixed(1)} MB, and hosts accept ${LIMIT}: move a bundle to the asset server`);
        }
      },
    },
  };
}

/** The files in which hosts look up what a game is called and how it is held. */
export function descriptions(host: string, { projects = {} }: Release): Record<string, object> {
  const { api, project } = hostBuild(host);
  const { appid, version, minPlatformVersion = OLDEST_PLATFORM } = { ...PROJECT_CONFIG[project], ...projects[project] };
  if (api !== 'qg') return { 'game.json': { deviceOrientation: 'portrait' }, 'project.config.json': { appid, compileType: 'game' } };
  const described = { package: appid, name: '小厨房', icon: `/${ICON}`, type: 'game', orientation: 'portrait' };
  return { 'manifest.json': { ...described, versionName: version, versionCode: versionCode(version), minPlatformVersion } };
}

/** Stores take an update only with a higher number: 1.2.3 becomes 10203. */
const versionCode = (version: string) => version.split('.').reduce((code, part) => code * 100 + Number(part), 0);

async function sizeOf(folder: string): Promise<number> {
  const files = await readdir(folder, { recursive: true });
  const sizes = await Promise.all(files.map(async file => stat(join(folder, file))));
  return sizes.reduce((sum, file) => sum + (file.isFile() ? file.size : 0), 0);
}
