import { bundle, guarded, instantiate, Label, machine, type Scene } from '../engine/index.ts';

/** Who runs the game and how players reach them, put in by the build. */
declare const OPERATOR: { company?: string; contact?: string };

/** Set in the machine's storage when the player has agreed. */
const KEY = 'privacyAgreed';
/** How many letters fit into a line of a document, and how high a line is. */
const LETTERS = 20;
const LINE = 42;

/** How these hosts let a game end itself. */
interface HostApi {
  exitMiniProgram?(): void;
  exitApplication?(): void;
}
const hosts = () => globalThis as { qq?: HostApi; qg?: HostApi };

/** Some hosts let a game do nothing before the player has agreed to its documents. */
export function needsConsent(): boolean {
  const { qq, qg } = hosts();
  return Boolean(qq || qg) && !guarded(() => machine.storage.getItem(KEY));
}

/** Kept when the player agrees. Whoever doesn't leaves the game. */
export async function askForConsent(scene: Scene): Promise<void> {
  const panel = instantiate(await bundle('game').prefab('prefab/Consent'));
  const part = (name: string) => [...panel.all()].find(node => node.name === name)!;
  const [ask, document] = panel.children;
  for (const { children } of [ask, document]) Object.assign(children[0], { width: 750, height: 3000 });
  const read = async (file: string) => {
    const { title, text } = await bundle('game').json<{ title: string; text: string }>(`config/${file}`);
    const content = document.find('Content/View/content')!;
    const named = text.replace(/\{(company|contact)\}/g, (_, name: keyof typeof OPERATOR) => OPERATOR[name] ?? '（未填写）');
    const lines = named.split('\n').reduce((sum, line) => sum + Math.max(1, Math.ceil(line.length / LETTERS)), 0);
    document.find('Content/Ribbon/Title')!.need(Label).text = title;
    content.need(Label).text = named;
    content.height = lines * LINE;
    document.active = true;
  };
  part('Privacy').on('click', () => read('privacy'));
  part('Agreement').on('click', () => read('agreement'));
  part('BtnClose').on('click', () => {
    document.active = false;
  });
  part('BtnRefuse').on('click', () => {
    const { qq, qg } = hosts();
    qq?.exitMiniProgram?.();
    qg?.exitApplication?.();
  });
  panel.zIndex = 2;
  scene.root.addChild(panel);
  await new Promise(agree => part('BtnAgree').on('click', agree));
  // full or forbidden storage only means that the question comes again
  guarded(() => machine.storage.setItem(KEY, '1'));
  panel.destroy();
}
