import type { newguide } from '../../common/newguide';
import { getBeautyCanGetInPveLevel, getCommConfInt, getDataBy1Key, getTips } from '../../data/configdata';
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
import { openPanel, panelOf } from '../../shell/openpanel';
import type { panelbase } from '../../shell/panelbase';
import { scenebase } from '../../shell/scenebase';
import { getPersistRootComponent, shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showErrorToast, showPowerUpTips } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { beautyhouseitem, HouseEntry } from './beautyhouseitem';
import { residents } from './nextbeauty';

const GALAXY = 33;
const GUIDE = 'common/newguide';
const ON_TOP = 999;
const FORMATION = 'beauty/beautyembattlepanel';
/** They are shown the formation, and led to the first house. */
const [FORMATION_GUIDE, HOUSE_GUIDE] = [37, 46];
const SOON = 0.3;
const PAUSE = 0.5;

interface Request {
  readonly indeguideid?: number;
  readonly guideStep?: number;
  readonly beautyfightteam?: unknown;
}
interface Formation extends panelbase {
  useFirstEmbattle?(): void;
}

/** The court of the beauties: a row of lit doors, one for each whom the player knows, and the dark ones of those to come. */
export class beautyownscene extends scenebase {
  override isfitView = false;
  list!: listview;
  btnBeautyGalaxy!: Node;
  sprfBeautyGalaxyLight!: Sprite;

  beautyGalaxyIsOpen = false;
  galaxyLimitlv = 0;
  itemDatas: HouseEntry[] = [];
  guideid = 0;
  guideStep = 0;

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.upgradeBeautyGlamour, this.upgradeBeautyGlamour, this);
    this.galaxyLimitlv = getCommConfInt(COMMCONF_BEAUTY_STARS_OPEN_LVL);
    this.beautyGalaxyIsOpen = getSceneSkipIsOpen(GALAXY);
    this.sprfBeautyGalaxyLight.node.active = this.beautyGalaxyIsOpen;
    this.scheduleOnce(() => this.welcome(), SOON);
  }
  /** The music of the scene before goes on. */
  override start(): void {
    getPersistRootComponent()?.requireCountOnlineTime();
    this.buildList();
  }
  override onEnable(): void {
    stage.resizeListeners.add(this.onResize);
  }
  override onDisable(): void {
    stage.resizeListeners.delete(this.onResize);
  }

  // ---- the row of doors

  buildList(): void {
    const owned = residents();
    const callback = (beauty: number) => this.clickCallBack(beauty);
    const next = owned.length < getBeautyCanGetInPveLevel() - 1 ? [0, -1] : [0];
    this.itemDatas = [...owned, ...next].map((beautyid) => ({ beautyid, callback }));
    const today = owned.indexOf(getBeautyCharmActivityTodayBeautyID());
    this.showRow(Math.max(0, today));
  }
  /** A short row stands in the middle. */
  private showRow(at?: number): void {
    const free = this.list.getScrollView().node.width - this.list.getItemsSpace(this.itemDatas.length);
    this.list.paddingX = Math.max(stage.margin, free / 2);
    this.list.show(this.itemDatas, { at });
  }
  private readonly onResize = (): void => this.showRow();
  /** The town talks of another one. */
  protected override readonly eachMorning = (): void => this.showRow();

  clickCallBack(beauty: number): void {
    showScene('BeautyHouseScene', { type: beauty, fromscene: 'BeautyOwnScene' });
  }
  refreshBeautyGlamour(): void {
    for (const i of this.itemDatas.keys()) (this.list.getListItem(i) as beautyhouseitem | null)?.refreshGlamourValue();
  }
  showConfidantePanel(): void {
    commpanelmanager.showConfidantePanel(this);
  }

  /** Her gifts have made all generals stronger. */
  upgradeBeautyGlamour({ data }: BusEvent<Readonly<Record<string, number>>>): void {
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
  private enterGalaxy(): void {
    if (!this.beautyGalaxyIsOpen) return showErrorToast(getTips('limitlvopen', this.galaxyLimitlv));
    if (getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV) setGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_GALAXY, true);
    showScene('BeautyGalaxyScene');
  }

  // ---- guides

  private welcome(): void {
    const { enable, type } = shell.SceneData;
    const data = shell.SceneData.data as Request | null | undefined;
    const level = getCurrentLv();
    if (enable && type === GuideSceneType.BeautyFirstGuide && data?.indeguideid) {
      this.guideid = data.indeguideid;
      this.guideStep = data.guideStep || (this.guideid === FORMATION_GUIDE ? 2 : 1);
      this.showGuide(true);
    }
    if (data?.beautyfightteam) commpanelmanager.showBeautyEmbattlePanel(this);
    const isNew = level >= this.galaxyLimitlv && level <= WAKE_GUIDE_KEY.GUIDE_MAX_LV;
    if (isNew && !this.guideStep && !getGuideValue(WAKE_GUIDE_KEY.GUIDE_BEAUTY_GALAXY))
      commonprefabmanager.createClickGuide(this.btnBeautyGalaxy, 0, 10);
  }
  private showGuide(iscanReq: boolean | undefined): void {
    void openPanel<newguide>(this, GUIDE, this.guideid, { insideStep: this.guideStep, iscanReq }).then((panel) => {
      if (panel) panel.node.zIndex = ON_TOP;
    });
  }
  /** Where the guide's finger points. */
  insideTarget(guideId: number, step: number): Node | null {
    if (guideId === HOUSE_GUIDE) return this.list.getListItem(0)?.node.getChild('house') ?? null;
    if (guideId !== FORMATION_GUIDE) return null;
    if (step === 2) return this.node.find('btnZhen');
    return step === 3 ? (panelOf(this, FORMATION)?.node.find('btnUse') ?? null) : null;
  }

  onPanelRemoveEvent(name: string): void {
    if (name === 'newguide') this.onGuideClosed();
    else if (name === 'beautygiftgivepanel') this.refreshBeautyGlamour();
    else if (name === 'beautyembattlepanel' && this.guideid === FORMATION_GUIDE) showScene('PveMainScene');
  }
  private onGuideClosed(): void {
    const panel = panelOf<newguide>(this, GUIDE);
    if (!panel) return;
    const { iscanReq } = panel;
    [this.guideid, this.guideStep] = [panel.guideid, panel.insideStep];
    if (this.guideid === FORMATION_GUIDE && this.guideStep === 2) commpanelmanager.showBeautyEmbattlePanel(this);
    if (this.guideid === FORMATION_GUIDE && this.guideStep === 3) panelOf<Formation>(this, FORMATION)?.useFirstEmbattle?.();
    if (this.guideid === HOUSE_GUIDE) showScene('BeautyHouseScene', { data: { indeguideid: 5, guideStep: 1 } }, true);
    if (!this.guideStep) return;
    this.guideStep++;
    if (this.guideStep <= getDataBy1Key('insidenewguide', this.guideid).length)
      this.scheduleOnce(() => this.showGuide(iscanReq), PAUSE);
  }
}
