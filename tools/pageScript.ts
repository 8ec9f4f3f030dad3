import { rolldown } from 'rolldown';

/** One script for a page, from a module with all that it imports. */
export async function pageScript(module: string): Promise<string> {
  const bundle = await rolldown({ input: module, platform: 'browser' });
  return (await bundle.generate({ codeSplitting: false })).output[0].code;
}
