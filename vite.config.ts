import { defineConfig } from 'vitest/config';
import { artPack } from './art/vitePlugin.ts';
import { hostPackage } from './tools/hostPackage.ts';
import { release } from './tools/release.ts';

export default defineConfig({
  // an address without a file answers 404, not the start page
  appType: 'mpa',
  base: './',
  cacheDir: '.cache/vite',
  plugins: [artPack(), release(), hostPackage()],
  resolve: {
    // what pixi.js would load by itself, were it not told to leave that to the view
    alias: [{ find: /^\..*\/(browserAll|webworkerAll|spritesheet\/init)\.mjs$/, replacement: 'data:text/javascript,' }],
  },
  // found out while a page loads, they would make it load twice
  optimizeDeps: {
    noDiscovery: true,
    include: ['pixi.js', 'lz-string', 'ts-md5'],
  },
  // whole levels are played in single tests, on busy machines too
  test: { testTimeout: 30_000, hookTimeout: 30_000 },
  build: { rolldownOptions: { input: ['index.html', 'level.html'] } },
});
