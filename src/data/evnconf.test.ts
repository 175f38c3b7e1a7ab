/*
 * Checks which scheme a host is asked by: a page that came by https turns http into https, while
 * an http page leaves the wanted scheme alone.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { hostOf } from './evnconf';

afterEach(() => {
  vi.unstubAllEnvs();
  vi.unstubAllGlobals();
});

it.each([
  ['http:', 'http', 'http'],
  ['http:', 'https', 'https'],
  ['https:', 'http', 'https'],
])('asks a host from a page that came by %s, where it would by %s, by %s', (protocol, wanted, scheme) => {
  vi.stubEnv('VITE_MAIN_HOST', 'play.example.com/gateway');
  vi.stubGlobal('location', { protocol });
  expect(hostOf('VITE_MAIN_HOST', wanted)).toBe(`${scheme}://play.example.com/gateway`);
});
