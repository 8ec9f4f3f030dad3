/** Shows the finished package of a mini-game host as a player sees it: `npm run try -- wechat`. */
import { existsSync } from 'node:fs';
import { showPackage } from './simulated/showPackage.ts';

const [host] = process.argv.slice(2);
if (!existsSync(`dist/${host}/game.js`)) {
  console.error(`There is no package in dist/${host}. Make one first, such as by: npm run build -- wechat`);
  process.exit(1);
}
const server = await showPackage(host!);
server.printUrls();
