/** The way of a request to the server and back into the player's data; `protocol.ts` loads it. */
export * from './envelope';
export * from './parseprotocol';
