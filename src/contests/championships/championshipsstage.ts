import { BuyTimesType } from '../../common/buytimespanel';
import { FightType, GB_FIGHT_SKIP_TYPE } from '../../data/constants';
import { getFightSkipCfg, getItemCount, mirror } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import { type Node, stage } from '../../engine';
import type { leaguechasekillrankpanel } from '../../league/hunt/leaguechasekillrankpanel';
import { ask } from '../../net/ask';
import { reqGetScoreRank } from '../../net/requestprotocol';
import {
  CAVE_SPRING_PK_RECORD,
  CAVE_SPRING_SKIP_PK,
  ParamWrapper_SORP as cmd,
  ITEMID_CHAMPIONSHIPS_PK,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT,
  RET_CHAMPIONSHIPS_RANK_CHG,
  RET_INVALIDPARAM,
  SCORE_RANK_CHAMPIONSHIPS_LEGEND,
  SCORE_RANK_CHAMPIONSHIPS_MASTER,
  type TChampionShipsRoleDb,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showFight } from '../../shell/fights';
import { backScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import type { Taps } from '../../shell/taps';
import type { championshipsflag } from './championshipsflag';
import { CHAMPIONSHIPS } from './contests';
import type { darknightbattlefieldrecordpanel } from './darknightbattlefieldrecordpanel';
import { LEGEND } from './grades';

/** The rules, among the help texts. */
const HELP = 39;

/** Whom the player fights; among legends also which places are at stake. */
export interface Rival {
  readonly izoneid: number;
  readonly suin: string;
  /** What the result panel tells of him. */
  readonly mhotdata: Record<number, string>;
  readonly imyrankidx?: number;
  readonly ipkrankidx?: number;
}

/** Up to this grade fights have to be watched to their end. */
const BEGINNERS = 3;
const PLACES = 100;
/** Seconds until a player whose opponents have moved sees where they are now. */
const LOOK_AGAIN = 2;

/** What the three stages of the championships have in common: the player's flag, the ways at the foot, and the road to a fight. */
export abstract class championshipsstage extends scenebase {
  override readonly mood = 'contest';
  flag!: championshipsflag;
  /** Holds the label of the tickets. */
  tickets!: Node;

  /** Whom the player has chosen; he is fought once the line-up has been confirmed. */
  protected abstract readonly rival: Rival | null;
  /** The grade has too few players to be open. */
  protected abstract onClosed(): void;
  /** Others have moved before the fight could begin. */
  protected abstract lookAgain(): void;
  /** The result of a fight that was skipped has been seen. */
  protected abstract onResultSeen(): void;
  /** A fight has taken place. */
  protected onFought(): void {}

  protected get role(): TChampionShipsRoleDb | null {
    return getUserDb('championShipsRoleDb');
  }
  /** The grade has changed, and the player hasn't been told yet. */
  protected get hasMoved(): boolean {
    const { role } = this;
    const before = mirror.championShipsoldgradelvl;
    return role !== null && ((before !== 0 && before !== role.igradelvl) || role.igradelvl !== role.igradelvlold);
  }
  /** Back to the road, where a change is told: this stage is for one grade alone. */
  protected leaveUnless(grade: number): void {
    if (this.hasMoved || this.role?.igradelvl !== grade) backScene();
  }

  override onLoad(): void {
    super.onLoad();
    commonprefabmanager.createItemLabel(ITEMID_CHAMPIONSHIPS_PK, this.tickets);
  }

  // ---- the road to a fight

  /** Attackers fight as soon as they have been chosen. */
  showPanel_PveLine(lineUpType: number): void {
    const fight = () => this.rival && this.fight(this.rival);
    const attacks = lineUpType === LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK;
    void commpanelmanager.showPveLinePanel(this, lineUpType, attacks ? fight : null).then((panel) => {
      if (attacks && this.rival) panel?.showFoe(this.rival);
    });
  }
  showPanel_CommonBuy(): void {
    void commpanelmanager.showBuyTimespanel(this, BuyTimesType.BuyTimes_Championships);
  }

  /** Asks who attacks, if the player can still pay for a fight. */
  protected chooseTeam(): boolean {
    if (!this.role) return false;
    const canPay = this.role.ifreetimes > 0 || getItemCount(ITEMID_CHAMPIONSHIPS_PK) > 0;
    if (canPay) this.showPanel_PveLine(LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK);
    else this.showPanel_CommonBuy();
    return canPay;
  }

  onPanelRemoveEvent(name: string): void {
    if (name === 'pveresult') this.onResultSeen();
  }

  private fight({ mhotdata, izoneid, suin, ...places }: Rival): void {
    const { role } = this;
    if (!role) return;
    const isBeginner = role.igradelvl <= BEGINNERS;
    const ipktype = isBeginner ? 0 : Number(getFightSkipCfg(GB_FIGHT_SKIP_TYPE.CHAMPIONSHIPS)) || 0;
    mirror.championShipsoldrank = role.irankidx;
    setUserDb('pkingPlayerHotDataMap', mhotdata);
    ask(
      cmd.CMD_CHAMPIONSHIPS_PK,
      { ipktype, ipkzoneid: izoneid, spkuin: suin, ...places },
      () => this.isValid && this.showFight(ipktype === CAVE_SPRING_SKIP_PK, isBeginner),
      { onFail: ({ shresultid }) => this.isValid && this.onRefused(shresultid) },
    );
  }
  private showFight(isSkipped: boolean, hideSkip: boolean): void {
    const report = getUserDb('championShipsPkInfo')?.stpkreport;
    setUserDb('pkReport', report);
    const data = { fighttype: FightType.PvpChampionships, hideSkip };
    showFight({ fromscene: stage.sceneName, data }, isSkipped && { on: this, result: report?.shpkret });
    this.onFought();
  }
  private onRefused(code: number): void {
    if (code === RET_CHAMPIONSHIPS_MIN_PLAYER_LIMIT) this.onClosed();
    if (code === RET_CHAMPIONSHIPS_RANK_CHG) this.scheduleOnce(() => this.lookAgain(), LOOK_AGAIN);
    // He isn't offered any more: they have met already, and the answer got lost.
    if (code === RET_INVALIDPARAM) this.lookAgain();
  }

  // ---- the ways at the foot

  showAwardPanel(): void {
    void openPanel(this, 'championships/championshipsawardpanel');
  }
  private async showRecords(): Promise<void> {
    const panel = await openPanel<darknightbattlefieldrecordpanel>(this, 'championships/darknightbattlefieldrecordpanel');
    panel?.reqCaveSpringInfo(CAVE_SPRING_PK_RECORD, CHAMPIONSHIPS);
  }
  protected showRanks(): void {
    const isLegend = (this.role?.igradelvl ?? 0) >= LEGEND;
    const type = isLegend ? SCORE_RANK_CHAMPIONSHIPS_LEGEND : SCORE_RANK_CHAMPIONSHIPS_MASTER;
    reqGetScoreRank(0, 1, PLACES, type, (ranking) => {
      if (this.isValid) void openPanel<leaguechasekillrankpanel>(this, 'league/leaguechasekillrankpanel', ranking);
    });
  }

  protected override readonly taps: Taps = {
    closebtn: () => backScene(),
    btnAward: () => this.showAwardPanel(),
    btnRecord: () => void this.showRecords(),
    btnDefFormation: () => this.showPanel_PveLine(LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND),
    rankbtn: () => this.showRanks(),
    btnHelp: () => void commpanelmanager.showHelpPanel(this, HELP),
  };
}
