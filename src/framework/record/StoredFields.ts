import { LocalStorage } from '../LocalStorage.ts';
import { type Key, parsed, readField, type UserRecord } from './fields.ts';

const PREFIX = 'user_';
/** Holds a change of several fields until all of them are written. */
const CHANGE = 'user_change';

/** The record in the device's storage: each field as JSON under a key of its own. */
export class StoredFields {
  /** What is there, as far as it is known. */
  private readonly texts = new Map<string, string>();
  /** They couldn't be read, so nobody knows what writing them would destroy. */
  private readonly unread = new Set<Key>();
  private isOpen = false;

  /** Null when there is nothing of use. */
  read<K extends Key>(key: K): UserRecord[K] | null {
    if (!this.isOpen) this.finishChange();
    this.isOpen = true;
    const text = LocalStorage.readItem(PREFIX + key);
    if (text === undefined) this.unread.add(key);
    else this.unread.delete(key);
    if (text) this.texts.set(key, text);
    return readField(key, parsed(text ?? null));
  }

  /** What couldn't be read before, as far as it can be now. */
  readAgain(): [Key, unknown][] {
    return [...this.unread].map((key): [Key, unknown] => [key, this.read(key)]).filter(([key]) => !this.unread.has(key));
  }

  /** Writes what has changed. If the app ends meanwhile, the next start does the rest. Answers whether everything is kept. */
  write(record: Partial<UserRecord>): boolean {
    const changed = Object.entries(record).filter(
      ([key, value]) => value !== null && JSON.stringify(value) !== this.texts.get(key) && !this.unread.has(key as Key),
    );
    // a single field needs no help, and its time may come late
    const isLong = changed.filter(([key]) => key !== 'updateTime').length > 1;
    if (isLong) LocalStorage.setItem(CHANGE, JSON.stringify({ ...Object.fromEntries(changed), updateTime: record.updateTime }));
    for (const [key, value] of changed) {
      const text = JSON.stringify(value);
      if (LocalStorage.setItem(PREFIX + key, text)) this.texts.set(key, text);
    }
    const isKept = changed.every(([key, value]) => this.texts.get(key) === JSON.stringify(value));
    if (isLong && isKept) LocalStorage.removeItem(CHANGE);
    return isKept && !this.unread.size;
  }

  remove(key: Key): void {
    this.texts.delete(key);
    LocalStorage.removeItem(PREFIX + key);
  }

  /** There is no record, which is more than that none can be read. */
  get isEmpty(): boolean {
    return LocalStorage.readItem(PREFIX + 'updateTime') === null;
  }

  /** Somebody else has written. */
  forget(): void {
    this.texts.clear();
    this.unread.clear();
  }

  private finishChange(): void {
    const change = parsed(LocalStorage.getItem(CHANGE)) as Partial<UserRecord> | null;
    if (!change) return;
    const time = Number(parsed(LocalStorage.getItem(PREFIX + 'updateTime')));
    if (Number(change.updateTime) >= time)
      for (const [key, value] of Object.entries(change)) if (value !== null) LocalStorage.setItem(PREFIX + key, JSON.stringify(value));
    LocalStorage.removeItem(CHANGE);
  }
}
