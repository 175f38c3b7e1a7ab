import { getTips } from '../data/configdata';
import { FightType } from '../data/constants';
import * as countdownmanager from '../data/countdownmanager';
import { getSceneName, ownGenerals } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { DESIGN, LEAST_HEIGHT, type Node, scaleAtRest, services, stage } from '../engine';
import { getProtoTransManager } from '../net/prototransmanager';
import { sceneOfEdition } from './edition';
import { audiomanager } from './music';
import { tellUnloaded } from './pageupdate';
import type { PanelOwner } from './panelbase';
import type { scenebase } from './scenebase';
import { fights, getPersistRootComponent, type SceneRecord, type SceneRequest, type SceneStep, shell } from './shell';
import { showToast, toasts } from './toasts';

/** Half of every scene change: the screen is dark then. */
const CHANGE_TIME = 0.5;
/** They bring their own curtain. */
const withoutFade = ['LoginScene', ...fights];

// ---- what runs now

/** The scene itself, as an owner of panels that need nothing of its script. */
export const getCanvas = (): PanelOwner | null => stage.scene && { node: stage.scene };

/** The component of the running scene; panels are opened on it. */
export const getCurrentSceneScript = (): scenebase | null => stage.scene?.getComponent<scenebase>(getSceneName()) ?? null;

function sceneFadeOut(done?: () => void): void {
  getPersistRootComponent()?.sceneFadeOut(done);
}
function sceneFadeIn(instant = false): void {
  getPersistRootComponent()?.sceneFadeIn(instant);
}

/** How the visible area differs from the one that the screens are drawn for. */
export function getFitViewInfo() {
  const [width, height] = [stage.size.width / DESIGN.width, stage.size.height / DESIGN.height];
  const isneedfit = Math.abs(width - height) > 0.01;
  return {
    isneedfit,
    fitscale: isneedfit ? Math.min(width, height) : 1,
    otherfitscale: isneedfit ? Math.max(width, height) : 1,
    aspectratiodesign: DESIGN.width / DESIGN.height,
    aspectrateoreal: stage.size.width / stage.size.height,
  };
}

/** A panel's title stands out so far above its frame. */
const TITLE = 32;
/** Room between a panel and the screen's edges, above and below together. */
const AIR = 8;
/** What it needs at its sides, for its cross. */
const CROSS = 30;
const LARGEST = 1.3;

/** Scale and height at which a panel fills a small screen; one that covers every screen keeps its size. */
export function placeOnSmallScreen(panel: Node, owner: Node): { scale: number; y: number } {
  if (!panel.height || panel.height > DESIGN.height) return { scale: 1, y: 0 };
  const { width, height } = stage.size;
  let above = 1;
  for (let at: Node | null = owner; at; at = at.parent) above *= scaleAtRest(at);
  const { x, y } = owner.toWorld({ x: 0, y: 0 });
  const room = width / 2 - Math.max(stage.margin, CROSS + Math.abs(x + panel.x * above));
  const scale = Math.min(LARGEST, (height - AIR) / (panel.height + TITLE), (room * 2) / panel.width);
  return { scale: scale / above, y: (-y - (TITLE / 2) * scale) / above };
}

/** How much larger people speak where a small screen shows all of its height, as in battles: their words would be the smallest of all. */
export function speechScale(): number {
  const { width, height } = stage.size;
  return stage.isSmall ? Math.min(height / LEAST_HEIGHT, width / DESIGN.width) : 1;
}

// ---- from scene to scene

/** Called whenever a scene is left, once everybody has heard of the change: takes away what was made for it. */
export const leaving = new Set<() => void>();

function otherFight(request: SceneRequest | null | undefined): boolean {
  if (services.storage.get('mutifight') !== 'true') return false;
  const kind = (request?.data as { fighttype?: number } | null | undefined)?.fighttype;
  return kind !== FightType.PvpNight && kind !== FightType.PvpChampionships;
}

/** The scene that stands in for the one asked for; null when the player can't go there. */
function substitute(name: string, request: SceneRequest | null | undefined): string | null {
  const target = sceneOfEdition(name);
  if (target === 'FightScene' && otherFight(request)) return 'MutiFightScene';
  if (target === 'PetMainScene' && !ownGenerals().length) {
    showToast(getTips('nopet'));
    return null;
  }
  if (!stage.hasScene(target)) {
    showToast(getTips('temporarynotopen'));
    return null;
  }
  return target;
}

/** Whether the change leaves a step on the way back. In the city every way ends, by whichever road one has come home. */
function keepsWay(target: string): boolean {
  const { OldSceneData: way } = shell;
  if (target === sceneOfEdition('MainScene')) way.length = 0;
  if (way.at(-1)?.fromscene === target) {
    way.pop();
    return false;
  }
  return target !== stage.sceneName && target !== sceneOfEdition('MainScene');
}

function fillSceneData(target: string, request: SceneRequest | null | undefined, isBack: boolean): void {
  const record = shell.SceneData;
  record.enable = Boolean(request);
  if (request) {
    const { type, result, data, fromscene, usefromscene } = request;
    Object.assign(record, { type, result, data, fromscene, usefromscene });
  }
  record.scene = target;
  record.leftscene = stage.sceneName;
  record.isbackscene = isBack;
}

/** Nothing of the old scene goes on while the curtain falls. */
function stopScene(target: string): void {
  const script = getCurrentSceneScript();
  if (!script) return;
  countdownmanager.reset();
  script.unscheduleAll();
  script.node.stopAllActions();
  script.beginBlock();
  const root = getPersistRootComponent();
  if (root) {
    root.unscheduleAll();
    if (target === 'PveMainScene') root.playCloudAniIn();
    if (fights.includes(target) && !shell.FirstFightLoaded) root.doFightLoading();
  }
  getProtoTransManager()?.clearTask();
}

/** Leads the player to another scene. While a change is under way, another one is not heard. */
export function showScene(name: string, request?: SceneRequest | null, noPush = false, isBack = false): void {
  if (!name || shell.ChangeScene) return;
  const target = substitute(name, request);
  if (!target) return;
  const before = { scene: stage.sceneName, record: { ...shell.SceneData }, way: shell.OldSceneData.slice() };
  const pushes = keepsWay(target) && !noPush;
  shell.ChangeScene = true;
  if (pushes) {
    const fromscene = (request?.usefromscene && request.fromscene) || shell.SceneData.scene;
    shell.OldSceneData.push({ ...request, fromscene, scene: target });
  }
  fillSceneData(target, request, isBack);
  stopScene(target);
  postEvent(userEvent.changescene, { sceneName: target });
  toasts.ToastError?.removeFromParent();
  if (toasts.powerCtrl?.isValid) toasts.powerCtrl.node.removeFromParent();
  for (const clear of leaving) clear();

  const fades = !withoutFade.includes(target);
  // While the screen darkens, nobody sees how the new scene is painted; on a phone, fights have another fineness.
  if (fades && !fights.includes(stage.sceneName)) void stage.rehearse(target, true);
  else void stage.findScene(target).catch(() => {});
  const old = stage.scene;
  if (fades)
    sceneFadeOut(() => {
      if (old?.isValid) old.opacity = 0;
    });
  const open = () => {
    const loaded = enter(target, before);
    shell.ChangeScene = false;
    if (shell.isSigningOut) return logoutGame();
    void loaded.then(() => {
      if (!shell.ChangeScene) sceneFadeIn(!fades);
    });
  };
  const root = getPersistRootComponent();
  if (root) root.scheduleOnce(open, CHANGE_TIME);
  else open();
}

/** A curtain that stays down longer than this tells that something is loading; clouds do so before they open. */
const SLOW = { curtain: 1.2, clouds: 0.6 };
/** Opens the scene. One that can't be loaded gives the player back the one he came from, or the city after a fight. */
async function enter(target: string, before: { scene: string; record: SceneRecord; way: SceneStep[] }): Promise<void> {
  const root = getPersistRootComponent();
  const patience = target === 'PveMainScene' ? SLOW.clouds : SLOW.curtain;
  const [time, now] = [stage.time, services.now()];
  const look = () => {
    // Long frames count for less than they take.
    if (Math.max(stage.time - time, services.now() - now) < patience) return;
    root?.unschedule(look);
    root?.doCommLoading();
  };
  // The logo scene looks like a loading picture and needs no second one.
  if (before.scene !== 'LogoScene') root?.schedule(look);
  const entered = await stage.loadScene(target);
  root?.unschedule(look);
  // The scene was entered, or another change has begun meanwhile: nothing has to be undone.
  if (entered || shell.ChangeScene || shell.SceneData.scene !== target) return;
  // A fight that is over can't be shown anew.
  const isOver = fights.includes(before.scene);
  const back = isOver ? sceneOfEdition('MainScene') : before.scene;
  Object.assign(shell.SceneData, before.record, isOver && { enable: false, scene: back });
  shell.OldSceneData = isOver ? [] : before.way;
  root?.abandonLoading();
  await stage.loadScene(back);
  void tellUnloaded();
}

/** Returns along the way that led here. */
export function backScene(keepData = false): void {
  if (shell.ChangeScene) return;
  const taken = shell.OldSceneData.pop();
  const target = taken?.fromscene || 'MainScene';
  // Only a scene that was entered with data of its own gets them again.
  const last = shell.OldSceneData.at(-1);
  const next = keepData ? taken : last?.scene === target ? last : null;
  // Lessons are for whoever is sent there, not for who comes back.
  if (!keepData && next?.data && typeof next.data === 'object')
    Object.assign(next.data, { indeguideid: undefined, wakeguide: undefined });
  showScene(target, next, true, true);
}

/** Back to the log-in, which signs the channel's account out; from a change of scene as soon as that has ended. */
export function logoutGame(): void {
  shell.isSigningOut = shell.ChangeScene;
  if (shell.isSigningOut) return;
  audiomanager.stopMusic();
  showScene('LoginScene', { type: 1 }, true);
}
