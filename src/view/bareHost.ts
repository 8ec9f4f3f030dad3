/** What hosts without a page may lack. Imported before everything else. */

/** What pixi.js reads as bare names while its modules load. */
const bare = globalThis as unknown as Record<string, unknown>;
bare.navigator ??= { userAgent: 'minigame' };
bare.performance ??= { now: () => Date.now() };
bare.Intl ??= {};

/** Functions of the language that are younger than some hosts. */
const give = (owner: object, name: string, value: unknown) => name in owner || Object.defineProperty(owner, name, { value });
give(Array.prototype, 'at', function (this: unknown[], index: number) {
  return this[index < 0 ? index + this.length : index];
});
give(String.prototype, 'replaceAll', function (this: string, part: string, other: string) {
  return this.split(part).join(other);
});

export {};
