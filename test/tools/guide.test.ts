import { execFileSync } from 'node:child_process';
import { cpSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterAll, expect, test } from 'vitest';

const project = mkdtempSync(join(tmpdir(), 'guide-'));
afterAll(() => rmSync(project, { recursive: true }));

const guide = readFileSync('docs/levels.md', 'utf8');
const blocks = [...guide.matchAll(/^```\w*\n(.*?)^```/gms)].map(([, text]) => text);
/** The block of the guide in which a line begins like that. */
const example = (line: string) => blocks.find(text => text.startsWith(line) || text.includes(`\n${line}`)) ?? expect.fail(`no ${line}`);

const stall = `import { registerComponent } from '../../engine/index.ts';
import { customers, reunion } from '../common/kit/customers.ts';
import type { Plan, PlanMove, PlanScene } from '../common/kit/Plan.ts';
import { StepLevel } from '../common/kit/StepLevel.ts';
${example('const queue = customers')}
class Level40002 extends StepLevel {
  override readonly plan: Plan = { scenes: [serve] };
}
registerComponent('Level-40002', Level40002);
`;

test('the examples of the guide, copied from its page, are won', () => {
  for (const folder of ['src', 'art', 'assets', 'tools', 'package.json']) cpSync(folder, join(project, folder), { recursive: true });
  symlinkSync(resolve('node_modules'), join(project, 'node_modules'));
  const write = (file: string, text: string) => writeFileSync(join(project, 'src', file), text);
  write('level/40001.prefab', example('level Level-40001'));
  write('levelscript/level5/Level40001.ts', example('export class Level40001'));
  write('level/40001.play', example('tap switch '));
  write('level/40002.prefab', `level Level-40002 levelID -40002\nsounds fang_effect\n${example('  !scene1 0,0 750x1700')}`);
  write('levelscript/level5/Level40002.ts', stall);
  write('level/40002.play', example('drag bowl1 > cake'));
  write('level/40003.prefab', example('level Level-40003'));
  write('levelscript/level5/Level40003.ts', example('export class Level40003'));
  write('level/40003.play', /`(drag piece.*?)`/.exec(guide)![1]);
  const ids = [40001, 40002, 40003];
  const entries = ids.map(id => `${id}: { name: '${id}', load: () => import('./level5/Level${id}.ts') },`);
  const levels = readFileSync('src/levelscript/levels.ts', 'utf8');
  write('levelscript/levels.ts', levels.replace(/(?=\n\};\n$)/, entries.join('')));
  const tsx = join(project, 'node_modules/tsx/dist/cli.mjs');
  const told = execFileSync(process.execPath, [tsx, 'tools/play/cli.ts', ...ids.map(String)], { cwd: project, encoding: 'utf8' });
  expect(told.match(/^4000\d {2}\w+/gm)).toEqual(ids.map(id => `${id}  won`));
});
