import { guarded, machine } from './machine.ts';

/** Calls that are waited for. */
const promising: PropertyKey[] = ['load', 'show'];

/**
 * An object of the machine's makers, and whatever it hands out, with calls that never throw. One that fails answers nothing, or a
 * broken promise where one is waited for, and tells the `fail` of its options.
 */
export function unfailing<T extends object>(owner: T): T {
  return new Proxy({} as T, {
    get(_, name) {
      const member: unknown = Reflect.get(owner, name);
      return typeof member === 'function' ? (...args: unknown[]) => attempt(owner, name, member, args) : member;
    },
    set(_, name, value) {
      guarded(() => Reflect.set(owner, name, value));
      return true;
    },
  });
}

function attempt(owner: object, name: PropertyKey, call: unknown, args: unknown[]): unknown {
  try {
    const answer: unknown = Reflect.apply(call as () => unknown, owner, args);
    return answer && typeof answer === 'object' && !('then' in answer) ? unfailing(answer) : answer;
  } catch (error) {
    machine.failed(error);
    (args[0] as { fail?(error: unknown): void } | undefined)?.fail?.(error);
    return promising.includes(name) ? Promise.reject(error) : undefined;
  }
}
