/*
 * Shows the player's beauties as a row of doors, leads into the house behind a tapped door, and
 * opens the panels and scenes of its buttons. The row is built in start from the residents and
 * kept in itemDatas, which later redraws use again without asking anew. Data from the scene before
 * chooses the door to begin at, and may open a panel or resume a guide. Glamour values on the
 * doors are read again when the gift panel closes, while gains in power arrive as events.
 */
import { innerguide, inPanel, lessonFor } from '../../common/innerguide';
import { getBeautyCanGetInPveLevel, getCommConfInt, getTips } from '../../data/configdata';
import {
  getBeautyCharmActivityTodayBeautyID,
  getCurrentLv,
  getGuideValue,
  setGuideValue,
  setUpdateTotalPower,
} from '../../data/datamanager';
import { GuideSceneType, WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Node, type Sprite, stage } from '../../engine';
import { COMMCONF_BEAUTY_STARS_OPEN_LVL, TASK_TYPE_WOO_BEAUTY } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { CommSkipSceneByName, getSceneSkipIsOpen } from '../../shell/gates';
import { backScene, showScene } from '../../shell/navigation';
import { scenebase } from '../../shell/scenebase';
import { getPersistRootComponent, sceneData, shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showPowerUpTips, showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { beautyembattlepanel } from '../stars/beautyembattlepanel';
import { isBeautyGalaxyAbleToEquip } from '../stars/freestars';
import type { beautyhouseitem, HouseEntry } from './beautyhouseitem';
import { residents } from './nextbeauty';

const GALAXY = 33;
const FORMATION = 'beauty/beautyembattlepanel';
/** They are shown the formation, and led to the first house. */
const [FORMATION_GUIDE, HOUSE_GUIDE] = [37, 46];
const SOON = 0.3;
const PAUSE = 0.5;

/**
 * What a scene may hand over on entry. guideStep resumes a lesson at that step; any truthy
 * beautyfightteam opens the formation panel at once.
 */
interface Request {
  readonly guideStep?: number;
  readonly beautyfightteam?: unknown;
}
/** The court of the beauties: a row of lit doors, one for each whom the player knows, and the dark ones of those to come. */
export class beautyownscene extends scenebase {
  override isfitView = false;
  list!: listview;
  btnBeautyGalaxy!: Node;
  sprfBeautyGalaxyLight!: Sprite;

  /**
   * Set in onLoad; a tap on the galaxy goes by this value and doesn't ask the gate again.
   */
  beautyGalaxyIsOpen = false;
  galaxyLimitlv = 0;
  /**
   * Entries in the order of the doors: owned ones first, then 0 and perhaps -1, which are no ids
   * of beauties. Refreshing walks its indices, so it must stay in step with the list.
   */
  itemDatas: HouseEntry[] = [];

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.upgradeBeautyGlamour, this.upgradeBeautyGlamour, this);
    this.galaxyLimitlv = getCommConfInt(COMMCONF_BEAUTY_STARS_OPEN_LVL);
    this.beautyGalaxyIsOpen = getSceneSkipIsOpen(GALAXY);
    this.sprfBeautyGalaxyLight.node.active = this.beautyGalaxyIsOpen;
    // The wait leaves start time to build the row, because the house guide looks for the door at
    // index 0.
    this.scheduleOnce(() => this.welcome(), SOON);
  }
  /** The music of the scene before goes on. */
  override start(): void {
    getPersistRootComponent()?.requireCountOnlineTime();
    this.buildList();
  }

  // ---- the row of doors

  buildList(): void {
    const owned = residents();
    const callback = (beauty: number) => this.clickCallBack(beauty);
    // One dark door, 0, always ends the row; -1 follows only while the owned ones are fewer than
    // the reachable number less one. With 5 reachable, 3 owned give 0 and -1, while 4 owned give
    // just 0.
    const next = owned.length < getBeautyCanGetInPveLevel() - 1 ? [0, -1] : [0];
    this.itemDatas = [...owned, ...next].map((beautyid) => ({ beautyid, callback }));
    const { leftscene, type = 0 } = shell.SceneData;
    // Whoever comes out of a house stands before it.
    const first = leftscene === 'BeautyHouseScene' && owned.includes(type) ? type : getBeautyCharmActivityTodayBeautyID();
    // indexOf gives -1 when today's beauty isn't among the owned; the row then begins at its first
    // door.
    this.showRow(Math.max(0, owned.indexOf(first)));
  }
  /** A short row stands in the middle. */
  private showRow(at?: number): void {
    // Half of the free width goes to each side: doors taking 600 in a view of 1000 get a padding
    // of 200. A longer row makes this negative, and the stage margin is the least that remains.
    const free = this.list.getScrollView().node.width - this.list.getItemsSpace(this.itemDatas.length);
    this.list.paddingX = Math.max(stage.margin, free / 2);
    this.list.show(this.itemDatas, { at });
  }
  override onResize(): void {
    const { node, view } = this.list.getScrollView();
    // Both widths must be set before showRow, which measures the scroll node to find the free
    // space.
    for (const wide of [node, view!]) wide.width = stage.size.width;
    this.showRow();
  }
  /** The town talks of another one. */
  protected override readonly eachMorning = (): void => this.showRow();

  clickCallBack(beauty: number): void {
    showScene('BeautyHouseScene', { type: beauty, fromscene: 'BeautyOwnScene' });
  }
  refreshBeautyGlamour(): void {
    // The list may have no item for an index; such doors are passed over.
    for (const i of this.itemDatas.keys()) (this.list.getListItem(i) as beautyhouseitem | null)?.refreshGlamourValue();
  }
  showConfidantePanel(): void {
    commpanelmanager.showConfidantePanel(this);
  }

  /** Her gifts have made all generals stronger. */
  upgradeBeautyGlamour({ data }: BusEvent<Readonly<Record<string, number>>>): void {
    // The first entry above 0 counts: its key is the ability type, its value the gain. From { 2:
    // 0, 3: 40 } the total power is told 40 and the tip gets type 3. Missing data or no gain shows
    // nothing.
    const gain = Object.entries(data ?? {}).find(([, value]) => value > 0);
    if (!gain) return;
    setUpdateTotalPower(gain[1]);
    showPowerUpTips()?.setAllAssassinsAbilityType(Number(gain[0]));
  }

  // ---- entrances

  protected override readonly taps: Taps = {
    closebtn: () => backScene(),
    btnGalaxy: () => this.enterGalaxy(),
    btnAward: () => commpanelmanager.showLevelPassAwardPanel(this, TASK_TYPE_WOO_BEAUTY),
    btnZhen: () => commpanelmanager.showBeautyEmbattlePanel(this),
    btnSkinShop: () => CommSkipSceneByName(this, 'SkinShopScene', true),
    charmpreviewbtn: () => commpanelmanager.showBeautyCharmPreviewPanel(this),
    btnHandbook: () => commpanelmanager.showBeautyHandbookPanel(this),
  };
  /**
   * Entering marks the galaxy guide as done, so that welcome no longer points at the button. Above
   * GUIDE_MAX_LV nothing is stored, since welcome doesn't point there at such levels anyway.
   */
  private enterGalaxy(): void {
    if (!this.beautyGalaxyIsOpen) return showToast(getTips('limitlvopen', this.galaxyLimitlv));
    if (getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV) setGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_GALAXY, true);
    showScene('BeautyGalaxyScene');
  }

  // ---- guides

  private welcome(): void {
    const data = sceneData<Request>();
    const level = getCurrentLv();
    const lesson = lessonFor(GuideSceneType.BeautyFirstGuide);
    // A step of 0 counts as not given, too. The formation lesson then begins at 2, because its
    // first entry is empty; other lessons begin at 1.
    if (lesson) this.guide.begin(lesson, data?.guideStep || (lesson === FORMATION_GUIDE ? 2 : 1));
    if (data?.beautyfightteam) commpanelmanager.showBeautyEmbattlePanel(this);
    const isNew = level >= this.galaxyLimitlv && level <= WAKE_GUIDE_KEY.GUIDE_MAX_LV;
    // The pointer at the galaxy waits until no lesson is running, so that two guides never start
    // together here, and appears only if there is something to equip.
    if (isNew && !lesson && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_GALAXY) && isBeautyGalaxyAbleToEquip())
      commonprefabmanager.createClickGuide(this.btnBeautyGalaxy, 0, 10);
  }
  readonly guide = new innerguide(
    this,
    {
      [FORMATION_GUIDE]: [
        {},
        { at: 'btnZhen', run: () => commpanelmanager.showBeautyEmbattlePanel(this) },
        { at: 'beautyembattlepanel/btnUse', run: inPanel<beautyembattlepanel>(FORMATION, (panel) => panel.useFirstEmbattle()) },
      ],
      [HOUSE_GUIDE]: [
        {
          // A function, because the guide is built along with the scene, before any door exists;
          // the door is looked up when it is asked for.
          at: () => this.list.getListItem(0)?.node.getChild('house'),
          run: () => showScene('BeautyHouseScene', { data: { indeguideid: 5, guideStep: 1 } }, true),
        },
      ],
    },
    { pause: PAUSE },
  );

  /**
   * Giving gifts may have changed the values on the doors, so they are read again. Closing the
   * formation leads on to PveMainScene only during its lesson; otherwise the player stays here.
   */
  onPanelRemoveEvent(name: string): void {
    if (name === 'beautygiftgivepanel') this.refreshBeautyGlamour();
    else if (name === 'beautyembattlepanel' && this.guide.guideid === FORMATION_GUIDE) showScene('PveMainScene', null, true);
  }
}
