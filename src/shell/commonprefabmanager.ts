/*
 * Builds small widgets from prefabs, hangs them on a parent that the caller names and remembers
 * them until the scene is left. A request for a label goes through `label`, which records it, and
 * then gets an add button whose press opens a panel or another scene. Four labels and the tip
 * bubble exist once and are moved from parent to parent, so later calls meet the state that
 * earlier ones left. The tapping finger is loaded asynchronously, and a set of awaited nodes
 * decides whether it may still appear. When the scene goes, the manager destroys what it recorded
 * and forgets its references, so that the next scene starts empty.
 */
import { thingsOn } from '../city/clearing';
import type { commontipdialog } from '../common/commontipdialog';
import type { generalnamelabel } from '../common/generalnamelabel';
import { bestPose } from '../common/guideplaces';
import type { itemlabel } from '../common/itemlabel';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../data/activitykinds';
import { BuyType } from '../data/constants';
import { postEvent } from '../data/notification';
import { SceneSkip } from '../data/sceneskip';
import { userEvent } from '../data/userevent';
import { Component, type Node, stage } from '../engine';
import type { activitycontentbg } from '../offers/activities/hub/activitycontentbg';
import * as proto from '../proto';
import { commpanelmanager as panels } from './commpanelmanager';
import { sceneOfEdition } from './edition';
import { CommSkipScene, getSceneSkipIsOpen } from './gates';
import { getCanvas, getCurrentSceneScript, leaving, showScene } from './navigation';
import { componentAbove } from './nodes';
import type { PanelOwner } from './panelbase';
import { resmanager } from './resmanager';
import type { PrefabKey } from './resourcetables';
import { getPersistRootComponent } from './shell';
import type { simpleani } from './widgets/simpleani';

/**
 * Callers may pass a component, its node or nothing; `fatherNode` brings all of these down to a
 * node or null.
 */
type Father = Component | Node | null | undefined;
type OnBought = (count: number) => void;
/**
 * These options count when a label is made. A shared label that already exists is only given a new
 * parent, and the options of that later call are not read.
 */
interface LabelOptions {
  readonly x?: number;
  readonly y?: number;
  readonly small?: boolean;
  readonly onBought?: OnBought;
  /** Where the panel shows that makes coins. */
  readonly goldFingerOwner?: PanelOwner | null;
}

/** Seconds in which a scene has unfolded. */
const UNFOLDED = 1.2;

/**
 * A component stands for the node it sits on, and undefined becomes null, so that callers have one
 * empty case to test.
 */
const fatherNode = (father: Father): Node | null => (father instanceof Component ? father.node : (father ?? null));

/**
 * Returns the handler instead of opening the panel. The canvas is therefore looked up at the press
 * and not when the label is made.
 */
const buy = (buyType: number, itemId: number, onBought?: OnBought) => (): void => {
  panels.showCommonBuyPanel(getCanvas(), buyType, itemId, { onBought });
};
/**
 * The position of the name in `SceneSkip` is the number that the gate is asked about, so the order
 * of that list matters. If the gate says no, the scene stays as it is.
 */
const toScene = (name: (typeof SceneSkip)[number]) => (): void => {
  if (getSceneSkipIsOpen(SceneSkip.indexOf(name), true)) showScene(name, null, true);
};
/**
 * The 4 arrives as the panel's activity type, the tab is left undefined, and `activity` is the
 * page that the panel jumps to after it has been shown.
 */
const toActivity = (activity: number) => (): void => {
  panels.showMainActivityPanel(getCanvas(), 4, undefined, activity);
};

/** Scenes in which an item is won. */
const scenesOf: Record<number, (typeof SceneSkip)[number]> = {
  [proto.ITEMID_SOUL_STONE]: 'PetSamsaraScene',
  [proto.ITEMID_HONOR]: 'SchoolBattleScene',
  [proto.ITEMID_TOURNAMENT_BRIDE_SCORE]: 'BattleMarryMainScene',
  [proto.ITEMID_NIGHT_PEAK]: 'NightPeakEnterScene',
  [proto.ITEMID_DIVINE_SHOP_COIN]: 'DivinationScene',
  [proto.ITEMID_SCORE_CAVE_SPRING]: 'DarkNightBattleFieldScene',
  [proto.ITEMID_LEAGUE_SHOP_MONEY]: 'LeagueMainScene',
  [proto.ITEMID_FLY_SHOP]: 'FlyGledePlatformScene',
  [proto.ITEMID_CROSS_LADDER]: 'HighLadderScene',
};

/** Where the add button of an item's label leads; undefined for items that have none, and where they are won. */
function addAction(itemId: number, onBought?: OnBought, goldFingerOwner?: PanelOwner | null): (() => void) | undefined {
  // The table of scenes goes before the switch. The scene is compared while the label is being
  // made: the label for ITEMID_HONOR gets no action inside SchoolBattleScene, and anywhere else
  // one that leads there.
  const place = scenesOf[itemId];
  if (place) return place === stage.sceneName ? undefined : toScene(place);
  // The branches return functions, so owners such as the canvas or the current scene script are
  // fetched when the button is pressed.
  switch (itemId) {
    case proto.ITEMID_MONEY:
      return () => void panels.showGoldFingerPanel(goldFingerOwner ?? getCanvas());
    case proto.ITEMID_VIT:
      return buy(BuyType.BuyVit, itemId, onBought);
    case proto.ITEMID_MAGIC_HERB:
      return buy(BuyType.BuyMagicHerb, itemId, onBought);
    case proto.ITEMID_PRISON_CURE_BADGE:
      return buy(BuyType.BuyPrisonCureBadge, itemId, onBought);
    case proto.ITEMID_DIVINE_JADE:
      return buy(BuyType.BuyItem, itemId, onBought);
    case proto.ITEMID_SHELL_MONEY:
      return () => void panels.showCommonVipPanel(getCanvas());
    case proto.ITEMID_CHAMPIONSHIPS_PK:
      return () => void panels.showBuyTimespanel(getCanvas(), 2);
    case proto.ITEMID_LUCKY_TURNTABLE_SHOP:
      return () => CommSkipScene(getCurrentSceneScript(), 507);
    case proto.ITEMID_WISHCALL:
      return toActivity(TIME_LIMIT_ACTIVITY_TYPE.LIMIT_SHOP);
    case proto.ITEMID_SANDERS_FAN:
      return toActivity(TIME_LIMIT_ACTIVITY_TYPE.SURPRISE_MADE);
    case proto.ITEMID_TREASURE_MAP:
      return () => void panels.showTreasureAccessPanel(getCurrentSceneScript(), itemId);
  }
  // `createItemLabel` sets no callback for such an item; some creators below then set their own.
  return undefined;
}

/**
 * These are names of fields in the manager, because `shared` reads and writes `this[name]`. A new
 * shared label needs its field, its name here and its reset in `destroyAllPrefabs`.
 */
type SharedLabel = 'jademoneyLabel' | 'sectrankLabel' | 'secretTallyLabel' | 'energyLabel';

/** Makes the small widgets that many screens carry, keeps their counts right, and clears them away with the scene. */
class CommonPrefabManager {
  /**
   * Holds the labels made by `label`, the shared ones among them; that is how the shared ones come
   * to be destroyed with the scene.
   */
  allItemLabels: itemlabel[] = [];
  othersPrefabs: Component[] = [];
  /**
   * One bubble serves all tips. It is hidden between uses and made anew once it is no longer
   * valid.
   */
  commonTipDialog: commontipdialog | null = null;
  /**
   * Both jade creators use this field, so the one called first decides which style the label has
   * until the scene goes.
   */
  jademoneyLabel: itemlabel | null = null;
  sectrankLabel: itemlabel | null = null;
  secretTallyLabel: itemlabel | null = null;
  energyLabel: itemlabel | null = null;
  /** What a finger is on its way to. */
  private readonly pointedAt = new WeakSet<Node>();

  /** Null while the prefab isn't loaded. */
  instantiate<T extends Component>(key: PrefabKey, index: number, componentName: string, father: Father, x = 0, y = 0): T | null {
    // Null comes back when there is no prefab or when it lacks the named component. The position
    // is set after the parent, and without a parent the component is still returned, hanging
    // nowhere.
    const component = resmanager.instantiate(key, index)?.getComponent<T>(componentName) ?? null;
    this.fatherAddObj(father, component);
    component?.node.setPosition(x, y);
    return component;
  }
  fatherAddObj(father: Father, component: Component | null): void {
    if (component) fatherNode(father)?.addChild(component.node);
  }

  // ---- labels of resources

  private label(key: PrefabKey, itemId: number, father: Father, { x = 0, y = 0, small }: LabelOptions): itemlabel | null {
    // An itemId of 0 leaves the label without an item; the energy label is made that way. The
    // label is recorded even when it has no father, so it is still destroyed with the scene.
    const label = this.instantiate<itemlabel>(key, 0, 'itemlabel', father, x, y);
    if (!label) return null;
    if (itemId) label.setItemID(itemId);
    if (small) label.setItemSmall();
    this.allItemLabels.push(label);
    return label;
  }

  createItemLabel(itemId: number, father: Father, options: LabelOptions = {}): itemlabel | null {
    const label = this.label('itemlabel', itemId, father, options);
    // The action is worked out even if the label could not be made; the optional calls below then
    // do nothing and null is returned.
    const add = addAction(itemId, options.onBought, options.goldFingerOwner);
    if (add) label?.setBtnAddCallback(add);
    if (itemId === proto.ITEMID_MAGIC_HERB) label?.setMagicHerb();
    if (itemId === proto.ITEMID_VIT) label?.setVit();
    return label;
  }
  /** The same in the style of the city. */
  createItemLabelMainScene(itemId: number, father: Father, options: LabelOptions = {}): itemlabel | null {
    const label = this.label('itemlabelmainscene', itemId, father, options);
    // In this style money alone gets its button here, and the panel opens on the canvas:
    // `goldFingerOwner` and `onBought` are not read.
    if (itemId === proto.ITEMID_MONEY) label?.setBtnAddCallback(() => void panels.showGoldFingerPanel(getCanvas()));
    return label;
  }
  createCopperMoneyLabel(father: Father, options?: LabelOptions) {
    return this.createItemLabel(proto.ITEMID_MONEY, father, options);
  }
  createCopperMoneyLabelMainScene(father: Father, options?: LabelOptions) {
    return this.createItemLabelMainScene(proto.ITEMID_MONEY, father, options);
  }

  /** There is only one of some labels: who asks again gets it moved over. */
  private shared(name: SharedLabel, father: Father, make: () => itemlabel | null): itemlabel | null {
    // A label that was destroyed in the meantime fails the validity test and is made again. A
    // living one keeps the place and the button callback of its first request.
    const known = this[name];
    if (known?.isValid) this.fatherAddObj(father, known);
    else this[name] = make();
    // This is null if `make` found no prefab; the next request then tries again.
    return this[name];
  }
  createJadeMoneyLabel(vipOwner: PanelOwner | null, father: Father, options?: LabelOptions): itemlabel | null {
    return this.shared('jademoneyLabel', father, () => {
      const label = this.createItemLabel(proto.ITEMID_SHELL_MONEY, father, options);
      // `createItemLabel` has already set a callback that opens this panel on the canvas. This one
      // is set after it, so that the panel opens on `vipOwner`.
      label?.setBtnAddCallback(() => void panels.showCommonVipPanel(vipOwner));
      return label;
    });
  }
  createJadeMoneyLabelMainScene(vipOwner: PanelOwner | null, father: Father, options?: LabelOptions) {
    return this.shared('jademoneyLabel', father, () => {
      const label = this.createItemLabelMainScene(proto.ITEMID_SHELL_MONEY, father, options);
      label?.setBtnAddCallback(() => {
        // The scene is compared at the press, not when the label is made; in any scene but the
        // main one of this edition the press does nothing.
        if (stage.sceneName === sceneOfEdition('MainScene')) panels.showCommonVipPanel(vipOwner);
      });
      return label;
    });
  }
  createSectrankLabel(father: Father, options: LabelOptions = {}): itemlabel | null {
    return this.shared('sectrankLabel', father, () => {
      const label = this.createItemLabel(proto.ITEMID_SECTRANK, father, options);
      // `addAction` knows nothing of this item, so the purchase is attached here.
      label?.setBtnAddCallback(buy(BuyType.BuyItem, proto.ITEMID_SECTRANK, options.onBought));
      return label;
    });
  }
  createSecretTallyLabel(father: Father, options: LabelOptions = {}): itemlabel | null {
    return this.shared('secretTallyLabel', father, () => {
      const label = this.createItemLabel(proto.ITEMID_SECRET_TALLY, father, options);
      label?.setSecrtTally();
      label?.setBtnAddCallback(buy(BuyType.BuySecretTally, proto.ITEMID_SECRET_TALLY, options.onBought));
      return label;
    });
  }
  createEnergyLabel(father: Father, options: LabelOptions = {}): itemlabel | null {
    return this.shared('energyLabel', father, () => {
      // Goes straight to `label` and past `createItemLabel`: with 0 for the item there is no add
      // action to look for.
      const label = this.label('itemlabel', 0, father, options);
      if (!label) return null;
      label.setEnergy();
      label.setBtnAddVisible(false);
      label.node.setSize(250, 56);
      label.icon.node.x = -100;
      label.lblValue.setStyle({ size: 30, lineHeight: 30 });
      // Letters of that size need a higher bar.
      label.setBgSize(200, 42);
      label.resetAddPos(78);
      return label;
    });
  }

  /** Called whenever counts of items have changed. */
  refreshAllItemLabels(): void {
    // Posts one event and does not walk through `allItemLabels`.
    postEvent(userEvent.pulse);
  }

  // ---- names, tips, fingers and banners

  createGeneralNameLabel(father: Father, x = 0, y = 0): generalnamelabel | null {
    const label = this.instantiate<generalnamelabel>('generalNameLabel', 0, 'generalnamelabel', father, x, y);
    if (label) this.othersPrefabs.push(label);
    return label;
  }

  showCommonTipDialog(father: Father, x: number, y: number, content: string): commontipdialog | null {
    // The bubble is built without a position, because `standAt` places it below for new and reused
    // bubbles alike.
    if (!this.commonTipDialog?.isValid)
      this.commonTipDialog = this.instantiate<commontipdialog>('help', 1, 'commontipdialog', father);
    const bubble = this.commonTipDialog;
    if (!bubble) return null;
    const holder = fatherNode(father);
    // Without a father the bubble stays under the parent it has. With one it is moved only if it
    // hangs elsewhere.
    if (holder && bubble.node.parent !== holder) holder.addChild(bubble.node);
    // `hideCommonTipDialog` merely switches the node off, so a bubble that is used again has to be
    // switched on.
    bubble.node.active = true;
    bubble.standAt(x, y);
    bubble.setTipContent(content);
    return bubble;
  }
  hideCommonTipDialog(): void {
    if (this.commonTipDialog?.isValid) this.commonTipDialog.node.active = false;
  }

  /** A finger that taps, for a guide. */
  createClickGuide(father: Father, x = 0, y = 0, scale?: number, hideThirdPart = false): void {
    const node = fatherNode(father);
    if (!node) return;
    // Marks the node as awaiting its finger. The set holds nodes weakly, so a node that is dropped
    // before the prefab comes isn't kept alive by it.
    this.pointedAt.add(node);
    resmanager.loadPrefabAsyn('effect/scene/click', (prefab) => {
      // The entry is gone if `removeClickGuide` came first or if an earlier load has used it. Two
      // requests before the prefab arrives thus give one finger: the first callback deletes the
      // entry and goes on, the second finds none and stops.
      if (!this.pointedAt.delete(node) || !node.isValid) return;
      const marker = prefab();
      marker.name = 'click';
      node.addChild(marker);
      marker.setPosition(x, y);
      if (scale) marker.scale = scale;
      // Coordinates of 0, 0 mean that the caller leaves the place open; any others are kept as
      // given.
      if (!x && !y) {
        uncoverWords(marker, node);
        // Until then buttons and their letters may still grow.
        getPersistRootComponent()?.scheduleOnce(() => marker.isValid && node.isValid && uncoverWords(marker, node), UNFOLDED);
      }
      // Without `hideThirdPart` this is false and nothing is hidden; otherwise the last child of
      // that name is switched off before the animation starts.
      const third = hideThirdPart && marker.children.findLast((child) => child.name === 'click_03');
      if (third) third.active = false;
      marker.getComponent<simpleani>('simpleani')?.playAni('click');
    });
  }
  removeClickGuide(node: Node | null | undefined): void {
    if (!node) return;
    // Calls off a finger that is still loading; the next line takes away one that has already
    // arrived.
    this.pointedAt.delete(node);
    node.getChild('click')?.removeFromParent();
  }

  createActivityContentBg(
    father: Father,
    activityType: number,
    data: Parameters<activitycontentbg['setActivity']>[1],
  ): activitycontentbg | null {
    // The banner is entered in neither list, so `destroyAllPrefabs` leaves it alone and it is the
    // caller's to keep.
    const banner = this.instantiate<activitycontentbg>('mainactivity', 0, 'activitycontentbg', father);
    banner?.setActivity(activityType, data);
    return banner;
  }

  /** The scene goes, and with it everything that was made for it. */
  destroyAllPrefabs(): void {
    for (const made of [...this.allItemLabels, ...this.othersPrefabs, this.commonTipDialog]) made?.node.destroy();
    this.allItemLabels = [];
    this.othersPrefabs = [];
    this.commonTipDialog = null;
    // The shared labels were destroyed as members of `allItemLabels`; here only the references are
    // dropped.
    this.sectrankLabel = this.jademoneyLabel = this.energyLabel = this.secretTallyLabel = null;
  }
}

/** A finger that rests on a button leaves to be read what stands on it and beside it. */
function uncoverWords(finger: Node, button: Node): void {
  // For a button inside a panel, only the words on that panel count, since the panel covers the
  // scene.
  const panel = componentAbove(button, 'panelbase')?.node;
  // Sheets that lie over the scene will go.
  const seen = panel ? [panel] : (stage.scene?.children.filter((child) => !child.getComponent('panelbase')) ?? []);
  const words = thingsOn(seen).filter(({ isRead }) => isRead);
  // The finger may already be mirrored by an earlier pass. With a scale of 0.8 and a way of -1 it
  // stands at -0.8; the absolute value gives 0.8 again, so the second pass doesn't flip it back.
  const size = Math.abs(finger.scaleX);
  // The pose is sought in world measure, so the finger's size is multiplied by the button's own
  // scale: 0.8 on a button scaled 1.5 counts as 1.2. `toNode` then brings the place back into the
  // button's coordinates.
  const pose = bestPose(button.worldBox(), words, size * Math.abs(button.worldMatrix().a));
  const { x, y } = button.toNode(pose);
  finger.setPosition(x, y);
  finger.scaleX = size * pose.way;
  // The angle changes its sign together with the mirroring: a way of -1 and an angle of 30 give
  // -30.
  finger.angle = pose.way * pose.angle;
}

export const commonprefabmanager = new CommonPrefabManager();
// The arrow function keeps `this` bound to the manager, which `destroyAllPrefabs` needs.
leaving.add(() => commonprefabmanager.destroyAllPrefabs());
