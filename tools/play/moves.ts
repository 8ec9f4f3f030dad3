import { gestures } from '../../src/levelscript/common/kit/gestures.ts';

const verbs = ['tap', 'double', 'hold', 'up', 'down', 'left', 'right', 'scoop', 'drag', 'rub', 'draw', 'zoom', 'wait', 'random'] as const;

export interface Move {
  /** From 1, and as written; for messages. */
  line: number;
  text: string;
  verb: (typeof verbs)[number];
  what: string;
  to?: string;
  times: number;
  seconds?: number;
  until?: string;
  /** The remark behind it: what players read who ask for a hint. */
  remark: string;
}

/** What a finger does at these words. */
export const explained: Partial<Record<Move['verb'], (typeof gestures)['tap']>> = {
  ...gestures,
  drag: gestures.drop,
  draw: { ...gestures.drop, says: '沿着路线滑' },
};

/**
 * Reads a play-through, a line a move:
 *
 *     tap btn                       also double, hold, and swipes: up, down, left, right, scoop
 *     drag bg/7 > root0/7           a node by its label, or by a path from one
 *     drag dish1..4 > potArea       four moves; "> bowl1..4" would give each its own goal
 *     draw pen > path               through the children of "path" in their order
 *     rub pan 3s                    to and fro; "hold" and "wait" take a time too
 *     zoom out                      two fingers come together on the screen
 *     tap knife x5                  five times
 *     tap knife until slices        until "slices" is shown; "until !onion" until "onion" has been there and is hidden
 *     wait until sign               for what comes by chance, or again and again
 *     random 0.99                   all chance of this play
 *     tap pan   # 点一下平底锅
 *
 * What stands behind "#" is the text of a hint page; lines without any go with the one before. An empty line parts the scenes
 * of the level: `npm run hints -- 32295` puts them where the level counts on.
 */
export function readMoves(text: string): Move[] {
  return text.split('\n').flatMap((raw, i) => {
    const [written, ...remark] = raw.split('#').map(part => part.trim());
    return written ? readLine(written, remark.join('#'), i + 1) : [];
  });
}

function readLine(text: string, remark: string, line: number): Move[] {
  const fail = (reason: string): never => {
    throw new Error(`Line ${line}, "${text}": ${reason}`);
  };
  const [word, ...words] = text.split(/\s+/);
  const verb = verbs.find(v => v === word) ?? fail(`"${word}" is none of ${verbs.join(', ')}`);
  const move: Move = { line, text, remark, verb, what: '', times: 1 };
  if (words.at(-2) === 'until') [, move.until] = words.splice(-2);
  const [, times, seconds] = /^(?:x(\d+)|([\d.]+)s)$/.exec(words.at(-1) ?? '') ?? [];
  if (times) move.times = Number(times);
  if (seconds) move.seconds = Number(seconds);
  if (times || seconds) words.pop();

  const [what = '', arrow, to, ...more] = words;
  const needsGoal = verb === 'drag' || verb === 'draw';
  if (more.length || (arrow !== undefined) !== needsGoal || (needsGoal && (arrow !== '>' || !to)))
    fail(needsGoal ? `write "${verb} node > goal"` : `"${arrow}" is too much; a number of times is written x5`);
  if (verb === 'zoom' && what !== 'out') fail('write "zoom out"');
  if (!what && verb !== 'wait') fail(`what to ${verb}?`);
  const goals = to ? spread(to) : [];
  const untils = move.until ? spread(move.until) : [];
  return spread(what).map((one, nth, all) => {
    if (goals.length > 1 && goals.length !== all.length) fail(`${all.length} nodes for ${goals.length} goals`);
    return { ...move, what: one, to: goals[nth] ?? goals[0], until: untils[nth] ?? untils[0] };
  });
}

/** 'dish1..3' gives dish1, dish2, dish3. */
function spread(names: string): string[] {
  const [range, first, last] = /(\d+)\.\.(\d+)/.exec(names) ?? [];
  if (!range) return [names];
  const step = Number(first) <= Number(last) ? 1 : -1;
  return Array.from({ length: Math.abs(Number(last) - Number(first)) + 1 }, (_, i) =>
    names.replace(range, String(Number(first) + i * step)),
  );
}
