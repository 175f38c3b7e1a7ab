import { LoadingResStatus, petType, SPINE_TYPE } from '../data/constants';
import { getBeautyPicUrl, getRolePicUrl } from '../data/datamanager';
import { aside, type FigureData, fetchFile, type Node, type Picture, reporter } from '../engine';
import { ATTR_CATEGORY_FIRE, ATTR_CATEGORY_WATER, ATTR_CATEGORY_WOOD, type TPKReport, type TPkUserProfile } from '../proto';
import { loadPrefab as loadFile, prefabPaths } from '../resources';
import type { Atlas } from './pictures';
import {
  type AtlasKey,
  atlasTable,
  battleIcons,
  battlePaths,
  battlePrefabs,
  bootAtlases,
  bootSkeletons,
  earlyPrefabs,
  latePrefabs,
  loginPrefabs,
  type PrefabKey,
  sharedPaths,
} from './resourcetables';
import { getPersistRootComponent } from './shell';

/** Builds a new node at every call. */
export type Prefab = () => Node;
type Entry = Prefab | readonly (Prefab | null)[];

type AtlasEntry<K extends AtlasKey> = (typeof atlasTable)[K] extends string ? Atlas : readonly Atlas[];

/** Skeletons of one kind; what was asked for the longest ago goes first. */
class SkeletonGroup {
  readonly data = new Map<string, FigureData>();
  /** Names, the latest first. */
  history: string[] = [];
  constructor(readonly capacity: number) {}

  touch(name: string): void {
    this.history = [name, ...this.history.filter((other) => other !== name)];
  }
  makeRoom(): void {
    while (this.history.length >= this.capacity) this.data.delete(this.history.pop()!);
  }
  reset(): void {
    this.history = [];
    this.data.clear();
  }
}

/** Effects without a file of their own are built from the painter's cut-outs. */
async function findPrefab(path: string, tries?: number): Promise<Prefab> {
  if (!path.startsWith('effect/') || prefabPaths().includes(`prefabs/${path}`)) return loadFile(`prefabs/${path}`, tries);
  const { effectPrefab } = await fetchFile(() => import('./effectprefab'), tries);
  return () => effectPrefab(path);
}

/** Painters of everybody and everything: the first scenes stand without them. */
const withPainters = (use: (painters: typeof import('./pictures')) => void): void =>
  void fetchFile(() => import('./pictures')).then(use);

const STAGGER = 0.12;
/** How often something is asked for that a story can do without. */
const PATIENCE = 3;
const loadAll = <T, R>(paths: T | readonly T[], load: (path: T) => Promise<R>): Promise<R | R[]> =>
  Array.isArray(paths) ? Promise.all(paths.map(load)) : load(paths as T);

/** Who comes on first, from both sides by turns. */
export function fightersOf({ vinigenerals: left, vpasgenerals: right }: TPKReport): TPkUserProfile[] {
  return Array.from({ length: Math.max(left.length, right.length) }, (_, i) => [left[i], right[i]])
    .flat()
    .filter(Boolean);
}

/** Keeps loaded resources for reuse: for the run, for a scene, or for a battle. */
class ResManager {
  readonly prefabCache = new Map<string, Entry>();
  readonly atlasCache = new Map<string, Atlas | readonly Atlas[]>();
  readonly spriteFrameCache = new Map<string, Picture>();
  readonly scenePrefabCache = new Map<string, Prefab>();
  readonly spineCache = {
    [SPINE_TYPE.PET]: new SkeletonGroup(10),
    [SPINE_TYPE.BEAUTY]: new SkeletonGroup(15),
    [SPINE_TYPE.MAINSCENE]: new SkeletonGroup(5),
    boot: new Map<string, FigureData>(),
  };
  /** Battle resources are there, so generals and beauties stay. */
  infightmode = false;
  private readonly spares = new Map<Prefab, Node>();
  /** Effects that only the running battle needs. */
  fightskill: readonly string[] = [];
  loadindex = 0;
  loadlength = 0;
  totallength = 0;

  // ---- prefabs and atlases of the whole run

  /** A prefab by its key and place in the key's list, or without a place all that is there; null while it isn't loaded. */
  getPrefabCache(key: PrefabKey | (string & {}), index: number): Prefab | null;
  getPrefabCache(key: PrefabKey | (string & {})): Entry | null;
  getPrefabCache(key: string, index = -1): Entry | null {
    const entry = this.prefabCache.get(key);
    if (!entry) {
      console.info('getPrefabCache fail', key);
      return null;
    }
    return typeof entry === 'function' || index < 0 ? entry : (entry[index] ?? null);
  }

  /** A new node of a cached prefab; null while that isn't loaded. */
  instantiate(key: PrefabKey | (string & {}), index = 0): Node | null {
    const prefab = this.getPrefabCache(key, index);
    const spare = prefab && this.spares.get(prefab);
    if (!spare) return prefab?.() ?? null;
    this.spares.delete(prefab);
    spare.removeFromParent();
    return spare;
  }
  /** One node of each of the key's prefabs; whoever asks for the first new one gets it. */
  buildAhead(key: string): Node[] {
    const prefabs = [this.getPrefabCache(key) ?? []].flat().filter((prefab) => prefab !== null);
    return prefabs.map((prefab) => {
      const node = prefab();
      this.spares.set(prefab, node);
      return node;
    });
  }

  /** Hands the prefab over as soon as it is there. */
  getPrefabCacheAsyn(
    key: PrefabKey | (string & {}),
    index: number,
    callback: (prefab: Prefab) => void,
    onFailed?: () => void,
  ): void {
    const known = this.prefabCache.has(key) && this.getPrefabCache(key, index);
    if (known) return callback(known);
    void this.fill(key, sharedPaths(key) ?? key, onFailed && 1).then(() => {
      const prefab = this.prefabCache.has(key) && this.getPrefabCache(key, index);
      if (prefab) callback(prefab);
      else onFailed?.();
    });
  }

  private async fill(key: string, paths: string | readonly string[], tries?: number): Promise<void> {
    const loaded = await loadAll(paths, (path) => findPrefab(path, tries).catch(() => null));
    if (loaded) this.prefabCache.set(key, loaded);
  }
  /** What gets lost on the way keeps nobody waiting, and comes later. */
  private async fillSoon(key: string, paths: string | readonly string[]): Promise<void> {
    await this.fill(key, paths, 1);
    if ([this.prefabCache.get(key)].flat().every(Boolean)) return;
    void this.fill(key, paths);
  }

  /** The same for atlases. */
  getAtlasCache(key: AtlasKey, index: number): Atlas | null;
  getAtlasCache<K extends AtlasKey>(key: K): AtlasEntry<K> | null;
  getAtlasCache(key: AtlasKey, index = -1): Atlas | readonly Atlas[] | null {
    const entry = this.atlasCache.get(key);
    return (!entry || 'path' in entry || index < 0 ? entry : entry[index]) ?? null;
  }
  /** A picture by its name; null while the atlas hasn't been loaded. */
  picture(atlas: AtlasKey, name: string, index = 0): Picture | null {
    return this.getAtlasCache(atlas, index)?.getSpriteFrame(name) ?? null;
  }
  getAtlasCacheAsyn(key: AtlasKey, index: number, callback: (atlas: Atlas) => void): void {
    const known = this.getAtlasCache(key, index);
    if (known) return callback(known);
    this.fillAtlases([key], () => {
      const atlas = this.getAtlasCache(key, index);
      if (atlas) callback(atlas);
    });
  }
  private fillAtlases(keys: readonly AtlasKey[], then?: () => void): void {
    withPainters(({ atlasAt }) => {
      for (const key of keys) {
        const paths: string | readonly string[] = atlasTable[key];
        this.atlasCache.set(key, typeof paths === 'string' ? atlasAt(paths) : paths.map(atlasAt));
      }
      then?.();
    });
  }

  /** The picture of a general or a beauty in a costume. */
  loadSpriteFrameAsyn(skinId: number, callback: (picture: Picture) => void): void {
    withPainters(({ skinPicture }) => callback(this.remembered(String(skinId), () => skinPicture(skinId))));
  }
  /** The sign of the channel. */
  loadSpriteFrameLogo(name: string, callback: (picture: Picture) => void): void {
    withPainters(({ pictureNamed }) => callback(this.remembered(name, () => pictureNamed(name))));
  }
  private remembered(key: string, make: () => Picture): Picture {
    const picture = this.spriteFrameCache.get(key) ?? make();
    this.spriteFrameCache.set(key, picture);
    return picture;
  }

  // ---- prefabs of the running scene

  /** The prefab, or null: then `onLoaded` tells when asking again helps. */
  loadPrefab(path: string, onLoaded?: () => void): Prefab | null {
    const known = this.scenePrefabCache.get(path);
    if (known) return known;
    this.loadPrefabAsyn(path, () => onLoaded?.());
    return null;
  }
  /** Whoever goes on without it says so with `onFailed`, and doesn't wait for long. */
  loadPrefabAsyn(path: string, callback: (prefab: Prefab) => void, onFailed?: () => void): void {
    const known = this.scenePrefabCache.get(path);
    if (known) return callback(known);
    findPrefab(path, onFailed && PATIENCE).then(
      (prefab) => {
        this.scenePrefabCache.set(path, prefab);
        callback(prefab);
      },
      (error) => {
        reporter.error(`load res [${path}] |err:`, error);
        onFailed?.();
      },
    );
  }
  /** Warms up a scene, one prefab after another. */
  loadSceneAllPrefabs(paths: readonly string[]): void {
    for (const [i, path] of paths.entries())
      getPersistRootComponent()?.scheduleOnce(() => this.loadPrefabAsyn(path, () => {}), STAGGER * (i + 1));
  }
  releaseScenePrefabs(): void {
    this.scenePrefabCache.clear();
    this.resetAllSpineCache();
  }

  // ---- skeletons

  private group(type: number): SkeletonGroup {
    return this.spineCache[type === SPINE_TYPE.PET || type === SPINE_TYPE.BEAUTY ? type : SPINE_TYPE.MAINSCENE];
  }
  getSpineValue = (name: string): string => `${name}/${name}`;

  loadSpineAsyn(type: number, name: string, onLoaded?: (data: FigureData) => void, onFailed?: () => void): void {
    const group = this.group(type);
    const own = group.data.get(name);
    if (own) group.touch(name);
    const known = own ?? this.getSpineCache(name);
    if (known) return onLoaded?.(known);
    group.makeRoom();
    void fetchFile(() => import('./pictures'), onFailed && 1)
      .then(({ figureNamed }) => figureNamed(name))
      .then(
        (data) => {
          group.touch(name);
          group.data.set(name, data);
          onLoaded?.(data);
        },
        (error) => {
          reporter.error(`loadSpineAsyn load res [${name}] |err:`, error);
          onFailed?.();
        },
      );
  }
  getSpineCache(name: string): FigureData | null {
    return this.spineCache.boot.get(name) ?? null;
  }
  getPetSpineCache(name: string): FigureData | null {
    return this.spineCache[SPINE_TYPE.PET].data.get(name) ?? null;
  }
  resetSpineCache(type: number): void {
    this.group(type).reset();
  }
  resetAllSpineCache(): void {
    if (this.infightmode) return;
    this.resetSpineCache(SPINE_TYPE.PET);
    this.resetSpineCache(SPINE_TYPE.BEAUTY);
  }

  // ---- battles

  /** Everybody who fights; `done` comes when all have loaded or failed. */
  loadFightPetAndBeautyResource(beautyIds: readonly number[], report: TPKReport, done: () => void): void {
    const beauty = (id: number): [number, string] => [SPINE_TYPE.BEAUTY, getBeautyPicUrl(id, petType.petBody)];
    const skeletons = beautyIds.map(beauty);
    for (const { igeneralid, ibeautyid } of fightersOf(report)) {
      skeletons.push([SPINE_TYPE.PET, getRolePicUrl(igeneralid, petType.petBody)]);
      if (ibeautyid) skeletons.push(beauty(ibeautyid));
    }
    if (!skeletons.length) return done();
    this.infightmode = true;
    let waiting = skeletons.length;
    const count = () => {
      if (--waiting === 0) done();
    };
    for (const [type, name] of skeletons) this.loadSpineAsyn(type, name, count, count);
  }

  /** The effects of every battle and those of this one; `progress` hears true when the last has loaded. */
  loadFightSceneResource(effectKeys: readonly string[], progress: (finished: boolean) => void): void {
    this.infightmode = true;
    this.loadindex = 0;
    this.fightskill = effectKeys;
    const keys = [...Object.keys(battlePrefabs), ...effectKeys];
    const count = () => {
      progress(++this.loadindex >= keys.length);
    };
    for (const key of keys) {
      const paths = battlePaths(key);
      if (paths) void this.fillSoon(key, paths).then(count);
      else {
        reporter.error('loadFightSceneResource error', key);
        count();
      }
    }
  }
  /** What every battle needs comes over the line while the player still makes up his mind. */
  fetchFightResource(): void {
    const paths = [...Object.keys(battlePrefabs).map((key) => battlePaths(key)!), ...battleIcons];
    aside(() => paths.forEach((path) => void loadAll(path, (each) => findPrefab(each, 1)).catch(() => {})));
  }
  releaseFightSceneResource(): void {
    this.infightmode = false;
    this.spares.clear();
    this.resetAllSpineCache();
    for (const key of [...Object.keys(battlePrefabs), ...this.fightskill]) this.prefabCache.delete(key);
  }

  getBuffResSize = (): number => battlePrefabs.buff.length;
  /** The sign of an element; none for a general whom no table knows. */
  elementPicture(category: number): Picture | null {
    return category > 0 ? this.picture('smallicon', `attribute${category}`) : null;
  }
  /** The effect of an attack whose element the other has nothing against. */
  getNatureAniName(category: number): string {
    if (category === ATTR_CATEGORY_WATER) return 'restraint_shui';
    if (category === ATTR_CATEGORY_FIRE) return 'restraint_huo';
    return category === ATTR_CATEGORY_WOOD ? 'restraint_mu' : 'restraint_posui';
  }

  // ---- loading ahead

  /** The prefabs of every scene; those of the game itself after the log-in. */
  loadBaseResouce(afterLogin = false): void {
    const prefabs = Object.entries(afterLogin ? loginPrefabs : earlyPrefabs);
    aside(() => prefabs.forEach(([key, paths]) => void this.fillSoon(key, paths)));
  }
  /** Gets ready what later scenes need. */
  loadResoucePC(status: number): void {
    aside(() => this.loadStage(status));
  }
  private loadStage(status: number): void {
    if (status === LoadingResStatus.ResStatus_1) this.fillAtlases(bootAtlases);
    if (status === LoadingResStatus.ResStatus_2)
      withPainters(({ figureNamed }) => {
        for (const name of bootSkeletons) this.spineCache.boot.set(name, figureNamed(name));
      });
    if (status === LoadingResStatus.ResStatus_3)
      for (const [key, paths] of Object.entries(latePrefabs)) void this.fillSoon(key, paths);
  }
  resetLoader(status = 0): void {
    const lengths = [bootAtlases.length, bootSkeletons.length, Object.keys(latePrefabs).length];
    this.loadindex = 0;
    this.totallength = lengths.reduce((sum, length) => sum + length, 0);
    this.loadlength = lengths[status] ?? 0;
  }
}

export const resmanager = new ResManager();
