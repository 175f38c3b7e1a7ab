/*
 * Exercises changes of scene, messages drawn over a scene, and the path from preloading to log-in,
 * on simulated time that the tests push forward themselves. A test asks for something through the
 * shell's functions, lets driver.run or hand-made frames pass, then reads the result from stage,
 * shell, toasts or waiting. These objects are shared by the whole module, so the common setup
 * rebuilds the root and puts the player in MainScene without a way back. Loading is steered by
 * replacing the stage's hooks, and start() replaces the HTTP service as well. What a test changes
 * beyond that setup it has to put back itself.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { getTips, loadAllTables } from '../data/configdata';
import { mirror } from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../data/notification';
import { setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { type HttpRequest, input, Label, Node, nodeAt, reporter, services, stage } from '../engine';
import { driver } from '../engine/driver';
import { create, TPKReportSchema } from '../proto';
import { openResources } from '../resources';
import { introfilm } from './introfilm';
import { backScene, showScene } from './navigation';
import { persistroot } from './persistroot';
import { resmanager } from './resmanager';
import { scenebase } from './scenebase';
import { getPersistRootComponent, sceneData, shell } from './shell';
import { showToast, toasts } from './toasts';
import { createWaitProgress, hideWaiting, showWaiting, waiting, waitprogress } from './waiting';

class alphascene extends scenebase {}
class betascene extends scenebase {}
class gammascene extends scenebase {}

/**
 * Factories, so a load gets a fresh node tree. GhostScene must stay absent: tests use that name
 * for a load that fails.
 */
const scenes: Record<string, () => Node> = {
  MainScene: () => new Node('Canvas').with(alphascene),
  BagScene: () => new Node('Canvas').with(betascene),
  ShopScene: () => new Node('Canvas').with(gammascene),
  FightScene: () => new Node('Canvas').with(alphascene),
};
/** Seconds that each scene takes to load; a scene that isn't there can't be loaded. */
const slow: Record<string, Promise<void>> = {};

/**
 * Lays a new persistent root, so nothing left hanging on the previous one, such as a loading
 * picture, reaches the next test. The three children are handed to persistroot as fields as well
 * as being attached, and scenebg starts inactive because it is the cover that a change of scene
 * turns on.
 */
function layRoot(): void {
  const [scenebg, leftcloud, rightcloud] = ['scenebg', 'leftcloud', 'rightcloud'].map((name) => new Node(name));
  scenebg.active = false;
  const root = new Node('root').addChild(scenebg).addChild(leftcloud).addChild(rightcloud);
  shell.PersistRootNode = root.with(persistroot, { scenebg, leftcloud, rightcloud });
  stage.keep(root);
}
/**
 * Looked up at the time of the call, since the root is replaced before each test.
 */
const cover = () => shell.PersistRootNode!.getChild('scenebg')!;

beforeEach(async () => {
  vi.restoreAllMocks();
  // Has to follow restoreAllMocks, which would otherwise undo this spy at once.
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  await loadAllTables();
  stage.reset();
  openResources();
  stage.hasScene = () => true;
  // Set after reset and openResources because those bring their own findScene; start() relies on
  // that to find PreloadScene, which is not in the table above.
  stage.findScene = async (name) => {
    // A scene without an entry in slow awaits undefined and goes on at once; one with an entry
    // hangs until the test resolves its promise.
    await slow[name];
    if (!scenes[name]) throw new Error(`no ${name}`);
    return scenes[name];
  };
  // A change left unfinished by an earlier test would make the next showScene be ignored, and an
  // old trail would give backScene somewhere to go.
  Object.assign(shell, { ChangeScene: false, OldSceneData: [] });
  Object.assign(shell.SceneData, { scene: 'MainScene', enable: false });
  layRoot();
  resmanager.loadBaseResouce();
  resmanager.getPrefabCacheAsyn('loading', 0, () => {});
  // Loaded directly and not through showScene, so no entry lands in OldSceneData.
  await stage.loadScene('MainScene');
  await driver.run(0.1);
});

describe('from scene to scene', () => {
  test('the way back is remembered, also when the player goes there by himself', async () => {
    showScene('BagScene', { type: 3, data: { tab: 2 } });
    // A change takes about one second in all, so 1.2 lets it finish before the next request, which
    // would otherwise be dropped.
    await driver.run(1.2);
    expect(stage.sceneName).toBe('BagScene');
    expect(sceneData<{ tab: number }>()?.tab).toBe(2);
    showScene('ShopScene');
    await driver.run(1.2);
    expect(shell.OldSceneData.map(({ fromscene }) => fromscene)).toEqual(['MainScene', 'BagScene']);
    // ShopScene was given nothing, so the tab of BagScene must not show through.
    expect(sceneData()).toBeNull();

    backScene();
    await driver.run(1.2);
    expect(stage.sceneName).toBe('BagScene');
    // The type 3 comes from the first showScene of this test: going back restores what the scene
    // was opened with and marks it with isbackscene.
    expect(shell.SceneData).toMatchObject({ enable: true, type: 3, isbackscene: true });
    showScene('MainScene');
    await driver.run(1.2);
    expect(shell.OldSceneData).toEqual([]);
    // With the trail empty, going back leaves the player in MainScene.
    backScene();
    await driver.run(1.2);
    expect(stage.sceneName).toBe('MainScene');
  });

  test('a scene is never given back what another one was given', async () => {
    showScene('BagScene', { type: 2, data: { indeguideid: 6 } });
    await driver.run(1.2);
    showScene('ShopScene', { type: 3 }, true);
    await driver.run(1.2);
    showScene('BagScene', { data: { gotoequip: true } });
    await driver.run(1.2);
    backScene();
    await driver.run(1.2);
    // BagScene has been given two different payloads by now; enable being false shows that neither
    // turns up in ShopScene on the way back.
    expect([stage.sceneName, shell.SceneData.enable]).toEqual(['ShopScene', false]);
  });

  test('in the city every way ends, and the next one begins there', async () => {
    // The third step empties the trail, and the fourth puts one entry on it. Without that emptying
    // the trail would hold four entries, and going back would leave three instead of none.
    for (const name of ['BagScene', 'ShopScene', 'MainScene', 'ShopScene']) {
      showScene(name);
      await driver.run(1.2);
    }
    backScene();
    await driver.run(1.2);
    expect([stage.sceneName, shell.OldSceneData]).toEqual(['MainScene', []]);
  });

  test('one change at a time; the screen is dark half a second later and clear again after one', async () => {
    showScene('BagScene');
    showScene('ShopScene');
    await driver.run(0.45);
    // At 0.45 seconds the old scene still stands under an almost opaque cover. The swap falls
    // between this check and the next at 0.6, and ShopScene, asked for during the change, is
    // ignored.
    expect([stage.sceneName, cover().opacity > 200]).toEqual(['MainScene', true]);
    await driver.run(0.15);
    expect([stage.sceneName, shell.ChangeScene]).toEqual(['BagScene', false]);
    await driver.run(0.6);
    expect(cover().active).toBe(false);
  });

  test('a scene that cannot be loaded gives the player back the one he came from, awake and with its way back', async () => {
    showScene('BagScene');
    await driver.run(1.2);
    // hasScene says yes to any name here, so the change starts and fails in findScene, when the
    // screen is already going dark.
    showScene('GhostScene', { data: 1 });
    await driver.run(1.5);
    expect(stage.sceneName).toBe('BagScene');
    expect(cover().active).toBe(false);
    expect(stage.scene!.opacity).toBe(255);
    // The old scene was put to sleep for the change, so it must be fully visible and take touches
    // again.
    expect(stage.scene!.getComponent(betascene)!.isBlocking()).toBe(false);
    expect(toasts.ToastError?.parent).toBe(stage.scene);
    // Landing in MainScene proves that the failed attempt left no entry for BagScene on the trail;
    // otherwise this would lead back to BagScene.
    backScene();
    await driver.run(1.2);
    expect(stage.sceneName).toBe('MainScene');
  });

  test('a fight that is over isn’t shown anew when what follows cannot be loaded: the player stands in the city', async () => {
    showScene('BagScene');
    await driver.run(1.2);
    // Puts the player in the fight by hand, with shell and stage agreeing on the scene but without
    // the battle start that showScene would bring.
    Object.assign(shell.SceneData, { scene: 'FightScene' });
    await stage.loadScene('FightScene');
    showScene('GhostScene', { data: 1 });
    await driver.run(1.5);
    // Both records of the current scene must name the city, and the entry made on the way to
    // BagScene is gone too.
    expect([stage.sceneName, shell.SceneData.scene, shell.OldSceneData]).toEqual(['MainScene', 'MainScene', []]);
    expect([cover().active, stage.scene!.opacity]).toEqual([false, 255]);
  });

  test('where nothing has been built yet, the player is told so and stays', async () => {
    // Now the name is refused before any change begins, unlike a failing load. That is why 0.1
    // seconds is enough and the trail stays untouched.
    stage.hasScene = (name) => name in scenes;
    showScene('GhostScene', { data: 1 });
    await driver.run(0.1);
    expect(toasts.ToastError?.getComponentInChildren(Label)?.text).toBe(getTips('temporarynotopen'));
    expect([stage.sceneName, shell.ChangeScene, shell.OldSceneData]).toEqual(['MainScene', false, []]);
  });

  test('a scene that takes its time shows the loading picture until it is there', async () => {
    let arrive = () => {};
    // The executor runs immediately, so arrive is already the real resolver when showScene is
    // called.
    slow.ShopScene = new Promise((resolve) => (arrive = resolve));
    showScene('ShopScene');
    // Sixty frames of 1/30 make two seconds of game time. Waiting for setImmediate after each
    // frame lets settled promises run their callbacks, while the load itself stays pending.
    for (let i = 0; i < 60; i++) {
      stage.frame(1 / 30);
      await new Promise((resolve) => setImmediate(resolve));
    }
    const picture = () => shell.PersistRootNode!.getChild('loading');
    expect([stage.sceneName, picture()?.active]).toEqual(['MainScene', true]);
    arrive();
    await driver.run(0.7);
    expect([stage.sceneName, picture()?.active, cover().active]).toEqual(['ShopScene', false, false]);
    delete slow.ShopScene;
  });

  test.each([
    ['scene', 0],
    ['resources', 2.5],
    ['resources on a very slow line', 40],
  ])('a battle whose %s take their time begins once both are there, and touches are free', async (_, seconds) => {
    let arrive = () => {};
    setUserDb('pkReport', create(TPKReportSchema));
    vi.spyOn(resmanager, 'loadFightSceneResource').mockImplementation((_keys, done) => {
      // Scheduled on the persistent root because timers of the old scene stop with the change, and
      // done would then never be called.
      getPersistRootComponent()!.scheduleOnce(() => done(true), seconds);
    });
    slow.FightScene = new Promise((resolve) => (arrive = resolve));
    const begun: string[] = [];
    const begin = () => begun.push(stage.sceneName);
    // The array serves both as the record and as the key of the registration, so the removal below
    // must pass the same one.
    registeNotificationCenter(userEvent.startfight, begin, begun);
    showScene('FightScene');
    for (let i = 0; i < 90; i++) {
      stage.frame(1 / 30);
      await new Promise((resolve) => setImmediate(resolve));
    }
    const picture = () => shell.PersistRootNode!.getChild('loading');
    expect([begun, picture()?.active]).toEqual([[], true]);
    arrive();
    // The allowance grows with the delay of the resources: 2, 4.5 and 42 seconds for the three
    // cases.
    await driver.run(2 + seconds);
    expect([begun, picture()?.active]).toEqual([['FightScene'], false]);
    expect(shell.PersistRootNode!.getChild('blocknode')!.active).toBe(false);
    removeNotificationCenterEvent(userEvent.startfight, begin, begun);
    delete slow.FightScene;
  });

  test('a scene whose pictures are painted late does not stay behind the loading picture', async () => {
    let painted = () => {};
    // Each call makes a new promise and overwrites painted, so painted() settles just the latest
    // one.
    const ready = () => new Promise<void>((resolve) => (painted = resolve));
    stage.screen = { follow: () => {}, draw: () => {}, ready, rehearse: ready };
    showScene('ShopScene');
    for (let i = 0; i < 60; i++) {
      stage.frame(1 / 30);
      await new Promise((resolve) => setImmediate(resolve));
    }
    // Nor does a touch go through it, to what nobody sees.
    const touched = () => nodeAt({ x: 0, y: 0 })?.name;
    expect(touched()).toBe('blocknode');
    // Removed before painted() so that no later step can ask this screen for another promise,
    // which nobody would resolve.
    stage.screen = null;
    painted();
    await driver.run(0.7);
    expect(stage.sceneName).toBe('ShopScene');
    expect(shell.PersistRootNode!.getChild('loading')?.active).toBe(false);
    expect(touched()).not.toBe('blocknode');
  });

  test('a second online stays a second while a fight is hurried along', async () => {
    Object.assign(mirror, { isEnterGame: true, myonlinetime: 0 });
    getPersistRootComponent()!.requireCountOnlineTime();
    // Five seconds at triple speed and three at normal speed must count as 5 + 3 = 8; counting
    // scaled time would give 15 + 3 = 18.
    stage.timeScale = 3;
    await driver.run(5);
    stage.timeScale = 1;
    await driver.run(3);
    // Put back before the check, so a failing expectation does not leave the flag set for later
    // tests.
    mirror.isEnterGame = false;
    expect(mirror.myonlinetime).toBe(8);
  });

  test('the old scene hears of the change and none of its own timers run on', async () => {
    const heard: unknown[] = [];
    const listen = ({ data }: { data: unknown }) => heard.push(data);
    registeNotificationCenter(userEvent.changescene, listen, heard);
    let ticks = 0;
    stage.scene!.getComponent(alphascene)!.schedule(() => ticks++, 0.1);
    showScene('BagScene');
    await driver.run(0.45);
    // In 0.45 seconds a timer of 0.1 would have fired about four times. Zero means it stops when
    // the change begins, not when the old scene is taken away.
    expect([heard, ticks]).toEqual([[{ sceneName: 'BagScene' }], 0]);
    removeNotificationCenterEvent(userEvent.changescene, listen, heard);
  });
});

describe('messages over the scene', () => {
  test('there is one line: a new text takes its place and starts anew', async () => {
    showToast('一');
    await driver.run(0.5);
    const node = toasts.ToastError!;
    showToast('十一个字的一行话要宽些');
    // The same node is reused with its fade back at 0, and its width follows the text: 11 letters
    // of 22 plus 160 make 402.
    expect([toasts.ToastError, node.opacity, node.width]).toEqual([node, 0, 11 * 22 + 160]);
    await driver.run(1.25);
    expect(node.opacity).toBe(255);
    await driver.run(1.4);
    expect(node.opacity).toBe(0);
  });

  test('a line waits for letters that nobody has needed before', async () => {
    // Collects the resolvers of font loads, so the test decides when the letters arrive. The text
    // below should not share its letters with other tests, or there may be nothing to wait for.
    const coming: (() => void)[] = [];
    vi.stubGlobal('document', { fonts: new Set() });
    vi.stubGlobal(
      'FontFace',
      class {
        load = () => new Promise<void>((resolve) => coming.push(resolve));
      },
    );
    showToast('谁也没说过');
    await vi.waitFor(() => expect(coming.length).toBeGreaterThan(0), 10_000);
    await driver.run(1);
    // Without the wait for letters the line would be visible by now; its fade must not start
    // before they are there.
    expect(toasts.ToastError!.opacity).toBe(0);
    for (const arrive of coming) arrive();
    await driver.run(0.5);
    expect(toasts.ToastError!.opacity).toBe(255);
    vi.unstubAllGlobals();
  });

  const shown = () => waiting.Waiting?.parent === shell.PersistRootNode;
  const atOnce = () => showWaiting(true);
  const soon = () => showWaiting();
  // Numbers are seconds to let pass, functions are calls to make. In the second case 1.3 seconds
  // have passed since the first request but 0.8 since the last, so the sign stays away: a new
  // request restarts the wait.
  test.each<[string, readonly (number | (() => void))[], boolean]>([
    ['not at all for a quick answer', [soon, 0.8, hideWaiting, 0.5], false],
    ['not yet a second after the first of two requests', [soon, 0.5, soon, 0.8], false],
    ['a second after the last of two requests', [soon, 0.5, soon, 1.1], true],
    ['at once when asked to', [atOnce], true],
    ['no longer than ten seconds', [atOnce, 10.1], false],
  ])('the sign of a slow request shows %s', async (_when, steps, expected) => {
    for (const step of steps) {
      if (typeof step === 'number') await driver.run(step);
      else step();
    }
    expect(shown()).toBe(expected);
    // The waiting sign is shared state, and a pending or visible one would reach into the next
    // case.
    hideWaiting();
  });

  test.each([
    ['just before', -0.01],
    ['during', 0.3],
    ['just after', 0.6],
  ])('what concerns the whole game is read and answered when it comes %s a change of scene', async (_, moment) => {
    const answer = vi.fn();
    const tell = () => getPersistRootComponent()!.tell('新戏单到了', answer);
    const change = () => showScene('BagScene');
    // A negative moment puts the message first and the change 0.01 seconds later. At 0.3 the
    // screen is still darkening; at 0.6 the new scene is in place but the cover is still clearing.
    const [first, second] = moment < 0 ? [tell, change] : [change, tell];
    first();
    await driver.run(Math.abs(moment));
    second();
    await driver.run(2);
    expect(driver.node('yesnocommonpanel')?.text).toContain('新戏单到了');
    driver.tap('okbtn');
    await driver.run(0.5);
    // One tap answers exactly once and takes away both the panel and the layer behind it.
    expect([answer.mock.calls.length, driver.node('yesnocommonpanel'), driver.node('blacklayer')]).toEqual([1, null, null]);
  });

  test('the progress sign is one for the scene', async () => {
    const nodes: Node[] = [];
    createWaitProgress((node) => nodes.push(node));
    await driver.run(0);
    createWaitProgress((node) => nodes.push(node));
    expect(nodes[0]).toBe(nodes[1]);
    const progress = nodes[0].getComponent(waitprogress)!;
    progress.setPercent(0.456);
    expect(progress.lblProgress.text).toBe('46%');
    // Values above 1 are held at 1, so the label cannot pass 100%; 0.456 above is rounded to 46%.
    progress.setPercent(1.5);
    expect([progress.getPercent(), progress.lblProgress.text]).toEqual([1, '100%']);
  });
});

describe('the start of the game', () => {
  /** Answers of the platform server, one after the other; the last stays. */
  async function start(answers: ((request: HttpRequest) => void)[], seconds: number, isFirst = false): Promise<HttpRequest[]> {
    const asked: HttpRequest[] = [];
    stage.reset();
    // The start has to build its own root; a leftover one would hide a failure to do so.
    shell.PersistRootNode = null;
    if (isFirst) services.storage.remove('playedcg');
    else services.storage.set('playedcg', 'true');
    services.http = (request) => {
      asked.push(request);
      // The request is counted before the lookup, so the first gets index 0. With four answers, a
      // fifth request would again get index 3. Callbacks run before the abort handle is returned.
      answers[Math.min(asked.length, answers.length) - 1](request);
      return { abort: () => {} };
    };
    openResources();
    const { findScene } = stage;
    // Stands in the simple MainScene node for the log-in, and leaves the other names to the
    // stage's own lookup.
    stage.findScene = async (name) => (name === 'LoginScene' ? scenes.MainScene : findScene(name));
    await stage.loadScene('PreloadScene');
    await driver.run(seconds);
    return asked;
  }
  const addresses = JSON.stringify({ checkEnv: 1, webGateServer: 'http://a/game', webPlatform: 'http://a/platform' });

  test.each(['http', 'https'])('takes the addresses it is given, by %s like the page, and reaches the log-in', async (scheme) => {
    // Registered before the stub is set, so the global is put back even when an expectation fails.
    onTestFinished(() => void vi.unstubAllGlobals());
    vi.stubGlobal('location', { protocol: `${scheme}:` });
    const [request] = await start([({ onDone }) => onDone(200, addresses)], 4);
    expect(request.body).toBe('{"clientVersion":"1349","platformId":"0"}');
    // The server's answer says http in both cases; the scheme is taken from the page, while host
    // and path stay.
    expect([evnconf.gameurl, evnconf.platformurl]).toEqual([`${scheme}://a/game`, `${scheme}://a/platform`]);
    expect(stage.sceneName).toBe('LoginScene');
    expect(getPersistRootComponent()?.isValid).toBe(true);
    expect(shell.OldSceneData).toEqual([]);
  });

  test('shows a film the first time, which two quick taps end, however late they are heard', async () => {
    await start([({ onDone }) => onDone(200, addresses)], 4, true);
    const tap = (time: number) => {
      for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 0, 0, 0, time);
    };
    tap(5000);
    // 600 after the first tap is too late to count as a pair. The tap at 6199 comes 599 after this
    // one and ends the film, although a whole second of game time passes between them: the events'
    // own times decide.
    tap(5600);
    await driver.run(1);
    expect(stage.sceneName).toBe('LogoScene');
    tap(6199);
    await driver.run(1);
    expect(stage.sceneName).toBe('LoginScene');
  });

  test('whoever still has to turn his phone misses nothing of the film', async () => {
    onTestFinished(() => void (stage.awaitsTurn = false));
    stage.awaitsTurn = true;
    // Six seconds would be enough to reach the log-in, but the film is held at its beginning and
    // is not yet marked as seen.
    await start([({ onDone }) => onDone(200, addresses)], 6, true);
    // One who gives up here sees it another time.
    expect([stage.sceneName, services.storage.get('playedcg')]).toEqual(['LogoScene', null]);
    const seconds: number[] = [];
    for (const isUpright of [false, true, false]) {
      stage.awaitsTurn = isUpright;
      await driver.run(2);
      seconds.push(Math.round(stage.scene!.getComponentInChildren(introfilm)!.currentTime));
    }
    // Two seconds play, two are held, two play on from where the film stopped. The earlier six
    // seconds of waiting count for nothing.
    expect(seconds).toEqual([2, 2, 4]);
  });

  test('gets on once the server is well again, whatever it answered before', async () => {
    const asked = await start(
      [
        ({ onDone }) => onDone(500, ''),
        ({ onTimeout }) => onTimeout?.(),
        ({ onError }) => onError?.(),
        ({ onDone }) => onDone(200, '<html>not for you</html>'),
      ],
      7,
    );
    // Three failures are each followed by another request. The fourth answer has status 200, so
    // asking ends there although its body is no JSON, and gameurl holds an address that did not
    // come from the answer.
    expect(asked).toHaveLength(4);
    expect(stage.sceneName).toBe('LoginScene');
    expect(evnconf.gameurl).toMatch(/\/sorp\/GateServer$/);
  });
});
