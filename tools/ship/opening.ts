/** The page asks for its scripts as soon as it opens, and shows its first picture with the first bytes that come. */
import sharp from 'sharp';
import type { Plugin, Rolldown } from 'vite';
import { fileAt } from '../../assets/source.ts';

/** It is seen for a second, so it may be coarse. */
const WIDTH = 270;

export const opening = (): Plugin => ({
  name: 'opening',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    async handler(html, { path, bundle, chunk }) {
      const [, picture] = /<img src="([^"]+)"/.exec(html) ?? [];
      if (path !== '/index.html' || !bundle || !chunk || !picture) return html;
      const file = await sharp(await fileAt(picture))
        .resize(WIDTH)
        .png({ palette: true })
        .toBuffer();
      return {
        html: html.replace(picture, `data:image/png;base64,${file.toString('base64')}`),
        tags: scriptsOf(chunk, bundle).map(href => ({
          tag: 'link',
          injectTo: 'head',
          attrs: { rel: 'modulepreload', crossorigin: true, href },
        })),
      };
    },
  },
});

/** The parts that the page loads one by one, with all that they import; the largest first. */
function scriptsOf(entry: Rolldown.OutputChunk, bundle: Rolldown.OutputBundle): string[] {
  const sizes = new Map<string, number>();
  const add = (name: string) => {
    const chunk = bundle[name];
    if (sizes.has(name) || chunk?.type !== 'chunk') return;
    sizes.set(name, chunk.code.length);
    chunk.imports.forEach(add);
  };
  entry.dynamicImports.forEach(add);
  return [...sizes].sort(([, a], [, b]) => b - a).map(([name]) => name);
}
