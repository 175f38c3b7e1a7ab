/*
 * Base of the sheet shown before a level's fight, with the enemies' heads, the level lock, the
 * help buttons and the hints. A subclass shows its level and then calls showWays, which sets the
 * wake-guide flag and the buttons first, because the lock and hint checks read them. Afterwards
 * events repeat single checks: a level-up refreshes the lock, and the pulse looks at the line-up
 * again. What the player has already been taught is kept in guide values, so hints stop across
 * openings.
 */
import { monsterFoes } from '../../battle/lineup/foeline';
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { getFWinPveDropInfoCF, getNumberValue, getRowObject, getTips } from '../../data/configdata';
import { CommAwardType, commonAwardDataType } from '../../data/constants';
import {
  checkLevelOpen,
  getCurrentLv,
  getGeneralDb,
  getGuideValue,
  getIdleToNextLvTime,
  getIsFastChallenge,
  getOnLineList,
  getOwnPet,
  getPveCurrentLevelData,
  getServerTime,
  isPveLvLimitActiveOpen,
  keepFastChallenge,
  setGuideValue,
} from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { registeNotificationCenter } from '../../data/notification';
import { makeApproxTimeString } from '../../data/times';
import { userEvent } from '../../data/userevent';
import { type Button, type Label, moveBy, type Node, repeat, sequence, type Toggle } from '../../engine';
import {
  COMMCONF_PK_UI_QUICK_KILL_OPEN_MAP,
  COMMCONF_PK_UI_TO_BE_STRONG_OPEN_MAP,
  GENERAL_GOLD_LVL,
  LINEUP_GENERAL_TEAM_PVE,
  PVE_NORMAL,
  type TCommAward,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { makeCommAward } from '../../shell/factories';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { freeRuns } from '../idle/outputs';
import { type FightHost, reqFight } from './fightlaunch';

/** How often the way to a quick level is pointed out. */
const HINTS = 3;

/**
 * Hides the built-in Map type within this module.
 */
type Map = FightHost & PanelOwner;
export interface Stage {
  readonly chapter: number;
  readonly level: number;
}
/**
 * The key of a pvelevel row: chapter 4, level 3 gives 4003. Levels have to stay below 1000, or two
 * chapters would share keys.
 */
export const keyOf = ({ chapter, level }: Stage): number => 1000 * chapter + level;

/** What the first win of a level brings, as long as it lasts; nothing once it is won. */
export function firstDrops(stage: Stage): TCommAward[] {
  if (checkLevelOpen(PVE_NORMAL, stage.chapter, stage.level)) return [];
  const now = getServerTime();
  // A drop with neither time set counts at any moment; otherwise now must lie between the two,
  // both ends included. Begin 0 and end 500 counts up to and including 500.
  return (getFWinPveDropInfoCF(getNumberValue('pvelevel', keyOf(stage), 'res_id')) ?? [])
    .filter(({ ibegintime, iendtime }) => (!ibegintime && !iendtime) || (ibegintime <= now && now <= iendtime))
    .map(({ iawardid, iawardnum }) => makeCommAward(iawardid, iawardnum));
}

/**
 * A general that the tables don't know counts as quality 0.
 */
const isGolden = (id: number): boolean => (getGeneralDb(id)?.shqualitylvl ?? 0) >= GENERAL_GOLD_LVL;

/** The next level before the fight: who waits there, whether the player may go, and all that makes the fight easier. */
export abstract class levelinfo extends panelbase<Map> {
  lblLevel!: Label;
  /** The enemies, side by side. */
  listEnemy!: Node;
  btnCenter!: Button;
  nodeNotOpen!: Node;
  lblOpenLv!: Label;
  /** Bosses are fought without this sheet, which 对阵 goes on to show. */
  toggleFast!: Toggle;
  lblTimeToTargetLv!: Label;
  btnEmbattle!: Node;
  btnBeStronger!: Node;
  btnFastLvUp!: Node;
  ssrtipsnode!: Node;
  quicktipsnode!: Node;
  /** Makes an enemy's head. */
  make?: { head(): Node };
  /**
   * Kept in a field because checkGuideSSR can run again on the pulse, long after showWays has
   * returned.
   */
  wakeguide = false;

  protected get current(): Stage {
    return getPveCurrentLevelData();
  }
  private get map(): Map | null {
    return this.father;
  }

  override onLoad(): void {
    super.onLoad();
    // A level-up may lift the lock while the sheet is open; at other times the event is ignored.
    registeNotificationCenter(userEvent.showlevelup, () => this.isShowing() && this.lockStatusUpdate(), this);
    // The line-up may have been changed above this panel.
    const lookAgain = () => this.ssrtipsnode.active && this.hasGoldenTeam() && this.checkGuideSSR();
    // Acts only while the hint is up and somebody golden has joined the team. checkGuideSSR then
    // takes the hint down and saves that it has done its work.
    registeNotificationCenter(userEvent.pulse, lookAgain, this);
    // The two moves cancel each other out, so the tips bob in place and don't drift.
    for (const tip of [this.ssrtipsnode, this.quicktipsnode]) tip.runAction(repeat(sequence(moveBy(1, 1, 8), moveBy(1, -1, -8))));
  }
  override hide(): void {
    super.hide(true);
    commonprefabmanager.removeClickGuide(this.btnCenter.node);
  }

  /** Buttons, lock and hints, once the level itself is shown. */
  protected showWays(wakeguide: boolean): void {
    this.wakeguide = wakeguide;
    this.toggleFast.checked = getIsFastChallenge();
    // New players' finger would rest on it.
    this.toggleFast.node.active = !wakeguide;
    this.btnBeStronger.active = isPveLvLimitActiveOpen(COMMCONF_PK_UI_TO_BE_STRONG_OPEN_MAP);
    this.btnFastLvUp.active = isPveLvLimitActiveOpen(COMMCONF_PK_UI_QUICK_KILL_OPEN_MAP);
    this.lockStatusUpdate();
    this.checkGuideSSR();
    // Comes after both checks because it reads what they set: a locked level gets no finger, nor
    // does the button while the golden hint has its own finger on the line-up.
    if (wakeguide && this.btnCenter.interactable && !this.ssrtipsnode.active)
      commonprefabmanager.createClickGuide(this.btnCenter.node, 0, 0);
  }
  protected showEnemies(stage: Stage, scale: number): void {
    // Walks a copy, since destroying a head may change the list of children under the loop.
    for (const old of [...this.listEnemy.children]) old.destroy();
    // Ids are parted by "|", so "12|15" gives two heads; an id without a monsterConfig row is
    // passed over.
    for (const id of (getRowObject('pvelevel', keyOf(stage))?.monster ?? '').split('|')) {
      const monster = getRowObject('monsterConfig', id);
      const head = monster && this.make!.head();
      if (!head) continue;
      head.scale = scale;
      this.listEnemy.addChild(head);
      const cell = head.getComponent<pvelinehead>('pvelinehead')!;
      // Table cells are text, hence the Number around each; the score also loses its fraction.
      cell.setData(Number(monster.general_id));
      cell.setQuality(Number(monster.quality_lvl));
      cell.setPower(Math.trunc(Number(monster.score)));
      cell.setLevel(Number(monster.lvl));
      cell.setCategory(Number(monster.attr_category));
      cell.hideProgress();
    }
  }

  /** A level may ask for more than the player has: then he is told how long his income will take to get him there. */
  lockStatusUpdate(): void {
    const needed = getNumberValue('pvelevel', keyOf(this.current), 'open_lv');
    // A level that needs 30 is locked at 29 and open at 30.
    const isLocked = needed > getCurrentLv();
    this.btnCenter.interactable = !isLocked;
    this.btnCenter.node.active = !isLocked;
    this.nodeNotOpen.active = this.lblTimeToTargetLv.node.active = isLocked;
    // An open level needs no shortcut, so the quick-level hint goes and the lock texts are left
    // alone.
    if (!isLocked) return this.hideQuickLvUp();
    this.lblOpenLv.text = `${needed}级开启`;
    // Asked with the level below the needed one: for 30 that is 29. A wait of 0 or less shows
    // another tip in place of a time.
    const wait = getIdleToNextLvTime(needed - 1);
    this.lblTimeToTargetLv.text =
      wait > 0 ? `${getTips('expectidle')}: ${makeApproxTimeString(wait)}` : getTips('canupgradedtip');
    this.checkQuickLvUp();
  }

  // ---- hints

  private hasGoldenTeam(): boolean {
    return Object.values(getOnLineList(LINEUP_GENERAL_TEAM_PVE) ?? {}).some(({ iid }) => isGolden(iid));
  }
  /** Somebody golden waits at home while others fight. */
  checkGuideSSR(): void {
    // Hint and finger are taken down first, so each early return below leaves both off.
    this.ssrtipsnode.active = false;
    commonprefabmanager.removeClickGuide(this.btnEmbattle);
    const { GUIDE_MAX_LV, GUIDE_SSR_IN_TEAM } = WAKE_GUIDE_KEY;
    const team = getOnLineList(LINEUP_GENERAL_TEAM_PVE);
    if (this.wakeguide || getCurrentLv() > GUIDE_MAX_LV || getGuideValue(GUIDE_SSR_IN_TEAM) || !team) return;
    // A golden general in the team settles the matter: the saved value makes later calls stop at
    // the check above.
    if (this.hasGoldenTeam()) return setGuideValue(GUIDE_SSR_IN_TEAM, true);
    // Owned generals are keyed by id, which Object.keys gives as text.
    if (!Object.keys(getOwnPet() ?? {}).some((id) => isGolden(Number(id)))) return;
    this.ssrtipsnode.active = true;
    commonprefabmanager.createClickGuide(this.btnEmbattle, 0, 0, 1, true);
  }
  private get quickHints(): number {
    // A missing or unreadable value counts as no hints so far.
    return Number.parseInt(getGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_QUICK_KILL) ?? '', 10) || 0;
  }
  checkQuickLvUp(): void {
    this.hideQuickLvUp();
    // Gives way to a golden hint that is already up, and needs the button itself to be there for
    // the finger to point at.
    const mayHint = !this.ssrtipsnode.active && this.btnFastLvUp.active && getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV;
    if (!mayHint || this.quickHints >= HINTS || !freeRuns()) return;
    this.quicktipsnode.active = true;
    commonprefabmanager.createClickGuide(this.btnFastLvUp, 0, 0, 1, true);
  }
  hideQuickLvUp(): void {
    this.quicktipsnode.active = false;
    commonprefabmanager.removeClickGuide(this.btnFastLvUp);
  }

  // ---- taps

  protected override readonly taps: Taps = {
    // These are functions so that the map and the current level are read at the tap, not when the
    // panel is made.
    confirmbtn: () => reqFight(this.map!),
    linebtn: () => {
      const foe = monsterFoes(getRowObject('pvelevel', keyOf(this.current))?.monster ?? '');
      return commpanelmanager.lineUpAgainst(foe, this.map, LINEUP_GENERAL_TEAM_PVE);
    },
    btnBeStronger: () => commpanelmanager.showWantStrongPanel(this.map!, LINEUP_GENERAL_TEAM_PVE),
    btnFastLvUp: () => this.levelUpFast(this.map!),
    btnwinaward: () => this.buildAward(),
    toggleFast: () => keepFastChallenge(this.toggleFast.checked),
  };
  private buildAward(): void {
    const awardList = firstDrops(this.current);
    // With the level won or its drops out of date there is nothing to preview, and no panel opens.
    if (!awardList.length) return;
    const data = { dataType: commonAwardDataType.pveBoxData, isBox: true, awardList };
    void commpanelmanager.showCommonAwardPanel(this, CommAwardType.Preview, null, { awards: awardList, data });
  }
  private levelUpFast(map: Map): void {
    // Only a tap that follows the hint is counted, not each showing of it: the first takes the
    // value from 0 to 1, and once it is 3 checkQuickLvUp stays quiet.
    if (this.quicktipsnode.active) {
      setGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_QUICK_KILL, this.quickHints + 1);
      this.hideQuickLvUp();
    }
    void commpanelmanager.showQuickKillPanel(map);
  }
}
