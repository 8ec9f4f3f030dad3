/**
 * Makes what a release ships:
 *
 *     npm run build                the web page, in dist/web/
 *     npm run build -- wechat      the package for that host, in dist/wechat/; for H5 and the apps, their page
 */
import { renameSync, rmSync } from 'node:fs';
import { build } from 'vite';
import { hostBuild, hosts } from '../src/framework/hosts.ts';
import { insecureFor, lacksFor } from './release.ts';
import { isReleased, type Release, readRelease, releaseFile } from './releaseFile.ts';
import { edition } from './ship/edition.ts';

const [host] = process.argv.slice(2);
const folder = `dist/${host ?? 'web'}`;
// what is stopped half-way leaves the last good one alone
const draft = `${folder}.draft`;
if (host && !(host in hosts)) fail(`There is no host "${host}". Take one of ${Object.keys(hosts).join(', ')}, or none for the web page`);
// told at the end, where they are seen
const warnings: string[] = [];
const release = checkedRelease();
console.log('This takes a minute or two, and longer when pictures and sounds are made for the first time.');
// native: this process reads TypeScript, so nothing needs to bundle the configuration first
await build({ mode: host, configLoader: 'native', logLevel: 'warn', build: { outDir: draft, emptyOutDir: true } });
rmSync(folder, { recursive: true, force: true });
renameSync(draft, folder);
for (const warning of warnings) console.warn(warning);
console.log(`${folder} is ready. ${whatNext()}`);

/** Nobody should find out on a phone what is missing. */
function checkedRelease(): Release {
  const release = read();
  const { needs, misses } = lacksFor(host ?? '', release);
  if (!isReleased()) {
    if (needs.length)
      warnings.push(`There is no ${releaseFile} with ${needs.join(', ')}: this build is for trying out only (docs/release.md)`);
    return release;
  }
  if (needs.length) fail(`${releaseFile} lacks ${needs.join(', ')}: without it nobody can play (docs/release.md)`);
  warnings.push(...insecureFor(host ?? '', release).map(line => `${releaseFile}: ${line}`));
  if (misses.length) warnings.push(`${releaseFile} leaves out (docs/release.md):`, ...misses.map(line => `  ${line}`));
  return release;
}

function read(): Release {
  try {
    return readRelease();
  } catch (error) {
    fail((error as Error).message);
  }
}

function whatNext(): string {
  if (!host) return 'Players get it from any web server.';
  const upload = release.assetServer ? `Upload the folder dist/asset-server/${edition()} to ${release.assetServer}. ` : '';
  return upload + (hostBuild(host).api ? `See it in a browser: npm run try -- ${host}` : '');
}

function fail(message: string): never {
  console.error(message);
  process.exit(1);
}
