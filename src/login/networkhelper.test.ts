/*
 * Checks how networkhelper passes the end of a request on to its callbacks and its log. The HTTP
 * service is replaced by a stub that only collects requests, so the test itself plays the server
 * by calling their handlers. The real service is put back after each case.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type HttpRequest, reporter, services } from '../engine';
import { networkhelper } from './networkhelper';

const { http } = services;
const sent: HttpRequest[] = [];
beforeEach(() => {
  sent.length = 0;
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  services.http = (request) => {
    sent.push(request);
    return { abort() {} };
  };
});
afterEach(() => {
  services.http = http;
  vi.restoreAllMocks();
});

// Each row holds a name, the way the request ends, and what the callbacks must hear; after a
// timeout that is nothing.
test.each<[string, (request: HttpRequest) => void, unknown[]]>([
  ['a reply', ({ onDone }) => onDone(200, '{"ret":0}'), ['reply', { ret: 0 }]],
  ['an empty reply', ({ onDone }) => onDone(204, ''), ['reply', {}]],
  ['an unreadable reply', ({ onDone }) => onDone(200, '<html>'), ['error', 'unreadable reply']],
  ['a refusal', ({ onDone }) => onDone(500, '{}'), ['error', 'state 4, status 500']],
  ['a lost connection', ({ onError }) => onError?.(), ['error', 'no connection']],
  ['no answer in time', ({ onTimeout }) => onTimeout?.(), []],
])('%s reaches the right one of two, or nobody', (_name, answer, told) => {
  const heard: unknown[] = [];
  networkhelper.sendRequest(
    'https://host/pay?token=lamp',
    'a=1',
    (reply) => heard.push('reply', reply),
    (reason) => heard.push('error', reason),
  );
  // Started second and without callbacks, it takes over `request`, which the end of the first must
  // then leave alone.
  networkhelper.sendRequest('https://host/pay', 'a=1');
  expect(sent[0]).toMatchObject({ method: 'POST', body: 'a=1', headers: {}, timeout: 10_000 });
  answer(sent[0]);
  expect(heard).toEqual(told);
  // The later one is still under way.
  expect(networkhelper.request).not.toBeNull();
  answer(sent[1]);
  expect(networkhelper.request).toBeNull();
  expect(JSON.stringify(vi.mocked(reporter.error).mock.calls)).not.toContain('lamp');
});
