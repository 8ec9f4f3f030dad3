/** Reads what a release decides, and tells its operator what to mend, and where. */
import { existsSync, readFileSync } from 'node:fs';
import { PROJECT_CONFIG, type ProjectConfig } from '../src/framework/Constant.ts';
import { hosts } from '../src/framework/hosts.ts';
import { settings } from '../src/framework/settings.ts';

/** What `release.json` holds, as docs/release.md explains it. It has secrets in it, so it is never committed, and builds get parts of it only. */
export interface Release {
  /** Who runs the game, and how players reach them: both stand in the texts that players agree to. */
  company?: string;
  contact?: string;
  /** Where the contents of dist/asset-server lie. Missing: all files lie beside the page. */
  assetServer?: string;
  settings?: Partial<typeof settings>;
  /** Ids by host, as `PROJECT_CONFIG` names them. */
  projects?: Partial<Record<keyof typeof PROJECT_CONFIG, Partial<ProjectConfig>>>;
}

/** Another file can take its place: `RELEASE=staging.json npm run build`. */
export const releaseFile = process.env.RELEASE ?? 'release.json';
export const isReleased = () => Boolean(process.env.RELEASE) || existsSync(releaseFile);

let known: Release | undefined;

/** All parts of a build ask, and mistakes are told once. */
export function readRelease(): Release {
  if (!isReleased()) return {};
  if (!existsSync(releaseFile)) throw new Error(`There is no ${releaseFile}, which RELEASE names`);
  known ??= parseRelease(readFileSync(releaseFile, 'utf8'));
  return known;
}

const FIELDS: (keyof Release)[] = ['company', 'contact', 'assetServer', 'settings', 'projects'];
const IDS = [...Object.values(PROJECT_CONFIG).flatMap(Object.keys), 'contentID', 'contentScene', 'minPlatformVersion'];
const ADDRESS = /^(assetServer|analyticsServer|dateService|root|\w+Root)$/;
/** Files and services are looked up under the others by adding to them. */
const WHOLE = /^(analyticsServer|dateService)$/;

/** An error has a line for each mistake. */
export function parseRelease(text: string): Release {
  const given: Release = parse(text),
    at = (name: string, value?: unknown) => `${releaseFile}:${lineOf(text, name, value)}:`,
    unknown = (kind: string, object: object = {}, names: string[]) =>
      Object.keys(object)
        .filter(name => !names.includes(name))
        .map(name => `${at(name)} there is no ${kind} "${name}". Take one of ${[...new Set(names)].join(', ')}`),
    projects = Object.entries(given.projects ?? {});
  const mistakes = [
    ...unknown('field', given, FIELDS),
    ...unknown('setting', given.settings, Object.keys(settings)),
    ...unknown('project', given.projects, Object.keys(PROJECT_CONFIG)),
    ...projects.flatMap(([, ids]) => unknown('id', ids, IDS)),
    ...projects.flatMap(([name, { version }]) => {
      const { form, says } = isQuickGame(name) ? QUICK_VERSION : VERSION;
      return version === undefined || form.test(version)
        ? []
        : `${at('version', version)} the version "${version}" must look like 1.2.3${says}`;
    }),
  ];
  if (mistakes.length) throw new Error(mistakes.join('\n'));
  return JSON.parse(text, (name, value) => {
    if (!ADDRESS.test(name) || !value) return value;
    if (!/^https:/.test(value)) console.warn(`${at(name, value)} "${value}" has no https://, so only "npm run try" takes it, no phone`);
    const address = String(value).replace(/(?<!:)\/{2,}/g, '/');
    return WHOLE.test(name) ? address : address.replace(/\/?$/, '/');
  });
}

/** Of the first field with that name, and value if it matters. */
function lineOf(text: string, name: string, value?: unknown): number {
  const literally = (part?: unknown) => (JSON.stringify(part) ?? '').replace(/\W/g, '\\$&'),
    field = new RegExp(`${literally(name)}\\s*:\\s*${literally(value)}`);
  return text.slice(0, text.search(field)).split('\n').length;
}

const VERSION = { form: /^\d+\.\d+\.\d+$/, says: '' };
/** Their stores want one number, with two digits for each part. */
const QUICK_VERSION = { form: /^\d+\.\d\d?\.\d\d?$/, says: ', with two digits a part at most' };
const isQuickGame = (name: string) => Object.values(hosts).some(host => host.project === name && 'api' in host && host.api === 'qg');

function parse(text: string): Release {
  const lines = text.split('\n');
  for (let line = 1; line <= lines.length; line++) {
    const fault = faultIn(lines.slice(0, line).join('\n').trimEnd(), line === lines.length);
    // a forgotten comma is noticed at what comes next
    const where = fault?.startsWith("Expected ','") ? ', here or at the end of the line before' : '';
    if (fault) throw new Error(`${releaseFile}:${line}: ${fault}${where}`);
  }
  return JSON.parse(text);
}

/** Why no JSON begins like that. Not each message tells the place, so a text is tried line by line. */
function faultIn(text: string, isWhole: boolean): string | undefined {
  try {
    JSON.parse(text);
  } catch (error) {
    const { message } = error as Error,
      [, place] = /at position (\d+)/.exec(message) ?? [],
      goesOn = /end of JSON/.test(message) || (Number(place) === text.length && !/string/.test(message));
    return goesOn && !isWhole ? undefined : /^.*?(?= in JSON| after JSON|, (\.\.\.)?"|$)/.exec(message)![0];
  }
  return undefined;
}
