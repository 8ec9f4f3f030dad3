/**
 * Makes what a release ships:
 *
 *     npm run build                the web page, in dist/web/
 *     npm run build -- wechat      the package for that host, in dist/wechat/; for H5 and the apps, their page
 */
import { build } from 'vite';
import { hosts } from '../src/framework/hosts.ts';

const [host] = process.argv.slice(2);
if (host && !(host in hosts)) {
  console.error(`There is no host "${host}". Take one of ${Object.keys(hosts).join(', ')}`);
  process.exit(1);
}
await build({ mode: host, build: { outDir: `dist/${host ?? 'web'}` } });
