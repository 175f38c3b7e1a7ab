import { getTips } from '../data/configdata';
import { SceneSkip } from '../data/sceneskip';
import { CommSkipSceneByName, getSceneSkipIsOpen, showErrorToast, showScene } from '../shell/commonutils';
import type { PanelOwner } from '../shell/panelbase';
import type { SceneRequest } from '../shell/shell';

/** Ways out of the city. Where nothing has been built yet, the player is told so instead of being sent there. */

const scenes = new Set(Object.keys(import.meta.glob('/assets/scenes/*.ts')).map((file) => file.split(/[/.]/).at(-2)));

export const isSceneBuilt = (scene: string): boolean => scenes.has(scene);

function leave(scene: string, go: () => void): void {
  if (isSceneBuilt(scene)) go();
  else showErrorToast(getTips('temporarynotopen'));
}

export const goTo = (scene: string, request?: SceneRequest | null, noPush = false): void =>
  leave(scene, () => showScene(scene, request, noPush));

/** Through the feature's own gate, which tells why it is closed. Some features are part of another `place`. */
export function goToGated(
  owner: PanelOwner,
  scene: (typeof SceneSkip)[number],
  request?: SceneRequest | null,
  place: string = scene,
): void {
  if (getSceneSkipIsOpen(SceneSkip.indexOf(scene), true, request))
    leave(place, () => CommSkipSceneByName(owner, scene, true, request));
}
