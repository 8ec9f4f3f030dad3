import { Change } from '../Appearance.ts';
import { bundle } from '../assets/bundles.ts';
import { frameSize, type Insets, type SpriteFrame } from '../assets/Texture.ts';
import { Component, registerComponent } from '../Component.ts';
import { machine } from '../machine.ts';

/** Shows a picture, stretched to its node's size. */
export class Sprite extends Component {
  static override readonly properties: readonly string[] = [
    'natural',
    'frame',
    // after the frame: the copy of a sprite whose picture still loads goes on loading it
    'picture',
    'mode',
    'fillType',
    'fillStart',
    'fillRange',
    'insets',
  ];

  /** 'sliced' keeps the borders of `insets`; 'filled' shows a part only. */
  mode: 'simple' | 'sliced' | 'filled' = 'simple';
  fillType: 'horizontal' | 'vertical' | 'radial' = 'horizontal';
  insets: Insets | null = null;
  /** The node takes the picture's own size. */
  natural = false;
  private shown: SpriteFrame | null = null;
  private begin = 0;
  private range = 1;
  private wanted = '';

  get frame(): SpriteFrame | null {
    return this.shown?.texture.isValid ? this.shown : null;
  }
  set frame(frame: SpriteFrame | null) {
    this.wanted = '';
    this.show(frame);
  }

  /** Where the filled part begins, 0 to 1: from the left, the bottom, or the right turning anticlockwise. */
  get fillStart(): number {
    return this.begin;
  }
  set fillStart(value: number) {
    if (value === this.begin) return;
    this.begin = value;
    this.node?.changed(Change.Look);
  }

  /** How much is filled, -1 to 1; below 0 it runs the other way. */
  get fillRange(): number {
    return this.range;
  }
  set fillRange(value: number) {
    if (value === this.range) return;
    this.range = value;
    this.node?.changed(Change.Look);
  }

  /** Path of a picture in the bundle "local". It appears when it has loaded; a later one wins. */
  get picture(): string {
    return this.wanted;
  }
  set picture(path: string) {
    if (path === this.wanted) return;
    this.wanted = path;
    if (!path) this.show(null);
    else void this.load(path);
  }

  private async load(path: string): Promise<void> {
    try {
      const frame = await bundle('local').picture(path);
      if (this.wanted === path && this.isValid) this.show(frame);
    } catch (error) {
      machine.failed(error);
    }
  }

  private show(frame: SpriteFrame | null): void {
    this.shown = frame;
    if (this.natural && frame) {
      const { width, height } = frameSize(frame);
      Object.assign(this.node, { width, height });
    }
    this.node?.changed(Change.Look);
  }
}
registerComponent('Sprite', Sprite);
