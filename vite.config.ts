import { join } from 'node:path';
import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';
import { hostPackage } from './tools/hostPackage.ts';
import { release } from './tools/release.ts';
import { opening } from './tools/ship/opening.ts';
import { gameFiles } from './tools/ship/plugin.ts';

/** Each play-through is the test of its level, so that levels are played side by side. */
const levelTests: Plugin = {
  name: 'level-tests',
  enforce: 'pre',
  transform(_, file) {
    const [, level] = /(\d+)\.play$/.exec(file) ?? [];
    return level && `import { testLevel } from '/test/levels/testLevel.ts'; testLevel(${level});`;
  },
};

/** Modules of pixi.js that it takes along and the game never uses, with what they export. Each page is some KB lighter without them. */
const unused = {
  CanvasGraphicsContextSystem: ['CanvasGraphicsContextSystem'],
  CanvasGraphicsPipe: ['CanvasGraphicsPipe'],
  ExtractSystem: ['ExtractSystem'],
  SVGParser: ['SVGParser'],
  VideoSource: ['VideoSource'],
  buildArcToSvg: ['buildArcToSvg'],
  canvasUtils: ['canvasUtils'],
  measureTaggedText: ['measureTaggedText', 'tokenizeTaggedRuns', 'wordWrapTaggedLines'],
};
const emptied = Object.entries(unused).map(([module, exports]) => ({
  module,
  code: exports.map(name => `export const ${name} = { type: [] };`).join(''),
}));

/** Another version of pixi.js may call them otherwise, and they would be back unnoticed. */
const emptiedAreKnown: Plugin = {
  name: 'emptied-modules',
  apply: 'build',
  buildEnd(error) {
    const built = new Set([...this.getModuleIds()].map(id => this.getModuleInfo(id)?.code));
    const idle = emptied.filter(({ code }) => !built.has(code)).map(({ module }) => module);
    if (!error && idle.length)
      this.error(`Nothing asks for ${idle.join(', ')} of pixi.js any more: see what took its place, and mend "unused" in vite.config.ts`);
  },
};

export default defineConfig({
  // an address without a file answers 404, not the start page
  appType: 'mpa',
  base: './',
  cacheDir: '.cache/vite',
  plugins: [gameFiles(), opening(), release(), hostPackage(), levelTests, emptiedAreKnown],
  // the whole network can ask for files, but release.json and finished builds are nobody's business
  server: { fs: { allow: ['index.html', 'level.html', 'src', 'art', 'assets', 'test', 'tools', 'node_modules'] } },
  resolve: {
    alias: [
      // what pixi.js would load by itself, were it not told to leave that to the view
      { find: /^\..*\/(browserAll|webworkerAll|spritesheet\/init)\.mjs$/, replacement: 'data:text/javascript,' },
      { find: 'colord/plugins/names', replacement: join(import.meta.dirname, 'src/view/colourNames.ts') },
      ...emptied.map(({ module, code }) => ({
        find: new RegExp(`^\\..*/${module}\\.mjs$`),
        replacement: `data:text/javascript,${code}`,
      })),
    ],
  },
  // found out while a page loads, they would make it load twice
  optimizeDeps: {
    noDiscovery: true,
    include: ['pixi.js', 'lz-string', 'ts-md5'],
  },
  test: {
    // whole levels are played in single tests, on busy machines too
    testTimeout: 60_000,
    hookTimeout: 60_000,
    projects: [
      { extends: true, test: { name: 'units', include: ['test/**/*.test.ts'], exclude: ['test/{browser,releases}/**'] } },
      // they leave nothing behind, and start twice as fast where they share what they load
      { extends: true, test: { name: 'levels', include: ['src/level/*.play'], isolate: false } },
      { extends: true, test: { name: 'browser', include: ['test/browser/*.test.ts'], testTimeout: 300_000, hookTimeout: 60_000 } },
      // builds of many minutes, where no picture has been drawn yet
      { extends: true, test: { name: 'releases', include: ['test/releases/*.test.ts'], testTimeout: 3_000_000 } },
    ],
  },
  // browsers from the end of 2019 on, and hosts' engines, which are older still
  build: { target: 'es2018', rolldownOptions: { checks: { pluginTimings: false } } },
});
