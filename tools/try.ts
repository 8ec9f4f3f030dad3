/** Shows the finished package of a mini-game host as a player sees it: `npm run try -- wechat`. */
import { existsSync } from 'node:fs';
import { hostBuild } from '../src/framework/hosts.ts';
import { showPackage } from './simulated/showPackage.ts';

const [host = 'wechat'] = process.argv.slice(2);
if (!hostBuild(host).api) {
  console.error(`Only mini-game hosts have packages to try. A page plays on any web server: npx vite preview --outDir dist/${host}`);
  process.exit(1);
}
if (!existsSync(`dist/${host}/game.js`)) {
  console.error(`There is no package in dist/${host}. Make one first: npm run build -- ${host}`);
  process.exit(1);
}
const { resolvedUrls } = await showPackage(host);
console.log(`The package for ${host} plays at ${resolvedUrls!.local[0]} until you press Ctrl+C`);
