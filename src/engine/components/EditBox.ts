import { Component, registerComponent } from '../Component.ts';
import { machine } from '../machine.ts';
import { Label } from './Label.ts';

/**
 * A text that the player writes; the label on the same node shows it. A tap asks the machine for a keyboard. Emits 'changed' on
 * its node while the player writes, and 'done' when that is over, also because the box went out of sight.
 */
export class EditBox extends Component {
  static override readonly properties: readonly string[] = ['placeholder', 'maxLength', 'multiline', 'text'];

  /** Shown half transparent while there is no text. */
  placeholder = '';
  /** In characters. */
  maxLength = 100;
  multiline = false;
  isEditing = false;
  private written = '';

  /** What is too long is cut, and several lines become one where only one is wanted. */
  get text(): string {
    return this.written;
  }
  set text(value: string) {
    const text = this.multiline ? value : value.replace(/\s*\n\s*/g, ' ');
    this.written = [...text].slice(0, this.maxLength).join('');
    if (this.isLoaded) this.show();
  }

  override onLoad(): void {
    this.show();
  }

  override onEnable(): void {
    this.node.on('touchend', () => this.edit(), this);
  }

  override onDisable(): void {
    this.node.offOwner(this);
    this.finish();
  }

  edit(): void {
    if (this.isEditing) return;
    this.isEditing = true;
    machine.edit(this);
  }

  /** For the machine, with the whole text after every change that the player makes. */
  write(text: string): void {
    const before = this.written;
    this.text = text;
    if (this.written !== before) this.node.emit('changed');
  }

  /** For the machine, when the player closes the keyboard. */
  finish(): void {
    if (!this.isEditing) return;
    this.isEditing = false;
    this.node.emit('done');
  }

  private show(): void {
    this.node.need(Label).text = this.written || this.placeholder;
    this.node.opacity = this.written ? 255 : 128;
  }
}
registerComponent('EditBox', EditBox);
