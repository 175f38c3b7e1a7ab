import { AFTERNOON } from '../gateway/doors/client';
import { localHttp } from '../gateway/doors/local';
import { Gateway } from '../gateway/gateway';
import type { Settings } from '../gateway/settings';
import { getItemCount, getServerTime, setTimeDiff } from '../src/data/datamanager';
import { Node, services, stage } from '../src/engine';
import { driver, topmost } from '../src/engine/driver';
import { openResources, prefabs } from '../src/resources';
import { getCurrentSceneScript, showScene } from '../src/shell/navigation';
import { openPanel } from '../src/shell/openpanel';
import { scenebase } from '../src/shell/scenebase';
import { shell } from '../src/shell/shell';
import { enterGame } from '../src/workshop/visitor';
import { watched } from './agreement';

/** Seconds in which a panel has come or gone, and a reply has been shown. */
const SOON = 0.5;
const TOASTS = ['toastItem', 'getawardtips', 'bufftoastitem'];

/** A scene with nothing on it. */
async function enterHall(): Promise<void> {
  const { findScene } = stage;
  stage.findScene = async () => () => new Node('Canvas').setSize(1280, 720).with(scenebase);
  await stage.loadScene('Hall');
  stage.findScene = findScene;
}

/**
 * The whole game in Node with a server of its own: `const game = await play({ level: 20 }); await game.go('MainScene')`,
 * or `await game.open('mainscene/riddlepanel')` for a panel alone; then the driver's verbs. `play({}, PlainServer)` plays at
 * somebody else's server.
 */
export async function play(settings: Partial<Settings> = {}, Server = Gateway) {
  const gateway = new Server({ folder: null, nick: '阿试', date: AFTERNOON, ...settings });
  gateway.seed = 1;
  // Time passes only when a test says so.
  const now = gateway.now();
  gateway.now = services.now = () => now;
  const line = localHttp(gateway);
  // Somebody else's server leaves out what no client reads.
  services.http = Server === Gateway ? watched(gateway, line) : line;
  stage.reset();
  // Accounts have the same numbers in every test: the device remembers nothing of the last one's.
  services.storage.remove('localuserdata');
  // The last test may have ended on its way to another scene.
  shell.ChangeScene = false;
  openResources();
  await enterGame();
  const later = (seconds: number): void => {
    gateway.wait(seconds);
    setTimeDiff(getServerTime() - Math.floor(services.now()) + seconds);
  };
  return {
    ...driver,
    gateway,
    /** Changes the scene as a button would, and waits for the curtain. */
    async go(scene: string, data?: Parameters<typeof showScene>[1]) {
      showScene(scene, data);
      await driver.run(2);
    },
    /** Time passes, for the server and on the player's own clock. */
    later,
    /** Moves the time on until the player's clock shows this moment; it is then a second ahead of the server's. */
    ahead(moment: number): void {
      later(moment - getServerTime() - 1);
      setTimeDiff(moment - Math.floor(services.now()));
    },
    /** Makes the player's generals so strong that they win their fights. */
    empower(): void {
      const { mallgeneral } = gateway.everyone(1)[0].login;
      for (const { stpkattr } of Object.values(mallgeneral)) Object.assign(stpkattr!, { ihp: 1e8, iattack: 1e7 });
    },
    /** Opens a panel over the scene, with whatever its `show` wants to know. */
    async open(path: string, ...values: unknown[]) {
      if (!stage.scene) await enterHall();
      const panel = await openPanel(getCurrentSceneScript(), path, ...values);
      if (!panel) throw new Error(`${path} did not open`);
      await driver.run(SOON);
      return panel;
    },
    /** Taps a button. With `await`, time passes until the tap has had its effect. */
    tap(name: string, place?: number): PromiseLike<void> {
      driver.tap(name, place);
      // biome-ignore lint/suspicious/noThenProperty: the clock only runs for those who wait
      return { then: (done, failed) => driver.run(SOON).then(done, failed) };
    },
    /** Whatever the game asks the server meanwhile gets lost, without a sign. */
    async offline(meanwhile: () => PromiseLike<void>): Promise<void> {
      const { http } = services;
      services.http = ({ onTimeout }) => {
        onTimeout?.();
        return { abort() {} };
      };
      await meanwhile();
      services.http = http;
    },
    /** The server does what it is asked for, but its answers get lost. */
    async deaf(meanwhile: () => PromiseLike<void>): Promise<void> {
      const { http } = services;
      services.http = (request) => line({ ...request, onDone: () => request.onTimeout?.() });
      await meanwhile();
      services.http = http;
    },
    /** Answers come only when all this has been tapped. */
    async slow(meanwhile: () => PromiseLike<void>): Promise<void> {
      const { http } = services;
      let arrive = () => {};
      services.http = (request) => {
        arrive = () => http(request);
        return { abort() {} };
      };
      await meanwhile();
      services.http = http;
      arrive();
      await driver.run(2);
    },
    /** Loading the prefab at this path fails every time, until the returned function is called. */
    lose(path: string): () => void {
      const file = `/assets/prefabs/${path}.ts`;
      const known = prefabs[file];
      prefabs[file] = () => Promise.reject(new Error(`${path} is lost`));
      return () => void (prefabs[file] = known);
    },
    /** What the short messages on the screen say. */
    toast: (): string => TOASTS.flatMap((name) => driver.node(name)?.text ?? []).join(' '),
    /** Whether a button has a red point. */
    hasDot: (name: string): boolean => topmost(name)?.getChild('redpoint')?.active ?? false,
    item: (id: number): number => getItemCount(id),
  };
}
