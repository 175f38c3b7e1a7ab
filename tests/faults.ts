import { afterEach, expect } from 'vitest';
import { reporter } from '../src/engine/report';

/** The game goes on after an exception, and begins a scene anew that left nothing to touch. A test fails for both. */

const faults: string[] = [];
const slips = [TypeError, ReferenceError, RangeError];
reporter.error = (message, cause) => {
  console.error(message, cause ?? '');
  if (slips.some((slip) => cause instanceof slip)) faults.push(`${message} ${cause}`);
};
reporter.rescue = (place) => void faults.push(`${place} left nothing to touch`);

afterEach(() => expect(faults.splice(0)).toEqual([]));
