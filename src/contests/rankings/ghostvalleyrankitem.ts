/*
 * Draws one ranking row in two shapes, for a person or for a league, depending on ranktype.
 * updateItem fills it from a list entry, setMyData from loose values for the player himself. Both
 * store their state first, because showMode and setScore read ranktype and callback from the
 * fields, and both run showPlace, showMode and setScore in that order before their last touches.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getProfileDb } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { SCORE_RANK_CROSS_LEAGUE, type TScoreRankPlayer } from '../../proto';
import { ofPower, scoreText } from './kinds';

/** What the way to a league is told: whether it is the player's own, and its entry when it is on the list. */
export type LeagueWay = (isMine: boolean, league: TScoreRankPlayer | null) => void;

export interface RankRow {
  /** The place. */
  readonly rankvalue: string;
  readonly ranktype?: number;
  readonly info: TScoreRankPlayer;
  readonly isMyInfo?: boolean;
  readonly callback?: LeagueWay;
}

const PLACES = 3;
const NICK_Y = 15;

/** Somebody on a ranking, or a league: place, who it is, and the value. Below a list it also holds the player's own. */
export class ghostvalleyrankitem extends Component {
  index = -1;
  sprRank!: Sprite;
  silkbanners: readonly Picture[] = [];
  lantern!: Node;
  lblRank!: Label;
  head!: playerhead;
  lblNickName!: Label;
  powernode!: Node;
  lblPower!: Label;
  lblLevel!: Label;
  lblleaguename!: Label;
  lblleadername!: Label;
  lblplayer!: Label;
  lblnotjoin!: Label;
  btngoto!: Node;

  private ranktype: number | undefined;
  private info: TScoreRankPlayer | null = null;
  private isMyInfo = false;
  private callback: LeagueWay | undefined;

  updateItem(index: number, { rankvalue, ranktype, info, isMyInfo = false, callback }: RankRow): void {
    Object.assign(this, { index, ranktype, info, isMyInfo, callback });
    this.showPlace(rankvalue);
    // A league on the list exists by definition, so the mode for those without one isn't needed
    // here.
    this.showMode(true);
    this.lblNickName.text = this.lblleadername.text = info.snick;
    this.lblPower.text = String(info.ipkscore);
    this.lblleaguename.text = info.sleaguename;
    this.lblplayer.text = `${info.icurval}/${info.imaxval}`;
    this.setScore(info.iscore);
    this.head.createByServerData(info);
    this.head.setPlayer(info.izoneid, info.suid);
    this.head.showNum(false);
  }

  /** The player's own values, when he isn't among those listed. */
  setMyData(
    place: number,
    score: number,
    extra: number,
    ranktype?: number,
    league = '',
    leader = '',
    isMyInfo = false,
    callback?: LeagueWay,
  ): void {
    // With info null, a tap on a league row tells the callback that there is no list entry.
    Object.assign(this, { ranktype, info: null, isMyInfo, callback });
    // The empty place hides banner and lantern; the next line then writes the number as plain
    // text. So even a second place shows just 2 here.
    this.showPlace('');
    this.lblRank.text = place > 0 ? String(place) : getTips('norank');
    this.showMode(league !== '');
    this.lblleaguename.text = league;
    this.lblleadername.text = leader;
    // Room and members travel in one number.
    this.lblplayer.text = `${extra % 10_000}/${Math.floor(extra / 10_000)}`;
    this.lblNickName.text = getProfileDb()?.snick ?? '';
    // For a person extra is his power. For a league the same number was split above: 500032 reads
    // 32/50.
    this.lblPower.text = String(extra);
    this.setScore(score);
    if (this.isLeague) {
      // Has to follow setScore, which switches this label on in any case. The return leaves out
      // the head, which leagues don't show.
      this.lblLevel.node.active = league !== '';
      return;
    }
    this.head.createMyself();
    this.head.setPlayer();
    this.head.showLineLight(false);
    this.head.showFramEffect(true);
    this.head.showNum(false);
  }

  private get isLeague(): boolean {
    return this.ranktype === SCORE_RANK_CROSS_LEAGUE;
  }

  private showPlace(place: string): void {
    // Place 1 takes the first banner. An empty place gives index -1 and so none, and a place
    // without a banner falls back to number and lantern.
    const banner = this.silkbanners[Number(place) - 1];
    const isFirst = place !== '' && Number(place) <= PLACES && banner !== undefined;
    this.sprRank.node.active = isFirst;
    this.lblRank.node.active = !isFirst;
    this.lantern.active = !isFirst && place !== '';
    if (isFirst) this.sprRank.picture = banner;
    this.lblRank.text = place;
  }
  private showMode(isMember: boolean): void {
    const { isLeague } = this;
    this.head.node.active = this.lblNickName.node.active = !isLeague;
    for (const { node } of [this.lblleaguename, this.lblleadername, this.lblplayer]) node.active = isLeague && isMember;
    this.lblnotjoin.node.active = isLeague && !isMember;
    this.lblnotjoin.text = getTips('notaddleaguetip');
    // The way to a league appears only if somebody is listening for it.
    this.btngoto.active = isLeague && this.callback !== undefined;
  }
  private setScore(score: number): void {
    // Where people are ranked by their power, it needn't be said twice.
    const isPower = score > 0 && this.ranktype !== undefined && ofPower.includes(this.ranktype);
    this.powernode.active = !this.isLeague && !isPower;
    // With the power line hidden, the name moves to the middle of the row.
    this.lblNickName.node.y = isPower ? 0 : NICK_Y;
    this.lblLevel.node.active = true;
    // A score of 0 appears as a dash.
    this.lblLevel.text = score ? scoreText(this.ranktype, score) : '-';
  }

  onBtnClick(): void {
    if (this.isLeague) this.callback?.(this.isMyInfo, this.info);
  }
}
