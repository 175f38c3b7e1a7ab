import { innerguide, type Lessons, type Step } from '../../common/innerguide';
import { getBeautyDb } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import type { Point } from '../../engine';
import { isLearned, Lesson } from '../../shell/lessons';
import { showScene } from '../../shell/navigation';
import { sceneData } from '../../shell/shell';
import type { beautyhousescene } from './beautyhousescene';

const PAUSE = 0.2;
/** The first evening with the one who guides newcomers. */
const [EVENING, HOSTESS] = [5, 30005];
/** After a lost contest she is given something; later five of them are put on a stage together. */
const [GIFTS, FORMATION] = [36, 37];

export interface HouseData {
  /** What a favour has brought is to be told. */
  readonly showpanel?: boolean;
  readonly indeguideid?: number | null;
  readonly guideStep?: number | null;
  readonly skinname?: string;
}

const toCity =
  (data: number): Step['run'] =>
  () =>
    showScene('MainScene', { type: GuideSceneType.PveOpenLvGuide, data }, true);

const lessons: Lessons<beautyhousescene> = {
  [EVENING]: [
    {
      at: 'btnFingerGuess',
      awaits: (house) => {
        // The guessing game isn't needed any more: the lesson goes on with stroking.
        if (!house.game.changeToInteract()) house.guide.guideStep = 3;
      },
    },
    {
      at: 'btnClose',
      awaits: ({ game }) => {
        if (!game.gameLayer?.isValid) return false;
        game.leave();
      },
    },
    {
      at: 'interactresultpanel/okbtn',
      awaits: (house) => {
        house.hideInteractResultPanel();
        toCity(5)!(house);
      },
    },
    { at: 'btnDating', awaits: (house) => house.info.setGuideBeautyData() },
    { at: 'toggle3', run: (house) => house.info.switchTab2Skin(true) },
    { run: (house) => house.info.selectSecondSkin() },
    {
      awaits: (house) => {
        house.info.activeSecondSkin();
        house.scheduleOnce(() => house.info.saveSecondSkin(), PAUSE);
      },
    },
    { at: 'closebtn', run: toCity(10) },
  ],
  [GIFTS]: [
    {},
    {
      at: 'btnGiveGift',
      run: (house) => {
        house.showGiftGivePanel();
        house.isNewGuide = false;
      },
    },
  ],
  [FORMATION]: [
    {
      run: (house) => {
        house.isNewGuide = false;
        const data = { indeguideid: FORMATION, guideStep: 2 };
        showScene('BeautyOwnScene', { type: GuideSceneType.BeautyFirstGuide, data });
      },
    },
  ],
};

/** Leads newcomers through their first visit, and those whose charms have failed to the gifts. */
export class houseguide extends innerguide<beautyhousescene> {
  protected override readonly lessons = lessons;

  /** Whether a guide begins now; the result of a favour comes first. */
  welcome(waits: boolean): void {
    const { scene: house } = this;
    const data = sceneData<HouseData>();
    if (typeof data?.indeguideid === 'number' && typeof data.guideStep === 'number' && data.indeguideid)
      return this.enter(data.indeguideid, data.guideStep || 1, waits);
    if (house.beautyid !== HOSTESS || isLearned(Lesson.evening)) return;
    const own = getBeautyDb(HOSTESS);
    if (own && own.shfavorlvl <= 0 && own.shlvup <= 2) this.enter(EVENING, 1);
  }
  private enter(guideid: number, guideStep: number, isWaiting = false): void {
    // A stranger takes no gifts.
    if (guideid === GIFTS && !getBeautyDb(this.scene.beautyid)?.shfavorlvl) return;
    this.scene.isNewGuide = true;
    this.scene.talk.clearTalkBoard();
    if (isWaiting) Object.assign(this, { guideid, guideStep, isWaiting });
    else this.begin(guideid, guideStep);
  }
  /** The player may do what he likes from now on. */
  giveUp(): void {
    this.isWaiting = this.scene.isNewGuide = false;
  }
  override speechPlace(): Point | null {
    return this.scene.speechPlace();
  }
}
