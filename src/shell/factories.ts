/*
 * Builds what scenes have in common from prefabs that `resmanager` holds. Cells, heads and red
 * dots are made anew at each call and hung below the parent that the caller names. The marquee and
 * the honour banner hang below the persistent root node instead; they are kept in `made` and
 * reused for as long as they are valid. Award panels go through `commpanelmanager`, after packets
 * have been opened into their contents.
 */
import type { achievetip } from '../career/achievetip';
import type { worldrunhorse } from '../city/worldrunhorse';
import type { item } from '../common/item';
import type { playerhead } from '../common/playerhead';
import { getCommConf, getTips } from '../data/configdata';
import { gainsOf } from '../data/datamanager';
import { GXMusic } from '../data/gxmusic';
import { aside, Component, call, delay, type Node, sequence, stage } from '../engine';
import { COMMCONF_ZONE_MSG_OPEN_MAP, type TCommAward } from '../proto';
import { commpanelmanager } from './commpanelmanager';
import { isPast } from './gates';
import { audiomanager } from './music';
import { getCanvas, getCurrentSceneScript, getFitViewInfo } from './navigation';
import { resmanager } from './resmanager';
import { shell } from './shell';

/** Things that every scene puts on the screen: cells, heads, red dots, the marquee, honour banners, award panels. */

const made = {
  Achievetipitem: null as achievetip | null,
  Worldrunhorse: null as worldrunhorse | null,
};

/** On a phone its full size would cover a third of the screen. */
const SMALL_BANNER = 0.85;

type Parent = Component | Node | null | undefined;
const nodeOf = (parent: Parent): Node | null => (parent instanceof Component ? parent.node : (parent ?? null));

// ---- cells, heads and marks

function createCell<T extends item | playerhead>(index: number, name: string, parent: Parent, x: number, y: number): T {
  const node = resmanager.instantiate('item', index);
  // Throws where the other factories here return null or do nothing: callers get a cell without a
  // null check, so the item prefabs must be loaded before.
  const cell = node?.getComponent<T>(name);
  if (!node || !cell) throw new Error(`the ${name} cell is not loaded yet`);
  // Without a parent the cell is still returned, and the caller has to add it somewhere.
  nodeOf(parent)?.addChild(node);
  node.setPosition(x, y);
  cell.setLongEnable(false);
  cell.setBgVisible(false);
  return cell;
}
export const createItemIcon = (parent?: Parent, x = 0, y = 0): item => createCell<item>(0, 'item', parent, x, y);
export const createPlayerHead = (parent?: Parent, x = 0, y = 0): playerhead =>
  createCell<playerhead>(1, 'playerhead', parent, x, y);

/** A red dot; without an x it sits in the upper right corner. */
export function createRedPoint(node: Node | null | undefined, x = 0, y = 0, big = false): Node | null {
  const dot = node && resmanager.instantiate('redpoint', big ? 1 : 0);
  if (!node || !dot) return null;
  node.addChild(dot);
  // An x of 0 counts as not given, and y is then ignored as well. For a button 100 wide with its
  // anchor at 0.5 and a dot 30 wide, the corner's x is 100 * 0.5 - 30 / 3 = 40.
  if (x) return dot.setPosition(x, y);
  return dot.setPosition(node.width * (1 - node.anchorX) - dot.width / 3, node.height * (1 - node.anchorY) - dot.height / 3);
}
export const createPlusSign = createRedPoint;

// ---- marquee and honours

/** Puts the marquee up; it runs once the player has come far enough in the campaign. */
export function createRunHorseNode(show = false): void {
  // May be called repeatedly: a valid marquee is reused. When the prefab is not at hand yet, the
  // call ends early and the load's callback repeats it with the same `show`.
  const root = shell.PersistRootNode;
  if (!root) return;
  if (!made.Worldrunhorse?.isValid) {
    // Loaded aside, so that no scene's curtain waits for the news.
    const prefab = aside(() => resmanager.loadPrefab('common/worldrunhorse', () => createRunHorseNode(show)));
    const node = prefab?.();
    made.Worldrunhorse = node?.getComponent<worldrunhorse>('worldrunhorse') ?? null;
    if (!node || !made.Worldrunhorse) return;
    root.addChild(node, 10001);
  }
  const marquee = made.Worldrunhorse;
  // Hidden first, so that each early return below leaves it hidden, also when it was running
  // before.
  marquee.node.active = false;
  // The setting must have exactly two parts: "3:5" means chapter 3, level 5. A lone "3" leaves
  // `level` undefined and "3:5:1" fills `rest`; both keep the marquee hidden.
  const [chapter, level, ...rest] = getCommConf(COMMCONF_ZONE_MSG_OPEN_MAP).split(':').map(Number);
  if (!show || level === undefined || rest.length || !isPast(chapter, level)) return;
  marquee.node.active = true;
  marquee.showRunhorse();
}
export function hideRunHorseNode(): void {
  if (made.Worldrunhorse?.isValid) made.Worldrunhorse.node.active = false;
}

/**
 * Looks at the whole chain of parents, so a banner below a hidden node does not count as shown.
 */
export const isHonorShown = (): boolean => made.Achievetipitem?.node.activeInHierarchy ?? false;

/** An achievement comes down from the upper edge. */
function showHonorAction(honorId: number): void {
  audiomanager.playSound(GXMusic.Achieve, false, 1);
  const root = shell.PersistRootNode;
  // One banner serves for successive honours; a new one is made only when the old one is gone.
  if (!made.Achievetipitem?.isValid) {
    const node = resmanager.instantiate('toast', 4);
    made.Achievetipitem = node?.getComponent<achievetip>('achievetip') ?? null;
    if (!node || !root) return;
    root.addChild(node, 998);
  }
  const { Achievetipitem: banner } = made;
  if (!banner) return;
  // Scale and position are set anew at each showing, since the banner is reused and the stage's
  // size may differ by then.
  banner.node.scale = getFitViewInfo().fitscale * (stage.isSmall ? SMALL_BANNER : 1);
  banner.node.setPosition(0, stage.size.height / 2);
  banner.show(honorId);
}

/** Several achievements, one after another. */
export function createHonorCompleteActive(honorIds: readonly number[]): void {
  if (!honorIds.length) return;
  // The pause stands before each honour but the first: three ids start at 0, 5.5 and 11.
  const steps = honorIds.flatMap((id, i) => [...(i ? [delay(5.5)] : []), call(() => showHonorAction(id))]);
  shell.PersistRootNode?.runAction(sequence(...steps, delay(1)));
}

// ---- awards

export const makeCommAward = (id: number, count: number, target = id): TCommAward => ({
  $typeName: 'Google.SORP.TCommAward',
  iawardid: id,
  iawardnums: count,
  itargetid: target,
});

/** Packets give what is in them; nothing that counts 0. */
const expand = (awards: readonly TCommAward[]): TCommAward[] =>
  awards
    .flatMap(({ iawardid, iawardnums }) => gainsOf(iawardid, iawardnums))
    .filter(({ num }) => num > 0)
    .map(({ id, num }) => makeCommAward(id, num));

/**
 * Returns undefined and opens nothing when no award is left after expanding; `onClose` is then not
 * called here, so a caller must not rely on it to go on.
 */
export function showCommAwardPanel(awards: readonly TCommAward[] | null, onClose?: () => void) {
  const shown = expand(awards ?? []);
  if (!shown.length) return undefined;
  const title = getTips('congratulationsacquire');
  return commpanelmanager.showDialAwardPanel(getCurrentSceneScript(), shown, { title, unmerged: true, onClose });
}
/**
 * Opens even with an empty list, since the text alone may be worth showing.
 */
export const showCommAwardWithTipsPanel = (tips: string, awards: readonly TCommAward[] | null) =>
  commpanelmanager.showAwardWithTipsPanel(getCurrentSceneScript(), tips, expand(awards ?? []));

/** Shows what an item is. */
export const CommOnItemClick = (item: number): void => void commpanelmanager.showCommonItemInfoPanel(getCanvas(), item);
