/*
 * Draws one score award: its packet, the progress towards it and a button to collect it. The entry
 * is kept so that a tap can hand the award back to the callback it came with.
 */
import type { item } from '../../common/item';
import { getItemCF, getTips } from '../../data/configdata';
import { type Button, Component, type Label } from '../../engine';
import type { ScoreAwardEntry } from './dowrygiftrewarditem';
import { AwardState, scoreFor, stateOf } from './scoreawards';

/** What a score in the melee is worth. */
export class battlescorerewarditem extends Component {
  packet!: item;
  namelab!: Label;
  detaillab!: Label;
  ratelab!: Label;
  receivebtn!: Button;
  btnlab!: Label;
  private entry!: ScoreAwardEntry;

  updateItem(_index: number, entry: ScoreAwardEntry): void {
    this.entry = entry;
    const { award } = entry;
    const packet = getItemCF(award.ipktid);
    this.packet.setItem(award.ipktid);
    this.namelab.text = packet?.sitemname ?? '';
    this.detaillab.text = packet?.sdetail ?? '';
    // With 4 points towards an award for 10 this ends in 4/10.
    this.ratelab.text = `${getTips('progress')}:${scoreFor(award)}/${award.iscore}`;
    const state = stateOf(award);
    // Every state except `taken` shares one label, so whether the button can be pressed is what
    // sets `waiting` apart.
    this.btnlab.text = getTips(state === AwardState.taken ? 'alreadyget' : 'othergetlab');
    this.receivebtn.interactable = state === AwardState.waiting;
  }
  onBtnClick(): void {
    this.entry.collect(this.entry.award);
  }
}
