import { aside, track } from '../engine';

type Exchange = typeof import('./exchange');

/** How requests are written and replies read: null until it has been loaded. */
export const protocol = { exchange: null as Exchange | null };

/**
 * Loads all messages with what their replies do. That is a good part of the program, and nobody needs it before he signs
 * in: the log-in scene asks for it once it stands, and at the latest the first request does.
 */
export async function openProtocol(): Promise<void> {
  protocol.exchange ??= await aside(() => track(import('./exchange')));
}
