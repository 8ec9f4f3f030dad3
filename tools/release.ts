/** Puts into the game what a release decides. While developing, a small back-end on this machine takes the place of the real one. */
import { existsSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';
import type { ProjectConfig } from '../src/framework/Constant.ts';
import { hostBuild } from '../src/framework/hosts.ts';
import type { settings } from '../src/framework/settings.ts';
import { Backend } from '../test/framework/Backend.ts';

/** What `release.json` in the project's folder holds. It has secrets in it, so it is never committed. */
export interface Release {
  /** Address of the folder where level art and sounds lie, with its trailing "/". Missing: beside the page. */
  assetServer?: string;
  settings?: Partial<typeof settings>;
  /** Ids by host, as `PROJECT_CONFIG` names them. */
  projects?: Record<string, Partial<ProjectConfig>>;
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
    // down, down, left, right, left, right, three taps
    panelCode: [2, 2, 3, 4, 3, 4, 0, 0, 0],
    infoCode: [2, 2, 0, 0, 0],
  },
};

export const readRelease = (): Release => (existsSync('release.json') ? JSON.parse(readFileSync('release.json', 'utf8')) : {});

const definesOf = ({ assetServer, settings, projects }: Release, hostSettings = {}): Record<string, string> => ({
  RELEASE: JSON.stringify({ settings: { ...settings, ...hostSettings }, projects }),
  // testers' help isn't even in the files of other releases
  FOR_TESTERS: JSON.stringify(Boolean(settings?.panelCode?.length)),
  ...(assetServer && { ASSET_SERVER: JSON.stringify(assetServer) }),
});

export function release(): Plugin {
  return {
    name: 'release',
    config: (_, { command, mode }) => ({ define: definesOf(command === 'serve' ? development : readRelease(), hostBuild(mode)?.settings) }),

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
