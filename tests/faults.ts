import { afterAll, afterEach, expect } from 'vitest';
import { reporter } from '../src/engine/report';
import { complaints } from './complaints';

/**
 * Players hardly notice these faults: the game goes on after an exception, and restarts a scene that left nothing to touch.
 * Tests fail for both, and when the server has left something out of its answers.
 */

const slips = [TypeError, ReferenceError, RangeError];
reporter.error = (message, cause) => {
  console.error(message, cause ?? '');
  if (slips.some((slip) => cause instanceof slip)) complaints.push(`${message} ${cause}`);
};
// The server answers any exception of its own like a wrong request, and only its log knows better.
const { error } = console;
console.error = (message: unknown, ...causes: unknown[]) => {
  error(message, ...causes);
  if (String(message).startsWith('gateway: ')) complaints.push([message, ...causes].join(' '));
};
reporter.rescue = (place) => void complaints.push(`${place} left nothing to touch`);

afterEach(() => expect(complaints.splice(0)).toEqual([]));
afterAll(() => void (console.error = error));
