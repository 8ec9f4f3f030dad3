/** The words in which a level is written: a plan of scenes, moves of the player, and the beats of what comes of them. */
import type { Node, Timer } from '../../../engine/index.ts';
import type { EndEvent } from '../../../levelEvents.ts';
import type { Hands, Touched } from './TouchFollower.ts';

/** What a plan's own code can do with its level. */
export interface PlanLevel {
  nodeOf(name: Name, at?: At): Node;
  play(beats?: Beat[], at?: At): Promise<void>;
  /** Runs once a frame, with the passed time in sixtieths of a second, until it answers true. */
  eachFrame(step: (frames: number) => boolean): Promise<void>;
  every(seconds: number, action: () => void): Timer;
  rest(seconds: number): Promise<void>;

  /** Touches of a box that no move names, by the same one finger. */
  listen(box: Name, hands: Hands): void;
  /** Closes the input until the returned function runs. */
  busy(): () => void;
  readonly isBusy: boolean;
  /** Lets something shake its head, and what has to come first hop. */
  refuse(box: Name, hit: Node): void;

  /** Whether a step's result is over, and whether its moves are made, which comes before. */
  isDone(step: number): boolean;
  isMade(step: number): boolean;
  setPartState(step: number, completed?: boolean): void;
  /** Whether a move used the box up. */
  isGone(box: Name): boolean;
  /** Whether a beat moves the node, or what it lies in. */
  isGliding(node: Node): boolean;

  playLevelSound(sound: Sound, loop?: boolean, volume?: number): Promise<number>;
  stopLevelSound(sound: Sound): void;
  /** Repeats it until the returned function runs. */
  hum(sound: Sound): () => void;
  playClickSound(): Promise<number>;
  playRemoteSound(url: string): Promise<number>;
  /** A tick that means nothing more. */
  playRightOnce(): Promise<void>;

  /** The root of the level, and whether the play still goes on. */
  readonly node: Node;
  readonly isValid: boolean;
}

/** What the player does in a level and what comes of it. It holds no state, so a replay starts afresh. */
export interface Plan {
  /** `scene1`, `scene2` ... of the prefab; the last one closes the level. */
  scenes: PlanScene[];
  /** Sound of an accepted move, by box ('': the click); else that of the level's JSON row, else the click. Left out when the beats make all sounds. */
  effectDict?: Record<Name, Sound>;
  /** Sound when a thing is taken up to be carried. */
  pickSound?: Sound;
  /** Sound when any touch begins but a tap, in place of `pickSound`. */
  touchSound?: Sound;
  /** Seconds of a fade that says nothing else (0.25). */
  fade?: number;
  /** How fast a refused box flies home, units a second (1000). */
  speed?: number;
  /** How far a swipe has to go to count: `atLeast(60)`. Default: more than 30 units. */
  swipe?: Reach;
  /** Seconds from a tick to the next scene (0). */
  tickRest?: number;
  /** Seconds in which a scene slides in (0.5). */
  slide?: number;
  /** Seconds from the last tick to the end of the play (1). */
  endRest?: number;
  /** The hint button also says the texts of the steps. Others only keep them. */
  texts?: true;
  /** What others hear before the play is won, and when. Default: 'levelEndEvent' with the last step. */
  tells?: Partial<Record<'lastStep' | 'lastScene' | 'lastTick', EndEvent>>;
}

/** It ends, and the next one slides in, when all its steps are done. */
export interface PlanScene {
  /** When it has come into view. */
  enter?: Beat[];
  moves?: PlanMove[];
  /** When all its steps are done, before its tick. */
  leave?: Beat[];
  /** Default: `rightMarkSk` and the number of the scene. */
  tick?: Name | false;
  /** In place of the plan's. */
  tickRest?: number;
  /** It has the same hint step as the scene before. */
  hint?: false;
  /** A place for a panel that draws the moves whose turn it is. */
  next?: Name;
  /** Seconds without progress after which a hand acts out the next move. Default: 5 for strokes and presses, never for taps and drops. */
  guide?: number;
}

/** A move of the player and what comes of it. */
export interface PlanMove {
  /** What is touched. Without a box it happens by itself when its turn comes: once several steps are done. */
  box?: Names;
  /** Default: 'drop' with `on`, 'rub' with `rub`, else 'tap'. */
  do?: Gesture;
  /** A long swipe counts again after every so many units. */
  every?: number;
  /**
   * A stroke must begin in the box. Otherwise one that begins on nothing counts too, from where it enters the box, and one that begins
   * on what it changes beside the box, wherever it goes.
   */
  inside?: true;
  /** Rubbed or stirred in any direction: made when the finger has gone far enough, lifted in between or not. */
  rub?: Rubbing;
  /**
   * Where a drop counts: of several targets that it meets, on the nearest one. With `times` each of them takes one thing, and a tool
   * that is dropped on one does the same to those on its way. 'holder/*' are its free slots, the children in which nothing lies.
   */
  on?: Names;
  /**
   * A drop counts up to this distance from the origin of `on`; 0: when the finger is in `on`; 'middle': when the middle of the thing
   * is. Default: when their boxes meet.
   */
  within?: number | 'middle';
  /** One more condition, in plain code. */
  when?(level: PlanLevel, touched: Touched): boolean;

  /**
   * Only what others refer to needs a number. Default: the one after the first '_' of the label, else a step of its own.
   * 'own': a step of its own, whatever its label says. 0: no step, open for ever. Rows with the same step are its moves in turn.
   */
  step?: number | 'own';
  /** Steps that come first; default: those of the level's JSON row, else the row above. */
  after?: number[];
  /** Accepted moves that make the step (1); with fewer boxes than that, a box comes back. */
  times?: number;
  /** The scene can end without it. */
  optional?: boolean;

  /** Result of every accepted move. */
  each?: Beat[];
  /** Result of the step, after that of its last move; default: `show_N` fades in, `hide_N` fades out. */
  result?: Beat[];
  /** After a refused move, in place of the usual shake; others wait for its end. */
  miss?: Beat[];
  /** `each` holds nothing up: by itself a result does for moves that need its nodes or its target, or, with `run`, for all. */
  alongside?: boolean;
  /** Its beats make all its sounds. */
  quiet?: boolean;

  /** The box stays in view; a dropped one flies home. Default: it disappears with the last of its moves. */
  keep?: boolean;
  /** There is always another one: the dropped one is used up, and the box is back at once. */
  heap?: boolean;
  /** The box glides onto its target and stays there, as a child. */
  land?: boolean;
  /**
   * Others of these boxes that the finger passes come along, and are dropped with it; default: where each of them goes to the same
   * place once. Of boxes that aren't dropped, a stroke counts for each that it passes.
   */
  sweeps?: boolean;
  /** Let go beside its target it stays there, and is taken up there again. Default: it flies home. */
  stays?: true;
  /** A beat shows the box; otherwise a hidden box appears when its turn comes. */
  appears?: false;
  /** The text of its step: '3-点击打开电磁炉'. */
  tip?: string;
  /** What a bubble says where something is tried that needs this move first: '先冰一冰'. */
  first?: string;
  /** What a bubble says when its turn has come and the thing is brought elsewhere: '先洗干净'. */
  astray?: string;
  /** The hand comes for this move at once, never, or after other seconds than the scene's. Moves of no step are shown only with it, and while `when` holds. */
  guide?: boolean | number;
  /** It brings the player further, or so often: no sign shows the move with this box while this doesn't hold. */
  wanted?(level: PlanLevel, box: Name): boolean | number;
  /** What the panel shows for the thing, and for its target, where their own looks don't do; false: it leaves the move out. */
  picture?: Names | false;
  /** Pictures that are seen, and others that are away, only while the box is carried. */
  held?: Names;
  away?: Names;
  /** When the box is taken up, in place of the plan's sound, and when it is let go, wherever that is. */
  pick?: Beat[];
  put?: Beat[];
  /** Brings a target that comes only while the box is carried, whenever the hand shows this move. `put` takes it away again. */
  offer?: Beat;
  /**
   * The box is a tool: it takes the nearest of these things under its tip, the child `box` if it has one. Its drop counts when it
   * holds one, and '#' is then the number of the thing. A thing that is dragged itself brings the tool along.
   */
  takes?: Names;
  /** When it takes one. */
  taken?: Beat[];
  /** The picture that an invisible box takes along; it may be hidden otherwise. */
  carry?: Name;
}

/**
 * A 'touch' is a tap or a swipe, whatever the thumb does. Swipes go one way, to either 'side', or 'any' way; a 'scoop' goes down,
 * left or both; 'hold' is a press of a second. Where a move wants several strokes, each one of a rub to and fro counts.
 */
export type Gesture = 'drop' | 'rub' | 'tap' | 'touch' | 'double' | 'hold' | 'left' | 'right' | 'up' | 'down' | 'scoop' | 'side' | 'any';

/** Whether so many units are enough. */
export type Reach = (units: number) => boolean;

/** What comes of it as far as the finger goes. */
export interface Rubbing {
  /** Units that the finger has to go (1500, some two seconds). */
  way?: number;
  /** Becomes so by and by: `{ bar: { fill: 1 }, raw: { opacity: 0 } }`. What is hidden begins at opacity 0. */
  to?: Record<Name, Values>;
  /** Only while the finger moves; gone in the end. */
  loop?: Clip | Clip[];
  hum?: Sound;
}

/** One moment of a result. All of it starts together; the next beat waits for its last timed part, and for `wait`. */
export interface Beat {
  /** In `each`: only after this one of several moves, whichever box made it. */
  nth?: number;
  /** Also a single slot of a skeleton: 'cart:cola'. */
  show?: Names;
  hide?: Names;
  fadeIn?: Names;
  /** Ends hidden. */
  fadeOut?: Names;
  /** Shows the next hidden child of a holder. */
  fill?: Names;

  /** Shown, played once, hidden. */
  play?: Clip | Clip[];
  /** A vessel pours what is then seen in another one: `{ oilSk: 'pot/oil' }`. */
  pour?: Record<Clip, Names>;
  /** Shown, played once, kept. */
  pose?: Clip | Clip[];
  /** Shown, repeating; with `for`, hidden after that time. */
  loop?: Clip | Clip[];
  /** Played once, with nobody waiting; then the figure repeats what it did before. */
  react?: Clip | Clip[];

  /** Glides to another node's place, or to values. */
  to?: Record<Name, Name | Values>;
  /** Glides by values. */
  by?: Record<Name, Values>;
  /** Appears this far off and glides to its place. */
  from?: Record<Name, Values>;
  /** Hops while the beat lasts. */
  shake?: Names;
  /** At home again, shown. */
  home?: Names;
  /** In the end the touched box stands at home again, used up. */
  back?: true;
  /** Remembers how these and all in them lie and look, and later puts them back so. Steps are reopened by `reopen`. */
  save?: Names;
  reset?: Names;
  /** Lies in another node from now on, in its middle; in 'holder/*' in the slot that the drop was aimed at, else in the first free one. */
  into?: Record<Name, Names>;
  /** A copy of it lies there. It goes when what it lies in is `reset`. */
  copy?: Record<Name, Names>;

  /** Texts for labels: `{ count: '@/3' }`. */
  write?: Record<Name, string>;

  sound?: Sound | Sound[];
  /** Repeats while the beat lasts. */
  hum?: Sound;

  /**
   * Can't be used from now on. A move whose turn comes with a result under way waits for its end, and for `unlock`. What lies in the
   * middle of a move's target needs no lock until the result is over, nor does what a beat with `for` fades in until it is there.
   */
  lock?: Names;
  unlock?: Names;
  /** Further steps that are done with this. */
  done?: number[];
  /** Steps to do again; in `each` not by the last of several moves. */
  reopen?: number[];
  /** A tick mark in mid-scene. */
  tick?: Name;
  /** The next hint step begins; in `each` not by the last of several moves. */
  hint?: true;

  /** Seconds of its fades, glides and loops; 0: at once. */
  for?: number;
  /** Seconds of rest at its end. */
  wait?: number;
  /** A side track that nobody waits for. */
  meanwhile?: Beat[];
  /** Plain code. What it promises is waited for. */
  run?(level: PlanLevel, at: At): unknown;
}

/** The touched box, its '@', and the target on which it was dropped. */
export interface At {
  box: Name;
  nth: number;
  /** So many of these moves there were, with this one. */
  made?: number;
  on?: Name;
  /** In `each`: this move makes its step. */
  last?: boolean;
}

/**
 * A label of the prefab, or a path below one: 'cj2_dish/0' (children also by number), 's2_pz1/ms'. 'dishBox1..4' means four.
 * '#' is the number that ends the touched box's label. '@' is the place of the box in its row's list or, for one box touched
 * several times, the count (in clips nothing for 1: animation, animation2). '$' is the number that ends its target's label.
 */
export type Name = string;
export type Names = Name | Name[];
/** A skeleton, with its clip where that is not "animation": 'cj2_jidan', 'cj2_chan,animation2'. */
export type Clip = string;
/** A sound of the level's folder, or of another one: 'fang_effect', 'f31969/dagou_effect'. */
export type Sound = string;
/** Values of a node. `opacity` goes up to 255; `fill` up to 1, as the part of its picture that is shown. */
export type Values = Partial<Record<'x' | 'y' | 'angle' | 'scale' | 'width' | 'height' | 'opacity' | 'fill', number>>;
