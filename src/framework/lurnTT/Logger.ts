import { machine } from '../../engine/index.ts';
import { dateFormat } from './dateFormat.ts';

export const LOG_LEVEL = { VERBOSE: 'verbose', INFO: 'info', WARNING: 'warning', ERROR: 'error', NONE: 'none' } as const;
export type LogLevel = (typeof LOG_LEVEL)[keyof typeof LOG_LEVEL];

export const isLegalLogLevel = (level: string): level is LogLevel => Object.values<string>(LOG_LEVEL).includes(level);

const { VERBOSE, INFO, WARNING, ERROR, NONE } = LOG_LEVEL;

/** Where each kind of line goes, and the levels that let it through. */
const kinds = {
  info: { channel: 'log', levels: [INFO] },
  warn: { channel: 'warn', levels: [INFO, WARNING] },
  error: { channel: 'error', levels: [INFO, WARNING, ERROR, VERBOSE] },
  verbose: { channel: 'error', levels: [INFO, WARNING, ERROR, VERBOSE] },
} as const satisfies Record<string, { channel: 'log' | 'warn' | 'error'; levels: LogLevel[] }>;

/** Numbers its lines, so that a missing one is noticed. Players' ids and texts don't belong into it. */
export class Logger {
  readonly info = this.printer('info');
  readonly warn = this.printer('warn');
  readonly error = this.printer('error');
  readonly verbose = this.printer('verbose');
  /** Number of the latest line. */
  private id = 0;

  constructor(
    private level: LogLevel,
    private readonly tag: string,
  ) {}

  /** A word that is no level silences the log. */
  setLevel(level: string): void {
    this.level = isLegalLogLevel(level) ? level : NONE;
  }

  getLevel(): LogLevel {
    return this.level;
  }

  private printer(kind: keyof typeof kinds): (...values: unknown[]) => void {
    const { channel, levels } = kinds[kind];
    return (...values) => {
      if (!(levels as readonly LogLevel[]).includes(this.level)) return;
      const time = dateFormat(new Date(machine.now()), 'yyyy-MM-dd HH:mm:ss');
      console[channel](`${time} [${kind.toUpperCase()}][${this.tag}#${++this.id}]:`, ...values);
    };
  }
}

/** The log of the reports. Whoever looks into a device sets its level in the console, where it is the global `Logger`. */
export const logger = new Logger(INFO, 'reports');
