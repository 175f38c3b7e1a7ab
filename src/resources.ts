import { fetchFile } from './engine/fetchfile';
import type { Node } from './engine/node';
import { reporter } from './engine/report';
import { stage } from './engine/stage';

type Build = () => Node;
export type Files = Record<string, () => Promise<{ default: Build }>>;

/**
 * Adding a file is enough: a prefab is named by its path, a scene by its file. The first script names the prefabs of the way
 * in; `laterprefabs.ts` has all others and comes with the first scene behind the log-in.
 */
export const prefabs: Files = import.meta.glob<{ default: Build }>([
  '/assets/prefabs/*.ts',
  '/assets/prefabs/{antiaddiction,common,effect,login,notice}/**/*.ts',
  '/assets/prefabs/vip/vipitem.ts',
  '!**/*.test.ts',
]);
/** The same for scenes: behind the log-in lies the choice of a zone, and with it come the others. */
const scenes: Files = import.meta.glob<{ default: Build }>('/assets/scenes/{Preload,Logo,Login,SelectZone}Scene.ts');

const WAY_IN = ['PreloadScene', 'LogoScene', 'LoginScene'];
let all: Promise<unknown> | null = null;
/** From then on every prefab and every scene is known by its name. */
export function nameAllPrefabs(): Promise<unknown> {
  all ??= import('./laterprefabs').then(
    ({ laterPrefabs, laterScenes }) => {
      Object.assign(prefabs, laterPrefabs);
      Object.assign(scenes, laterScenes);
    },
    (error) => {
      all = null;
      throw error;
    },
  );
  return all;
}

/** Null when there is none of that name. */
const load = async (files: Files, path: string): Promise<Build | null> =>
  (await files[`/assets/${path}.ts`]?.())?.default ?? null;
function known(build: Build | null, path: string): Build {
  if (build) return build;
  reporter.error(`${path} is missing`);
  throw new Error(`${path} is missing`);
}

/**
 * The builder of a prefab; each call of it makes a new node. `path` as in "prefabs/common/loading". One that gets lost on the
 * way is asked for again until it comes, or `tries` times.
 */
export async function loadPrefab(path: string, tries?: number): Promise<Build> {
  const isNamed = () => `/assets/${path}.ts` in prefabs;
  const find = () => (isNamed() ? load(prefabs, path) : nameAllPrefabs().then(() => load(prefabs, path)));
  return known(await fetchFile(find, tries), path);
}

/** Paths of all prefabs that are named, as `loadPrefab` takes them. */
export const prefabPaths = (): string[] => Object.keys(prefabs).map((file) => file.slice('/assets/'.length, -'.ts'.length));

/** Whether a prefab with this path below assets/prefabs exists. */
export const hasPrefab = (path: string): boolean => `/assets/prefabs/${path}.ts` in prefabs;

/** How often a scene is asked for before the player gets back the one he came from. */
const SCENE_TRIES = 3;

/** Lets the stage find its scenes among the resources. */
export function openResources(): void {
  stage.hasScene = (name) => `/assets/scenes/${name}.ts` in scenes;
  stage.findScene = async (name) => {
    const build = () => load(scenes, `scenes/${name}`);
    const find = async () => {
      if (WAY_IN.includes(name)) return build();
      // One that is named already comes together with the names of the others.
      const early = stage.hasScene(name) ? build() : null;
      const [first] = await Promise.all([early, nameAllPrefabs()]);
      return first ?? build();
    };
    return known(await fetchFile(find, SCENE_TRIES), name);
  };
}
