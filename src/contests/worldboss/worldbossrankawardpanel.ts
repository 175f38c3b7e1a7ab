/*
 * Shows one of the shadow's rankings at a time, with the player's own place, the awards of each
 * range of places and the one that his place earns. show picks the ranking by its type and sends
 * the request; a single reply then fills both lists, the ranking from its rows and the awards from
 * the configuration. The type is kept as a field because the names, the awards and the check for
 * late replies all depend on it.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getCommConfInt, getTips } from '../../data/configdata';
import { getProfileDb, getZoneID, getZoneName, thingsIn } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import type { Label, Node } from '../../engine';
import { reqGetScoreRank } from '../../net/requestprotocol';
import {
  COMMCONF_RANK_SHOW_NUMS,
  SCORE_RANK_BOSS_INTRUSION_GROUP,
  SCORE_RANK_BOSS_INTRUSION_LEAGUE,
  type TGetScoreRankParamOut,
} from '../../proto';
import { numbertoChange } from '../../shell/numbers';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { kindOf, shadowConfig } from './kinds';
import type { BossAward } from './worldbossrankawarditem';
import type { BossRank } from './worldbossrankplayeritem';

const damageText = (damage: number): string => (damage > 0 ? numbertoChange(damage) : '-');

/** One of the shadow's rankings beside what its places bring. */
export class worldbossrankawardpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  lblRankTitle!: Label;
  lblLeague!: Label;
  lblMyRank!: Label;
  lblMyScore!: Label;
  lblNoRankData!: Node;
  nodeRankList!: listview;
  nodeAwardList!: listview;
  /** The player's place brings nothing. */
  lblnulltip!: Node;
  ownCells!: readonly item[];
  private type = 0;

  override show(father: PanelOwner | null, type: number): void {
    super.show(father);
    // Opened again for the same ranking, the panel keeps the earlier rows until the new reply.
    if (type !== this.type) this.clear();
    this.type = type;
    // Stays lit until a reply puts the player within a range.
    this.lblnulltip.active = true;
    const boss = getUserDb('worldbossinfo');
    const kind = kindOf(type);
    if (!boss || !kind) return;
    this.lblRankTitle.text = getTips(kind.title);
    this.reqRankList(boss.ibossid);
  }
  /** Until the answer comes, another ranking could be taken for this one. */
  private clear(): void {
    for (const list of [this.nodeRankList, this.nodeAwardList]) list.show([]);
    for (const label of [this.lblLeague, this.lblMyRank, this.lblMyScore]) label.text = '';
    this.lblNoRankData.active = false;
    fillCells(this.ownCells, []);
  }
  private reqRankList(boss: number): void {
    // The type is held from the moment of asking. If another ranking is opened before the reply
    // comes, the two differ and the reply is dropped instead of filling the wrong lists.
    const { type } = this;
    reqGetScoreRank(boss, 1, getCommConfInt(COMMCONF_RANK_SHOW_NUMS), type, (reply) => {
      if (!this.isValid || type !== this.type) return;
      this.buildRankPlayer(reply);
      this.buildRankGift(reply.imyrank);
    });
  }
  private buildRankPlayer({ vplayers, imyrank, imyscore, sval }: TGetScoreRankParamOut): void {
    this.lblLeague.text = this.identity(sval);
    // Place 0 means no place and is written as a text.
    this.lblMyRank.text = `${getTips('myrank')}：${imyrank || getTips('norank')}`;
    this.lblMyScore.text = `${getTips('damage')}：${damageText(imyscore)}`;
    const isLeague = this.type === SCORE_RANK_BOSS_INTRUSION_LEAGUE;
    const rows = vplayers.map(
      (player, i): BossRank => ({
        ...{ rank: i + 1, nickName: isLeague ? player.sleaguename : player.snick, power: player.ipkscore },
        ...{ level: damageText(player.iscore), faceID: player.ivisualid, playerDataInfo: player, canshow: true },
      }),
    );
    this.nodeRankList.show(rows, { at: 0 });
    this.lblNoRankData.active = !rows.length;
  }
  /**
   * Names whoever holds the place: the zone, the league or the player himself. An empty league
   * name becomes the text for players without a league.
   */
  private identity(league: string): string {
    const named = (tip: string, name: string) => `${getTips(tip)}：${name}`;
    if (this.type === SCORE_RANK_BOSS_INTRUSION_GROUP)
      return named('zoneserver', `${getZoneID()}${getTips('purezone')} ${getZoneName(getZoneID())}`);
    if (this.type === SCORE_RANK_BOSS_INTRUSION_LEAGUE) return named('leaguenickname', league || getTips('notaddleaguetip'));
    return named('nickname', getProfileDb()?.snick ?? '');
  }
  private buildRankGift(place: number): void {
    const kind = kindOf(this.type);
    const ranges = (kind && shadowConfig()?.[kind.awards]) ?? [];
    const rows = ranges.map(({ irankmin, irankmax, igiftid }): BossAward => {
      // A range from 1 to 1 is titled "1" and marked as a single place; one from 4 to 10 is titled
      // "4-10".
      const bNum = irankmin === irankmax;
      return { titlestr: bNum ? String(irankmin) : `${irankmin}-${irankmax}`, packageid: igiftid, bNum };
    });
    this.nodeAwardList.show(rows, { at: 0 });
    // Both ends belong to a range, and the last match counts. Place 0 lies below a range that
    // starts from 1, so a player without a place finds none there and the tip stays.
    const own = ranges.findLast(({ irankmin, irankmax }) => irankmin <= place && place <= irankmax);
    this.lblnulltip.active = !own;
    fillCells(this.ownCells, thingsIn(own?.igiftid));
  }
}
