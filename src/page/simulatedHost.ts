/** While developing, ?host=wechat (and so on) opens the game as that host's player sees it. */
import { type HostName, hosts, type Outcome, outcomes, simHost } from '../../test/framework/simHost.ts';
import { PROJECT_CONFIG, settings } from '../framework/index.ts';

const labels: Record<Outcome, string> = {
  done: 'watch it to the end',
  early: 'close it early',
  noad: 'there is none',
  noshow: "it can't be shown",
  silent: 'nothing ever comes',
  twice: 'its end is told twice',
};

export function simulateHost(): void {
  const name = new URLSearchParams(location.search).get('host');
  if (!name) return;
  if (!(name in hosts)) throw new Error(`There is no host "${name}". Take one of ${Object.keys(hosts).join(', ')}`);
  const ids = {
    rewardId: 'video',
    insertId: 'interstitial',
    bannerId: 'banner',
    blockAdId: 'block',
    appBoxAdId: 'box',
    nativeAdId: 'native',
  };
  for (const project of Object.values(PROJECT_CONFIG)) Object.assign(project, ids);
  Object.assign(settings, simHost(name as HostName, { outcome: askPlayer }).build);
}

/** Takes the place of an advert: buttons that decide what becomes of it. */
function askPlayer(what: string): Promise<Outcome> {
  const dialog = document.createElement('dialog');
  dialog.append(what);
  document.body.append(dialog);
  return new Promise(resolve => {
    for (const outcome of outcomes) {
      const button = document.createElement('button');
      button.textContent = labels[outcome];
      button.style.display = 'block';
      button.addEventListener('click', () => {
        dialog.remove();
        resolve(outcome);
      });
      dialog.append(button);
    }
    dialog.showModal();
  });
}
