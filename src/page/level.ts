/** Shows one level by itself, for those who make it: level.html?level=22521. Without a number it lists all levels. */
import { clock } from '../engine/index.ts';
import { type Play, playLevel } from '../levelscript/common/playLevel.ts';
import { levels } from '../levelscript/levels.ts';
import { openScreen, run } from '../view/Screen.ts';

const id = Number(new URLSearchParams(location.search).get('level'));
if (id) void playAgainAndAgain();
else document.body.replaceChildren(...Object.entries(levels).map(([number, { name }]) => linkTo(number, name)));

async function playAgainAndAgain(): Promise<void> {
  const screen = await openScreen(document.querySelector('canvas')!);
  run(screen);
  for (;;) {
    try {
      const play = await playLevel(screen.scene, id);
      document.title = `${id} ${levels[id].name}`;
      performance.mark('playable');
      await tell(await outcomeOf(play));
      play.leave();
    } catch (error) {
      await tell(String(error));
    }
  }
}

const outcomeOf = (play: Play): Promise<string> =>
  new Promise(resolve => {
    const look = clock.every(0, () => {
      if (!play.outcome) return;
      look.cancel();
      resolve(play.outcome);
    });
  });

/** Until the player wants to go on. */
function tell(text: string): Promise<unknown> {
  const dialog = document.querySelector('dialog')!;
  dialog.querySelector('p')!.textContent = text;
  dialog.showModal();
  return new Promise(resolve => dialog.addEventListener('close', resolve, { once: true }));
}

function linkTo(number: string, name: string): HTMLElement {
  const link = document.createElement('a');
  link.href = `?level=${number}`;
  link.textContent = `${number} ${name}`;
  link.style.display = 'block';
  return link;
}
