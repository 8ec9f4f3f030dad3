/** While developing, ?host=wechat (and so on) opens the game as that host's player sees it. */
import { drawMenuButton } from '../../tools/simulated/menuButton.ts';
import { type Outcome, simHost } from '../../tools/simulated/simHost.ts';
import { AppEvent, events, machine, Scene } from '../engine/index.ts';
import { type HostName, hosts } from '../framework/hosts.ts';
import { PROJECT_CONFIG, settings } from '../framework/index.ts';
import '../framework/platforms/miniGames.ts';

const labels: Record<Outcome, string> = {
  done: 'Adverts are watched to the end',
  early: 'Adverts are closed early',
  noad: 'There are no adverts',
  noshow: "Adverts can't be shown",
  silent: 'Adverts never come',
  twice: 'The end of adverts is told twice',
};

const name = new URLSearchParams(location.search).get('host');
if (name) simulate(name);

function simulate(name: string): void {
  if (!(name in hosts)) throw new Error(`There is no host "${name}". Take one of ${Object.keys(hosts).join(', ')}`);
  const ids = {
    rewardId: 'video',
    insertId: 'interstitial',
    bannerId: 'banner',
    blockAdId: 'block',
    appBoxAdId: 'box',
    nativeAdId: 'native',
    reportId: 'kitchen',
  };
  for (const project of Object.values(PROJECT_CONFIG)) Object.assign(project, ids);

  // hosts have no page that shows something first
  document.querySelector('img')?.remove();
  const choice = document.createElement('select');
  choice.append(...Object.entries(labels).map(([outcome, label]) => new Option(label, outcome)));
  Object.assign(choice.style, { position: 'fixed', left: '0', bottom: '0' });
  document.body.append(choice);
  const menu = drawMenuButton(name);
  if (menu) makeRoomFor(menu);
  Object.assign(settings, simHost(name as HostName, { outcome: () => choice.value as Outcome, shared: beAway }).build);
}

function makeRoomFor(menu: HTMLElement): void {
  const makeRoom = () => {
    const { root, safe } = Scene.current;
    Scene.current.resize(root.width, root.height, { ...safe, top: (menu.getBoundingClientRect().bottom * root.height) / innerHeight });
  };
  addEventListener('resize', makeRoom);
  // the screen opens meanwhile
  const wait = setInterval(() => {
    if (!Scene.current) return;
    clearInterval(wait);
    makeRoom();
  }, 20);
}

/** As long as a share takes. */
async function beAway(): Promise<void> {
  events.emit(AppEvent.Hide);
  await machine.wait(4);
  events.emit(AppEvent.Show);
}
