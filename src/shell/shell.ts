import type { Node } from '../engine';
import type { persistroot } from './persistroot';

/** What a scene is given when it is entered. */
export interface SceneRecord {
  /** The caller gave data; otherwise type, result and data are those of an earlier change. */
  enable: boolean;
  /** A mode that caller and scene agree on. */
  type: number | undefined;
  /** A second value, such as a chapter or a level. */
  result: number | undefined;
  /** Whatever the scene needs to know; read it with `sceneData`. */
  data: unknown;
  /** Where the scene returns to. */
  fromscene: string | undefined;
  /** The way back leads to the given `fromscene` instead of the running scene. */
  usefromscene: boolean | undefined;
  scene: string;
  /** The scene that was left for this one. */
  leftscene: string;
  /** The player comes back, so that nothing starts that belongs to a first entry. */
  isbackscene: boolean;
}

/** What a caller may hand to `showScene`. */
export type SceneRequest = Partial<Pick<SceneRecord, 'type' | 'result' | 'data' | 'fromscene' | 'usefromscene'>>;

/** A step on the way back: what was handed over, and the scene that it led to. */
export type SceneStep = SceneRequest & { scene: string };

export const fights: readonly string[] = ['FightScene', 'MutiFightScene', 'FightPlotScene'];

/** What the whole run shares about its scenes. */
export const shell = {
  /** A scene change is under way. */
  ChangeScene: false,
  /** The player signed out meanwhile. */
  isSigningOut: false,
  SceneData: {
    enable: false,
    type: 0,
    result: 0,
    data: null,
    fromscene: 'MainScene',
    usefromscene: false,
    scene: 'LogoScene',
    leftscene: '',
    isbackscene: false,
  } as SceneRecord,
  /** The way back, the last step on top. */
  OldSceneData: [] as SceneStep[],
  /** The resources of the prologue's fight are there already. */
  FirstFightLoaded: false,
  /** Lives above all scenes, from the logo on. */
  PersistRootNode: null as Node | null,
};

export const getPersistRootComponent = (): persistroot | null =>
  shell.PersistRootNode?.getComponent<persistroot>('persistroot') ?? null;

/** What is told on the persistent root concerns the whole game, whatever scene comes or goes below. */
export const outlivesScenes = (owner: { readonly node: Node } | null): boolean => owner?.node === shell.PersistRootNode;

/** The data that the running scene was entered with, or null. */
export const sceneData = <T extends object | number | string>(): T | null =>
  shell.SceneData.enable ? ((shell.SceneData.data as T | null | undefined) ?? null) : null;
