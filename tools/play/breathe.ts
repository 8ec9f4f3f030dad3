const { port1: here, port2: there } = new MessageChannel();

/** Lets a page go on for a moment between two frames. Timers would hold every frame up by milliseconds. */
export const breathe = (): Promise<unknown> =>
  new Promise(resolve => {
    here.onmessage = resolve;
    there.postMessage(null);
  });
