import { type HttpHandle, type HttpRequest, hold } from '../../src/engine/services';
import type { Gateway } from '../gateway';
import { answer } from './http';

/**
 * A server without a network: `services.http = localHttp(new Gateway({ folder: null, level: 20 }))`. Replies come on their
 * own turn, as from a real one.
 */
export const localHttp =
  (gateway: Gateway) =>
  (request: HttpRequest): HttpHandle => {
    const done = hold();
    let open = true;
    setTimeout(() => {
      if (!open) return;
      open = false;
      try {
        const { status, body } = answer(gateway, request.url, String(request.body ?? ''));
        request.onDone(status, body);
      } finally {
        done();
      }
    });
    return {
      abort() {
        if (!open) return;
        open = false;
        done();
      },
    };
  };
