import { expect, test } from 'vitest';
import { openHostScreen } from '../../src/view/hostScreen.ts';
import { Backend } from '../../tools/simulated/Backend.ts';
import { simMachine } from '../../tools/simulated/simMachine.ts';

/** A phone with a notch. */
const phone = { windowWidth: 390, windowHeight: 844, pixelRatio: 3, safeArea: { left: 0, right: 390, top: 47, bottom: 810 } };

test.each(['getMenuButtonBoundingClientRect', 'getMenuButtonLayout'] as const)(
  'nothing to touch lies beside the menu button of a host, which tells its place by %s',
  async call => {
    const { machine } = simMachine(new Backend(), async () => undefined);
    delete machine.getMenuButtonBoundingClientRect;
    Object.assign(machine, { getSystemInfoSync: () => phone, [call]: () => ({ left: 296, right: 383, top: 51, bottom: 83 }) });
    const { root, safe } = (await openHostScreen(machine)).scene;
    expect((safe.top * phone.windowWidth) / root.width).toBeCloseTo(83);
  },
);
