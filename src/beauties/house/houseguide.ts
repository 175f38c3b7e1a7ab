import type { newguide } from '../../common/newguide';
import { getDataBy1Key } from '../../data/configdata';
import { getBeautyDb, getProfileDb } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import type { Node } from '../../engine';
import { showScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import { sceneData } from '../../shell/shell';
import type { beautyhousescene } from './beautyhousescene';
import { houseconcern } from './houseconcern';

const GUIDE = 'common/newguide';
const ON_TOP = 999;
const PAUSE = 0.2;
/** The first evening with the one who guides newcomers, and its record. */
const [EVENING, EVENING_BEGAN, HOSTESS] = [5, 501, 30005];
/** After a lost contest she is given something; later five of them are put on a stage together. */
const [GIFTS, FORMATION] = [36, 37];

export interface HouseData {
  /** What a favour has brought is to be told. */
  readonly showpanel?: boolean;
  readonly indeguideid?: number | null;
  readonly guideStep?: number | null;
  readonly skinname?: string;
}

/** Does a step for the player; true when nothing follows by itself. */
type Step = (house: beautyhousescene) => unknown;
const toCity =
  (data: number): Step =>
  () => {
    showScene('MainScene', { type: GuideSceneType.PveOpenLvGuide, data }, true);
    return true;
  };

const evening: readonly Step[] = [
  (house) => {
    // He is fond enough of her already: the next thing is to stroke.
    if (!house.game.changeToInteract()) house.guide.guideStep = 2;
    return true;
  },
  ({ game }) => {
    if (!game.gameLayer?.isValid) return false;
    game.gameLayer.isNewGuide = false;
    game.leave();
    return true;
  },
  (house) => {
    house.hideInteractResultPanel();
    return toCity(5)(house);
  },
  (house) => {
    house.info.setGuideBeautyData();
    return true;
  },
  (house) => house.info.switchTab2Skin(true),
  (house) => house.info.selectSecondSkin(),
  (house) => {
    house.info.activeSecondSkin();
    house.scheduleOnce(() => house.info.saveSecondSkin(), PAUSE);
    return true;
  },
  toCity(10),
];

/** What each step of the first evening points at. */
const targets = ['btnFingerGuess', 'btnClose', 'interactresultpanel/okbtn', 'btnDating', 'toggle3', '', '', 'closebtn'];

/** Leads newcomers through their first visit, and those whose charms have failed to the gifts. */
export class houseguide extends houseconcern {
  guideid = 0;
  guideStep = 0;

  /** Whether a guide begins now; the result of a favour comes first. */
  begin(waits: boolean): void {
    const { house } = this;
    const data = sceneData<HouseData>();
    if (typeof data?.indeguideid === 'number' && typeof data.guideStep === 'number' && data.indeguideid) {
      this.enter(data.indeguideid, data.guideStep || 1);
      if (!waits) this.showNewGuiPanel();
      return;
    }
    if (house.beautyid !== HOSTESS || getProfileDb()?.stsysguiderecorddb?.msysguiderecord[EVENING_BEGAN] !== undefined) return;
    const own = getBeautyDb(HOSTESS);
    if (!own || own.shfavorlvl > 0 || own.shlvup > 2) return;
    this.enter(EVENING, 1);
    this.showNewGuiPanel();
  }
  private enter(guideid: number, step: number): void {
    this.house.isNewGuide = true;
    this.guideid = guideid;
    this.guideStep = step;
  }

  isShowing(): boolean {
    return panelOf<newguide>(this.house, GUIDE)?.isShowing() ?? false;
  }
  showNewGuiPanel(): void {
    const { guideid, guideStep, house } = this;
    if (!house.isNewGuide || !getDataBy1Key('insidenewguide', guideid)[guideStep - 1]) return;
    void openPanel<newguide>(house, GUIDE, guideid, { insideStep: guideStep, iscanReq: true }).then((panel) => {
      if (panel) panel.node.zIndex = ON_TOP;
    });
  }
  insideTarget(guideid: number, step: number): Node | null {
    const target = guideid === EVENING ? targets[step - 1] : guideid === GIFTS ? 'btnGiveGift' : '';
    return target ? this.house.node.find(target) : null;
  }

  /** The player has touched what the step pointed at. */
  onClosed(): void {
    const { house } = this;
    const panel = panelOf<newguide>(house, GUIDE);
    if (!panel) return;
    const step = panel.insideStep;
    this.guideStep = step;
    const stops = this.follow(panel.guideid, step) === true;
    if (!this.guideStep) return;
    this.guideStep++;
    if (!stops && this.guideStep <= getDataBy1Key('insidenewguide', panel.guideid).length)
      this.scheduleOnce(() => this.showNewGuiPanel(), PAUSE);
  }
  private follow(guideid: number, step: number): unknown {
    const { house } = this;
    if (guideid === EVENING) return evening[step - 1]?.(house);
    if (guideid === GIFTS) {
      house.showGiftGivePanel();
      house.isNewGuide = false;
    } else if (guideid === FORMATION) {
      house.isNewGuide = false;
      const data = { indeguideid: guideid, guideStep: step + 1 };
      showScene('BeautyOwnScene', { type: GuideSceneType.BeautyFirstGuide, data });
      return true;
    }
  }
}
