import {
  getBattlePowerOfChampionshipsDefence,
  getBattlePowerOfDarkNightDefence,
  getCaveSpringDB,
  getItemCount,
} from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { ClickEvent, Label, Node, Toggle } from '../../engine';
import { ask } from '../../net/ask';
import {
  CAVE_SPRING_NO_SKIP_PK,
  CAVE_SPRING_SKIP_PK,
  ParamWrapper_SORP as cmd,
  ITEMID_CAVE_SPRING_PK,
  ITEMID_CHAMPIONSHIPS_PK,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK,
} from '../../proto';
import { paysByHabit } from '../../shell/habit';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import { BATTLEFIELD, CHAMPIONSHIPS } from './contests';
import { isChampion, type Offer, type Opponent, selectopponentpanelitem } from './selectopponentpanelitem';

/** What the scene of a contest does for the panel. When the line-up has been confirmed it takes the choice and fights. */
interface OpponentsOwner extends PanelOwner {
  showPanel_PveLine(lineUpType: number): void;
  /** No fights are left: more can be bought. */
  showPanel_CommonBuy?(): void;
  /** The championships': fetches other opponents, then calls `refreshOpponents`. */
  reqCaveSpringRefresh?(): void;
  /** The battlefield's: a fight that is not watched needs no line-up. */
  reqCaveSpringPK?(kind: number, zoneId: number, uin: string): void;
}

/** Whom to fight: the opponents that the server has matched, of the battlefield or of the championships. */
export class selectopponentpanel extends panelbase {
  declare father: OpponentsOwner | null;
  list!: scrollview;
  lblPower!: Label;
  togglenode!: Node;
  toggleSkip!: Toggle;

  /** Whom the player has chosen last, and how to fight him; only the battlefield asks for the latter. */
  currentMatchInfo: Opponent | null = null;
  pkType: number = CAVE_SPRING_NO_SKIP_PK;
  private contest: number = BATTLEFIELD;

  protected override readonly eachMorning = (): void => this.reqCaveSpringRefresh(this.contest);

  override show(father: PanelOwner | null): void {
    super.show(father);
    // Those of the last time have gone.
    this.list.show([]);
  }
  /** Looks for opponents; the owner calls it whenever it has opened the panel. */
  reqCaveSpringRefresh(contest: number = BATTLEFIELD): void {
    this.contest = contest;
    this.togglenode.active = contest === BATTLEFIELD;
    if (contest === CHAMPIONSHIPS) return this.father?.reqCaveSpringRefresh?.();
    this.lblPower.text = String(getBattlePowerOfDarkNightDefence());
    ask(cmd.CMD_CAVE_SPRING_REFRESH, {}, () => this.isValid && this.refreshOpponents());
  }

  refreshOpponents(): void {
    const isChampionship = this.contest === CHAMPIONSHIPS;
    if (isChampionship) this.lblPower.text = String(getBattlePowerOfChampionshipsDefence());
    const opponents = isChampionship ? getUserDb('championShipsMatchInfoList') : getCaveSpringDB()?.vplayer;
    if (!opponents) return;
    const choose = (opponent: Opponent) => this.choose(opponent);
    this.list.show(opponents.map((opponent, i): Offer => ({ opponent, choose, isLast: i === opponents.length - 1 })));
  }

  private choose(opponent: Opponent): void {
    const { father } = this;
    const champion = isChampion(opponent);
    const free = champion ? getUserDb('championShipsRoleDb')?.ifreetimes : getCaveSpringDB()?.ifreepknums;
    if (!father || free === undefined) return;
    const ticket = champion ? ITEMID_CHAMPIONSHIPS_PK : ITEMID_CAVE_SPRING_PK;
    if (free <= 0 && !getItemCount(ticket)) return father.showPanel_CommonBuy?.();
    this.currentMatchInfo = opponent;
    if (champion) return father.showPanel_PveLine(LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK);
    if (this.toggleSkip.checked && paysByHabit('battlefield', free > 0)) return;
    this.pkType = this.toggleSkip.checked ? CAVE_SPRING_SKIP_PK : CAVE_SPRING_NO_SKIP_PK;
    if (this.toggleSkip.checked) father.reqCaveSpringPK?.(this.pkType, opponent.izoneid, opponent.suin);
    else father.showPanel_PveLine(LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name, parent } = event.target;
    if (name === 'btnRefresh') this.reqCaveSpringRefresh(this.contest);
    if (name === 'btnBattle') parent?.getComponent(selectopponentpanelitem)?.fight();
  }
}
