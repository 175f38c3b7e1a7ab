/*
 * Shows one door of the court in one of two states, which setItem chooses by whether the player's
 * data holds the id. A resident gets her lit figure, level marks and gift button; otherwise the
 * id, 0 or below, is turned into a place in the queue of beauties to come, and her shadow appears.
 * Both states share a single figure, which showFigure moves between the two host nodes. What
 * setItem leaves in bGet and in the visibility of togetnode later decides what a tap does.
 */
import { darkHouse, doorSheet, houseFront, namePlate, paperLantern } from '../../art/doors';
import { getAllTaskCF, getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import {
  checkNewBeautyDatingEvent,
  getBeautyCharacter,
  getBeautyCharmActivityTodayBeautyID,
  getBeautyDb,
  getBeautyName,
  getNextBeautyId,
  reachAllPeopleRushRankLevelLimit,
} from '../../data/datamanager';
import { ClipPlayer, Component, fadeTo, type Label, type Node, repeat, type Sprite, sequence } from '../../engine';
import { TASK_TYPE_CONFIDANTE, type TBeautyDb } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCurrentSceneScript } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { showToast } from '../../shell/toasts';
import type { beauty } from '../beauty';
import type { beautygiftgivepanel } from '../gifts/beautygiftgivepanel';
import type { charmgauge } from './charmgauge';
import { pictureOf } from './costumes';
import { getNextBeautyCfg } from './nextbeauty';

export interface HouseEntry {
  /** A resident; 0 is the next beauty to move in, -1 the one after her. */
  readonly beautyid: number;
  readonly callback: (beauty: number) => void;
}

const GIFTS = 'beauty/beautygiftgivepanel';
const GIFTS_AT = { x: 10, y: 3 };
/** Confidante tasks of this category count how often their kind must be done. */
const DAILY = 314;
/** She doesn't come for tasks, but for a tune. */
const FLUTIST = 30006;
const FIGURE = { y: 20, owned: 0.7, awaited: 0.5, dark: '#14140F' };
const DIM = 64;
const NAMES = { owned: '#5a2721', unknown: '#36332b' };

/** A little house: her lamp is lit, or a shadow tells who may move in. */
export class beautyhouseitem extends Component {
  index = 0;
  beautyid = 0;
  bGet = false;
  callback: HouseEntry['callback'] | null = null;
  /**
   * The one figure of this cell, or null while there is none; its node hangs under beautynode or
   * graynode.
   */
  beautyicon: beauty | null = null;

  front!: Sprite;
  sheet!: Sprite;
  nameicon!: Sprite;
  lblName!: Label;
  nextTips!: Label;
  tipslab!: Label;
  tipslab2!: Label;
  progress!: Sprite[];
  lightbg!: Node;
  lantern!: Node;
  lanterns!: Sprite[];
  /** Where she stands, and where her shadow does. */
  beautynode!: Node;
  graynode!: Node;
  /** Hangs where nobody is expected. */
  sleepinglamp!: Node;
  activetips!: Node;
  togetnode!: Node;
  togettips1!: Label;
  togettips2!: Label;
  nodeGive!: Node;
  btngive!: Node;
  gauge!: charmgauge;

  updateItem(_index: number, entry: HouseEntry | null): void {
    if (!entry) return;
    this.setItem(entry.beautyid);
    this.setCallBack(entry.callback);
  }
  setCallBack(callback: HouseEntry['callback']): void {
    this.callback = callback;
  }
  getBeautyId(): number {
    return this.beautyid;
  }

  /**
   * Can be called again on the same cell, so it first sets whatever both states share and then
   * hands over to showResident or setNextBeautyLabel for the rest.
   */
  setItem(id: number): void {
    const own = getBeautyDb(id);
    this.beautyid = id;
    this.bGet = own !== null;
    this.front.picture = own ? houseFront(id) : darkHouse();
    this.sheet.picture = doorSheet(this.bGet);
    this.nameicon.picture = namePlate(this.bGet);
    this.lblName.text = own ? getBeautyName(id) : getTips('unlove');
    this.lblName.node.color = own ? NAMES.owned : NAMES.unknown;
    this.nextTips.text = '';
    // All four go dark first because the branches below light only what they need. A togetnode
    // left over from an earlier id would also send taps to the confidante panel.
    for (const part of [this.tipslab.node, this.lightbg, this.activetips, this.togetnode]) part.active = false;
    this.tipslab2.node.active = !own;
    this.nodeGive.active = this.beautynode.active = this.bGet;
    this.graynode.active = !own;
    for (const lantern of this.lanterns) lantern.picture = paperLantern(this.bGet, true);
    this.lantern.getComponent(ClipPlayer)?.play(own ? 'lantem' : 'lantem_off');
    if (own) this.showResident(own);
    else this.setNextBeautyLabel();
    this.refreshGlamourValue();
  }

  private showResident(own: TBeautyDb): void {
    this.showFigure(own.iid, this.beautynode, FIGURE.owned, '#FFFFFF', pictureOf(own.shskinid));
    // With shlvup at 2, the marks at index 0 and 1 are lit and the rest are dimmed.
    for (const [i, mark] of this.progress.entries()) this.mark(mark, own.shlvup > i);
    // Who hardly knows the player takes no gifts.
    this.btngive.opacity = own.shfavorlvl < 1 ? 2 * DIM : 255;
    const waits = checkNewBeautyDatingEvent(own.iid);
    this.tipslab.node.active = this.lightbg.active = waits;
    // Ends the pulse of an earlier filling, or a second endless one would run on the same node.
    this.lightbg.stopAllActions();
    if (waits) this.lightbg.runAction(repeat(sequence(fadeTo(5, 150), fadeTo(5, 255))));
    this.activetips.active = own.iid === getBeautyCharmActivityTodayBeautyID() && reachAllPeopleRushRankLevelLimit();
  }
  private mark(lantern: Sprite, isLit: boolean): void {
    lantern.picture = paperLantern(isLit);
    lantern.node.opacity = isLit ? 255 : DIM;
  }

  /** The dark door shows the shadow of whoever comes next, and what brings her. */
  private setNextBeautyLabel(): void {
    for (const mark of this.progress) this.mark(mark, false);
    // Turns the id into a rank in the queue: 0 asks for 1, the next beauty, and -1 asks for 2, the
    // one after her.
    const next = getNextBeautyCfg(1 - this.beautyid);
    this.sleepinglamp.active = !next;
    if (!next) {
      // The reference must go together with the node, since showFigure would otherwise take up the
      // destroyed figure again.
      this.beautyicon?.node.destroy();
      this.beautyicon = null;
      return;
    }
    this.showFigure(next.id, this.graynode, FIGURE.awaited, FIGURE.dark, '01');
    this.lblName.text = next.name;
    // A string pattern replaces only the first match, so at most one line break is added, after
    // the first full-width comma.
    this.nextTips.text = next.way.replace('，', '，\n');
    // Only the beauty who is next in turn shows today's task; a later one keeps just her name and
    // way.
    if (next.id === getNextBeautyId()) this.showWayToday(next.id, next.name);
  }
  private showWayToday(id: number, name: string): void {
    const tasks = Object.values(getAllTaskCF(TASK_TYPE_CONFIDANTE) ?? {});
    // When several tasks fit, the last one in the table gives the count. No table, no fitting task
    // or a count of 0 all end as 0, which leaves byTasks empty.
    const count = tasks.findLast(({ igrade, icategory }) => igrade === id && icategory === DAILY)?.icount ?? 0;
    const isFlutist = id === FLUTIST;
    const byTasks = count > 0 ? getTips('beautygetbydaily', count) : '';
    // She is won in another way, which the line below her name tells.
    if (!isFlutist && !byTasks) return;
    this.togetnode.active = true;
    this.togettips1.text = isFlutist ? getTips('beautygetbyspec1', name) : byTasks;
    this.togettips2.text = isFlutist ? getTips('beautygetbyspec2') : '';
    // Two lines of text need the first one at 14; a single line sits at -10.
    this.togettips1.node.y = isFlutist ? 14 : -10;
  }

  /** One figure goes with the cell, from the lamplight into the dark and back. */
  private showFigure(id: number, host: Node, scale: number, color: string, skin: string): void {
    // Takes the figure at hand before making a new one, so a door that gains its resident reuses
    // the shadow, with scale, colour and skin all set anew below.
    const node = this.beautyicon?.node ?? getBeautyCharacter(id, petType.petBody);
    this.beautyicon = node?.getComponent<beauty>('beauty') ?? null;
    if (!node || !this.beautyicon) return;
    if (node.parent !== host) host.addChild(node);
    node.setPosition(0, FIGURE.y);
    node.scale = scale;
    this.beautyicon.setNodeColor(color, true);
    // Data is loaded only when the figure stands for somebody else. The skin is set either way,
    // because the same beauty may have changed her costume.
    if (this.beautyicon.getBeautyId() !== id) this.beautyicon.setData(id);
    this.beautyicon.setSkin(skin);
  }

  refreshGlamourValue(): void {
    // An id without a resident has no charms to read, so the gauge is left alone behind a dark
    // door.
    if (this.bGet) this.gauge.refreshGlamourValue(this.beautyid);
  }

  onBtnClick(): void {
    this.showGiftGivePanel();
  }
  private showGiftGivePanel(): void {
    // Read afresh at the tap, as her favour may have risen since the cell was filled.
    const own = getBeautyDb(this.beautyid);
    if (!own) return;
    if (own.shfavorlvl < 1) return showToast(getTips('cantgivegift'));
    void openPanel<beautygiftgivepanel>(getCurrentSceneScript(), GIFTS, own.iid).then((panel) =>
      panel?.node.setPosition(GIFTS_AT.x, GIFTS_AT.y),
    );
  }

  /**
   * A resident's door goes to the callback, a door with a task on show opens the confidante panel,
   * and any other door only gives a message.
   */
  onClickEvent(): void {
    if (this.bGet) this.callback?.(this.beautyid);
    else if (this.togetnode.active) commpanelmanager.showConfidantePanel(getCurrentSceneScript());
    else showToast(getTips('notgetbeauty'));
  }
}
