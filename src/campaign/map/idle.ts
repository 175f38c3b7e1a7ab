import {
  getCurIdle,
  getDropItem,
  getIdleInterval,
  getIdleTime,
  getLastAwardTime,
  getServerTime,
  getStoreTime,
  mergeAward,
} from '../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb, setUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { Node } from '../../engine';
import {
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  ITEMID_REWARD_POINTS,
  ITEMID_USER_EXP,
  type TCommAward,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { makeCommAward } from '../../shell/factories';
import { openPanel } from '../../shell/openpanel';
import { flyAwards } from '../idle/awardflight';
import type { chapteridleitem } from '../idle/chapteridleitem';
import type { chapteridlerateitem } from '../idle/chapteridlerateitem';
import type { pveidleawardpanel } from '../idle/pveidleawardpanel';
import { concern } from './concern';

const AWARDS = 'pve/pveidleawardpanel';
/** The first intervals of a collection are looked at before the avatar picks his next fight. */
const BEFORE_SKIRMISH = 4;
const BEFORE_FLIGHT = 0.4;

/** Idle income on the map: its two displays, the clock that moves them, and what a collection brings. */
export class idle extends concern {
  cart!: chapteridleitem;
  rate!: chapteridlerateitem;
  private intervals = 0;

  override onLoad(): void {
    registeNotificationCenter(userEvent.showdropinfo, this.onCollected, this);
    // The mark may be left from a visit that ended while the awards were being collected.
    setUserDb('iscollectingidleaward', false);
  }

  // ---- the displays

  /** Follows the income: it begins with the first land, and moves with the player's choice. */
  updateIdleChapter(): void {
    const chapter = getCurIdle();
    const isShown = chapter > 0 && !this.scene.isNeedHideIdleUi();
    for (const { node } of [this.cart, this.rate]) node.active = isShown;
    if (!isShown) return;
    this.cart.setData(this.scene, chapter, this.scene.guide.offlineguide);
    this.cart.checkwakeguide();
    this.rate.setData(this.scene, chapter);
  }

  // ---- the clock

  autoUpdateIdleChapter(): void {
    this.schedule(this.count, 1);
  }
  private readonly count = (): void => {
    if (getCurIdle() <= 0) return;
    const isOver = getLastAwardTime() + getStoreTime() - getIdleTime() <= 0;
    const intervals = isOver ? 0 : Math.floor(Math.max(0, getServerTime() - getIdleTime()) / getIdleInterval());
    if (this.cart.node.active && intervals !== this.intervals && intervals % 2 === 0) {
      this.cart.notifyUpdate(intervals);
      this.cart.checkwakeguide();
      this.scheduleOnce(() => this.scene.rivals.createNormalPKAction_2(), BEFORE_SKIRMISH);
    }
    this.intervals = intervals;
  };

  // ---- what comes in

  /** Takes what has come in; false when nothing has. */
  collect(): boolean {
    return this.cart.collectIdleItems();
  }
  private onCollected({ data }: BusEvent<{ awards: TCommAward[]; seconds: number } | undefined>): void {
    if (data) this.showIdleAward(data.awards, data.seconds);
    else {
      this.refresh();
      this.showPveTrophyPanel();
    }
  }
  /** The income is shown in two places; collecting it empties both. */
  private refresh(): void {
    if (!this.cart.node.active) return;
    this.cart.manageIdleItemsNode();
    this.rate.notifyUpdate();
  }
  /** What a collection has brought. */
  showPveTrophyPanel(): void {
    const [before, after] = [getUserDb('idleexpbeforeget'), getUserDb('idleexpafterget')];
    const drops = getDropItem();
    if (drops && before && after) {
      // Items that were found count in the difference, too, and are listed on their own.
      const earned = (id: number, at: number) => makeCommAward(id, after[at] - before[at] - (drops[id] ?? 0));
      const awards = [
        makeCommAward(ITEMID_USER_EXP, getUserDb('trycollectidleexp')?.[1] ?? 0),
        earned(ITEMID_MONEY, 0),
        earned(ITEMID_GENERAL_EXP_STUFF, 2),
        earned(ITEMID_LVL_EXP_EQUIPMENT, 3),
        earned(ITEMID_REWARD_POINTS, 5),
        ...Object.entries(drops).map(([id, count]) => makeCommAward(Number(id), count)),
      ];
      this.showIdleAward(mergeAward(awards.filter(({ iawardnums }) => iawardnums > 0)));
    }
    if (!this.scene.guide.offlineguide) return;
    const generals = this.node.find('btnPet');
    commonprefabmanager.removeClickGuide(generals);
    commonprefabmanager.createClickGuide(generals);
  }
  private showIdleAward(awards: readonly TCommAward[], seconds?: number): void {
    void openPanel<pveidleawardpanel>(this.scene, AWARDS, awards, seconds);
    this.scheduleOnce(() => flyAwards(this.node, awards, (id) => this.counterOf(id)), BEFORE_FLIGHT);
  }
  /** Where the screen counts an award; what it doesn't count goes home with the player. */
  private counterOf(id: number): Node {
    return this.scene.money.getChild(`itemlabel_${id}`) ?? this.node.find('closebtn') ?? this.node;
  }
  onPanelClosed(name: string): void {
    if (name === 'pveidleawardpanel') setUserDb('iscollectingidleaward', false);
  }
}
