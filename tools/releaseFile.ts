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

/** All parts of a build ask. */
export function readRelease(): Release {
  if (!isReleased()) return {};
  if (!existsSync(releaseFile)) throw new Error(`There is no ${releaseFile}, which RELEASE names`);
  known ??= parseRelease(readFileSync(releaseFile, 'utf8'));
  return known;
}

type Form = { [name: string]: unknown };
const IDS: Form = Object.assign({}, ...Object.values(PROJECT_CONFIG), { contentID: '', contentScene: 0, minPlatformVersion: 0 });
/** All names that the file knows, each with a value of its kind. */
const FORM = {
  company: '',
  contact: '',
  assetServer: '',
  settings: {
    ...settings,
    runtime: '',
    platform: 0,
    testAdIds: IDS,
    shareList: [{ title: '', image: '' }],
    panelCode: [0],
    infoCode: [0],
  } as Form,
  projects: Object.fromEntries(Object.keys(PROJECT_CONFIG).map(name => [name, IDS])),
};
const PLACES: [place: string, names: Form][] = [
  ['beside "settings"', FORM],
  ['in "settings"', FORM.settings],
  ['in "projects"', FORM.projects],
  ['in an entry of "projects"', IDS],
];

const KINDS: Record<string, string> = { string: 'a text', number: 'a number', list: 'a list, in [ ]', object: 'an object, in { }' };
const kindOf = (value: unknown) => KINDS[Array.isArray(value) ? 'list' : value === null ? '' : typeof value];

/** The names of addresses. */
export const ADDRESS = /^(assetServer|analyticsServer|dateService|root|\w+Root)$/;
/** Files and services are looked up under the others by adding to them. */
const WHOLE = /^(analyticsServer|dateService)$/;

/** An error has a line for each mistake. */
export function parseRelease(text: string): Release {
  const mistakes: string[] = [];
  const found = (path: string[], mistake: string) => mistakes.push(`${releaseFile}:${lineOf(text, path)}: ${mistake}`);

  /** Answers the value with its addresses tidied. */
  const check = (value: unknown, form: unknown, path: string[], called = `"${path.at(-1)}"`): unknown => {
    const name = path.at(-1) ?? '';
    if (kindOf(value) !== kindOf(form)) found(path, `${called} must be ${kindOf(form)}`);
    else if (kindOf(value) === KINDS.object) return checkNames(value as Form, form as Form, path);
    else if (Array.isArray(value)) return value.map(entry => check(entry, (form as unknown[])[0], path, `each entry of ${called}`));
    else if (ADDRESS.test(name) && value) {
      const given = String(value).trim();
      const address = given.replace(/(?<!:)\/{2,}/g, '/');
      // a page may ask its own server: "/api"
      if (!/^(https?:\/)?\/\w/i.test(address)) found(path, `"${given}" is no address, such as https://example.com`);
      return WHOLE.test(name) ? address : address.replace(/\/?$/, '/');
    } else if (name === 'version' && path[0] === 'projects') {
      const { form, says } = isQuickGame(path[1]) ? QUICK_VERSION : VERSION;
      if (!form.test(String(value))) found(path, `the version "${value}" must look like 1.2.3${says}`);
    }
    return value;
  };
  const checkNames = (values: Form, form: Form, path: string[]): Form => {
    const place = path.length ? `in "${path.at(-1)}"` : PLACES[0][0];
    const checked: Form = {};
    for (const [name, value] of Object.entries(values)) {
      const [home] = PLACES.find(([, names]) => name in names) ?? [];
      if (name in form) checked[name] = check(value, form[name], [...path, name]);
      else if (home) found([...path, name], `"${name}" belongs ${home}`);
      else found([...path, name], `nothing ${place} is called "${name}". Take one of ${Object.keys(form).join(', ')}`);
    }
    return checked;
  };

  // some editors on Windows begin a file with a mark that can't be seen
  const release = check(parse(text.replace(/^\uFEFF/, '')), FORM, [], 'the file') as Release;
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

function parse(text: string): unknown {
  if (!text.trim()) throw new Error(`${releaseFile}:1: the file is empty`);
  const lines = text.split('\n');
  for (let line = 1; line <= lines.length; line++) {
    const begun = lines.slice(0, line).join('\n').trimEnd();
    const fault = faultIn(begun, line === lines.length);
    if (fault) throw new Error(`${releaseFile}:${slipIn(begun) ?? `${line}: ${fault}`}`);
  }
  return JSON.parse(text);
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
