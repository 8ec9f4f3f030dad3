/** Makes files on all cores. */
import { fork } from 'node:child_process';
import { availableParallelism, freemem } from 'node:os';
import { join } from 'node:path';

/** Bytes that a process takes with the browser in which it plays levels for their hint pages. */
const ROOM = 1.5 * 2 ** 30;

/** Writes what the addresses stand for into a folder. Those of one batch are made by the same process, one batch after the other. */
export async function bake(batches: string[][], folder: string): Promise<void> {
  const left = [...batches].reverse();
  const count = Math.min(availableParallelism(), left.length, Math.max(1, Math.floor(freemem() / ROOM)));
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
      if (code === 0) return resolve();
      // the others needn't go on
      left.length = 0;
      reject(new Error('Not all art could be made'));
    });
    next();
  });
}
