import { hasFreePlace } from '../../battle/lineup/places';
import type { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { ownOnlineGift } from '../../city/onlinegift';
import type { newguide } from '../../common/newguide';
import { getCommConf, getDataBy1Key, getNumberValue } from '../../data/configdata';
import { ATT_TYPE } from '../../data/constants';
import {
  getCurBeautyEmbattle,
  getCurIdle,
  getGuideValue,
  getOwnBeauty,
  getProfileDb,
  isSuperFirstChargeEnable,
  setGuideValue,
} from '../../data/datamanager';
import { GuideSceneType, WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { getUserDb } from '../../data/userdata';
import type { Node } from '../../engine';
import { pupils } from '../../generals/dues';
import {
  COMMCONF_IS_CHARGE_OPEN,
  LINEUP_GENERAL_TEAM_PVE,
  PK_RET_FAIL,
  PK_RET_NOTOVER,
  PK_RET_WIN,
  SUPER_FIRST_CHARGE_TYPE_FIRST,
  TASK_STATUS_COMPLETED,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showScene } from '../../shell/navigation';
import { openPanel, panelOf } from '../../shell/openpanel';
import type { panelbase } from '../../shell/panelbase';
import { reqFight } from '../level/fightlaunch';
import { concern } from './concern';
import { CityClick } from './places';
import type { pvemainscene } from './pvemainscene';

const GUIDE = 'common/newguide';
const LINE_UP = 'pve/pvelinepanel';
const ON_TOP = 999;
const PAUSE = { short: 0.2, long: 3.7, rest: 0.3 };

/** How a step goes on: with the next one at once, unless it says otherwise. */
interface Way {
  /** Another panel has to close first. */
  readonly waits?: boolean;
  /** The step after the next, counted from the one just done. */
  readonly skips?: number;
  /** The avatar has a way to go. */
  readonly long?: boolean;
}
type Step = (map: pvemainscene) => void;

const fight: Step = (map) => reqFight(map);
const enterLevel: Step = (map) => map.controls.showLevelInfoPanel();
const lineUp: Step = (map) => map.showPveLinePanel(LINEUP_GENERAL_TEAM_PVE);
const toCity =
  (data: number): Step =>
  () =>
    showScene('MainScene', { type: GuideSceneType.PveBackMainSceneAfterFight, data }, true);
const toGenerals =
  (indeguideid: number): Step =>
  () =>
    showScene('PetMainScene', { type: GuideSceneType.PetFirstGuide, data: { indeguideid } });
const toTower =
  (atttype: number): Step =>
  () =>
    showScene('GhostValleyScene', { data: { indeguideid: 51, atttype } });

/** Does something in a panel over the map, if it is there. */
const inPanel =
  <P>(path: string, run: (panel: P & panelbase) => void): Step =>
  (map) => {
    const panel = panelOf<P & panelbase>(map, path);
    if (panel) run(panel);
  };
const open =
  (path: string, ...values: unknown[]): Step =>
  (map) =>
    void openPanel(map, path, ...(values as never[]));
const hide = (path: string): Step => inPanel(path, (panel) => panel.hide());
const all =
  (...steps: Step[]): Step =>
  (map) => {
    for (const step of steps) step(map);
  };

// What guided panels can do by themselves

interface Letters {
  setOutSecretOpen(): void;
  newguideClickIntelligence(): void;
  setUpAwardOpen(): void;
  newguideClickIntelligenceAward(): void;
  setIsNewGuide(guided: boolean): void;
}
interface Bounties {
  clickItemByIndex(index: number): void;
  autoSetPet(): void;
  doDispatch(): void;
}
interface Confidantes {
  getAwardByIndex(index: number): void;
}
const LETTERS = 'pve/pveintelligencepanel';
const BOUNTIES = 'pve/pverewardsyspanel';
const CONFIDANTES = 'pve/pveconfidantepanel';
const PREVIEW = 'pve/pveconfidantepreviewpanel';
const QUICK_KILL = 'pve/pvequickkillpanel';
const MILESTONES = 'ghostvalley/levelpassawardpanel';
const TASK = 'mainscene/maintaskpanel';
const LEVEL_UP = 'pve/pveleveluppanel';

const takeMilestone: Step = (map) => map.progress.takeMilestone();

/** What the steps of each guide do, in their order, once the player has touched what they point at. */
const guides: Readonly<Record<number, readonly Step[]>> = {
  2: [
    (map) => map.controls.goTo(CityClick.Level),
    lineUp,
    inPanel<pvelinepanel>(LINE_UP, (panel) => {
      panel.setIsNewGuide(true, 2);
      panel.newGuideSelectPetOpe(0);
    }),
    inPanel<pvelinepanel>(LINE_UP, (panel) => panel.newGuideHideOpe()),
    fight,
  ],
  4: [(map) => getCurIdle() > 0 && map.idle.collect(), (map) => map.aftermath.hideLevelUpPanel(), enterLevel, fight],
  7: [enterLevel, fight],
  14: [
    open(LETTERS, true),
    inPanel<Letters>(LETTERS, (panel) => panel.setOutSecretOpen()),
    inPanel<Letters>(LETTERS, (panel) => panel.newguideClickIntelligence()),
    hide('pve/pveintelligencegetpanel'),
    inPanel<Letters>(LETTERS, (panel) => panel.setUpAwardOpen()),
    inPanel<Letters>(LETTERS, (panel) => panel.newguideClickIntelligenceAward()),
    inPanel<Letters>(LETTERS, (panel) => {
      panel.setIsNewGuide(false);
      panel.hide();
    }),
  ],
  15: [toCity(5)],
  23: [
    enterLevel,
    lineUp,
    inPanel<pvelinepanel>(LINE_UP, (panel) => {
      panel.setIsNewGuide(true, 23);
      panel.newGuideSelectPetAgainOpe(0);
    }),
    inPanel<pvelinepanel>(LINE_UP, (panel) => panel.newGuideSelectPetAgainOpe(1)),
    inPanel<pvelinepanel>(LINE_UP, (panel) => panel.newGuideHideOpe()),
    fight,
  ],
  27: [
    (map) => void commpanelmanager.showQuickKillPanel(map),
    inPanel<{ quickkillHandle(): void }>(QUICK_KILL, (panel) => panel.quickkillHandle()),
    all(hide('pve/pveidleawardpanel'), hide(QUICK_KILL)),
    toGenerals(28),
  ],
  31: [enterLevel],
  32: [
    takeMilestone,
    inPanel<{ clickFirstItem(): void }>(MILESTONES, (panel) => panel.clickFirstItem()),
    (map) => map.showConfidantePreviewPanel(),
    all(hide(PREVIEW), open(CONFIDANTES)),
    inPanel<Confidantes>(CONFIDANTES, (panel) => panel.getAwardByIndex(0)),
    inPanel<Confidantes>(CONFIDANTES, (panel) => panel.getAwardByIndex(1)),
    () => showScene('BeautyHouseScene', { fromscene: 'PveMainScene', data: { indeguideid: 5, guideStep: 1 } }),
  ],
  33: [
    (map) => void commpanelmanager.showRewardSysPanel(map),
    inPanel<Bounties>(BOUNTIES, (panel) => panel.clickItemByIndex(0)),
    inPanel<Bounties>(BOUNTIES, (panel) => panel.autoSetPet()),
    inPanel<Bounties>(BOUNTIES, (panel) => panel.doDispatch()),
  ],
  35: [() => showScene('GhostValleyScene')],
  38: [(map) => map.showPvechallengePanel(true)],
  39: [toCity(21)],
  47: [takeMilestone, toGenerals(6)],
  48: [
    (map) => map.showMainTaskPanel(),
    (map) => {
      inPanel<{ doOkAction(): void }>(TASK, (panel) => panel.doOkAction())(map);
      map.progress.createCurChapterBoss(map.curPassChapter, map.curPassLevel);
    },
  ],
  54: [lineUp],
  50: [toTower(ATT_TYPE.ATT_WATER), toTower(ATT_TYPE.ATT_FIRE), toTower(ATT_TYPE.ATT_WOOD)],
};

const WAITS: Way = { waits: true };
/** Steps after which a guide doesn't simply go on. */
const ways: Readonly<Record<string, Way>> = {
  '2/1': { long: true, skips: 5 },
  '2/4': WAITS,
  '4/1': WAITS,
  '14/1': WAITS,
  '14/3': WAITS,
  '14/6': WAITS,
  '23/5': WAITS,
  '32/1': { waits: true, skips: 1 },
  '32/2': WAITS,
  '47/1': WAITS,
};

/** What the fingers point at, where it is on the map or in a panel over it. */
const targets: Readonly<Record<string, string>> = {
  '2/1': 'marker',
  '2/2': 'linebtn',
  '2/5': 'confirmbtn',
  '4/1': 'chapteridleitem/getbtn',
  '4/3': 'marker',
  '4/4': 'confirmbtn',
  '7/1': 'marker',
  '7/2': 'confirmbtn',
  '14/1': 'infobtn',
  '14/2': 'outSecret',
  '14/3': 'letterlist/pveintelligenceitem',
  '14/4': 'pveintelligencegetpanel/closetip',
  '14/5': 'upAwardbtn',
  '14/6': 'pveintelligenceawarditem/btnGet',
  '14/7': 'mainbg/btnclose',
  '15/1': 'closebtn',
  '23/1': 'marker',
  '23/2': 'linebtn',
  '23/6': 'confirmbtn',
  '27/1': 'quickkillbtn',
  '27/2': 'btnQuickKill',
  '27/3': 'pveidleawardpanel/btnclose',
  '31/1': 'marker',
  '32/1': 'btnGet',
  '32/3': 'btnAwardPreview',
  '32/4': 'pveconfidantepreviewitem',
  '32/5': 'pveconfidantepanel/getawardbtn',
  '32/6': 'pveconfidantepanel/getawardbtn',
  '33/1': 'rewardsysbtn',
  '33/2': 'pverewardsyspanel/pickupbtn',
  '33/3': 'pverewardsyslinepanel/onkeybtn',
  '33/4': 'pverewardsyslinepanel/dispatchbtn',
  '35/1': 'btnGhostvalley',
  '38/1': 'secretbtn',
  '39/1': 'closebtn',
  '47/1': 'btnGet',
  '48/1': 'maintask',
  '48/2': 'maintaskpanel/okbtn',
};

/** Battles after which the city has something to show, if the player can use it. */
const cityGuides: Readonly<Record<number, readonly [guide: number, isReady: () => boolean]>> = {
  37: [20, () => getCurBeautyEmbattle() <= 0 && Object.values(getOwnBeauty() ?? {}).some(({ shfavorlvl }) => shfavorlvl > 0)],
  45: [22, () => (ownOnlineGift()?.seconds ?? 1) <= 0],
};
const canTrain = () => pupils().length > 0;
/** Steps that have nothing to show until then. */
const conditions: Readonly<Record<string, (map: pvemainscene) => boolean>> = {
  // What the runner has brought may be worth a new level, which has more to tell.
  '27/4': (map) => canTrain() && !panelOf<panelbase>(map, LEVEL_UP)?.isShowing(),
  // She has played with the player before.
  '32/7': () => !isDone(5),
  '39/1': canTrain,
  '48/1': () => getUserDb('maintaskinfo')?.istatus === TASK_STATUS_COMPLETED,
};
const FIRST_STORY = { plotid: 51, mapid: -1, levelid: -1, pass: true, guideid: 2, isNewguide: true };
/** Guides that begin with a journey into the first and the second land. */
const Arrival = { First: 2, Second: 7 } as const;

/** Chooses who else goes on stage, once posters have been torn before this level. */
const [CHOICE, FIRST_CHOICE] = [54, 3];

/** Steps that are passed over when what they point at is gone: the player has taken the award, or closed the letter, by himself. */
const fleeting = ['14/4', '32/1', '32/2', '47/1'];

/** Whether any of its steps has been seen. */
const isDone = (guideId: number): boolean =>
  Object.keys(getProfileDb()?.stsysguiderecorddb?.msysguiderecord ?? {}).some((id) => Math.floor(Number(id) / 100) === guideId);

/** Leads new players over the map: each step points at something, and does it when it is touched. */
export class guide extends concern {
  /** Buttons of the map don't answer between two steps. */
  inguidemode = false;
  /** A guide holds the player until it is over. */
  forceguide = false;
  private guideStep = 0;
  /** A guide that goes on when a panel has closed. */
  private waiting = 0;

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
  begin(told = false): void {
    const { indeguideid, scene } = this;
    if (!indeguideid) return;
    this.guideStep = 1;
    if (indeguideid === Arrival.First && !told) void scene.showPlotTalkPanel(FIRST_STORY);
    else if (indeguideid === Arrival.Second) scene.progress.enterSecondLand();
    else if (!isDone(indeguideid)) this.showNewGuiPanel(indeguideid);
  }
  /** The avatar has reached the river. */
  readonly tellOfTheRiver = (): void => this.lead(this.indeguideid);

  lead(guideId: number, record = false): void {
    this.guideStep = 1;
    this.showNewGuiPanel(guideId, record);
  }
  /** Shows the step of the guide that is due. */
  showNewGuiPanel(guideId: number, iscanReq = false): void {
    this.waiting = 0;
    const isGone = () =>
      fleeting.includes(`${guideId}/${this.guideStep}`) && !this.guideTarget(guideId, this.guideStep)?.activeInHierarchy;
    while (isGone()) this.guideStep++;
    if (!getDataBy1Key('insidenewguide', guideId)[this.guideStep - 1]) return;
    if (conditions[`${guideId}/${this.guideStep}`]?.(this.scene) === false) return;
    const options = { insideStep: Math.max(1, this.guideStep), iscanReq };
    void openPanel<newguide>(this.scene, GUIDE, guideId, options).then((panel) => {
      if (panel) panel.node.zIndex = ON_TOP;
    });
  }
  guideTarget(guideId: number, step: number): Node | null {
    const path = targets[`${guideId}/${step}`];
    if (path === 'marker') return this.scene.progress.marker();
    return path ? path.split('/').reduce<Node | null>((node, name) => node && seek(node, name), this.node) : null;
  }

  /** Somebody waits below the stage while a place on it is free: for a first time the player is shown where to choose. */
  get hasPlaceToOffer(): boolean {
    const { chapter, level } = this.scene.challengeData;
    return chapter === 1 && level >= FIRST_CHOICE && !isDone(CHOICE) && hasFreePlace(LINEUP_GENERAL_TEAM_PVE);
  }
  offerPlace(): boolean {
    const { hasPlaceToOffer } = this;
    if (hasPlaceToOffer) this.lead(CHOICE, true);
    return hasPlaceToOffer;
  }
  /** After a level: whether one begins that belongs to it. */
  judgeCanGuide(): boolean {
    const result = getUserDb('pkReport')?.shpkret || PK_RET_NOTOVER;
    const { chapter, level } = this.scene.challengeData;
    const key = result === PK_RET_WIN ? levelBefore(chapter, level) : 1000 * chapter + level;
    const guideId = getNumberValue('pvelevelguide', key, 'guide_id') || 0;
    const isDue = (getNumberValue('pvelevelguide', key, 'pk_ret') & result) !== 0;
    if (guideId > 0 && isDue && !isDone(guideId) && conditions[`${guideId}/1`]?.(this.scene) !== false) {
      if (!cityGuides[guideId]) {
        this.lead(guideId, true);
        return true;
      }
      const [data, isReady] = cityGuides[guideId];
      if (!isReady()) return false;
      showScene('MainScene', { type: GuideSceneType.PveOpenLvGuide, data }, true);
      return true;
    }
    this.offerFirstCharge(result, chapter, level);
    return false;
  }
  /** Once, when the fourth land's last fights turn hard. */
  private offerFirstCharge(result: number, chapter: number, level: number): void {
    const { GUIDE_FIRST_SUPERCHARGE_SHOW: flag } = WAKE_GUIDE_KEY;
    const isHard = (result === PK_RET_WIN && level === 10) || (result === PK_RET_FAIL && level === 9);
    if (chapter !== 4 || !isHard || getGuideValue(flag)) return;
    if (getCommConf(COMMCONF_IS_CHARGE_OPEN) !== '0' && isSuperFirstChargeEnable())
      commpanelmanager.showFirstChargePanel(this.scene, SUPER_FIRST_CHARGE_TYPE_FIRST);
    setGuideValue(flag, true);
  }

  // ---- from step to step

  onPanelClosed(name: string): void {
    if (name === 'newguide') this.onStepDone();
    else if (name === 'pvelinepanel') this.scene.controls.getIsCanChallenge();
    else if (['dialawardpanel', 'levelpassawardpanel', 'pveidleawardpanel'].includes(name)) this.resume();
  }
  /** What the guide was waiting for is over. */
  resume(): void {
    const guideId = this.waiting;
    if (!guideId) return;
    this.waiting = 0;
    this.scene.aftermath.hideLevelUpPanel();
    this.scheduleOnce(() => this.showNewGuiPanel(guideId, true), PAUSE.short);
  }

  private onStepDone(): void {
    const panel = panelOf<newguide>(this.scene, GUIDE);
    if (!panel) return;
    const { guideid, insideStep, iscanReq } = panel;
    this.forceguide = false;
    guides[guideid]?.[insideStep - 1]?.(this.scene);
    const way = ways[`${guideid}/${insideStep}`] ?? {};
    if (!insideStep) return;
    this.guideStep = insideStep + 1 + (way.skips ?? 0);
    if (this.guideStep > getDataBy1Key('insidenewguide', guideid).length) return;
    this.inguidemode = true;
    this.scheduleOnce(() => (this.inguidemode = false), PAUSE.rest);
    if (way.waits) {
      this.waiting = guideid;
      return;
    }
    if (way.long) this.scene.beginBlock();
    const goOn = () => {
      if (way.long) this.scene.endBlock();
      this.showNewGuiPanel(guideid, iscanReq);
    };
    this.scheduleOnce(goOn, way.long ? PAUSE.long : PAUSE.short);
  }
}

/** The first node of that name that is shown, or one that is still to come. */
function seek(from: Node, name: string): Node | null {
  const queue = from.children.filter(({ active }) => active);
  for (const node of queue) {
    if (node.name === name) return node;
    queue.push(...node.children.filter(({ active }) => active));
  }
  return from.find(name);
}

/** The level that was won last. */
function levelBefore(chapter: number, level: number): number {
  let key = 1000 * chapter + level;
  for (let i = 0; i <= 10; i++) {
    key = key % 1000 > 1 ? key - 1 : key - 1000 - (key % 1000) + 10;
    if (getNumberValue('pvelevel', key, 'map_id') > 0) return key;
  }
  return key;
}
