import { type Node, Polygon } from '../../src/engine/index.ts';
import { gestureOf } from '../../src/levelscript/common/kit/gestures.ts';
import { freePlaces } from '../../src/levelscript/common/kit/inside/moves.ts';
import { picturesIn } from '../../src/levelscript/common/kit/looks.ts';
import type { Gesture, Name, PlanMove } from '../../src/levelscript/common/kit/Plan.ts';
import { StepLevel } from '../../src/levelscript/common/kit/StepLevel.ts';
import type { Row } from '../../src/levelscript/common/kit/steps.ts';
import { type Choice, choicesOf, isDue, isWanted } from './choices.ts';
import { type OpenLevel, openLevel } from './levels.ts';
import { Player } from './Player.ts';
import { playOf } from './playFiles.ts';
import { standOf } from './standOf.ts';
import { seeded } from './stepped.ts';

/** Moves in vain after which a scene goes on by its signs, as a player does who has spoiled something. */
const WILD = 40;
/** And after which it is left to the play-through: it may be a game of its own. */
const PATIENCE = 100;
/** How many moves before a fault are told. */
const MEMORY = 12;

/** What a play-through writes for gestures that have no word there. */
const verbs: Partial<Record<Gesture, string>> = { drop: 'drag', touch: 'tap', side: 'right', any: 'right' };

/**
 * Plays a level with a plan by any move whose turn it is, now and then by one that was just made or comes too early. In each play
 * another move of each scene is put off as long as there are others; by itself it plays until each was that one. Answers what is
 * wrong, each with the moves before it, written as in a play-through; nothing for a level without a plan.
 */
export async function playInAnyOrder(id: number, plays?: number): Promise<string[] | undefined> {
  const faults: string[] = [];
  for (let play = 0, enough = plays ?? 8; play < enough; play++) {
    const opened = await openLevel(id);
    const { level } = opened.play;
    if (!(level instanceof StepLevel)) {
      opened.close();
      return undefined;
    }
    if (!plays) enough = Math.max(enough, ...level.plan.scenes.map(({ moves = [] }) => moves.filter(({ step }) => step !== 0).length));
    faults.push(...(await new AnyOrder(opened, level, id, play).play()));
    opened.close();
  }
  return faults;
}

/** Goes on with a level at any point, until its end or a dead end. */
export async function playOn(opened: OpenLevel, id: number): Promise<void> {
  const { level } = opened.play;
  if (level instanceof StepLevel) await new AnyOrder(opened, level, id, 0).play();
}

class AnyOrder {
  private readonly random: () => number;
  private readonly hand: Player;
  private readonly moves: string[] = [];
  private readonly faults = new Map<string, string>();

  constructor(
    private readonly opened: OpenLevel,
    private readonly level: StepLevel,
    private readonly id: number,
    /** From 0. */
    private readonly seed: number,
  ) {
    this.random = seeded(seed);
    this.hand = new Player(opened.scene, opened.frame, { skipAfter: 0.5 });
    // a level that hangs must not pass as lost by its own clock
    level.useCoundDown = level.useCountDown = false;
  }

  async play(): Promise<string[]> {
    const { opened } = this;
    let vain = 0;
    let most = 0;
    await this.rest();
    while (!opened.play.outcome) {
      if (vain === PATIENCE || !this.level.rowsNow().length) {
        if (!(await this.help())) {
          this.fault(`stuck in ${standOf(this.level)}`);
          break;
        }
        vain = most = 0;
      }
      const choice = this.choose(vain < WILD);
      const scene = this.sceneMove;
      if (choice) await this.make(choice);
      else await this.hand.wait(1);
      if (scene !== this.sceneMove) vain = most = 0;
      else if (this.done <= most) vain++;
      else {
        vain = 0;
        most = this.done;
      }
    }
    if (opened.play.outcome === 'lost') this.fault('lost');
    for (const error of opened.errors) this.fault(String(error));
    return [...this.faults].map(([fault, moves]) => `${this.id}, play ${this.seed + 1}: ${fault}; after ${moves}`);
  }

  private fault(what: string): void {
    if (!this.faults.has(what)) this.faults.set(what, this.moves.slice(-MEMORY).join(', '));
  }

  /** Until nothing holds up a touch. */
  private async rest(): Promise<void> {
    const { level, opened } = this;
    await this.hand.wait(0.1);
    for (let i = 0; i < 1800 && (level.isBusy || level.slide) && !opened.play.outcome; i++) await opened.frame();
  }

  private pick<T>(list: T[]): T | undefined {
    return list[Math.floor(this.random() * list.length)];
  }

  private choose(isWild: boolean): Choice | undefined {
    const { level } = this;
    const steps = level.rowsNow().filter(row => row.step);
    const late = steps[this.seed % steps.length];
    const there = choicesOf(level).filter(({ thing }) => !this.isFatal(thing));
    const open = there.filter(choice => isDue(level, choice));
    if (!isWild) return this.pick(open.filter(choice => isWanted(level, choice)));
    const others = open.filter(({ row }) => row !== late);
    if (this.random() < 0.1) return this.pick(there);
    return this.pick(others.some(({ row }) => row.step) ? others : open);
  }

  /** Whether the level is lost by a touch on this box now. */
  private isFatal(thing: Name): boolean {
    const { ledger } = this.level;
    const rows = this.level.rowsNow(thing);
    const loses = (row: Row) => !row.step && row.move.each?.some(beat => beat.done?.some(step => ledger.isLostBy(step)));
    return rows.some(loses) && !rows.some(row => row.step && ledger.isOpen(row));
  }

  private async make(choice: Choice): Promise<void> {
    const { level } = this;
    const { row, thing, places } = choice;
    const place = this.pick(places);
    const gesture = gestureOf(row.move);
    const line = `${verbs[gesture] ?? gesture} ${thing}${place ? ` > ${this.nameOf(place)}` : ''}`;
    const made = level.ledger.made(row);
    // what has an outline counts only while it is shown
    const wasHidden = place && !place.get(Polygon) && !place.isShown && picturesIn(place).length > 0;
    await this.hand.play(line);
    this.moves.push(line);
    // a hasty finger does it again at once
    if (this.random() < 0.2) await this.hand.again();
    await this.rest();
    if (level.ledger.made(row) === made || !row.step) return;
    if (wasHidden) this.fault(`${thing} counts on ${place.name}, which is hidden`);
    const free = freePlaces(level, row);
    if (place && free.length < places.length && free.includes(place)) this.fault(`${thing} strays from ${this.nameOf(place)}`);
  }

  private nameOf(place: Node): string {
    return this.level.dict[place.name] === place ? place.name : `${place.parent?.name}/${place.name}`;
  }

  /** It tells the scenes apart. */
  private get sceneMove(): PlanMove | undefined {
    return this.level.rowsNow()[0]?.move;
  }

  /** How much of the scene is done. */
  private get done(): number {
    const { ledger } = this.level;
    const rows = this.level.rowsNow().filter(row => row.step);
    return rows.reduce((sum, row) => sum + ledger.used(row) + Number(ledger.isCompletedById(row.step)), 0);
  }

  /** Lets the play-through go on until the next scene. Answers whether that came. */
  private async help(): Promise<boolean> {
    const { opened } = this;
    const scene = this.sceneMove;
    const isOver = () => opened.play.outcome !== undefined || this.sceneMove !== scene;
    // a game at the beginning may go by the clock
    const player = new Player(opened.scene, opened.frame, this.moves.length ? { skipAfter: 1.5 } : {});
    for (let round = 0; round < 5 && !isOver(); round++) {
      await player.play(playOf(this.id), isOver);
      for (let i = 0; i < 10 && !isOver(); i++) await player.wait(1);
    }
    this.moves.push('(play-through)');
    await this.rest();
    return isOver();
  }
}
