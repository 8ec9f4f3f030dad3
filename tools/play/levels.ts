import { heardIn } from '../../assets/catalogue.ts';
import { machine } from '../../src/engine/index.ts';
import { AUDIO_URL, domain } from '../../src/levelscript/common/LevelConstant.ts';
import { type Outcome, type Play, playLevel } from '../../src/levelscript/common/playLevel.ts';
import { startHeadless } from './headless.ts';
import { readMoves } from './moves.ts';
import { type Manner, Player } from './Player.ts';
import { playOf } from './playFiles.ts';
import type { Stepped } from './stepped.ts';

/** Seconds of play that the end may take after the last move. */
const CLOSING = 30;

export interface OpenLevel extends Stepped {
  play: Play;
  /** Plays the level's play-through, then waits for its end. Nothing when it doesn't come. */
  playThrough(manner?: Manner): Promise<Outcome | undefined>;
  close(): void;
}

function playThroughOf(id: number): string {
  const play = playOf(id);
  if (!play) throw new Error(`Level ${id} has no play-through: write src/level/${id}.play`);
  return play;
}

/** A level after the first moves of its play-through; the last result still plays. */
export async function openAfter(id: number, moves: number) {
  const level = await openLevel(id);
  const player = new Player(level.scene, level.frame);
  await player.play(playThroughOf(id), undefined, moves);
  return { level, player, touches: level.scene.touches, dict: level.play.level.dict };
}

/** Opens a level without a screen, ready to be touched. Chance that its play-through begins with holds from now on. */
export async function openLevel(id: number, seed?: number): Promise<OpenLevel> {
  const headless = startHeadless(seed);
  const { scene, frame } = headless;
  const { sound } = machine.files;
  const heard = new Set([...heardIn(id), ...Object.values(AUDIO_URL).map(url => domain + url)]);
  machine.files.sound = async address =>
    heard.has(address)
      ? sound(address)
      : Promise.reject(new Error(`Level ${id} plays ${address}, which isn't in the line "sounds" of its prefab`));
  const play = await headless.during(playLevel(scene, id));
  const opened = headless.seconds();
  const [first] = readMoves(playThroughOf(id));
  if (first.verb === 'random') await new Player(scene, frame).play(first.text);
  return {
    ...headless,
    seconds: () => headless.seconds() - opened,
    play,
    async playThrough(manner) {
      const player = new Player(scene, frame, manner);
      await player.play(playThroughOf(id), () => play.outcome !== undefined);
      for (let i = 0; i < CLOSING && !play.outcome; i++) await player.wait(1);
      return play.outcome;
    },
    close() {
      play.leave();
      scene.destroy();
    },
  };
}
