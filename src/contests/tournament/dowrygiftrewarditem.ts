import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { type Button, Component, type Label } from '../../engine';
import type { TPkTournamentScoreAwardCF } from '../../proto';
import type { progressbar } from '../../shell/widgets/progressbar';
import { AwardState, scoreFor, stateOf } from './scoreawards';

/** An award of the list, and who collects it. */
export interface ScoreAwardEntry {
  readonly award: Readonly<TPkTournamentScoreAwardCF>;
  readonly collect: (award: Readonly<TPkTournamentScoreAwardCF>) => void;
}

/** What the bride gives back for a bride price: a packet, and a branch that lends strength. */
export class dowrygiftrewarditem extends Component {
  packet!: item;
  branch!: item;
  titlelab!: Label;
  /** Text of the title; the narrow list has another one. */
  title = 'scorereachtip';
  bar!: progressbar;
  receivebtn!: Button;
  btnlab!: Label;
  index = 0;
  private entry!: ScoreAwardEntry;

  updateItem(index: number, entry: ScoreAwardEntry): void {
    Object.assign(this, { index, entry });
    const { award } = entry;
    this.packet.setItem(award.ipktid);
    this.branch.node.active = award.ibuffpktid > 0;
    if (award.ibuffpktid) this.branch.setItem(award.ibuffpktid);
    this.titlelab.text = getTips(this.title, award.iscore);
    this.bar.setMaxAndCurrent(award.iscore, scoreFor(award));
    const state = stateOf(award);
    this.btnlab.text = getTips(state === AwardState.taken ? 'alreadyget' : 'othergetlab');
    this.receivebtn.interactable = state === AwardState.waiting;
  }
  onBtnClick(): void {
    this.entry.collect(this.entry.award);
  }
}
