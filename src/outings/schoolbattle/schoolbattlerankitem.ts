/*
 * Draws one slip of the ladder and reports a tap on it to whoever registered with setCallBack.
 * setData must run before a tap can be judged, since it works out the place and whether the slip
 * is the player's own. Being marked as chosen is left to the owner, through showEffect.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getUserDb } from '../../data/userdata';
import { Component, type Label, type Node } from '../../engine';
import { HOT_DATA_NICK, type THotDataInfo } from '../../proto';
import { showToast } from '../../shell/toasts';
import { hourlyPay, powerOf, rankOf } from './cards';

/** The first two only listen to those who stand at most so many places below. */
const [BEST, NEAR] = [2, 10];
/** Room for a name, and what is left of it beside 我的排名. */
const [ROOM, OWN_ROOM] = [150, 126];

type Choose = (cell: schoolbattlerankitem) => void;

/** A slip of the ladder: somebody's place, face, name and power. */
export class schoolbattlerankitem extends Component {
  index = -1;
  rankicon1!: Node;
  rankicon2!: Node;
  ranknolab!: Label;
  tipslab!: Label;
  namelab!: Label;
  powernumlab!: Label;
  /** What the place pays; for the player's own that stands beside the day's theme. */
  paylab!: Label;
  head!: playerhead;
  minebg!: Node;
  clickeff!: Node;

  rankno = 0;
  bSelf = false;
  data: THotDataInfo | null = null;
  private target: unknown = null;
  private callback: Choose | null = null;

  updateItem(index: number, card: THotDataInfo): void {
    this.index = index;
    this.setData(card);
  }
  setData(card: THotDataInfo): void {
    const { mhotdata } = card;
    this.rankno = rankOf(card);
    // Judged by place and not by player id, so the stored place must belong to the same state of
    // the ladder as the card.
    this.bSelf = this.rankno === getUserDb('myschoolbattlerank');
    this.data = card;
    const hasMedal = this.rankno === 1 || this.rankno === 2;
    this.rankicon1.active = this.rankno === 1;
    this.rankicon2.active = this.rankno === 2;
    this.ranknolab.node.active = !hasMedal;
    this.ranknolab.text = String(this.rankno);
    this.tipslab.node.active = this.bSelf && !hasMedal;
    // The caption takes 24 from the name's width, 150 less 24 being 126; a medal hides the
    // caption, so the name keeps 150.
    this.namelab.node.width = this.tipslab.node.active ? OWN_ROOM : ROOM;
    this.paylab.node.active = !this.bSelf;
    const { honor, prestige } = hourlyPay(this.rankno);
    this.paylab.text = getTips('cdawardtips', honor, prestige);
    this.minebg.active = this.bSelf;
    const [ink, faint] = this.bSelf ? ['#FFF0CC', '#FFD9A8'] : ['#3E2415', '#7A5A38'];
    this.namelab.node.color = this.ranknolab.node.color = ink!;
    this.powernumlab.node.color = faint!;
    this.namelab.text = mhotdata[HOT_DATA_NICK] ?? '';
    this.powernumlab.text = `${getTips('combatforce')} ${powerOf(card)}`;
    this.head.createByHotData(mhotdata);
    // Filling a slip drops its mark, so the owner has to mark the chosen one after the list is
    // filled.
    this.showEffect(false);
  }

  setCallBack(target: unknown, callback: Choose): void {
    this.target = target;
    this.callback = callback;
  }
  callBack(): void {
    this.callback?.call(this.target, this);
  }
  isMyself(): boolean {
    return this.bSelf;
  }
  getRankno(): number {
    return this.rankno;
  }
  getData(): THotDataInfo | null {
    return this.data;
  }
  showEffect(visible: boolean): void {
    this.clickeff.active = visible;
  }

  onBtnClick(): void {
    if (this.clickeff.active || this.bSelf) return;
    const limit = NEAR + this.rankno;
    // For place 1 the limit is 11: a player at 11 may choose it, one at 12 gets the tip instead.
    // Place 2 allows up to 12, and lower places have no limit. An unknown own place counts as 0
    // and passes.
    if (this.rankno <= BEST && (getUserDb('myschoolbattlerank') ?? 0) > limit)
      return showToast(getTips('schoolbattletips', limit));
    this.callBack();
  }
}
