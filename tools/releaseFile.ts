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

/** All parts of a build ask, and one of them passes warnings on. */
export function readRelease(warn?: (warning: string) => void): Release {
  if (!isReleased()) return {};
  if (!existsSync(releaseFile)) throw new Error(`There is no ${releaseFile}, which RELEASE names`);
  known ??= parseRelease(readFileSync(releaseFile, 'utf8'), warn);
  return known;
}

/** The names that the file knows, by the place where they belong. */
const NAMES = {
  'beside "settings"': ['company', 'contact', 'assetServer', 'settings', 'projects'],
  'in "settings"': Object.keys(settings),
  'in "projects"': Object.keys(PROJECT_CONFIG),
  'in an entry of "projects"': [
    ...new Set(Object.values(PROJECT_CONFIG).flatMap(Object.keys)),
    'contentID',
    'contentScene',
    'minPlatformVersion',
  ],
};
const ADDRESS = /^(assetServer|analyticsServer|dateService|root|\w+Root)$/;
/** Files and services are looked up under the others by adding to them. */
const WHOLE = /^(analyticsServer|dateService)$/;

/** An error has a line for each mistake. */
export function parseRelease(text: string, warn: (warning: string) => void = () => {}): Release {
  const at = (...path: string[]) => `${releaseFile}:${lineOf(text, path)}:`;
  const mistakes: string[] = [];
  const release: Release = parse(text, (name, value) => {
    if (!ADDRESS.test(name) || !value) return value;
    const given = String(value).trim();
    const address = given.replace(/(?<!:)\/{2,}/g, '/');
    // a page may ask its own server: "/api"
    if (!/^(https?:\/)?\/\w/i.test(address)) mistakes.push(`${at(name)} "${given}" is no address, such as https://example.com`);
    else if (!/^https:/i.test(address)) warn(`${at(name)} "${given}" has no https://, so only "npm run try" takes it, no phone`);
    return WHOLE.test(name) ? address : address.replace(/\/?$/, '/');
  });
  const checkNames = (place: keyof typeof NAMES, object: object = {}, ...path: string[]) => {
    for (const name of Object.keys(object).filter(name => !NAMES[place].includes(name))) {
      const [home] = Object.entries(NAMES).find(([, names]) => names.includes(name)) ?? [];
      const says = home ? `"${name}" belongs ${home}` : `nothing ${place} is called "${name}". Take one of ${NAMES[place].join(', ')}`;
      mistakes.push(`${at(...path, name)} ${says}`);
    }
  };
  checkNames('beside "settings"', release);
  checkNames('in "settings"', release.settings, 'settings');
  checkNames('in "projects"', release.projects, 'projects');
  for (const [name, ids] of Object.entries(release.projects ?? {})) {
    checkNames('in an entry of "projects"', ids, 'projects', name);
    const { form, says } = isQuickGame(name) ? QUICK_VERSION : VERSION;
    if (ids.version !== undefined && !form.test(ids.version))
      mistakes.push(`${at('projects', name, 'version')} the version "${ids.version}" must look like 1.2.3${says}`);
  }
  if (mistakes.length) throw new Error(mistakes.join('\n'));
  return release;
}

/** Of the field to which these names lead, from the outside in. */
function lineOf(text: string, path: string[]): number {
  let place = 0;
  for (const name of path) {
    const field = new RegExp(`${JSON.stringify(name).replace(/\W/g, '\\$&')}\\s*:`);
    place += Math.max(0, text.slice(place).search(field));
  }
  return text.slice(0, place).split('\n').length;
}

const VERSION = { form: /^\d+\.\d+\.\d+$/, says: '' };
/** Their stores want one number, with two digits for each part. */
const QUICK_VERSION = { form: /^\d+\.\d\d?\.\d\d?$/, says: ', with two digits a part at most' };
const isQuickGame = (name: string) => Object.values(hosts).some(host => host.project === name && 'api' in host && host.api === 'qg');

function parse(text: string, revive: (name: string, value: unknown) => unknown): Release {
  const lines = text.split('\n');
  for (let line = 1; line <= lines.length; line++) {
    const begun = lines.slice(0, line).join('\n').trimEnd();
    const fault = faultIn(begun, line === lines.length);
    if (fault) throw new Error(`${releaseFile}:${slipIn(begun) ?? `${line}: ${fault}`}`);
  }
  return JSON.parse(text, revive);
}

/** What a parser calls a fault of the next entry, if at all. */
const SLIPS: [form: RegExp, says: string][] = [
  [/\/[/*]/, "comments aren't allowed"],
  [/,(?=\s*[}\]])/, 'remove the last comma: nothing comes after it'],
  [/["\w}\]](?=[^\S\n]*\n\s*["{[])/, 'a comma is missing at the end'],
];

function slipIn(text: string): string | undefined {
  // a text may hold anything, an address two slashes
  const bare = text.replace(/"(\\.|[^"\\\n])*("|$)/gm, '""');
  for (const [form, says] of SLIPS) {
    const place = bare.search(form);
    if (place >= 0) return `${bare.slice(0, place).split('\n').length}: ${says}`;
  }
  return undefined;
}

/** Why no JSON begins like that. Not each message tells the place, so a text is tried line by line. */
function faultIn(text: string, isWhole: boolean): string | undefined {
  try {
    JSON.parse(text);
  } catch (error) {
    const { message } = error as Error;
    const [, place] = /at position (\d+)/.exec(message) ?? [];
    const goesOn = /end of JSON/.test(message) || (Number(place) === text.length && !/string/.test(message));
    return goesOn && !isWhole ? undefined : /^.*?(?= in JSON| after JSON|, (\.\.\.)?"|$)/.exec(message)![0];
  }
  return undefined;
}
