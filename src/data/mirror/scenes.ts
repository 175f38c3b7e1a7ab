import { call, delay, sequence, stage } from '../../engine';
import { getCommConfInt, getTips } from '../configdata';
import { SECOND_SCENE_DEFAULT_POS } from '../constants';
import { evnconf } from '../evnconf';
import { SceneSkip } from '../sceneskip';
import { screens } from '../screens';
import { getPlatformID } from './platform';
import { getCurrentLv } from './profile';

const scenes = { name: '', secondPos: SECOND_SCENE_DEFAULT_POS, scenegccount: 0 };

/** The scene's own component, in lower case. */
export const getSceneName = (): string => scenes.name;
export function setSceneName(name: string): void {
  scenes.name = name;
}

export const getSceneByID = (skipId: number): string => SceneSkip[skipId] ?? '';

/** Where the second city map is scrolled to. */
export const getSecondScenePos = (): number => scenes.secondPos;
export function setSecondScenePos(position: number): void {
  scenes.secondPos = position;
}

/** Whether the player has the level that the common configuration asks for under `key`. */
export function levelEnoughToEnter(key: string, tellWhy = false): boolean {
  const needed = getCommConfInt(key);
  if (getCurrentLv() >= needed) return true;
  if (tellWhy) screens.showToast(getTips('limitlvopen', needed));
  return false;
}

// Memory

const SCENES_BETWEEN_COLLECTIONS = 5;
const FIRST_IOS_PLATFORM = 5000;
/** Gigabytes. */
const SMALL_MEMORY = 2;
const busyScenes = ['mainscene', 'pvemainscene', 'fightscene'];

/** Called after each scene that goes: clears up now and then, never under a scene that must run smoothly. */
export function gc(): void {
  const smallDevice = getPlatformID() > FIRST_IOS_PLATFORM && !(Number(evnconf.deviceinfo) >= SMALL_MEMORY);
  if (smallDevice) return collectSoon(collect);
  if (++scenes.scenegccount < SCENES_BETWEEN_COLLECTIONS) return;
  collectSoon(() => {
    if (!busyScenes.includes(scenes.name)) collect();
  });
}

/** On a node that outlives the scenes. */
const collectSoon = (task: () => void): void => void stage.persistent[0]?.runAction(sequence(delay(2), call(task)));

function collect(): void {
  scenes.scenegccount = 0;
  // Only some machines let a program ask for this.
  globalThis.gc?.();
}
