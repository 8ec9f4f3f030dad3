/** The only globals that every host brings besides the language itself. */
declare const console: Record<'log' | 'info' | 'warn' | 'error', (...data: unknown[]) => void>;
declare function setTimeout(action: () => void, milliseconds: number): number;
