/** While developing, ?host=wechat (and so on) opens the game as that host's player sees it. */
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

/** Those that draw a menu button of their own over the game, in its upper right corner. */
const withMenu: string[] = ['wechat', 'bytedance', 'kuaishou', 'qq', 'alipay'] satisfies HostName[];
/** Its height in pixels, and its distance from the upper edge of the page. Tall phones have a notch above it. */
const MENU_HEIGHT = 32;
const menuTop = () => (innerHeight > 2 * innerWidth ? 51 : 24);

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

  const choice = document.createElement('select');
  choice.append(...Object.entries(labels).map(([outcome, label]) => new Option(label, outcome)));
  Object.assign(choice.style, { position: 'fixed', left: '0', bottom: '0' });
  document.body.append(choice);
  if (withMenu.includes(name)) drawMenu();
  Object.assign(settings, simHost(name as HostName, { outcome: () => choice.value as Outcome, shared: beAway }).build);
}

function drawMenu(): void {
  const menu = document.createElement('span');
  menu.textContent = '•••   ◉';
  Object.assign(menu.style, {
    position: 'fixed',
    right: '7px',
    width: '87px',
    font: `16px/${MENU_HEIGHT}px sans-serif`,
    textAlign: 'center',
    whiteSpace: 'pre',
    borderRadius: `${MENU_HEIGHT}px`,
    background: '#fffc',
  });
  document.body.append(menu);
  const makeRoom = () => {
    const { root, safe } = Scene.current;
    menu.style.top = `${menuTop()}px`;
    Scene.current.resize(root.width, root.height, { ...safe, top: ((menuTop() + MENU_HEIGHT) * root.height) / innerHeight });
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
