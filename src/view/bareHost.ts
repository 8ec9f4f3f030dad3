/** What pixi.js reads as bare names while its modules load, for hosts that lack them. Imported before it. */
const bare = globalThis as unknown as Record<string, unknown>;
bare.navigator ??= { userAgent: 'minigame' };
bare.performance ??= { now: () => Date.now() };
bare.Intl ??= {};

export {};
