import { CanvasTextMetrics, Text } from 'pixi.js';
import type { Label } from '../../engine/index.ts';
import type { Look } from './Look.ts';

/** Real names first: a browser measures and draws with different fonts when it may choose itself. */
export const FONTS = ['PingFang SC', 'Microsoft YaHei', 'Noto Sans CJK SC', 'sans-serif'];
const SMALLEST = 10;

// Chinese lines break between any two characters, but not before a closing mark, nor inside a number or a Latin word
CanvasTextMetrics.canBreakChars = (char, next) => !/^[，。！？、；：）》」”’…,.!?;:)%]/.test(next) && !/^\w\w/.test(char + next);

/** Where a text begins in its box: part of the width from the left, part of the height from the top. */
const anchors = { left: 0, center: 0.5, right: 1, top: 0, bottom: 1 };

export class LabelLook implements Look {
  readonly view = new Text({ style: { fontFamily: FONTS } });
  private written = '';

  constructor(private readonly label: Label) {}

  refresh(): void {
    const { node, text, size, lineHeight, bold, align, valign, wrap, shrink, outline } = this.label;
    const { width, height } = node;
    const { view } = this;
    const ax = anchors[align];
    const ay = anchors[valign];
    view.position.set((ax - node.anchorX) * width, (ay - 1 + node.anchorY) * height);
    const wanted = JSON.stringify([text, size, lineHeight, bold, align, wrap, shrink, outline, node.color, width, height]);
    if (wanted === this.written) return;
    this.written = wanted;
    view.anchor.set(ax, ay);
    view.text = text;
    const write = (letters: number) => {
      const part = letters / size;
      view.style = {
        fontFamily: FONTS,
        fontSize: letters,
        fontWeight: bold ? 'bold' : 'normal',
        lineHeight: (lineHeight || size * 1.3) * part,
        fill: node.color,
        stroke: outline ? { color: outline.color, width: outline.width * 2 * part, join: 'round' } : undefined,
        align,
        wordWrap: wrap && width > 0,
        wordWrapWidth: width,
        breakWords: true,
      };
    };
    write(size);
    if (!shrink || !width || !text) return;
    const isTooHigh = () => view.height > height && view.height > view.style.lineHeight * 1.5;
    for (let letters = size; letters > SMALLEST && (view.width > width || (height && isTooHigh())); ) {
      // without wrapping the right size is known at once
      letters = Math.max(SMALLEST, Math.floor(wrap ? letters * 0.94 : Math.min(letters - 1, (letters * width) / view.width)));
      write(letters);
    }
  }

  destroy(): void {
    this.view.destroy();
  }
}
