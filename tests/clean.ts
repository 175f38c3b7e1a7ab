import { afterAll, vi } from 'vitest';
import { configDb } from '../src/data/configdata';
import { shared } from '../src/data/constants';
import { evnconf } from '../src/data/evnconf';
import { setPlatformToken } from '../src/data/mirror/platform';
import { mirror } from '../src/data/mirror/session';
import { setTimeDiff } from '../src/data/mirror/time';
import { removeNotificationCenterEvent } from '../src/data/notification';
import { userEvent } from '../src/data/userevent';
import { DESIGN, services, stage } from '../src/engine';
import { antiaddictionmanager } from '../src/login/antiaddictionmanager';
import { nameAllPrefabs } from '../src/resources';
import { clearGameCache } from '../src/shell/gamecache';
import { audiomanager } from '../src/shell/music';
import { sdkhelper } from '../src/shell/sdkhelper';
import { shell } from '../src/shell/shell';

/** Test files share their worker. Each finds an empty device, and leaves nothing that listens, answers or waits. */

/** What the program knows for as long as it runs. */
const lasting = [services, services.device, audiomanager, sdkhelper, evnconf, shared, antiaddictionmanager];
const bare = lasting.map((record) => ({ ...record }));
const [unset, entrance] = structuredClone([mirror, shell]);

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

afterAll(async () => {
  // A module that is still being fetched when its file ends is lost for all others.
  await vi.dynamicImportSettled();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  stage.reset();
  for (const name of Object.values(userEvent)) removeNotificationCenterEvent(name);
  stage.resize(DESIGN.width, DESIGN.height);
  for (const [i, record] of lasting.entries()) Object.assign(record, bare[i]);
  for (const key of Object.keys(configDb)) Reflect.deleteProperty(configDb, key);
  setTimeDiff(0);
  setPlatformToken('');
  // The last test may have ended on its way to another scene, or with a way back.
  Object.assign(shell, entrance);
  clearGameCache();
  Object.assign(mirror, unset);
});
