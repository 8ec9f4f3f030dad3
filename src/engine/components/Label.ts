import { Change } from '../Appearance.ts';
import { Component, registerComponent } from '../Component.ts';

/** Writes a text into its node's box, in the node's colour. Its other fields are read whenever the text or the box changes. */
export class Label extends Component {
  static override readonly properties: readonly string[] = [
    'text',
    'size',
    'lineHeight',
    'bold',
    'align',
    'valign',
    'wrap',
    'shrink',
    'outline',
  ];

  /** Height of the letters. */
  size = 32;
  /** 0: what suits the size. */
  lineHeight = 0;
  bold = true;
  align: 'left' | 'center' | 'right' = 'center';
  valign: 'top' | 'center' | 'bottom' = 'center';
  /** Breaks lines at the node's width. */
  wrap = false;
  /** Writes smaller where the text doesn't fit the box. */
  shrink = true;
  outline: { color: number; width: number } | null = null;
  private written = '';

  get text(): string {
    return this.written;
  }
  set text(value: string) {
    const text = String(value);
    if (text === this.written) return;
    this.written = text;
    this.node?.changed(Change.Look);
  }
}
registerComponent('Label', Label);
