import { machine, type Node, Scene, tween } from '../engine/index.ts';

const between = (least: number, most: number) => least + machine.random() * (most - least);

/** Whole seconds since 1970. */
export const unixTime = (): number => Math.floor(machine.now() / 1000);

export const utils = {
  /** Minutes and seconds, "01:05"; hours are dropped. */
  formatTime(seconds: number): string {
    const two = (value: number) => String(Math.floor(value)).padStart(2, '0');
    return `${two((seconds % 3600) / 60)}:${two(seconds % 60)}`;
  },

  /** Copies of an icon fly to another one, above everything. The promise is kept when they have landed. */
  async flyIcon(from: Node, to: Node, count: number): Promise<void> {
    const canvas = Scene.current.root;
    const start = canvas.toLocal(from.worldPosition);
    const end = canvas.toLocal(to.worldPosition);
    await Promise.all(
      Array.from({ length: count }, async () => {
        const icon = from.clone();
        const aside = { x: start.x + between(-300, 300), y: start.y + between(-300, 300) };
        icon.position = start;
        icon.active = true;
        canvas.addChild(icon);
        const flight = {
          isValid: true,
          get way() {
            return 0;
          },
          // along a cubic curve through start, start, aside and end
          set way(t: number) {
            const rest = 1 - t;
            const a = rest ** 3 + 3 * rest ** 2 * t;
            const b = 3 * rest * t ** 2;
            const c = t ** 3;
            icon.position = { x: a * start.x + b * aside.x + c * end.x, y: a * start.y + b * aside.y + c * end.y };
          },
        };
        await tween(flight).delay(0.1).to(0.5, { way: 1 }).delay(0.1).start();
        icon.destroy();
      }),
    );
  },
};
