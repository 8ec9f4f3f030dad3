import { LocalStorage } from '../LocalStorage.ts';
import { type Key, keys, newRecord, parsed, readField, type UserRecord } from './fields.ts';

const PREFIX = 'user_';
/** Holds a change of several fields until all of them are written. */
const CHANGE = 'user_change';

/** The record in the device's storage: each field as JSON under a key of its own. */
export class StoredFields {
  /** What is there, as far as it is known. */
  private readonly texts = new Map<string, string>();
  private isOpen = false;

  /** All of it; null when it can't be read now. A field without anything of use is as on the first day. */
  read(): UserRecord | null {
    this.isOpen ||= this.finishChange();
    if (!this.isOpen) return null;
    const record = newRecord();
    for (const key of keys) {
      const text = LocalStorage.readItem(PREFIX + key);
      if (text === undefined) return null;
      Object.assign(record, { [key]: readField(key, parsed(text)) ?? record[key] });
      this.texts.set(key, text ?? JSON.stringify(record[key]));
    }
    return record;
  }

  /** When the player last changed what is there. Null: there is nothing; undefined: it can't be read now. */
  get updateTime(): number | null | undefined {
    const text = LocalStorage.readItem(PREFIX + 'updateTime');
    return text === undefined ? text : readField('updateTime', parsed(text));
  }

  /** Writes what has changed. If the app ends meanwhile, the next start does the rest. Answers whether everything is kept. */
  write(record: UserRecord): boolean {
    const changed = Object.entries(record).filter(([key, value]) => value !== null && JSON.stringify(value) !== this.texts.get(key));
    // a single field needs no help, and its time may come late
    const isLong = changed.filter(([key]) => key !== 'updateTime').length > 1;
    if (isLong) LocalStorage.setItem(CHANGE, JSON.stringify({ ...Object.fromEntries(changed), updateTime: record.updateTime }));
    for (const [key, value] of changed) {
      const text = JSON.stringify(value);
      if (LocalStorage.setItem(PREFIX + key, text)) this.texts.set(key, text);
    }
    const isKept = changed.every(([key, value]) => this.texts.get(key) === JSON.stringify(value));
    if (isLong && isKept) LocalStorage.removeItem(CHANGE);
    return isKept;
  }

  remove(key: Key): void {
    this.texts.delete(key);
    LocalStorage.removeItem(PREFIX + key);
  }

  /** Somebody has cleared it. */
  forget(): void {
    this.texts.clear();
  }

  /** Answers whether that could be read. */
  private finishChange(): boolean {
    const text = LocalStorage.readItem(CHANGE);
    const change = parsed(text ?? null) as Partial<UserRecord> | null;
    if (!change) return text !== undefined;
    if (Number(change.updateTime) >= Number(this.updateTime))
      for (const [key, value] of Object.entries(change)) if (value !== null) LocalStorage.setItem(PREFIX + key, JSON.stringify(value));
    LocalStorage.removeItem(CHANGE);
    return true;
  }
}
