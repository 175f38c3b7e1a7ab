/*
 * Draws one general from the list and, when tapped, asks the panel's opener to confirm his
 * boarding. updateItem keeps the entry, and onBtnClick reads the general and the opener back from
 * it.
 */
import { getTips } from '../../data/configdata';
import { getPetName } from '../../data/datamanager';
import { Component, type Label, type RichText } from '../../engine';
import type { pethead } from '../../generals/pethead';
import { gain } from './kites';
import type { TravellerEntry } from './platformtravelmannerpanel';

/** Jade for a seat. */
const FARE = 50;

/** A general who would like to fly. */
export class platformtravelmannerpanelitem extends Component {
  index = -1;
  head!: pethead;
  lblName!: Label;
  lblScore!: RichText;
  lblCoins!: RichText;
  lblFare!: Label;
  private entry: TravellerEntry | null = null;

  override onLoad(): void {
    this.head.setCallBack(this.head, this.head.introduce);
  }

  updateItem(_index: number, entry: TravellerEntry): void {
    const { general, score, coins } = entry;
    // Replaced at each filling, so that a tap is about the general now drawn in the row.
    this.entry = entry;
    this.head.setData(general.igeneralinsid);
    this.lblName.text = getPetName(general.iid);
    this.lblScore.text = `${getTips('travelplayscore')} ${gain(score)}`;
    this.lblCoins.text = `${getTips('rewardsactioncoinstitle')} ${gain(coins)}`;
    this.lblFare.text = String(FARE);
  }

  onBtnClick(): void {
    // A row that hasn't been filled yet has nobody to send.
    if (!this.entry) return;
    const { general, father } = this.entry;
    // The fare sent along is the one drawn on the row.
    father?.showTravelMannerConfirmDialog({ isTravel: true, general: general.igeneralinsid, spendAmount: FARE });
  }
}
