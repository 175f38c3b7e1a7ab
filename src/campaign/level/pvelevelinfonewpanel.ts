import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { getFWinPveDropInfoCF, getNumberValue, getRowObject, getTips } from '../../data/configdata';
import { CommAwardType, commonAwardDataType } from '../../data/constants';
import {
  getCurrentLv,
  getGeneralDb,
  getGuideValue,
  getIdleToNextLvTime,
  getOnLineList,
  getOwnPet,
  getPveCurrentLevelData,
  getPveStepValue,
  getServerTime,
  isPveLvLimitActiveOpen,
  setGuideValue,
  setPveStepValue,
} from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import {
  type Button,
  type ClickEvent,
  call,
  delay,
  fadeIn,
  fadeOut,
  type Label,
  moveBy,
  moveTo,
  type Node,
  repeat,
  sequence,
} from '../../engine';
import {
  COMMCONF_PK_UI_QUICK_KILL_OPEN_MAP,
  COMMCONF_PK_UI_TO_BE_STRONG_OPEN_MAP,
  GENERAL_GOLD_LVL,
  LINEUP_GENERAL_TEAM_PVE,
  PVE_NORMAL,
  type TCommAward,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { makeApproxTimeString, makeCommAward } from '../../shell/commonutils';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { player } from '../map/player';
import { type FightHost, reqFight } from './fightlaunch';

export const LEVEL_PANEL = 'pve/pvelevelinfonewpanel';

/** Between two footlights. */
export const STEP = 186;
const WALK = { wait: 0.5, stage: 1.6, slide: 3, fade: 0.8 };
const FEET = -50;
const HEAD = 0.7;
/** How often the way to a quick level is pointed out. */
const HINTS = 3;
const LAST = 10;

type Map = FightHost & PanelOwner & { readonly inguidemode: boolean };
interface Stage {
  chapter: number;
  level: number;
}
const keyOf = ({ chapter, level }: Stage): number => 1000 * chapter + level;
const stageOf = (key: number): Stage => ({ chapter: Math.floor(key / 1000), level: key % 1000 });
const exists = (stage: Stage): boolean => getNumberValue('pvelevel', keyOf(stage), 'map_id') > 0;

/** The next level before the fight: how far it is, who waits there, what is won, and everything that makes the fight easier. */
export class pvelevelinfonewpanel extends panelbase {
  lblLevel!: Label;
  /** The enemies, side by side. */
  listEnemy!: Node;
  btnCenter!: Button;
  nodeNotOpen!: Node;
  lblOpenLv!: Label;
  lblTimeToTargetLv!: Label;
  btnEmbattle!: Node;
  btnBeStronger!: Node;
  btnFastLvUp!: Node;
  ssrtipsnode!: Node;
  quicktipsnode!: Node;
  /** Footlights that slide beneath the avatar, the first level's at 0. */
  steps!: Node;
  playerzone!: Node;
  /** Makes the avatar, an enemy's head, a footlight, and the land behind. */
  make?: { player: Prefab; head: Prefab; step(text: string, current: boolean): Node; land(chapter: number): Node };

  wakeguide = false;
  private avatar: player | null = null;
  private readonly landnode: Node[] = [];

  private get current(): Stage {
    return getPveCurrentLevelData(PVE_NORMAL);
  }
  private get map(): Map | null {
    return this.father as Map | null;
  }

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.showlevelup, () => this.isShowing() && this.lockStatusUpdate(), this);
    const node = this.make!.player();
    this.playerzone.addChild(node, 50);
    node.setPosition(0, FEET);
    this.avatar = node.getComponent<player>('player');
    for (const tip of [this.ssrtipsnode, this.quicktipsnode]) tip.runAction(repeat(sequence(moveBy(1, 1, 8), moveBy(1, -1, -8))));
  }

  override show(father: PanelOwner | null, _drops?: readonly TCommAward[], _mayFight = true, wakeguide = false): void {
    super.show(father);
    this.wakeguide = wakeguide;
    const { current } = this;
    const remembered = stageOf(getPveStepValue() ?? keyOf(current));
    const before = exists(remembered) ? remembered : current;
    const moves = keyOf(before) !== keyOf(current);
    this.btnBeStronger.active = isPveLvLimitActiveOpen(COMMCONF_PK_UI_TO_BE_STRONG_OPEN_MAP);
    this.btnFastLvUp.active = isPveLvLimitActiveOpen(COMMCONF_PK_UI_QUICK_KILL_OPEN_MAP);
    this.present(moves ? before : current);
    this.buildStep();
    if (moves) this.playerMoveToNext();
    setPveStepValue(keyOf(current));
    this.lockStatusUpdate();
    this.checkGuideSSR();
    if (wakeguide && this.btnCenter.interactable && !this.ssrtipsnode.active)
      commonprefabmanager.createClickGuide(this.btnCenter.node, 0, 0);
  }
  override hide(): void {
    super.hide(true);
    commonprefabmanager.removeClickGuide(this.btnCenter.node);
  }

  // ---- the level

  private present(stage: Stage): void {
    const row = getRowObject('pvelevel', keyOf(stage));
    this.lblLevel.text = `${stage.chapter}-${stage.level} ${row?.sub_title ?? ''}`;
    for (const old of [...this.listEnemy.children]) old.destroy();
    for (const id of (row?.monster ?? '').split('|')) {
      const monster = getRowObject('monsterConfig', id);
      const head = monster && this.make!.head();
      if (!head) continue;
      head.scale = HEAD;
      this.listEnemy.addChild(head);
      const cell = head.getComponent<pvelinehead>('pvelinehead')!;
      cell.setData(Number(monster.general_id));
      cell.setQuality(Number(monster.quality_lvl));
      cell.setPower(Math.trunc(Number(monster.score)));
      cell.setLevel(Number(monster.lvl));
      cell.hideProgress();
    }
  }
  /** The chapter's levels as footlights; the last one and those beyond are dark. */
  private buildStep(): void {
    const { chapter, level } = this.current;
    let last = LAST;
    while (last > 1 && !exists({ chapter, level: last })) last--;
    for (const old of [...this.steps.children, ...this.landnode.splice(0)]) old.destroy();
    for (let index = 0; index <= last + 2; index++) {
      const isBorder = index < 1 || index > last;
      const step = this.make!.step(isBorder ? '' : String(index), index === level);
      step.x = index * STEP;
      this.steps.addChild(step);
    }
    this.steps.stopAllActions();
    this.steps.x = -level * STEP;
    const land = this.make!.land(chapter);
    this.playerzone.addChild(land, -1);
    this.landnode.push(land);
  }

  /** The avatar walks on to the new level; at the first of a land he comes in from the left. */
  private playerMoveToNext(): void {
    const { avatar, steps, current, playerzone, lblLevel, listEnemy } = this;
    const enters = current.level <= 1;
    const way = enters ? playerzone.width / 2 : 0;
    if (avatar) {
      avatar.node.stopAllActions();
      avatar.node.setPosition(-way, FEET);
      avatar.node.runAction(
        sequence(
          delay(WALK.wait),
          call(() => avatar.walkInPlace()),
          way ? moveTo(WALK.stage, 0, FEET) : delay(WALK.slide),
          call(() => avatar.stopMove()),
        ),
      );
    }
    if (!enters) {
      steps.x += STEP;
      steps.runAction(sequence(delay(WALK.wait), moveTo(WALK.slide, steps.x - STEP, steps.y)));
    }
    lblLevel.node.runAction(
      sequence(
        fadeOut(WALK.fade),
        call(() => this.present(current)),
        fadeIn(WALK.fade),
      ),
    );
    listEnemy.runAction(sequence(fadeOut(WALK.fade), fadeIn(WALK.fade)));
  }

  /** A level may ask for more than the player has: then he is told how long his income will take to get him there. */
  lockStatusUpdate(): void {
    const needed = getNumberValue('pvelevel', keyOf(this.current), 'open_lv');
    const isLocked = needed > getCurrentLv();
    this.btnCenter.interactable = !isLocked;
    this.btnCenter.node.active = !isLocked;
    this.nodeNotOpen.active = this.lblTimeToTargetLv.node.active = isLocked;
    if (!isLocked) return this.hideQuickLvUp();
    this.lblOpenLv.text = `${needed}级开启`;
    const wait = getIdleToNextLvTime(needed - 1);
    this.lblTimeToTargetLv.text =
      wait > 0 ? `${getTips('expectidle')}: ${makeApproxTimeString(wait)}` : getTips('canupgradedtip');
    this.checkQuickLvUp();
  }

  // ---- hints

  /** Somebody golden waits at home while others fight. */
  checkGuideSSR(): void {
    this.ssrtipsnode.active = false;
    commonprefabmanager.removeClickGuide(this.btnEmbattle);
    const { GUIDE_MAX_LV, GUIDE_SSR_IN_TEAM } = WAKE_GUIDE_KEY;
    const team = getOnLineList(LINEUP_GENERAL_TEAM_PVE);
    if (this.wakeguide || getCurrentLv() > GUIDE_MAX_LV || getGuideValue(GUIDE_SSR_IN_TEAM) || !team) return;
    const isGolden = (id: number) => (getGeneralDb(id)?.shqualitylvl ?? 0) >= GENERAL_GOLD_LVL;
    if (Object.values(team).some(({ iid }) => isGolden(iid))) return setGuideValue(GUIDE_SSR_IN_TEAM, true);
    if (!Object.keys(getOwnPet() ?? {}).some((id) => isGolden(Number(id)))) return;
    this.ssrtipsnode.active = true;
    commonprefabmanager.createClickGuide(this.btnEmbattle, 0, 0, 1, true);
  }
  private get quickHints(): number {
    return Number.parseInt(getGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_QUICK_KILL) ?? '', 10) || 0;
  }
  checkQuickLvUp(): void {
    this.hideQuickLvUp();
    const mayHint = !this.ssrtipsnode.active && this.btnFastLvUp.active && getCurrentLv() <= WAKE_GUIDE_KEY.GUIDE_MAX_LV;
    if (!mayHint || this.quickHints >= HINTS) return;
    this.quicktipsnode.active = true;
    commonprefabmanager.createClickGuide(this.btnFastLvUp, 0, 0, 1, true);
  }
  hideQuickLvUp(): void {
    this.quicktipsnode.active = false;
    commonprefabmanager.removeClickGuide(this.btnFastLvUp);
  }

  // ---- taps

  override onBtnClick(event: ClickEvent): void {
    const { map } = this;
    if (!map || map.inguidemode) return;
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'confirmbtn') reqFight(map);
    else if (name === 'linebtn') void commpanelmanager.showPveLinePanel(map, LINEUP_GENERAL_TEAM_PVE);
    else if (name === 'btnBeStronger') void commpanelmanager.showWantStrongPanel(map);
    else if (name === 'btnFastLvUp') this.levelUpFast(map);
    else if (name === 'btnwinaward') this.buildAward();
    else if (name === 'btnclose') this.hide();
  }
  private levelUpFast(map: Map): void {
    if (this.quicktipsnode.active) {
      setGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_QUICK_KILL, this.quickHints + 1);
      this.hideQuickLvUp();
    }
    void commpanelmanager.showQuickKillPanel(map);
  }
  /** What the first win brings. */
  private buildAward(): void {
    const drops = getFWinPveDropInfoCF(getNumberValue('pvelevel', keyOf(this.current), 'res_id'));
    if (!drops) return;
    const now = getServerTime();
    const awardList = drops
      .filter(({ ibegintime, iendtime }) => (!ibegintime && !iendtime) || (ibegintime <= now && now <= iendtime))
      .map(({ iawardid, iawardnum }) => makeCommAward(iawardid, iawardnum));
    const data = { dataType: commonAwardDataType.pveBoxData, isBox: true, awardList };
    void commpanelmanager.showCommonAwardPanel(this, CommAwardType.Preview, null, { awards: awardList, data });
  }
}
