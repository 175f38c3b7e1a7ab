/*
 * Draws one programme's card and asks the server to put the programme on. The owner hands in the
 * number of courted beauties and the id in use through updateItem; from these and the config row
 * comes a status, and button and mark follow from it. Callbacks carry the index, which starts at
 * 0, while the table and the server count ids from 1. The card doesn't mark itself after a
 * request: the confirm callback tells the owner, who passes the new id back through
 * updateCurEmbattleID.
 */
import { getNumberValue, getStringValue } from '../../data/configdata';
import { EMBATTLE_STATUS } from '../../data/constants';
import { type Button, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import type { Atlas } from '../../shell/pictures';
import type { progressbar } from '../../shell/widgets/progressbar';

export interface EmbattleEntry {
  readonly curBeautyAmount: number;
  readonly curEmbattleID: number;
}

/** A programme of the beauties' stage: how many friends it takes, and whether it is on tonight. */
export class beautyembattleitem extends Component {
  sprIcon!: Sprite;
  sprBg!: Sprite;
  lblName!: Label;
  lblProgress!: Label;
  progressExp!: progressbar;
  btnUse!: Button;
  /** Seen while the programme is on. */
  nodeActived!: Node;
  /** Of the card: usual, and chosen. */
  sprfBg!: readonly Picture[];
  spraIcon!: Atlas;
  index = 0;
  status: number = EMBATTLE_STATUS.NOT_ABLE;
  private amount = 0;
  private callBack: ((index: number) => void) | null = null;
  private confirmCallBack: ((index: number) => void) | null = null;

  /**
   * The card at index 0 is programme 1.
   */
  private get embattleId(): number {
    return this.index + 1;
  }
  private get condition(): number {
    return getNumberValue('beautybattlefield', this.embattleId, 'study_condition');
  }

  updateItem(index: number, { curBeautyAmount, curEmbattleID }: EmbattleEntry): void {
    this.index = index;
    this.amount = curBeautyAmount;
    this.lblName.text = getStringValue('beautybattlefield', this.embattleId, 'battle_name');
    this.lblProgress.text = `${curBeautyAmount}/${this.condition}`;
    // The bar stops at full while the label goes on counting: with 12 friends for a programme of
    // 10 it reads 12/10 and the bar stays at 1.
    this.progressExp.setPercent(Math.min(1, curBeautyAmount / this.condition));
    this.sprIcon.picture = this.spraIcon.getSpriteFrame(`beautyembattle${this.embattleId}`);
    // Comes last, since the status is worked out from the index and the amount stored above.
    this.updateCurEmbattleID(curEmbattleID);
  }
  /**
   * `used` is a programme's id, not an index. A card that is UNOPEN shows neither button nor mark.
   */
  updateCurEmbattleID(used: number): void {
    this.status = this.statusWith(used);
    const { NOT_ABLE, NOT_USE, USING } = EMBATTLE_STATUS;
    this.btnUse.node.active = this.status === NOT_ABLE || this.status === NOT_USE;
    this.btnUse.interactable = this.status === NOT_USE;
    // A tap on what can't be used yet means the card.
    this.btnUse.enabled = this.status === NOT_USE;
    this.nodeActived.active = this.status === USING;
  }
  /**
   * The order of the checks is the rule: a row out of use outranks everything, and too few friends
   * outrank being in use. With 9 of 10 friends the result is NOT_ABLE even if `used` is this
   * programme.
   */
  private statusWith(used: number): number {
    if (getNumberValue('beautybattlefield', this.embattleId, 'not_in_use') === 1) return EMBATTLE_STATUS.UNOPEN;
    if (this.amount < this.condition) return EMBATTLE_STATUS.NOT_ABLE;
    return used === this.embattleId ? EMBATTLE_STATUS.USING : EMBATTLE_STATUS.NOT_USE;
  }

  setCallBack(callBack: (index: number) => void): void {
    this.callBack = callBack;
  }
  setConfirmCallBack(callBack: (index: number) => void): void {
    this.confirmCallBack = callBack;
  }
  /**
   * A frame without a picture leaves the card as it is.
   */
  setBg(frame: number): void {
    if (this.sprfBg[frame]) this.sprBg.picture = this.sprfBg[frame];
  }

  /** Of the whole card. */
  onChosen(): void {
    this.callBack?.(this.index);
  }
  /**
   * Chooses the card first, so the owner's texts already speak of the programme that is asked for.
   */
  onBtnClick(): void {
    this.onChosen();
    this.reqSetBeautyEmbattle();
  }
  reqSetBeautyEmbattle(): void {
    ask(cmd.CMD_SET_BEAUTY_BATTLE_FIELD, { ibattleid: this.embattleId }, () => this.confirmCallBack?.(this.index));
  }
}
