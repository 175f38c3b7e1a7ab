/*
 * Shows two rankings on two tabs and keeps one reply for each. Opening the panel or tapping a tab
 * goes through request(), which draws what is known, asks the server only if that tab has no
 * reply, and draws again when it comes. The cache is dropped when the panel is opened for another
 * id or when clearCache() is called.
 */
import { getTips } from '../../data/configdata';
import type { ClickEvent, Label, Toggle } from '../../engine';
import { reqGetScoreRank } from '../../net/requestprotocol';
import { SCORE_RANK_CAVE_SPRING_LEAGUE, SCORE_RANK_CAVE_SPRING_LEAGUE_INNER, type TGetScoreRankParamOut } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

const PLACES = 100;
const OWN_LEAGUE = 1;
/** By their tabs. */
const kinds = [SCORE_RANK_CAVE_SPRING_LEAGUE, SCORE_RANK_CAVE_SPRING_LEAGUE_INNER];
const columns = ['leaguenickname', 'membernickname'];

/** The leagues by what their members have won in the dark, and the members of the player's own. */
export class darknightbattlefieldalliancerankinglistpanel extends panelbase {
  toggles!: readonly Toggle[];
  ranks!: readonly listview[];
  lblTitleName!: Label;
  lblAllianceName!: Label;
  lblRank!: Label;
  lblScore!: Label;
  nobody!: Label;

  private id = 0;
  private tab = 0;
  /** What the server has told, by tab, until a fight has changed it. */
  private replies: (TGetScoreRankParamOut | null)[] = [null, null];

  override show(father: PanelOwner | null, id: number): void {
    super.show(father);
    // Compared before the new id is stored, or a change would go unnoticed and the old replies
    // would stay.
    if (id !== this.id) this.clearCache();
    this.id = id;
    this.request(0);
  }
  clearCache(): void {
    this.replies = [null, null];
  }

  private request(tab: number): void {
    this.tab = tab;
    this.toggles[tab].checked = true;
    this.showTab();
    if (this.replies[tab]) return;
    reqGetScoreRank(this.id, 1, PLACES, kinds[tab], (reply) => {
      this.replies[tab] = reply;
      // The player may have changed tabs or closed the panel meanwhile: the reply is kept under
      // its own tab, but drawn only if that tab is still open.
      if (this.isValid && tab === this.tab) this.showTab();
    });
  }
  /** Only its heads, until the answer has come. */
  private showTab(): void {
    const { tab } = this;
    const reply = this.replies[tab];
    // Null means not yet known and leaves the place blank; a reply with 0 says that the player has
    // no rank.
    const rank = reply && (reply.imyrank > 0 ? String(reply.imyrank) : getTips('norank'));
    const isOwn = tab === OWN_LEAGUE;
    this.lblAllianceName.node.active = !isOwn;
    this.lblAllianceName.text = `${getTips('league')}：${reply ? reply.sval || getTips('notaddleaguetip') : ''}`;
    this.lblRank.text = `${getTips(isOwn ? 'myrank' : 'ranking')}：${rank ?? ''}`;
    this.lblScore.text = `${getTips('score')}：${reply?.imyscore ?? ''}`;
    this.lblTitleName.text = getTips(columns[tab]);
    for (const [i, list] of this.ranks.entries()) list.node.active = i === tab;
    this.ranks[tab].show(reply?.vplayers, { at: 0 });
    // While no reply is there the comparison is with undefined, so the list isn't called empty too
    // early.
    this.nobody.node.active = reply?.vplayers.length === 0;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnclose') this.hide(true);
    const tab = this.toggles.findIndex(({ node }) => node === event.target);
    // What got lost can be asked for again.
    if (tab >= 0 && !(tab === this.tab && this.replies[tab])) this.request(tab);
  }
}
