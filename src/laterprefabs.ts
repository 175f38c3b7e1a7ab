/*
 * Maps paths to loaders for the prefabs and scenes that the log-in does without; a module is
 * fetched only when its loader is called. Importing this also hands `valanceMaker` to the art kit.
 */
import { meetValanceMaker } from './art/kit';
import { valanceMaker } from './art/kit/hanging';
import type { Files } from './resources';

meetValanceMaker(valanceMaker);

/** The looks of everything behind the log-in. */
export const laterPrefabs: Files = import.meta.glob<Awaited<ReturnType<Files[string]>>>([
  '/assets/prefabs/*/**/*.ts',
  '!/assets/prefabs/{antiaddiction,common,effect,login,notice}/**',
  '!/assets/prefabs/vip/vipitem.ts',
  '!**/*.test.ts',
]);

/** And its scenes. */
export const laterScenes: Files = import.meta.glob<Awaited<ReturnType<Files[string]>>>([
  '/assets/scenes/*.ts',
  '!/assets/scenes/{Preload,Logo,Login,SelectZone}Scene.ts',
  '!**/*.test.ts',
]);
