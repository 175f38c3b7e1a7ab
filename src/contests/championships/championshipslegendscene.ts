/*
 * Runs the stage where legends fight for places. The player's rank gives a window of places, and
 * the ranking is asked for from place 1 to the end of that window, because podium and list both
 * draw from the same array. Choosing somebody sets rival and opens the line-up, from where
 * championshipsstage starts the fight. After drawing, loadInfo goes back to the road if the
 * player's grade has changed.
 */
import { getTips } from '../../data/configdata';
import { postEvent } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { touchable } from '../../kit';
import { ask } from '../../net/ask';
import { reqGetScoreRank } from '../../net/requestprotocol';
import type { TGetScoreRankParamOut } from '../../proto';
import {
  ParamWrapper_SORP as cmd,
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  SCORE_RANK_CHAMPIONSHIPS_LEGEND,
  type TScoreRankPlayer,
} from '../../proto';
import { backScene, showScene } from '../../shell/navigation';
import type { listview } from '../../shell/widgets/listview';
import type { podium } from '../rankings/podium';
import { type LegendEntry, nameWithZone } from './championshipslegenditem';
import { championshipsstage, type Rival } from './championshipsstage';
import { LEGEND } from './grades';

/** How many places the player sees above and below his own, and the last one that is told. */
const [ABOVE, BELOW, LAST] = [12, 10, 100];
/**
 * A ceiling on the rows. The window holds at most 12 + 1 + 10 = 23 places, so it takes effect only
 * if ABOVE or BELOW grow.
 */
const MOST = 32;
/** From one box to the next; the player's own stands below the lower part of the next one up. */
const [STEP, LEAD] = [331, 136];

/** The legends as another visit has left them. */
function toldBefore(): readonly TScoreRankPlayer[] | undefined {
  const last = getUserDb('TGetScoreRankParamOut');
  return last?.itype === SCORE_RANK_CHAMPIONSHIPS_LEGEND ? last.vplayers : undefined;
}

/** The stage of the legends: the best three on their steps, and those around the player, of whom he may challenge who stands above. */
export class championshipslegendscene extends championshipsstage {
  podium!: podium;
  ranks!: listview;
  protected rival: Rival | null = null;
  private startrank = 1;
  private endrank = BELOW;
  private myrank = 0;

  /**
   * The role comes first, since its rank decides which places are asked for.
   */
  protected override readonly eachMorning = (): void =>
    ask(cmd.CMD_CHAMPIONSHIPS_INFO, {}, () => this.isValid && this.reqRankList(true));

  override onLoad(): void {
    super.onLoad();
    for (const [i, { body }] of this.podium.steps.entries()) touchable(body.node, () => this.showBest(i));
  }
  override start(): void {
    super.start();
    this.reqRankList(false);
  }

  private reqRankList(refresh: boolean): void {
    const { role } = this;
    if (!role) return;
    this.myrank = role.irankidx;
    // Rank 50 gives places 38 to 60, rank 5 gives 1 to 15. The 12 above are the ten within reach
    // and the two in the fog of championshipslegenditem, which counts its fog from the first row,
    // so these numbers depend on each other.
    this.startrank = Math.max(1, this.myrank - ABOVE);
    this.endrank = Math.min(LAST, this.myrank + BELOW);
    // Also after a refusal: what was told last can still be shown.
    const onDone = () => this.isValid && this.loadInfo(refresh);
    const keep = ({ vplayers }: TGetScoreRankParamOut) => {
      this.players = vplayers;
    };
    reqGetScoreRank(0, 1, this.endrank, SCORE_RANK_CHAMPIONSHIPS_LEGEND, keep, { onDone });
  }
  /**
   * Filled at construction from an earlier visit, so that loadInfo has something to draw even when
   * the first request is refused.
   */
  players = toldBefore();
  /** Draws what was told last. */
  loadInfo(refresh: boolean): void {
    const { role, players, podium } = this;
    if (!role) return;
    this.flag.setData(role.igradelvl, role.itotalscore, this.myrank);
    if (!players) return;
    podium.show(players, SCORE_RANK_CHAMPIONSHIPS_LEGEND);
    for (const [i, { name }] of podium.steps.entries())
      name.text = players[i] ? nameWithZone(players[i]) : getTips('noplayerside');
    this.buildList(players, refresh);
    this.leaveUnless(LEGEND);
  }
  private buildList(players: readonly TScoreRankPlayer[], refresh: boolean): void {
    const { startrank, endrank, myrank } = this;
    const challenge = (place: number, player: TScoreRankPlayer) => this.goFight(place, player);
    const shown = players.slice(startrank - 1, endrank).slice(0, MOST);
    const entries = shown.map((player): LegendEntry => ({ player, startrank, myrank, challenge }));
    // At rank 50 the window starts at 38, so own is 12, the list is placed at row 11 and the
    // offset is 136 + 331 * 11 = 3777. If the player is first in the window, both are 0. A refresh
    // passes no position and sets no offset.
    const own = Math.max(0, myrank - startrank);
    this.ranks.show(entries, { at: refresh ? undefined : Math.max(0, own - 1) });
    if (!refresh) this.ranks.setListOffset({ x: 0, y: own ? LEAD + STEP * (own - 1) : 0 });
  }
  private showBest(place: number): void {
    const player = this.players?.[place];
    if (player) postEvent(userEvent.clickedHeadImage, { zoneID: player.izoneid, uin: player.suid });
  }

  // ---- fights

  private goFight(place: number, { izoneid, suid, ivisualid, shlvl, iheadframe, snick }: TScoreRankPlayer): void {
    const looks = { [HOT_DATA_ALL_HEAD_PIC]: String(ivisualid), [HOT_DATA_HEAD_FRAME]: String(iheadframe) };
    const mhotdata = { ...looks, [HOT_DATA_LVL]: String(shlvl), [HOT_DATA_NICK]: snick };
    // The line-up panel is opened first, but its callbacks look at rival only later, so setting it
    // here is in time. chooseTeam gives false without a role, so role is there when its rank is
    // read.
    if (this.chooseTeam()) this.rival = { izoneid, suin: suid, mhotdata, imyrankidx: this.role!.irankidx, ipkrankidx: place };
  }
  protected onClosed(): void {
    backScene();
  }
  protected lookAgain(): void {
    ask(cmd.CMD_CHAMPIONSHIPS_INFO, {}, () => this.isValid && showScene('ChampionshipsLegendScene', null, true));
  }
  protected onResultSeen(): void {
    this.reqRankList(true);
  }
}
