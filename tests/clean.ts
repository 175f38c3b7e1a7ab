import { afterAll, vi } from 'vitest';
import { configDb } from '../src/data/configdata';
import { mirror } from '../src/data/mirror/session';
import { setTimeDiff } from '../src/data/mirror/time';
import { DESIGN, reporter, services, stage } from '../src/engine';
import { nameAllPrefabs } from '../src/resources';
import { audiomanager } from '../src/shell/music';
import { shell } from '../src/shell/shell';

/** Test files share their worker. Each finds an empty device, and leaves nothing that listens, answers or waits. */

const { error } = reporter;
const bare = { ...services, device: { ...services.device } };
const unset = structuredClone(mirror);
const quiet = { ...audiomanager };

const texts = new Map<string, string>();
const files = new Map<string, Uint8Array>();
services.storage = {
  get: (key) => texts.get(key) ?? null,
  set: (key, value) => void texts.set(key, value),
  remove: (key) => void texts.delete(key),
};
services.files = {
  root: '/',
  read: async (path) => files.get(path) ?? null,
  write: async (path, data) => Boolean(files.set(path, data)),
  remove: async (path) => void files.delete(path),
};

// Tests begin anywhere in the game.
await nameAllPrefabs();

afterAll(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  stage.reset();
  stage.resize(DESIGN.width, DESIGN.height);
  reporter.error = error;
  Object.assign(services, bare);
  Object.assign(mirror, structuredClone(unset));
  Object.assign(audiomanager, quiet);
  for (const key of Object.keys(configDb)) Reflect.deleteProperty(configDb, key);
  setTimeDiff(0);
  shell.FirstFightLoaded = false;
  // The last test may have ended on its way to another scene.
  shell.ChangeScene = false;
});
