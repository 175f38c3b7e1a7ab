import { type HttpHandle, type HttpRequest, hold } from '../engine/services';

/** Sends a request; exactly one of its callbacks comes, or none after `abort`. */
export function sendHttp(request: HttpRequest): HttpHandle {
  const { method, url, headers = {}, body, timeout = 0, onDone, onTimeout, onError } = request;
  const xhr = new XMLHttpRequest();
  const done = hold();
  let open = true;
  const settle = (tell?: () => void) => {
    if (!open) return;
    open = false;
    // The answer's work is under way before the wait for it ends.
    try {
      tell?.();
    } finally {
      done();
    }
  };
  xhr.onload = () => settle(() => onDone(xhr.status, xhr.responseText));
  xhr.ontimeout = () => settle(onTimeout ?? onError);
  xhr.onerror = () => settle(onError);
  try {
    xhr.open(method, url);
    xhr.timeout = timeout;
    // Browsers ask for compressed replies by themselves, and let nobody else do it.
    for (const [name, value] of Object.entries(headers)) if (name !== 'Accept-Encoding') xhr.setRequestHeader(name, value);
    xhr.send(body as XMLHttpRequestBodyInit | undefined);
  } catch {
    // A malformed address fails like one that can't be reached: later, never inside the call.
    setTimeout(() => settle(onError));
  }
  return {
    abort() {
      settle();
      xhr.abort();
    },
  };
}
