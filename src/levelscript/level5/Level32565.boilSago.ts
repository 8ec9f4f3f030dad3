import { freeMoves } from '../common/kit/freeMoves.ts';
import type { Beat, Name, PlanScene } from '../common/kit/Plan.ts';
import { brew } from './Level32565.brew.ts';
import { SagoKitchen } from './Level32565.SagoKitchen.ts';

/** Seconds without progress until a hand shows what comes next. */
const PATIENCE = 7;
/** The only step: whoever finishes the sago marks it as done. */
const COOKED = 1;

const free = freeMoves('s3_note', PATIENCE);

const pot = 's3_l_guo';
const water = `${pot}/s`;
const boiling = [`${pot}/ft`, `${pot}/yan`];
const lid = `${pot}/g`;
const lidBox = 's3_touch_l_pot_c';
/** The sago when it was added, when it boils, after its rest under the lid, when it is done, and when it is spoiled. */
const [raw, boiled, rested, done, spoiled] = [0, 1, 2, 3, 4].map(look => `${pot}/ximi${look}`);

/** Into the sink, under the tap. */
const inSink = { x: -152, y: 15 };

const bubble: Beat = { sound: 'feiteng_effect', loop: boiling };
const spoil: Beat[] = [{ sound: 'cuo_effect', fadeOut: [raw, boiled, water], fadeIn: spoiled, hide: boiling, pose: 's3_aixin' }];
/** The stove takes the pot back. */
const toSink: Beat[] = [{ sound: 'fang_effect', to: { [pot]: { ...inSink, scale: 0.62 } }, show: 's3_touch_lu', for: 0.2 }];
const pourAway: Beat[] = [{ sound: 'daoshui_effect', hide: [pot, water, ...boiling], play: 's3_sc_guo_d_a' }, { show: pot }];
/** It stays under the tap until it is full, and what the player wants with it counts then. */
const fill = (vessel: Name): Beat[] => [
  { lock: vessel, hum: 'shuiliu_effect', loop: 's3_stream', fadeIn: `${vessel}/s`, for: 1 },
  { unlock: vessel },
];

/** A pot, a sink and a stove, with which the player does what he likes. */
export function boilSago(kitchen = new SagoKitchen()): PlanScene {
  const now = (change: Partial<SagoKitchen>): Beat => ({ run: () => void Object.assign(kitchen, change) });
  const after3s = (then: () => Beat[]) => brew('s3_clock', 's3_note', () => kitchen.batch, then);
  const finish: Beat = { run: level => kitchen.isDone && level.setPartState(COOKED) };

  return {
    next: 's3_next',
    moves: [
      ...free({
        box: 's3_touch_l_open',
        unless: () => kitchen.notSwitched(),
        wanted: () => kitchen.next === 'turnSwitch',
        each: [
          { run: () => kitchen.turnSwitch(), sound: 'kaiguan_effect' },
          { run: level => level.play([{ [kitchen.cooker === 'open' ? 'fadeIn' : 'fadeOut']: 's3_on' }]) },
          finish,
        ],
      }),
      {
        box: lidBox,
        do: 'up',
        step: 0,
        keep: true,
        guide: PATIENCE,
        each: [{ run: () => kitchen.uncover(), sound: 'gaizi_effect', hide: [lid, lidBox], from: { s3_pot_c: { y: 60 } } }, finish],
      },
      ...free({
        box: 's3_pot_c',
        on: pot,
        unless: () => kitchen.notCovered(),
        wanted: () => kitchen.next === 'cover',
        each: [
          now({ isCovered: true }),
          { sound: 'gaizi_effect', hide: 's3_pot_c', show: lid },
          after3s(() => {
            const [before, after] = kitchen.pot === 'sagoBoil' ? [boiled, rested] : [rested, done];
            return [{ fadeOut: before, fadeIn: after, show: lidBox }];
          }),
        ],
      }),

      // before the sink, out of which it comes: one that is let go between them was meant for the stove
      ...free({
        box: pot,
        on: 's3_touch_lu',
        unless: () => (kitchen.pot === 'putWater' ? undefined : '打开水龙头'),
        wanted: () => kitchen.pot === 'putWater',
        each: [
          now({ pot: 'water' }),
          { sound: 'fang_effect', to: { [pot]: { x: 185, y: 112, scale: 1 } }, hide: 's3_touch_lu', for: 0.2 },
          // sago that came too early keeps it from boiling
          after3s(() => [now({ pot: 'boilHot' }), ...(kitchen.sago === 'none' ? [bubble] : [])]),
        ],
      }),
      ...free({
        box: pot,
        on: 's3_touch_shuicao',
        unless: () => kitchen.notInSink(),
        wanted: () => kitchen.next === 'carryPot',
        each: [
          {
            run: async level => {
              const wasEmpty = kitchen.pot === 'normal';
              kitchen.carryToSink();
              await level.play(wasEmpty ? toSink : pourAway);
              if (kitchen.pot === 'spoiled') await level.play(spoil);
            },
          },
        ],
      }),
      ...free({
        box: pot,
        on: 's3_touch_waste',
        unless: () => kitchen.notThrownAway(),
        wanted: () => kitchen.next === 'throwAway',
        each: [
          { run: () => kitchen.throwAway(), sound: 'daoshui_effect', hide: [water, ...boiling, raw, spoiled, 's3_aixin', 's3_clock'] },
        ],
      }),

      ...free({
        box: 's3_touch_shui_o',
        unless: () => kitchen.notFilled(),
        wanted: () => kitchen.next === 'openTap',
        each: [
          {
            run: async level => {
              if (kitchen.pot === 'inChannel') await level.play([now({ pot: 'putWater' }), ...fill(pot)]);
              else await level.play([now({ bowl: 'water' }), ...fill('s3_wan'), { to: { s3_wan: { x: 285, y: -270, scale: 1 } } }]);
            },
          },
        ],
      }),
      ...free({
        box: 's3_wan',
        on: 's3_touch_shuicao',
        unless: () => kitchen.notInSinkBowl(),
        wanted: () => kitchen.next === 'carryBowl',
        each: [
          now({ bowl: 'inChannel' }),
          {
            sound: 'fang_effect',
            to: { s3_wan: { ...inSink, scale: 0.9 } },
            for: 0.2,
            // a full pot makes room under the tap
            run: level => level.play(kitchen.pot === 'putWater' ? [{ to: { [pot]: { x: -245 } } }] : []),
          },
        ],
      }),
      ...free({
        box: 's3_wan',
        on: pot,
        unless: () => kitchen.notCooled(),
        wanted: () => kitchen.next === 'addColdWater',
        each: [
          now({ pot: 'sagoAddColdWater' }),
          { sound: 'daoshui_effect', hide: ['s3_wan', 's3_wan/s'], play: 's3_daoshui', fadeIn: water },
          { show: 's3_wan' },
          after3s(() => [now({ pot: 'sagoColdWaterBoil' }), bubble]),
        ],
      }),

      ...free({
        box: 's3_spoon',
        on: 's3_touch_ximi',
        unless: () => (kitchen.isSpoonFull ? '勺子满了' : undefined),
        wanted: () => kitchen.next === 'scoop',
        each: [now({ isSpoonFull: true }), { sound: 'shaoximi_effect', show: 's3_spoon/ximi' }],
      }),
      ...free({
        box: 's3_spoon',
        on: pot,
        unless: () => kitchen.notAdded(),
        wanted: () => kitchen.next === 'addSago',
        each: [
          { run: () => kitchen.addSago(), sound: 'ximixiashui_effect', hide: 's3_spoon/ximi', fadeIn: raw },
          after3s(() => {
            kitchen.pot = kitchen.sago === 'early' ? 'spoiled' : 'sagoBoil';
            return kitchen.pot === 'spoiled' ? spoil : [{ fadeOut: raw, fadeIn: boiled }];
          }),
        ],
      }),
      { box: 's3_touch_l_open', step: COOKED, when: () => false, guide: false, picture: false },
    ],
    leave: [
      { fadeOut: rested, fadeIn: done, hide: boiling },
      { sound: 'xing_effect', play: 's3_shine' },
    ],
  };
}
