/*
 * Plays the update of an installed game from the first check to the restart, against a file server
 * that is only a table of texts. Before each test the stage, the writable folder, the stored
 * search paths and the messages are set back, since the services live on from one test to the
 * next. A test then spoils the table or the device, lets the game's clock run, and looks at what
 * was fetched, written and announced. The last two tables try version order and digest by
 * themselves.
 */
import { createHash } from 'node:crypto';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { loadAllTables } from '../data/configdata';
import { type BusEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Node, reporter, services, stage } from '../engine';
import { driver } from '../engine/driver';
import { transport } from './assetsmanager';
import { type HotUpdateMessage, hotupdatemanager, searchPaths } from './hotupdatemanager';
import { md5 } from './md5';
import { persistroot } from './persistroot';
import { shell } from './shell';

const bytes = (text: string) => new TextEncoder().encode(text);
/**
 * Reckoned by Node, not by the game's own `md5`, so that the two can be held against each other.
 */
const digest = (text: string) => createHash('md5').update(text).digest('hex');

/**
 * A manifest as the server and the package hold it: each path with the digest of its text.
 */
const release = (version: string, files: Record<string, string>) => ({
  version,
  packageUrl: 'https://files.test/game',
  remoteManifestUrl: 'https://files.test/project.manifest',
  searchPaths: ['src'],
  assets: Object.fromEntries(Object.entries(files).map(([path, text]) => [path, { md5: digest(text) }])),
});
const old = release('1.0.9', { 'a.js': 'a', 'b.js': 'b' });
/**
 * Against `old`, `a.js` is the same, `b.js` has changed and `c/d.js` is new, so two files are to
 * be fetched. As plain text 1.0.10 would sort before 1.0.9.
 */
const fresh = release('1.0.10', { 'a.js': 'a', 'b.js': 'B!', 'c/d.js': 'd' });

const messages: HotUpdateMessage[] = [];
const restart = vi.fn();
/** What the file server has: texts, or a failure. */
let served: Record<string, string | Error>;
/**
 * Paths in the order in which they were asked for, failed requests included.
 */
let fetched: string[];

const hear = ({ data }: BusEvent<HotUpdateMessage>) => void messages.push(data);
const last = () => messages.at(-1);

beforeEach(async () => {
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  await loadAllTables();
  stage.reset();
  const [scenebg, leftcloud, rightcloud] = ['scenebg', 'leftcloud', 'rightcloud'].map((name) => new Node(name));
  // The manager schedules its time limit on this component, so the root has to stand on the stage
  // before an update begins.
  shell.PersistRootNode = new Node('root').with(persistroot, { scenebg, leftcloud, rightcloud });
  stage.keep(shell.PersistRootNode);
  messages.length = 0;
  restart.mockClear();
  removeNotificationCenterEvent(userEvent.hotupdatemsg);
  registeNotificationCenter(userEvent.hotupdatemsg, hear);
  Object.assign(services.device, { native: true, os: 'iOS', restart });
  services.files.root = '/data/7/';
  // What an earlier test has downloaded would pass for an installed file here.
  for (const file of ['project.manifest', 'b.js', 'c/d.js']) await services.files.remove(`/data/7/sorp/${file}`);
  await services.files.write('shipped.manifest', bytes(JSON.stringify(old)));
  searchPaths.paths = ['/app'];
  services.storage.remove('HotUpdateSearchPaths');
  fetched = [];
  served = { 'project.manifest': JSON.stringify(fresh), 'game/b.js': 'B!', 'game/c/d.js': 'd' };
  transport.get = async (url) => {
    const path = url.replace('https://files.test/', '');
    fetched.push(path);
    const file = served[path];
    // A path that isn't in the table fails like a missing file, and an `Error` in the table is
    // thrown as it is.
    if (typeof file !== 'string') throw file ?? new Error(`${path}: status 404`);
    return bytes(file);
  };
});

/**
 * `initManager` returns before the work is done; the rest happens while the driver runs.
 */
async function update(seconds = 0.5): Promise<void> {
  hotupdatemanager.initManager('shipped.manifest');
  await driver.run(seconds);
}

test('fetches only what has changed, puts it first and starts anew', async () => {
  await update();
  expect(fetched.sort()).toEqual(['game/b.js', 'game/c/d.js', 'project.manifest']);
  expect(new TextDecoder().decode((await services.files.read('/data/7/sorp/b.js'))!)).toBe('B!');
  expect(restart).toHaveBeenCalledOnce();
  expect(searchPaths.paths).toEqual(['/data/7/sorp', '/data/7/sorp/src', '/app']);
  // The next start finds the folder where the system has moved it to.
  expect(services.storage.get('HotUpdateSearchPaths')).toContain('__BASE_DIR__sorp');
  // Another root stands for a moved folder: `__BASE_DIR__sorp` has to become `/data/8/sorp`.
  services.files.root = '/data/8/';
  searchPaths.restore();
  expect(searchPaths.paths[0]).toBe('/data/8/sorp');
  expect(messages.every(({ isUpdate }) => isUpdate)).toBe(true);
});

test('a damaged file is thrown away and fetched once more', async () => {
  served['game/b.js'] = 'B?';
  const { get } = transport;
  transport.get = (url) => {
    // One request for `b.js` has already had its damaged answer by then, so the second one gets
    // the right text.
    if (fetched.filter((path) => path === 'game/b.js').length === 1) served['game/b.js'] = 'B!';
    return get(url);
  };
  await update();
  expect(fetched.filter((path) => path === 'game/b.js')).toHaveLength(2);
  expect(fetched.filter((path) => path === 'game/c/d.js')).toHaveLength(1);
  expect(restart).toHaveBeenCalledOnce();
});

test('a broken update leaves the files of the one before as they are', async () => {
  // Left by an earlier update. `B!` arrives whole this time, yet mustn't replace it while `c/d.js`
  // stays damaged.
  await services.files.write('/data/7/sorp/b.js', bytes('b'));
  served['game/c/d.js'] = 'damaged';
  await update();
  expect(last()?.isUpdate).toBe(false);
  expect(new TextDecoder().decode((await services.files.read('/data/7/sorp/b.js'))!)).toBe('b');
});

describe('the game starts with what is installed', () => {
  // The number counts requests. A file that stays damaged takes four: the list, both files, and
  // `b.js` once more.
  test.each<[string, () => void, number]>([
    ['when a file stays damaged', () => (served['game/b.js'] = 'B?'), 4],
    ['when nothing is newer', () => (served['project.manifest'] = JSON.stringify({ ...fresh, version: '1.0.9' })), 1],
    ['when the newest list is gone', () => delete served['project.manifest'], 1],
    ['when the newest list is no list', () => (served['project.manifest'] = '<html>'), 1],
    [
      'when a list would write outside its folder',
      () => (served['project.manifest'] = JSON.stringify(release('2.0', { '../../boot.js': 'x' }))),
      1,
    ],
    [
      'when the files would come over an open line',
      () => (served['project.manifest'] = JSON.stringify({ ...fresh, packageUrl: 'http://files.test/game' })),
      1,
    ],
    ['in a browser', () => Object.assign(services.device, { native: false }), 0],
  ])('%s', async (_when, spoil, requests) => {
    spoil();
    await update();
    expect(last()?.isUpdate).toBe(false);
    expect(fetched).toHaveLength(requests);
    expect(restart).not.toHaveBeenCalled();
    expect(await services.files.read('/data/7/sorp/b.js')).toBeNull();
  });

  test('when nobody answers within twenty seconds; a later answer changes nothing', async () => {
    let answer = (_bytes: Uint8Array) => {};
    // The promise stays open until the test itself calls `answer`.
    transport.get = () => new Promise((resolve) => (answer = resolve));
    // One second before the limit the player still waits; two seconds later, at 21, he has been
    // let go.
    await update(19);
    expect(last()?.isUpdate).toBe(true);
    await driver.run(2);
    expect(last()?.isUpdate).toBe(false);
    const heard = messages.length;
    answer(bytes(JSON.stringify(fresh)));
    await driver.run(0.5);
    expect(messages).toHaveLength(heard);
  });
});

// Parts compare as numbers, and a part that is missing counts as 0.
test.each([
  ['1.0.9', '1.0.10', true],
  ['1.0', '1.0.1', true],
  ['1.0.1', '1.0', false],
  ['2.0.0', '1.9.9', false],
  ['1.0', '1.0', false],
])('from %s to %s is an update: %s', (local, remote, expected) => {
  expect(hotupdatemanager.versionCompareHandle(local, remote) < 0).toBe(expected);
});

// Lengths around the 64-byte block of MD5: 55 bytes still leave room for the padding and the
// length, 56 need a second block, and 64 fill one exactly. The last text has three bytes to a
// character, 300 in all.
test.each(['', 'a', 'x'.repeat(55), 'x'.repeat(56), 'x'.repeat(64), '灯'.repeat(100)])('digest of %s', (text) => {
  expect(md5(bytes(text))).toBe(digest(text));
});
