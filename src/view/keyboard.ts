import { type EditBox, Label } from '../engine/index.ts';
import { FONTS } from './looks/LabelLook.ts';

/** Lays a real text field over a box of the scene. Phones show their keyboard only when this happens within a tap. */
export function openKeyboard(box: EditBox, canvas: HTMLCanvasElement): void {
  const { node, multiline } = box;
  const field = document.createElement(multiline ? 'textarea' : 'input');
  const page = canvas.getBoundingClientRect();
  const screen = node.scene!.root;
  const unit = page.width / screen.width;
  const { x, y, width, height } = node.worldBox();
  Object.assign(field.style, {
    left: `${page.left + (x + screen.width / 2) * unit}px`,
    top: `${page.top + (screen.height / 2 - y - height) * unit}px`,
    width: `${width * unit}px`,
    height: `${height * unit}px`,
    // below 16 some phones zoom the whole page
    font: `${Math.max(16, node.need(Label).size * unit)}px ${FONTS.join()}`,
  });
  field.value = box.text;
  field.placeholder = box.placeholder;
  field.addEventListener('input', event => {
    // while letters are put together into a character, the field is the keyboard's own
    if ((event as InputEvent).isComposing) return;
    box.write(field.value);
    if (field.value !== box.text) field.value = box.text;
  });
  field.addEventListener('compositionend', () => box.write(field.value));
  field.addEventListener('keydown', event => {
    if ((event as KeyboardEvent).key === 'Enter' && !multiline && !(event as KeyboardEvent).isComposing) field.blur();
  });
  field.addEventListener('blur', () => box.finish());
  node.once('done', () => field.remove());
  document.body.append(field);
  field.focus();
}
