import { type HttpHandle, type HttpRequest, reporter, services } from '../engine';

type Json = Record<string, unknown>;
type OnReply = (reply: Json) => void;
type OnError = (reason: string) => void;

const TIMEOUT_MS = 10_000;

/** Plain requests to the platform's own servers, which answer in JSON; those of the game travel in envelopes of their own. */
export const networkhelper = {
  /** The request that was started last, until it ends. */
  request: null as HttpHandle | null,

  resetstate(): void {
    this.request = null;
  },

  /** A reply that can't be read counts as a failure. One that never comes is told to nobody. */
  send(method: HttpRequest['method'], url: string, body?: string, onReply?: OnReply, onError?: OnError, headers = {}): void {
    // The query may hold passwords or tokens, and must not get into the log.
    const log = (reason: string) => reporter.error(`${url.split('?')[0]}: ${reason}`);
    let request: HttpHandle | null = null;
    const end = () => {
      if (this.request === request) this.resetstate();
    };
    const fail = (reason: string) => {
      log(reason);
      end();
      onError?.(reason);
    };
    this.request = request = services.http({
      method,
      url,
      body,
      headers: { ...(services.device.native && { 'Accept-Encoding': 'gzip,deflate' }), ...headers },
      timeout: TIMEOUT_MS,
      onDone: (status, text) => {
        if (status < 200 || status > 299) return fail(`state 4, status ${status}`);
        let reply: Json;
        try {
          reply = text ? JSON.parse(text) : {};
        } catch {
          return fail('unreadable reply');
        }
        end();
        onReply?.(reply);
      },
      onTimeout: () => {
        log('no answer');
        end();
      },
      onError: () => fail('no connection'),
    });
  },

  sendRequest(url: string, body: string, onReply?: OnReply, onError?: OnError, headers?: Record<string, string>): void {
    this.send('POST', url, body, onReply, onError, headers);
  },
  getHttpData(url: string, onReply?: OnReply, onError?: OnError): void {
    const headers = services.device.native ? { 'Access-Control-Allow-Origin': '*' } : {};
    this.send('GET', url, undefined, onReply, onError, headers);
  },
};
