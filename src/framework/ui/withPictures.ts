import { bundle, machine, type NodeData } from '../../engine/index.ts';

/** Seconds that a screen waits for them; what is late appears when it comes. */
const PATIENCE = 2;

/** Answers the prefab when its pictures are there, so that they appear together. */
export async function withPictures(prefab: NodeData): Promise<NodeData> {
  const loads = [...paths(prefab)].map(path => bundle('local').picture(path));
  await Promise.race([Promise.allSettled(loads), machine.wait(PATIENCE)]);
  return prefab;
}

function* paths({ components = [], children = [] }: NodeData): Generator<string> {
  for (const { picture } of components) if (typeof picture === 'string' && picture) yield picture;
  for (const child of children) yield* paths(child);
}
