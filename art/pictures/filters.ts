/** Drawings painted over as a whole. */
import { idOf } from '../draw.ts';

/** Colours mixed anew: three rows of red, green, blue and a constant. */
export function tint(art: string, red: string, green: string, blue: string): string {
  const values =
    [red, green, blue]
      .map(row => {
        const [r, g, b, k] = row.split(' ');
        return `${r} ${g} ${b} 0 ${k}`;
      })
      .join(' ') + ' 0 0 0 1 0';
  const id = idOf(values);
  return `<filter id="${id}" x="-.3" y="-.3" width="1.6" height="1.6" color-interpolation-filters="sRGB"><feColorMatrix values="${values}"/></filter><g filter="url(#${id})">${art}</g>`;
}
export const flat = (art: string, colour: string) => {
  const [r, g, b] = [1, 3, 5].map(i => (parseInt(colour.slice(i, i + 2), 16) / 255).toFixed(3));
  return tint(art, `0 0 0 ${r}`, `0 0 0 ${g}`, `0 0 0 ${b}`);
};
/** Marks that show only where there is something under them. */
export function marked(art: string, marks: string): string {
  const id = idOf(art + marks);
  return `${art}<mask id="${id}" maskUnits="userSpaceOnUse" x="-64" y="-64" width="256" height="256">${flat(art, '#ffffff')}</mask><g mask="url(#${id})">${marks}</g>`;
}
export function rimmed(art: string, colour: string, width: number, blur = 0): string {
  const id = idOf(colour + width + blur);
  return (
    `<filter id="${id}" x="-.3" y="-.3" width="1.6" height="1.6"><feMorphology operator="dilate" radius="${width}"/>${blur ? `<feGaussianBlur stdDeviation="${blur}"/>` : ''}</filter>` +
    `<g filter="url(#${id})">${flat(art, colour)}</g>${art}`
  );
}
const rim = [
  [3.5, 3.5],
  [-3.5, -3.5],
  [3.5, -3.5],
  [-3.5, 3.5],
];
/** The outline of a drawing, filled: flesh within a rim of skin, on its own shade. One filter, since several cost seconds. */
export function faced(art: string, flesh: string, skin: string, shade: string, thick: number): string {
  const id = idOf(flesh + skin + shade + thick);
  const filled = (colour: string, shape: string, result: string) =>
    `<feFlood flood-color="${colour}"/><feComposite in2="${shape}" operator="in" result="${result}"/>`;
  return (
    `<filter id="${id}" x="-.1" y="-.1" width="1.2" height="1.25" color-interpolation-filters="sRGB">` +
    `<feOffset in="SourceAlpha" dx="${thick * 0.3}" dy="${thick}" result="below"/>` +
    // what is covered in all directions lies within the rim; feMorphology takes five times as long
    rim
      .map(
        ([dx, dy], i) =>
          `<feOffset in="SourceAlpha" dx="${dx}" dy="${dy}" result="to"/><feComposite in="to" in2="${i ? 'within' : 'SourceAlpha'}" operator="in" result="within"/>`,
      )
      .join('') +
    filled(shade, 'below', 'a') +
    filled(skin, 'SourceAlpha', 'b') +
    filled(flesh, 'within', 'c') +
    `<feMerge><feMergeNode in="a"/><feMergeNode in="b"/><feMergeNode in="c"/></feMerge></filter><g filter="url(#${id})">${art}</g>`
  );
}
