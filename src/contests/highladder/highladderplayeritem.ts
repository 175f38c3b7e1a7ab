/*
 * Shows one ladder player from his card and passes taps on to the two callbacks handed in with it.
 * It sends nothing itself: the callbacks get zone, id and, for a challenge, the rank as the card's
 * text.
 */
import { getUin } from '../../data/datamanager';
import { type Button, type ClickEvent, Component, type Label, type Node } from '../../engine';
import {
  HOT_DATA_CAVE_SPRING_DEFEND_SCORE,
  HOT_DATA_CROSS_LADDER_DEFEND_SCORE,
  HOT_DATA_CROSS_LADDER_RANK,
  type THotDataInfo,
} from '../../proto';
import { generalOf, realmAndName, stepOnto } from '../people';

type InfoWay = (zone: number, uin: string) => void;
export type ChallengeWay = (zone: number, uin: string, rank: string) => void;

/** Somebody on a rung of the ladder: the puppet that stands for him, his place, name and strength. */
export class highladderplayeritem extends Component {
  lblZoneNick!: Label;
  petNode!: Node;
  lblRank!: Label;
  lblPower!: Label;
  btnchallenge!: Button;
  private card: THotDataInfo | null = null;
  private showInfo: InfoWay | null = null;
  private challenge: ChallengeWay | null = null;

  setData(card: THotDataInfo, showInfo: InfoWay, challenge: ChallengeWay): void {
    Object.assign(this, { card, showInfo, challenge });
    const { suin, mhotdata } = card;
    stepOnto(this.petNode, generalOf(card));
    this.lblZoneNick.text = realmAndName(card);
    // The || lets an empty first score fall through to the second, while ?? replaces only a
    // missing one, so the label ends up blank if neither is there.
    this.lblPower.text = mhotdata[HOT_DATA_CROSS_LADDER_DEFEND_SCORE] || (mhotdata[HOT_DATA_CAVE_SPRING_DEFEND_SCORE] ?? '');
    this.lblRank.text = mhotdata[HOT_DATA_CROSS_LADDER_RANK] ?? '';
    // Nobody can challenge himself, so the button is hidden on the player's own card.
    this.btnchallenge.node.active = suin !== getUin();
  }
  onBtnClick({ target }: ClickEvent): void {
    // A tap that comes before any card was set does nothing.
    if (!this.card) return;
    const { izoneid, suin, mhotdata } = this.card;
    if (target.name === 'btnClick') this.showInfo?.(izoneid, suin);
    if (target.name === 'btnchallenge') this.challenge?.(izoneid, suin, mhotdata[HOT_DATA_CROSS_LADDER_RANK] ?? '');
  }
}
