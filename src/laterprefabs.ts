import type { Files } from './resources';

/** The looks of everything behind the log-in. */
export const laterPrefabs: Files = import.meta.glob<Awaited<ReturnType<Files[string]>>>([
  '/assets/prefabs/*/**/*.ts',
  '!/assets/prefabs/{antiaddiction,common,effect,login,notice,vip}/**',
  '!**/*.test.ts',
]);
