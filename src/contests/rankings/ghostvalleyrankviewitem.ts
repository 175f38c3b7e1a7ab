import { TIME_LIMIT_ACTIVITY_TYPE } from '../../data/activitykinds';
import { getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';

/** Above an activity's ranking: how many places it shows, the player's own, and a word about what counts. */
export class ghostvalleyrankviewitem extends Component {
  lblTitle!: Label;
  lblMyRank!: Label;
  lblTips?: Label;

  setData(places: number, myRank: number, activity: number): void {
    this.lblTitle.text = `1~${places}${getTips('ming')}`;
    this.lblMyRank.text = `${getTips('myrank')}：${myRank}`;
    const ofPower = activity === TIME_LIMIT_ACTIVITY_TYPE.SCORE_RANK_FIGHT_FIVE;
    if (this.lblTips) this.lblTips.text = getTips(ofPower ? 'gv_ranktips_fight_rank' : 'gv_ranktips');
  }
}
