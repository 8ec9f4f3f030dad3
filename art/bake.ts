/** Makes files on all cores. */
import { fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';

/** Writes what the addresses stand for into a folder. Those of one batch are made by the same process, one batch after the other. */
export async function bake(batches: string[][], folder: string): Promise<void> {
  const left = [...batches].reverse(),
    count = Math.min(availableParallelism(), left.length);
  await Promise.all(Array.from({ length: count }, () => work(left, folder)));
}

function work(left: string[][], folder: string): Promise<void> {
  const baker = fork(join(import.meta.dirname, 'baker.ts'), [folder], { execArgv: ['--import', 'tsx'] });
  return new Promise((resolve, reject) => {
    const next = () => {
      const batch = left.pop();
      if (batch) baker.send(batch);
      else baker.disconnect();
    };
    baker.on('message', next);
    baker.on('exit', code => {
      if (code) reject(new Error('Not all art could be made'));
      else resolve();
    });
    next();
  });
}
