import type { HostName } from '../../src/framework/hosts.ts';

const withMenu: string[] = ['wechat', 'bytedance', 'kuaishou', 'qq', 'alipay'] satisfies HostName[];

/** The button that some hosts draw over the game, in the upper right corner of the page. Tall phones have a notch above it. */
export function drawMenuButton(host: string): HTMLElement | undefined {
  if (!withMenu.includes(host)) return undefined;
  const menu = document.createElement('span');
  menu.textContent = '•••   ◉';
  Object.assign(menu.style, {
    position: 'fixed',
    right: '7px',
    width: '87px',
    font: '16px/32px sans-serif',
    textAlign: 'center',
    whiteSpace: 'pre',
    borderRadius: '32px',
    background: '#fffc',
  });
  document.body.append(menu);
  const place = () => {
    menu.style.top = innerHeight > 2 * innerWidth ? '51px' : '24px';
  };
  addEventListener('resize', place);
  place();
  return menu;
}
