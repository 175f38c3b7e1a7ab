import { getTips } from '../data/configdata';
import { type Component, type Node, reporter } from '../engine';
import { hasPrefab, loadPrefab } from '../resources';
import { tellUnloaded } from './pageupdate';
import { type PanelOwner, panelbase } from './panelbase';
import { getPersistRootComponent, outlivesScenes, shell } from './shell';
import { showToast } from './toasts';
import { hideWaiting, showWaiting } from './waiting';

/** What the panel's `show` wants to know besides its owner. */
export type ShowValues<P extends panelbase> = Parameters<P['show']> extends [unknown, ...infer Values] ? Values : never;
type Owner = PanelOwner | null | undefined;

interface Kept {
  readonly coming: Promise<Component | null>;
  panel: Component | null;
}

/** Panels by the node that keeps them and their path; one that is still loading is there already. */
const kept = new WeakMap<Node, Map<string, Kept>>();

/** A load that takes longer shows the sign of a slow request. */
const SLOW = 1;
/** How often a panel is asked for before the player is told that it can't be loaded. */
const TRIES = 4;

/**
 * Opens the panel at `path` below assets/prefabs over its owner, a scene or another panel:
 *
 *   openPanel<riddlepanel>(this, 'mainscene/riddlepanel', riddleId);
 *
 * What follows the path is handed to the panel's `show`. It is shown once however often it is asked for, kept by its
 * owner for the next time, and gone with it. One that nobody has built yet says that it isn't open.
 */
export function openPanel<P extends panelbase = panelbase>(
  owner: Owner,
  path: string,
  ...values: ShowValues<P>
): Promise<P | null> {
  return reveal<P>(owner, owner?.node, path, (panel) => {
    if (!panel.isShowing()) panel.show(owner!, ...(values as unknown as []));
  });
}

/** A panel's name, which is also its component's and its file's. */
export const nameOf = (path: string): string => path.slice(path.lastIndexOf('/') + 1);

/**
 * The same for a panel that the whole scene shares: there is one, it moves to whoever asks last, and `show` shows there
 * what it is about now.
 */
export const openShared = <P extends Component>(owner: Owner, path: string, show: (panel: P) => void): Promise<P | null> =>
  reveal(owner, sceneOf(owner?.node), path, show);
function sceneOf(node: Node | null | undefined): Node | null | undefined {
  return node?.parent ? sceneOf(node.parent) : node;
}

/** The owner's panel, if it has been opened and lives. */
export const panelOf = <P extends Component = panelbase>(owner: Owner, path: string): P | null =>
  ((owner && kept.get(owner.node)?.get(path)?.panel) ?? null) as P | null;

/** Destroys the panels that the node keeps, before it goes itself. */
export function releasePanels(keeper: Node): void {
  for (const { panel } of [...(kept.get(keeper)?.values() ?? [])]) panel?.node.destroy();
  kept.delete(keeper);
}

async function reveal<P extends Component>(
  owner: Owner,
  keeper: Node | null | undefined,
  path: string,
  show: (panel: P) => void,
): Promise<P | null> {
  if (!hasPrefab(path)) {
    showToast(getTips('temporarynotopen'));
    return null;
  }
  // A panel that has been loaded before is shown at once.
  const panel = keeper?.isValid ? (kept.get(keeper)?.get(path)?.panel ?? (await keep(keeper, path))) : null;
  if (!panel?.isValid || !owner || !awaits(owner)) return null;
  show(panel as P);
  return panel as P;
}

/** While the panel was loading its owner may have gone, or been closed. */
const awaits = (owner: PanelOwner): boolean =>
  owner.node.isValid && (!shell.ChangeScene || outlivesScenes(owner)) && !(owner instanceof panelbase && !owner.isShowing());

function keep(keeper: Node, path: string): Promise<Component | null> {
  let panels = kept.get(keeper);
  if (!panels) {
    panels = new Map();
    kept.set(keeper, panels);
    // Hidden panels aren't in the tree, so they have to be destroyed with their owner here.
    keeper.listen('destroy', () => releasePanels(keeper));
  }
  const known = panels.get(path);
  if (known) return known.coming;
  const entry: Kept = {
    panel: null,
    coming: build(path).then((panel) => {
      // Released while it was loading.
      if (!panel || kept.get(keeper) !== panels) {
        panels.delete(path);
        panel?.node.destroy();
        return null;
      }
      panel.node.listen('destroy', () => panels.delete(path));
      entry.panel = panel;
      return panel;
    }),
  };
  panels.set(path, entry);
  return entry.coming;
}

async function build(path: string): Promise<Component | null> {
  const root = getPersistRootComponent();
  let told = false;
  const tell = () => {
    told = true;
    showWaiting(true);
  };
  root?.scheduleOnce(tell, SLOW);
  try {
    const node = (await loadPrefab(`prefabs/${path}`, TRIES))();
    // Some panels don't derive from `panelbase`; they are found by the file's name.
    const panel = node.getComponent(panelbase) ?? node.getComponent(nameOf(path));
    if (!panel) throw new Error(`${path} is no panel`);
    return panel;
  } catch (error) {
    reporter.error(`${path} can't be opened:`, error);
    void tellUnloaded();
    return null;
  } finally {
    root?.unschedule(tell);
    if (told) hideWaiting();
  }
}
