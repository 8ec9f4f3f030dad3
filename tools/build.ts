/**
 * Makes what a release ships:
 *
 *     npm run build                the web page, in dist/web/
 *     npm run build -- wechat      the package for that host, in dist/wechat/; for H5 and the apps, their page
 */
import { build } from 'vite';
import { hostBuild, hosts } from '../src/framework/hosts.ts';
import { isReleased, lacksFor, readRelease, releaseFile } from './release.ts';

const [host] = process.argv.slice(2),
  folder = `dist/${host ?? 'web'}`,
  release = readRelease(),
  isPackage = Boolean(host && hostBuild(host).api);
if (host) checkRelease(host);
console.log('Pictures and sounds come last, and take minutes when they are made for the first time.');
await build({ mode: host, build: { outDir: folder } });
const upload = release.assetServer && `Upload what is in dist/asset-server to ${release.assetServer}. `;
console.log(`${folder} is ready. ${upload ?? ''}${isPackage ? `See it in a browser: npm run try -- ${host}` : ''}`);

/** Nobody should find out on a phone what is missing. */
function checkRelease(host: string): void {
  if (!(host in hosts)) fail(`There is no host "${host}". Take one of ${Object.keys(hosts).join(', ')}`);
  const { needs, misses } = lacksFor(host, release);
  if (!isReleased()) {
    if (needs.length)
      console.warn(`There is no ${releaseFile} with ${needs.join(', ')}: this build is for trying out only (docs/release.md)`);
    return;
  }
  if (needs.length) fail(`${releaseFile} lacks ${needs.join(', ')}: without it nobody can play (docs/release.md)`);
  if (misses.length) console.warn(`${releaseFile} has no ${misses.join(', ')}: what they are for is switched off (docs/release.md)`);
  if (isPackage && !release.assetServer!.startsWith('https:'))
    console.warn(`${release.assetServer} has no https: only "npm run try" takes files from there, no phone`);
}

function fail(message: string): never {
  console.error(message);
  process.exit(1);
}
