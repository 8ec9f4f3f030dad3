/** Puts into the game what a release decides. While developing, a small back-end on this machine takes the place of the real one. */
import { existsSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';
import { PROJECT_CONFIG, type ProjectConfig } from '../src/framework/Constant.ts';
import { hostBuild, neededEverywhere } from '../src/framework/hosts.ts';
import { settings } from '../src/framework/settings.ts';
import { Backend } from './simulated/Backend.ts';

/** What `release.json` in the project's folder holds. It has secrets in it, so it is never committed, and builds get parts of it only. */
export interface Release {
  /** Address of the folder where level art and sounds lie. Missing: beside the page. */
  assetServer?: string;
  settings?: Partial<typeof settings>;
  /** Ids by host, as `PROJECT_CONFIG` names them. */
  projects?: Partial<Record<keyof typeof PROJECT_CONFIG, Partial<ProjectConfig>>>;
}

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

export const readRelease = (): Release => (existsSync('release.json') ? parseRelease(readFileSync('release.json', 'utf8')) : {});

/** Files are looked up under addresses by adding to them, so folders get the "/" at their end that somebody forgot. */
export function parseRelease(text: string): Release {
  const release: Release = JSON.parse(text, (name, value) =>
    /^(assetServer|root|\w+Root)$/.test(name) && value ? String(value).replace(/\/?$/, '/') : value,
  );
  refuseUnknown('setting', release.settings, settings);
  refuseUnknown('project', release.projects, PROJECT_CONFIG);
  return release;
}

function refuseUnknown(kind: string, given: object = {}, known: object): void {
  const name = Object.keys(given).find(name => !(name in known));
  if (name) throw new Error(`release.json: there is no ${kind} "${name}". Take one of ${Object.keys(known).join(', ')}`);
}

/** What the build for a host gets of a release; without a name, the web page. */
export function partFor(host: string, release: Release): Release {
  const { project, needs = [], settings: own } = hostBuild(host),
    wanted: string[] = [...neededEverywhere, ...needs],
    given = Object.entries(release.settings ?? {}).filter(([name]) => wanted.includes(name));
  return {
    assetServer: release.assetServer,
    settings: { ...Object.fromEntries(given), ...own },
    projects: { [project]: release.projects?.[project] },
  };
}

const definesOf = ({ assetServer, settings, projects }: Release): Record<string, string> => ({
  RELEASE: JSON.stringify({ settings, projects }),
  // testers' help isn't even in the files of other releases
  FOR_TESTERS: JSON.stringify(Boolean(settings?.panelCode?.length)),
  ...(assetServer && { ASSET_SERVER: JSON.stringify(assetServer) }),
});

export function release(): Plugin {
  return {
    name: 'release',
    config: (_, { command, mode }) => ({ define: definesOf(command === 'serve' ? development : partFor(mode, readRelease())) }),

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
