import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getLeagueHotData, isOwnZoneIdUin } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { HOT_DATA_FIGHT_SCORE, HOT_DATA_NICK, type TFatwaHurnter, type TScoreRankPlayer } from '../../proto';
import { showPlace } from './places';

/** Somebody on a ranking; owners add his place, and whether his score is nobody's business. */
type Ranked = TScoreRankPlayer & { rank?: number; bhideScore?: boolean };

/** Numbers those on a list from 1, as the rows want them. */
export const inPlaces = (players: readonly TScoreRankPlayer[], bhideScore = false): Ranked[] =>
  players.map((player, i) => Object.assign(player, { rank: i + 1, bhideScore }));

/** A place of a contest: who holds it, how strong he is, and his score, league or damage. */
export class darknightbattlefieldrankitem extends Component {
  index = -1;
  silkBannerFrames!: readonly Picture[];
  silkBanner!: Sprite;
  /** Behind the number of a place. */
  lantern!: Node;
  lblRank!: Label;
  itemHeadImage!: playerhead;
  lblNickname!: Label;
  lblPower!: Label;
  lblScore!: Label;
  /** What the score is. */
  lblStrScore!: Label;

  updateItem(index: number, record: Ranked): void {
    this.index = index;
    this.setData(record.rank ?? index + 1, record);
  }
  setData(place: number, record: Ranked, ofLeagues = false): void {
    this.setRank(place);
    this.itemHeadImage.createByServerData(record);
    this.itemHeadImage.setPlayer(record.izoneid, record.suid);
    this.lblNickname.text = record.snick;
    this.lblPower.text = String(record.icavespringscore);
    this.lblScore.node.active = this.lblStrScore.node.active = !record.bhideScore;
    this.lblStrScore.text = getTips(ofLeagues ? 'league' : 'score');
    this.lblScore.text = ofLeagues ? record.sleaguename || getTips('notaddleaguetip') : String(record.iscore);
  }
  /** Somebody who has fought a boss with his league. */
  setFatwaHunter(place: number, { izoneid, suin, ihurnt }: TFatwaHurnter): void {
    this.setRank(place);
    const texts = getLeagueHotData(izoneid, suin)?.mhotdata ?? {};
    this.lblNickname.text = texts[HOT_DATA_NICK] ?? '';
    this.itemHeadImage.createByHotData(texts);
    this.itemHeadImage.setPlayer();
    this.itemHeadImage.showFramEffect(isOwnZoneIdUin(izoneid, suin));
    this.lblPower.text = texts[HOT_DATA_FIGHT_SCORE] ?? '';
    this.lblScore.node.active = this.lblStrScore.node.active = true;
    this.lblStrScore.text = getTips('damageamount');
    this.lblScore.text = String(ihurnt);
  }
  setRank(place: number): void {
    showPlace(this.silkBanner, this.silkBannerFrames, this.lblRank, place);
    this.lantern.active = this.lblRank.node.active;
  }
}
