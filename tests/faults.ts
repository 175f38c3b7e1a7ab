import { afterEach, expect } from 'vitest';
import { reporter } from '../src/engine/report';
import { complaints } from './complaints';

/**
 * The game goes on after an exception, begins a scene anew that left nothing to touch, and believes what the server has told
 * it. A test fails for the first two, and when the server has left something out.
 */

const slips = [TypeError, ReferenceError, RangeError];
reporter.error = (message, cause) => {
  console.error(message, cause ?? '');
  if (slips.some((slip) => cause instanceof slip)) complaints.push(`${message} ${cause}`);
};
reporter.rescue = (place) => void complaints.push(`${place} left nothing to touch`);

afterEach(() => expect(complaints.splice(0)).toEqual([]));
