import type { Node } from '../../../engine/index.ts';

/** Hides areas that something else has to bring first, such as a drawer; shows them when that is named. */
export function later(areas: Node, brought: Readonly<Record<string, readonly string[]>>): (by: string) => void {
  const show = (by: string, isShown: boolean) => {
    for (const key of brought[by] ?? []) areas.child(key)!.active = isShown;
  };
  for (const by in brought) show(by, false);
  return by => show(by, true);
}
