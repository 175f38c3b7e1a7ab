/*
 * Gives TypeScript tools the type of `openServer` from server.mjs.
 */
import type { ViteDevServer } from 'vite';

export function openServer(): Promise<ViteDevServer>;
