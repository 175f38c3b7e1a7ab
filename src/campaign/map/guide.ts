import { hasFreePlace } from '../../battle/lineup/places';
import type { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import type { maintaskpanel } from '../../career/maintaskpanel';
import { ownOnlineGift } from '../../city/onlinegift';
import { innerguide, inPanel, type Lessons, type Step } from '../../common/innerguide';
import { isForClimber } from '../../contests/ghostvalley/towers';
import { getCommConf, getNumberValue } from '../../data/configdata';
import { ATT_TYPE } from '../../data/constants';
import { getCurIdle, getGuideValue, getIsFastChallenge, ownBeauties, ownGenerals, setGuideValue } from '../../data/datamanager';
import { GuideSceneType, WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { getUserDb } from '../../data/userdata';
import { pupils } from '../../generals/dues';
import {
  COMMCONF_IS_CHARGE_OPEN,
  LINEUP_GENERAL_TEAM_PVE,
  PK_RET_FAIL,
  PK_RET_NOTOVER,
  PK_RET_WIN,
  TASK_STATUS_COMPLETED,
} from '../../proto';
import { canPay } from '../../shell/charge';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import {
  beginLesson,
  begunLessons,
  endLesson,
  hasJustLearned,
  isChapterEnding,
  isCutOff,
  isLearned,
  Lesson,
  learn,
  seenOf,
} from '../../shell/lessons';
import { showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import type { pverewardsyspanel } from '../bounties/pverewardsyspanel';
import type { pveconfidantepanel } from '../confidantes/pveconfidantepanel';
import { freeRuns } from '../idle/outputs';
import type { pvequickkillpanel } from '../idle/pvequickkillpanel';
import { countSecretLetters, FIRST_SOURCE, firstToShow } from '../letters/letters';
import type { pveintelligencepanel } from '../letters/pveintelligencepanel';
import { LevelKind, reqFight } from '../level/fightlaunch';
import { forgetLesson, lessonsToGive } from '../tidings';
import { CityClick } from './places';
import type { pvemainscene } from './pvemainscene';
import { keepSheet } from './sheets';

const LINE_UP = 'pve/pvelinepanel';

type Deed = (map: pvemainscene) => unknown;

const fight: Deed = (map) => reqFight(map);
const enterLevel: Deed = (map) => map.controls.showLevelInfoPanel();
const lineUp: Deed = (map) => map.showPveLinePanel(LINEUP_GENERAL_TEAM_PVE);
const marker = (map: pvemainscene) => map.progress.marker();
const toCity =
  (data: number): Deed =>
  () =>
    showScene('MainScene', { type: GuideSceneType.PveBackMainSceneAfterFight, data }, true);
const toGenerals =
  (indeguideid: number): Deed =>
  () =>
    showScene('PetMainScene', { type: GuideSceneType.PetFirstGuide, data: { indeguideid } });
const TOWERS = 50;
const toTower = (atttype: number): Step<pvemainscene> => ({
  isVain: () => !isForClimber(atttype),
  awaits: () => {
    // The first tower is enough, though others may be open, too.
    endLesson(TOWERS);
    showScene('GhostValleyScene', { data: { indeguideid: 51, atttype } });
  },
});

const open =
  (path: string, ...values: unknown[]): Deed =>
  (map) =>
    void openPanel(map, path, ...(values as never[]));
const hide = (path: string): Deed => inPanel(path, (panel) => panel.hide());
const all =
  (...deeds: Deed[]): Deed =>
  (map) => {
    for (const deed of deeds) deed(map);
  };

const LETTERS = 'pve/pveintelligencepanel';
const BOUNTIES = 'pve/pverewardsyspanel';
const CONFIDANTES = 'pve/pveconfidantepanel';
const PREVIEW = 'pve/pveconfidantepreviewpanel';
const QUICK_KILL = 'pve/pvequickkillpanel';
const TASK = 'mainscene/maintaskpanel';
/** Panels whose closing takes a lesson on. */
const AWARDS = ['dialawardpanel', 'levelpassawardpanel', 'pveidleawardpanel'];

/** The lesson about training isn't needed: nobody can be trained, or somebody has been. */
const needsNoTraining = () => !pupils().length || ownGenerals().some(({ shlvl }) => shlvl > 1);
const hasOpenTask = () => getUserDb('maintaskinfo')?.istatus !== TASK_STATUS_COMPLETED;
/** The first of the main tasks has paid: the player knows them. */
const knowsTasks = () => (getUserDb('maintaskinfo')?.itaskid ?? 0) > 1;
const needsNoTask = (map: pvemainscene) => map.curPassChapter === 1 || knowsTasks() || hasOpenTask();
const takeMilestone: Step<pvemainscene> = { at: 'btnGet', fleeting: true, awaits: (map) => map.progress.takeMilestone() };

/** Leads into the first secret territory, which lies on this map. */
export const MAP_GUIDE = 38;
/** The first and the second land begin with a journey. */
const Arrival = { First: 2, Second: 7 } as const;

/** Most levels begin without a look at them. */
const beginsAtOnce = ({ challengeData: { chapter, level } }: pvemainscene): boolean =>
  getIsFastChallenge() || getNumberValue('pvelevel', 1000 * chapter + level, 'lvl_type') !== LevelKind.Boss;
const beginFight: Step<pvemainscene> = { at: 'confirmbtn', isVain: beginsAtOnce, run: fight };

const lessons: Lessons<pvemainscene> = {
  [Arrival.First]: [{ at: marker, run: (map) => map.controls.walkTo(CityClick.Level) }],
  4: [
    {
      at: 'chapteridleitem/getbtn',
      isVain: () => isLearned(Lesson.collect),
      awaits: (map) => getCurIdle() > 0 && map.idle.collect(),
    },
    // This step is left out: the panel of the new level tells the same.
    { isVain: () => true },
    { at: marker, run: enterLevel },
    beginFight,
  ],
  [Arrival.Second]: [{ at: marker, run: enterLevel }, beginFight],
  14: [
    { at: 'infobtn', isVain: () => !countSecretLetters(), awaits: open(LETTERS, true) },
    { at: 'outSecret', run: inPanel<pveintelligencepanel>(LETTERS, (panel) => panel.setOutSecretOpen()) },
    {
      at: 'letterlist/pveintelligenceitem',
      isVain: () => !firstToShow(FIRST_SOURCE),
      awaits: inPanel<pveintelligencepanel>(LETTERS, (panel) => panel.newguideClickIntelligence()),
    },
    { at: 'pveintelligencegetpanel/closetip', fleeting: true, run: hide('pve/pveintelligencegetpanel') },
    { at: 'upAwardbtn', run: inPanel<pveintelligencepanel>(LETTERS, (panel) => panel.setUpAwardOpen()) },
    {
      at: 'pveintelligenceawarditem/btnGet',
      awaits: inPanel<pveintelligencepanel>(LETTERS, (panel) => panel.newguideClickIntelligenceAward()),
    },
    {
      at: 'mainbg/btnclose',
      run: inPanel<pveintelligencepanel>(LETTERS, (panel) => {
        panel.setIsNewGuide(false);
        panel.hide();
      }),
    },
  ],
  15: [{ at: 'closebtn', run: toCity(5) }],
  23: [
    { at: marker, run: enterLevel },
    { at: 'linebtn', isVain: beginsAtOnce, run: lineUp },
    {
      isVain: beginsAtOnce,
      run: inPanel<pvelinepanel>(LINE_UP, (panel) => {
        panel.setIsNewGuide(true);
        panel.newGuideSelectPetAgainOpe(0);
      }),
    },
    { isVain: beginsAtOnce, run: inPanel<pvelinepanel>(LINE_UP, (panel) => panel.newGuideSelectPetAgainOpe(1)) },
    { isVain: beginsAtOnce, awaits: inPanel<pvelinepanel>(LINE_UP, (panel) => panel.newGuideHideOpe()) },
    beginFight,
  ],
  27: [
    { at: 'quickkillbtn', isVain: () => !freeRuns(), run: (map) => void commpanelmanager.showQuickKillPanel(map) },
    { at: 'btnQuickKill', run: inPanel<pvequickkillpanel>(QUICK_KILL, (panel) => panel.quickkillHandle()) },
    { at: 'pveidleawardpanel/btnclose', run: all(hide('pve/pveidleawardpanel'), hide(QUICK_KILL)) },
    {
      // The awards may have brought a new level, which is celebrated instead.
      isVain: (map) => needsNoTraining() || map.aftermath.isCelebrating,
      run: toGenerals(28),
    },
  ],
  31: [{ at: marker, run: enterLevel }],
  32: [
    takeMilestone,
    // This step is left out: the award's own panel tells the same.
    { isVain: () => true },
    { at: 'btnAwardPreview', run: (map) => map.showConfidantePreviewPanel() },
    { at: 'pveconfidantepreviewitem', run: all(hide(PREVIEW), open(CONFIDANTES)) },
    {
      at: 'pveconfidantepanel/getawardbtn',
      run: inPanel<pveconfidantepanel>(CONFIDANTES, (panel) => panel.getAwardByIndex(0)),
    },
    {
      at: 'pveconfidantepanel/getawardbtn',
      fleeting: true,
      run: inPanel<pveconfidantepanel>(CONFIDANTES, (panel) => panel.getAwardByIndex(1)),
    },
    {
      // Left out for those who have had her lesson before.
      isVain: () => isDone(5),
      run: () => showScene('BeautyHouseScene', { fromscene: 'PveMainScene', data: { indeguideid: 5, guideStep: 1 } }),
    },
  ],
  33: [
    {
      at: 'rewardsysbtn',
      // Left out if a general is on a bounty hunt already.
      isVain: () => ownGenerals().some(({ brewardsystem }) => brewardsystem),
      run: (map) => void commpanelmanager.showRewardSysPanel(map),
    },
    { at: 'pverewardsyspanel/pickupbtn', run: inPanel<pverewardsyspanel>(BOUNTIES, (panel) => panel.clickItemByIndex(0)) },
    { at: 'pverewardsyslinepanel/onkeybtn', run: inPanel<pverewardsyspanel>(BOUNTIES, (panel) => panel.autoSetPet()) },
    { at: 'pverewardsyslinepanel/dispatchbtn', run: inPanel<pverewardsyspanel>(BOUNTIES, (panel) => panel.doDispatch()) },
  ],
  35: [{ at: 'btnGhostvalley', run: () => showScene('GhostValleyScene') }],
  [MAP_GUIDE]: [{ at: 'secretbtn', run: (map) => map.showPvechallengePanel(true) }],
  39: [{ at: 'closebtn', isVain: needsNoTraining, run: toCity(21) }],
  47: [takeMilestone, { isVain: () => ownBeauties().some(({ igeneralinsid }) => igeneralinsid), run: toGenerals(6) }],
  48: [
    { at: 'maintask', isVain: needsNoTask, run: (map) => map.showMainTaskPanel() },
    {
      at: 'maintaskpanel/okbtn',
      isVain: needsNoTask,
      run: (map) => {
        inPanel<maintaskpanel>(TASK, (panel) => panel.doOkAction())(map);
        map.progress.createCurChapterBoss(map.curPassChapter, map.curPassLevel);
      },
    },
  ],
  [TOWERS]: [toTower(ATT_TYPE.ATT_WATER), toTower(ATT_TYPE.ATT_FIRE), toTower(ATT_TYPE.ATT_WOOD)],
  // The new general gets a place in front, so that the player sees him fight.
  54: [{ run: async (map) => (await commpanelmanager.showPveLinePanel(map, LINEUP_GENERAL_TEAM_PVE))?.makeRoomInFront() }],
  55: [{ run: lineUp }],
  56: [{ run: lineUp }],
  57: [{ run: lineUp }],
};

const GIFT_STEP = 22;
/** Battles after which the city has something to show, if the player can use it. */
const cityGuides: Readonly<Record<number, readonly [guide: number, isReady: () => boolean]>> = {
  45: [GIFT_STEP, () => !isLearned(GIFT_STEP) && (ownOnlineGift()?.seconds ?? 1) <= 0],
};
const FIRST_STORY = { plotid: 51, mapid: -1, levelid: -1, pass: true, guideid: 2, isNewguide: true };

/** Each chooses who else goes on stage, from that level of its land on: another place has opened there. */
const choices = [
  { guideId: 57, chapter: 2, level: 7 },
  { guideId: 56, chapter: 2, level: 3 },
  { guideId: 55, chapter: 1, level: 5 },
  { guideId: 54, chapter: 1, level: 3 },
];

const isDone = (guideId: number): boolean => seenOf(guideId) > 0;

/** Leads new players over the map. */
export class guide extends innerguide<pvemainscene> {
  /** A guide holds the player until it is over. */
  forceguide = false;

  protected override readonly lessons = lessons;

  private get indeguideid(): number {
    return this.scene.entryData.indeguideid ?? 0;
  }
  get offlineguide(): boolean {
    return Boolean(this.scene.entryData.offlineguide);
  }
  /** The player sets foot on the map for the first time. */
  get isArriving(): boolean {
    const { curPassChapter, curPassLevel } = this.scene;
    return this.indeguideid > 0 && curPassChapter === 1 && curPassLevel === 1;
  }
  get isEnteringSecondLand(): boolean {
    const { curPassChapter, curPassLevel } = this.scene;
    return this.indeguideid > 0 && curPassChapter === 2 && (curPassLevel === 1 || this.indeguideid === Arrival.Second);
  }
  /** The guide builds the map up itself. */
  get isLeading(): boolean {
    return this.isArriving || this.isEnteringSecondLand;
  }

  /** The guide with which the map was entered; the first one has a story, `told` once it is over. */
  welcome(told = false): void {
    const { indeguideid, scene } = this;
    if (!indeguideid) return;
    if (indeguideid === Arrival.First && !told) void scene.showPlotTalkPanel(FIRST_STORY);
    else if (indeguideid === Arrival.Second) scene.progress.enterSecondLand();
    else if (!isDone(indeguideid)) this.begin(indeguideid);
  }
  /** The avatar has reached the river. */
  readonly tellOfTheRiver = (): void => {
    this.scene.endBlock();
    this.begin(this.indeguideid);
  };

  /** The lesson about the line-up, if a place in it has opened and a general is free for it. */
  private get choice(): number {
    const { chapter, level } = this.scene.challengeData;
    const due = choices.find((choice) => chapter === choice.chapter && level >= choice.level);
    return due && !isDone(due.guideId) && !isLearned(Lesson.fillPlace) && hasFreePlace(LINEUP_GENERAL_TEAM_PVE) ? due.guideId : 0;
  }
  get hasPlaceToOffer(): boolean {
    return this.choice > 0;
  }
  offerPlace(): boolean {
    const { choice } = this;
    if (choice) this.begin(choice);
    return choice > 0;
  }
  /**
   * Whether a lesson begins: one that has been cut off, or one that belongs to a level. Whoever has just come from the city
   * isn't sent back there.
   */
  judgeCanGuide(fromCity = false): boolean {
    const isNoTime = isChapterEnding() || (fromCity && hasJustLearned());
    const [guideId, step] = (!isNoTime && this.nextLesson()) || [0];
    if (guideId && !cityGuides[guideId]) {
      this.begin(guideId, step);
      return true;
    }
    if (guideId) {
      forgetLesson(guideId);
      const [data, isReady] = cityGuides[guideId];
      if (fromCity || !isReady()) return false;
      showScene('MainScene', { type: GuideSceneType.PveOpenLvGuide, data }, true);
      return true;
    }
    const { chapter, level } = this.scene.challengeData;
    this.offerFirstCharge(getUserDb('pkReport')?.shpkret || PK_RET_NOTOVER, chapter, level);
    return false;
  }
  /** Lessons whose turn comes when they have nothing to show any more are forgotten. */
  private nextLesson(): [lesson: number, step?: number] | null {
    const isVain = (step?: Step<pvemainscene>) => step?.isVain?.(this.scene) ?? false;
    const isUnderWay = (id: number) => this.isOn && id === this.guideid;
    for (const id of begunLessons().filter((lesson) => lessons[lesson] && !isUnderWay(lesson))) {
      const steps = lessons[id];
      const last = steps.at(-1);
      if (isCutOff(id) && !isLearned(100 * id + steps.length) && !isVain(steps[0])) return [id];
      // It was to lead elsewhere, and nothing has come of that. Only what points at nothing, or comes first, can be said alone.
      if (last?.isVain && !isVain(last) && (!last.at || steps.length === 1)) return [id, steps.length];
      endLesson(id);
    }
    for (const id of lessonsToGive()) {
      if (!isVain(this.stepAt(id, 1)) && !isDone(id)) return [id];
      forgetLesson(id);
    }
    return null;
  }
  /** Once, when the fourth land's last fights turn hard. */
  private offerFirstCharge(result: number, chapter: number, level: number): void {
    const { GUIDE_FIRST_SUPERCHARGE_SHOW: flag } = WAKE_GUIDE_KEY;
    const isHard = (result === PK_RET_WIN && level === 10) || (result === PK_RET_FAIL && level === 9);
    if (chapter !== 4 || !isHard || getGuideValue(flag)) return;
    if (canPay() && getCommConf(COMMCONF_IS_CHARGE_OPEN) !== '0') keepSheet('charge/superfirstchargepanel');
    setGuideValue(flag, true);
  }

  // ---- from step to step

  private isOn = false;
  /** A lesson is under way, and no finger stands there. */
  get isBetweenSteps(): boolean {
    return this.isOn && !this.isShowing();
  }
  override begin(guideId: number, step?: number): void {
    this.isOn = true;
    forgetLesson(guideId);
    beginLesson(guideId);
    // Marked as learned, so that the city doesn't send the player here for it once more.
    if (guideId === MAP_GUIDE) learn(guideId);
    super.begin(guideId, step);
  }

  /** What the guide was waiting for is over, but it has brought a new level, and that has the stage for itself. */
  private isHeldUp = false;
  onPanelClosed(name: string): void {
    if (name === 'pvelinepanel') this.scene.controls.getIsCanChallenge();
    else if (name === 'pveleveluppanel' ? this.isHeldUp : AWARDS.includes(name)) this.resume();
  }
  resume(): void {
    this.isHeldUp = this.isWaiting && this.scene.aftermath.isCelebrating;
    if (!this.isHeldUp) this.goOn();
  }

  protected override end(): void {
    this.isOn = false;
    // Whoever has begun it may only now start to wait for it.
    this.scene.scheduleOnce(() => this.scene.aftermath.onLessonOver());
  }
  /** Others wait for the end of a step, too. */
  onPanelPopEvent(name: string): void {
    // One finger at a time: that on the next level would compete with the lesson's.
    commonprefabmanager.removeClickGuide(this.scene.progress.marker());
    this.scene.onPanelPopEvent(name);
  }
  override onPanelRemoveEvent(name: string): void {
    this.scene.onPanelRemoveEvent(name);
    this.forceguide = false;
    super.onPanelRemoveEvent(name);
  }
}
