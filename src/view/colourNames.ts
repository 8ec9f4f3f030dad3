/** Takes the place of a long list of colours, of which pixi.js calls one by its name; `vite.config.ts` puts it there. */
type Read = [read: (name: string) => object | null, format: string];

export default (_: unknown, { string }: { string: Read[] }): void => {
  string.push([name => (name === 'black' ? { r: 0, g: 0, b: 0, a: 1 } : null), 'name']);
};
