import { type RolldownOptions, rolldown } from 'rolldown';

/** One script for a page, from a module with all that it imports. */
export const pageScript = (module: string): Promise<string> => bundled({ input: module });

/** What of that script runs when it plays one level. It changes with the code alone, not with comments; the renderer is left out. */
export const scriptFor = (module: string, level: number): Promise<string> =>
  bundled({
    input: module,
    external: 'pixi.js',
    plugins: [
      {
        name: 'one-level',
        transform: {
          filter: { id: /\/levelscript\/levels\.ts$/ },
          handler(code) {
            const [line] = new RegExp(`\\b${level}: .*import\\(.*`).exec(code) ?? [];
            return line ? `export const levels = { ${line} };` : this.error(`Level ${level} has no line`);
          },
        },
      },
    ],
    output: { minify: true },
  });

async function bundled({ output, ...input }: RolldownOptions & { output?: { minify: boolean } }): Promise<string> {
  const bundle = await rolldown({ ...input, platform: 'browser' });
  return (await bundle.generate({ codeSplitting: false, ...output })).output[0].code;
}
