/*
 * Shows two rankings of one battlefield, leagues and members, in the same list, beside the awards
 * for the places. updateView fills the awards and passes the ranking to choose, which shows a
 * stored reply at once or asks the server. Replies stay for the life of the component, so
 * switching back and forth costs no further request, but a ranking once received is not asked for
 * again either.
 */
import { requestBattleFieldLeagueRankingList } from '../../../city/rankings';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getCaveSpringServerCF, getTips } from '../../../data/configdata';
import { getCaveSpringDB, isCaveSpringActivePuttingOn } from '../../../data/datamanager';
import { Component, type Label, type Node } from '../../../engine';
import { reqGetScoreRank } from '../../../net/requestprotocol';
import * as proto from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { getCurrentSceneScript } from '../../../shell/navigation';
import type { Taps } from '../../../shell/taps';
import type { listview } from '../../../shell/widgets/listview';
import type { RankedPlayer } from './activityrankplayeritem';
import type { ActivityModule } from './mainactivitypanel';

const LEAGUES = proto.SCORE_RANK_CAVE_SPRING_LEAGUE;
const MEMBERS = proto.SCORE_RANK_CAVE_SPRING_LEAGUE_INNER;
const PLACES = 100;

/** The leagues on the dark-night battlefield, and what each member has done for the player's own. */
export class activitydarknightbattlerankmodule extends Component implements ActivityModule {
  nodeBg!: Node;
  players!: listview;
  gifts!: listview;
  lblNameTitle!: Label;
  lblOwnName!: Label;
  lblOwnRank!: Label;
  lblOwnScore!: Label;
  /** Each list is asked for until it is there. */
  private readonly replies = new Map<number, proto.TGetScoreRankParamOut>();
  /**
   * Stays 0 until a ranking is chosen; updateView then starts with the leagues and afterwards
   * keeps the player's choice.
   */
  private type = 0;

  show(): void {
    this.updateView();
    const activity = TIME_LIMIT_ACTIVITY_TYPE.DARK_NIGHT_BATTLEFIELD_LEAGUE;
    commonprefabmanager.createActivityContentBg(this.nodeBg, activity, isCaveSpringActivePuttingOn());
  }
  updateView(): void {
    const running = isCaveSpringActivePuttingOn();
    if (!running) return;
    const awards = getCaveSpringServerCF(running.igroupid)?.mtypeawardcf[proto.CAVE_SPRING_AWARD_LEAUGE];
    this.gifts.show(awards?.vrankawardcf ?? []);
    this.choose(this.type || LEAGUES);
  }

  private choose(type: number): void {
    // A chosen ranking that still lacks its reply goes on from here, so choosing it again repeats
    // a request that failed.
    if (type === this.type && this.replies.has(type)) return;
    this.type = type;
    this.lblNameTitle.text = getTips(type === LEAGUES ? 'leaguenickname' : 'membernickname');
    this.lblOwnName.node.active = type === LEAGUES;
    if (this.replies.has(type)) return this.fill();
    // The other tab may have been tapped before the reply comes. If members were asked for and
    // leagues tapped since, the members' reply is stored under its own type and not drawn over the
    // leagues.
    const keep = (reply: proto.TGetScoreRankParamOut) => {
      if (!this.isValid) return;
      this.replies.set(type, reply);
      if (type === this.type) this.fill();
    };
    reqGetScoreRank(getCaveSpringDB()?.igroupid ?? 0, 1, PLACES, type, keep, { waiting: false });
  }
  /**
   * Needs a stored reply for the present type; both calls in choose make sure of it.
   */
  private fill(): void {
    const { imyrank, imyscore, sval, vplayers } = this.replies.get(this.type)!;
    this.lblOwnName.text = `${getTips('leaguenickname')}:${sval || getTips('notaddleaguetip')}`;
    // A rank of 0 is falsy and gives way to the text for having no rank, as an empty league name
    // does above.
    this.lblOwnRank.text = `${getTips('rank')}:${imyrank || getTips('norank')}`;
    this.lblOwnScore.text = `${getTips('score')}:${imyscore}`;
    // Places come from the position in the reply, so its order must be kept.
    this.players.show(
      vplayers.map(({ sleaguename, snick, iscore }, i): RankedPlayer => {
        const nickName = this.type === LEAGUES ? sleaguename : snick;
        return { rank: i + 1, nickName, level: iscore, canshow: true };
      }),
      { at: 0 },
    );
  }

  readonly taps: Taps = {
    toggle1: () => this.choose(LEAGUES),
    toggle2: () => this.choose(MEMBERS),
    btnRankingList: () => requestBattleFieldLeagueRankingList(getCurrentSceneScript()),
  };
}
