/** An object or list from outside, with its place in the file: an Error names what is of the wrong kind. */
export class Json {
  private readonly fields: Record<string, unknown>;

  constructor(
    value: unknown,
    private readonly where: string,
  ) {
    if (typeof value !== 'object' || value === null) this.fail(`is ${JSON.stringify(value)}, not an object or a list`);
    this.fields = value as Record<string, unknown>;
  }

  fail(what: string): never {
    throw new Error(`${this.where} ${what}`);
  }

  number(key: string, missing: number): number {
    const value = this.fields[key] ?? missing;
    return Number.isFinite(value) ? (value as number) : this.fail(`has "${key}": ${JSON.stringify(value)}, not a number`);
  }

  text(key: string): string {
    return this.textOrNull(key) ?? this.fail(`has no "${key}"`);
  }

  textOrNull(key: string): string | null {
    const value = this.fields[key] ?? null;
    return value === null || typeof value === 'string' ? value : this.fail(`has "${key}": ${JSON.stringify(value)}, not a text`);
  }

  /** "rrggbbaa" or "rrggbb" as parts from 0 to 1; white when it is missing. */
  color(): number[] {
    const text = this.textOrNull('color') ?? 'ffffffff';
    if (!/^([\da-f]{2}){3,4}$/i.test(text)) this.fail(`has the colour "${text}", not one like "ff8800ff"`);
    const all = text.padEnd(8, 'f');
    return [0, 2, 4, 6].map(at => Number.parseInt(all.slice(at, at + 2), 16) / 255);
  }

  /** Place of the bone or slot of that name, which this part speaks of. */
  indexOf(name: string, list: { name: string }[], kind: string): number {
    const index = list.findIndex(each => each.name === name);
    return index >= 0 ? index : this.fail(`belongs to the ${kind} "${name}", which isn't there or comes later`);
  }

  /** Nothing when it is missing. */
  value(key: string): unknown {
    return this.fields[key];
  }

  /** An inner object or list; an empty one when it is missing. */
  part(key: string): Json {
    return new Json(this.fields[key] ?? {}, `${this.where} > ${key}`);
  }

  entries(): [string, Json][] {
    return Object.keys(this.fields).map(key => [key, this.part(key)]);
  }

  items(): Json[] {
    return Object.keys(this.fields).map(key => this.part(key));
  }
}
