/** Puts into the game what a release decides. While developing, a small back-end on this machine takes the place of the real one. */
import type { Plugin } from 'vite';
import { hostBuild, hosts, neededEverywhere } from '../src/framework/hosts.ts';
import { ADDRESS, type Release, readRelease } from './releaseFile.ts';
import { edition } from './ship/edition.ts';
import { Backend } from './simulated/Backend.ts';

const BACKEND = '/backend/';
const SECRET = 'development';

const development: Release = {
  settings: {
    gameRoot: BACKEND,
    dataRoot: BACKEND,
    rankRoot: BACKEND,
    reportRoot: BACKEND,
    signingSecret: SECRET,
    reportSecret: SECRET,
    analyticsServer: `${BACKEND}analytics`,
    // down, down, left, right, left, right, three taps
    panelCode: [2, 2, 3, 4, 3, 4, 0, 0, 0],
    // down, left, down, right, down
    infoCode: [2, 3, 2, 4, 2],
  },
};

/** What the build for a host gets of a release; without a name, the web page, which has all its files beside it. */
export function partFor(host: string, { company, contact, assetServer, ...release }: Release): Release {
  const { project, needs = [], settings: own } = hostBuild(host);
  const wanted: string[] = [...neededEverywhere, ...needs];
  const given = Object.entries(release.settings ?? {}).filter(([name]) => wanted.includes(name));
  return {
    company,
    contact,
    assetServer: host in hosts ? assetServer : undefined,
    settings: { ...Object.fromEntries(given), ...own },
    projects: { [project]: release.projects?.[project] },
  };
}

/** What a release can do without, and what that costs. */
const COSTS: [names: string[], cost: string][] = [
  [['company', 'contact'], 'the legal texts that players agree to say "（未填写）" there'],
  [['gameRoot'], 'all switches keep their defaults'],
  [['dataRoot'], "records are on the players' phones only"],
  [['reportRoot', 'reportSecret'], 'advertisers hear nothing of the players they bring; on Huawei, `realNameLogin` lets no minor play'],
  [['analyticsServer', 'reportId'], 'no analytics, and no button for feedback'],
  [['dateService'], '`realNameLogin` lets no minor play on public holidays'],
  [['app_name', 'rewardId', 'insertId'], 'optional'],
];

/** What a release lacks for a host: without the first, nobody can play there; the others have a line for each kind, with its cost. */
export function lacksFor(
  host: string,
  { company, contact, assetServer, settings = {}, projects = {} }: Release,
): { needs: string[]; misses: string[] } {
  const { api = '', project, needs: used = [] } = hostBuild(host);
  const ids = projects[project] ?? {};
  const given: Record<string, unknown> = { company, contact, ...settings, ...ids };
  const wanted: string[] = [
    ...neededEverywhere,
    ...used,
    'app_name',
    ...(used.includes('analyticsServer') ? ['reportId'] : []),
    ...(api || host === 'android' ? ['rewardId'] : []),
    ...(api ? ['insertId'] : []),
    // the others don't ask players to agree
    ...(['qq', 'qg'].includes(api) ? ['company', 'contact'] : []),
  ];
  const lacking = (names: Record<string, unknown>) => Object.keys(names).filter(name => !names[name]);
  return {
    needs: lacking({
      ...(api && { assetServer, [`projects.${project}.appid`]: ids.appid }),
      ...(host === 'h5' && { 'settings.pageGameId': settings.pageGameId }),
    }),
    misses: COSTS.flatMap(([names, cost]) => {
      const missing = names.filter(name => wanted.includes(name) && !given[name]);
      return missing.length ? `${missing.join(', ')}: ${cost}` : [];
    }),
  };
}

/** Addresses without `https`, of those that a build asks. A page may have "/api", which means its own server. */
export function insecureFor(host: string, release: Release): string[] {
  const { assetServer, settings } = partFor(host, release);
  const [form, cost] = hostBuild(host).api
    ? [/^(http:|\/)/i, 'only "npm run try" can ask it, no phone']
    : [/^http:/i, "a page on https:// can't ask it"];
  const addresses = Object.entries({ assetServer, ...settings }).filter(([name, value]) => ADDRESS.test(name) && form.test(String(value)));
  return addresses.map(([name, address]) => `"${name}" is ${address}, without https: ${cost}`);
}

/** Where `npm start` serves all files: for trying a package out before there is a release. */
const TRIAL_SERVER = 'http://localhost:5173/';

/** Where a build finds the files that load later; nothing means beside the page. */
function laterFiles(host: string, { assetServer }: Release): string | undefined {
  return assetServer ? `${assetServer}${edition()}/` : hostBuild(host).api && TRIAL_SERVER;
}

const definesOf = ({ company, contact, settings, projects }: Release, assetServer?: string): Record<string, string> => ({
  OPERATOR: JSON.stringify({ company, contact }),
  RELEASE: JSON.stringify({ settings, projects }),
  // testers' help isn't even in the files of other releases
  FOR_TESTERS: JSON.stringify(Boolean(settings?.panelCode?.length)),
  ...(assetServer && { ASSET_SERVER: JSON.stringify(assetServer) }),
});

export function release(): Plugin {
  return {
    name: 'release',
    config(_, { command, mode }) {
      if (command === 'serve') return { define: definesOf(development) };
      const release = partFor(mode, readRelease());
      return { define: definesOf(release, laterFiles(mode, release)) };
    },

    configureServer(server) {
      const backend = new Backend(SECRET);
      server.middlewares.use(BACKEND, async (request, response) => {
        let body = '';
        for await (const part of request) body += part;
        const answer = backend.answer(request.method ?? 'GET', (request.url ?? '').slice(1), body);
        if (!answer) return;
        response.statusCode = answer.status;
        response.end(answer.text);
      });
    },
  };
}
