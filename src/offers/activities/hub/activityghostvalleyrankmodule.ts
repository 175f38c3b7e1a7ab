/*
 * Shows a ranking with the player's own place and the awards for the places. show keeps two
 * numbers that must not be mixed up: the activity chooses hint and layout, while the ranking type
 * chooses the list to ask for and how scores are worded. updateView picks the running or the ended
 * list by the server's time, shows the awards at once and leaves the players to fill, which runs
 * when the reply arrives. No reply is kept, so a later update asks again.
 */
import { requestCareerDragonTigerList } from '../../../city/rankings';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getCommConfInt, getTips } from '../../../data/configdata';
import { getServerTime, isRankActivePuttingOn } from '../../../data/datamanager';
import { type Button, type ClickEvent, Component, type Label, type Node } from '../../../engine';
import { reqGetScoreRank } from '../../../net/requestprotocol';
import * as proto from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { getCurrentSceneScript } from '../../../shell/navigation';
import type { listview } from '../../../shell/widgets/listview';
import type { RankedPlayer } from './activityrankplayeritem';
import type { ActivityModule } from './mainactivitypanel';
import type { ModuleParameters } from './modules';

/** The list while a ranking runs, and the one that is kept when it has ended; those of single days have but one. */
const boards: Readonly<Record<number, readonly [running: number, ended: number]>> = {
  [proto.SCORE_RANK_FIGHT_FIVE]: [proto.SCORE_RANK_FIGHT, proto.SCORE_RANK_FIGHT_ACTIVE],
  [proto.SCORE_RANK_DOT_MORE_HAND]: [proto.SCORE_RANK_DOT_MORE_HAND, proto.SCORE_RANK_DOT_MORE_HAND_ACTIVE],
  [proto.SCORE_RANK_FLYING_KITE_INCREASE]: [proto.SCORE_RANK_FLYING_KITE_INCREASE, proto.SCORE_RANK_FLYING_KITE_INCREASE_ACTIVE],
  [proto.SCORE_RANK_GHOST_VALLEY]: [proto.SCORE_RANK_GHOST_VALLEY, proto.SCORE_RANK_GHOST_VALLEY_ACTIVE],
  [proto.SCORE_RANK_CAREER]: [proto.SCORE_RANK_CAREER, proto.SCORE_RANK_CAREER_ACTIVE],
  [proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR]: [proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR, proto.SCORE_RANK_BEAUTY_ALL_GLAMOUR_ACTIVE],
  [proto.SCORE_RANK_REWARD_SYSTEM]: [proto.SCORE_RANK_REWARD_SYSTEM, proto.SCORE_RANK_REWARD_SYSTEM_ACTIVE],
  [proto.SCORE_RANK_QUICK_KILL]: [proto.SCORE_RANK_QUICK_KILL, proto.SCORE_RANK_QUICK_KILL_ACTIVE],
  [proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH]: [proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH, proto.SCORE_RANK_LUCKY_TURNTABLE_HIGH_ACTIVE],
  [proto.SCORE_RANK_LUCKY_TURNTABLE]: [proto.SCORE_RANK_LUCKY_TURNTABLE, proto.SCORE_RANK_LUCKY_TURNTABLE_ACTIVE],
};
/**
 * Keyed by activity, unlike the boards above, which are keyed by ranking type.
 */
const hints: Readonly<Record<number, string>> = {
  [TIME_LIMIT_ACTIVITY_TYPE.SCORE_RANK_FIGHT_FIVE]: 'gv_ranktips_fight_rank',
  [TIME_LIMIT_ACTIVITY_TYPE.SCORE_RANK_DOT_MORE_HAND]: 'gv_ranktips_goldentouch',
  [TIME_LIMIT_ACTIVITY_TYPE.SCORE_RANK_FLYING_KITE_INCREASE]: 'gv_flying_kite_increase_rank',
  [TIME_LIMIT_ACTIVITY_TYPE.GHOST_VALLEY_RANK]: 'gv_ranktips',
  [TIME_LIMIT_ACTIVITY_TYPE.CAREER_DRAGON_TIGER_LIST]: 'timelimitcareerlisttip',
};

/** Who leads in an activity, and what the places are worth. */
export class activityghostvalleyrankmodule extends Component implements ActivityModule {
  nodeBg!: Node;
  players!: listview;
  gifts!: listview;
  lblTitle!: Label;
  lblMyRank!: Label;
  lblRankTips!: Label;
  /** Only for the ranking of careers: opens a list with everybody's class. */
  btnRankingList!: Button;
  private activity = -1;
  private type = 0;

  show(parameters: ModuleParameters | undefined): void {
    this.activity = parameters?.activeType ?? -1;
    this.type = parameters?.SORPType ?? 0;
    const isCareer = this.activity === TIME_LIMIT_ACTIVITY_TYPE.CAREER_DRAGON_TIGER_LIST;
    const { lblRankTips, btnRankingList } = this;
    // The label is laid out from the list's place and width, so repeated calls don't add up. With
    // a list 500 wide and a button 92 wide, taken is 100: the label becomes 400 wide and moves 50
    // to the left. With centred anchors its left edge then stays in line with the list, and 100
    // are free at the right for the button.
    const taken = isCareer ? btnRankingList.node.width + 8 : 0;
    lblRankTips.node.x = this.players.node.x - taken / 2;
    lblRankTips.node.width = this.players.node.width - taken;
    btnRankingList.node.active = isCareer;
    this.updateView();
    commonprefabmanager.createActivityContentBg(this.nodeBg, this.activity, isRankActivePuttingOn(null, this.type));
  }
  updateView(): void {
    const running = isRankActivePuttingOn(null, this.type);
    // When the ranking is not on, the lists keep what they show and nothing is asked for.
    if (!running) return;
    const now = getServerTime();
    // Between its end and its removal the kept list is asked for. With iendtime 1000 and
    // iputofftime 2000, a time of 1500 counts as ended, while 1000 itself still counts as running.
    const board = this.getScoreRankType(running.iendtime < now && now < running.iputofftime);
    const places = getCommConfInt(proto.COMMCONF_GHOST_VALLEY_ACTIVE_SHOW_NUMS);
    this.lblTitle.text = `1~${places}${getTips('ming')}`;
    // The page may be closed before the reply comes, so fill runs only while the component is
    // valid.
    reqGetScoreRank(0, 1, places, board, (ranking) => this.isValid && this.fill(ranking));
    this.gifts.show(running.vgift);
  }
  getScoreRankType(ended: boolean): number {
    // SCORE_RANK_FIGHT_FIVE gives SCORE_RANK_FIGHT while running and SCORE_RANK_FIGHT_ACTIVE
    // afterwards. A type without an entry stands for itself in both cases.
    return boards[this.type]?.[ended ? 1 : 0] ?? this.type;
  }
  onBtnClick(event: ClickEvent): void {
    if (event.target === this.btnRankingList.node) requestCareerDragonTigerList(getCurrentSceneScript());
  }
  private fill({ vplayers, imyrank }: proto.TGetScoreRankParamOut): void {
    this.lblMyRank.text = `${getTips('myrank')}：${imyrank}`;
    this.lblRankTips.text = getTips(hints[this.activity] ?? '');
    // Scores of the ghost valley are floors, so its rows word them as such instead of showing the
    // bare number.
    const canshow = this.type !== proto.SCORE_RANK_GHOST_VALLEY;
    const players = vplayers.map(
      ({ snick, iscore }, i): RankedPlayer => ({ rank: i + 1, nickName: snick, level: iscore, canshow }),
    );
    // Players without a score are dropped after the numbering, so the others keep their places:
    // scores of 80, 0 and 50 give rows 1 and 3.
    this.players.show(players.filter(({ level }) => level > 0));
  }
}
