import { guarded } from './machine.ts';

/** Each event has arguments of its own. */
export type Listener = (...args: never[]) => void;
interface Entry {
  listener: Listener;
  owner: unknown;
  once: boolean;
}

/** Named events. A listener may have an owner: it is called as a method of that, and dropped with all others of the same owner. */
export class Emitter {
  private readonly entries = new Map<string, Entry[]>();

  on(event: string, listener: Listener, owner?: unknown): void {
    this.add(event, { listener, owner, once: false });
  }

  once(event: string, listener: Listener, owner?: unknown): void {
    this.add(event, { listener, owner, once: true });
  }

  /** Drops one listener, or with no listener every one of that owner for this event. */
  off(event: string, listener?: Listener, owner?: unknown): void {
    this.keep(event, e => (listener !== undefined && e.listener !== listener) || (owner !== undefined && e.owner !== owner));
  }

  /** Drops every listener of an owner, whatever the event. */
  offOwner(owner: unknown): void {
    for (const event of [...this.entries.keys()]) this.keep(event, e => e.owner !== owner);
  }

  has(event: string): boolean {
    return this.entries.has(event);
  }

  /**
   * Listeners added meanwhile wait for the next event; listeners dropped meanwhile aren't called any more. An error in one
   * doesn't keep the event from the others.
   */
  emit(event: string, ...args: unknown[]): void {
    const now = this.entries.get(event);
    if (!now) return;
    for (const entry of [...now]) {
      if (!this.entries.get(event)?.includes(entry)) continue;
      if (entry.once) this.keep(event, e => e !== entry);
      guarded(() => (entry.listener as (...args: unknown[]) => void).apply(entry.owner, args));
    }
  }

  private add(event: string, entry: Entry): void {
    const list = this.entries.get(event);
    if (list) list.push(entry);
    else this.entries.set(event, [entry]);
  }

  private keep(event: string, stays: (e: Entry) => boolean): void {
    const rest = this.entries.get(event)?.filter(stays);
    if (rest?.length) this.entries.set(event, rest);
    else this.entries.delete(event);
  }
}

/** The global event target: how parts of the game that don't know each other meet. */
export const events = new Emitter();
