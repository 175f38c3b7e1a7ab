import type { item } from '../../common/item';
import { getUserDb, setUserDb } from '../../data/userdata';
import { type Button, type ClickEvent, Component, call, delay, type Node, scaleTo, sequence } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';

/** Seconds until the player sees what lay under the other cards. */
const REVEAL = 1;
const TURN = 0.14;

/** A card that lies on its face, with something under it. */
interface HiddenAward {
  readonly button: Button;
  /** The back of the card. */
  readonly wen: Node;
  readonly glow: Node;
  readonly item: item;
}

/** Covered cards after a fight in the dark, three as a rule: the player turns one, and keeps what was under it. */
export class darknightbattlefieldrandomawardpanel extends Component {
  cards!: readonly HiddenAward[];
  /** From the middle of a card to that of the next. */
  apart!: number;
  private isSelectFinish = true;
  private isAsking = false;
  private onChosen: () => void = () => {};

  setCallBack(target: unknown, onChosen: () => void): void {
    this.onChosen = onChosen.bind(target);
  }
  isSelectedAward(): boolean {
    return this.isSelectFinish;
  }

  show(_holder: Node, scale = 1): void {
    this.unscheduleAll();
    const awards = getUserDb('randcommawardList') ?? [];
    this.isSelectFinish = !awards.length;
    this.isAsking = false;
    this.node.active = !this.isSelectFinish;
    // In a fight that is watched again the card has been chosen already.
    if (this.isSelectFinish) return this.onChosen();
    const last = Math.min(awards.length, this.cards.length) - 1;
    for (const [i, { button, wen, glow, item }] of this.cards.entries()) {
      button.node.stopAllActions();
      button.node.active = i <= last;
      button.node.scaleX = 1;
      button.node.x = (i - last / 2) * this.apart;
      wen.active = glow.active = true;
      item.node.active = false;
      if (awards[i]) item.setItem(awards[i].iawardid, awards[i].iawardnums);
    }
    this.node.stopAllActions();
    this.node.scale = 1;
    this.node.runAction(sequence(delay(0.3), scaleTo(0.35, scale, scale, 'backOut')));
  }

  private turn({ button: { node }, wen, item }: HiddenAward): void {
    const open = call(() => {
      wen.active = false;
      item.node.active = true;
    });
    node.runAction(sequence(scaleTo(TURN, 0, 1), open, scaleTo(TURN, 1, 1)));
  }
  private choose(index: number): void {
    if (this.isSelectFinish || this.isAsking) return;
    this.isAsking = true;
    // Without an answer a card can be chosen again. A refusal means that one was chosen before.
    ask(cmd.CMD_CAVE_SPRING_PK_RAND_AWARD_SELECT, { iidx: index }, () => this.reveal(this.cards[index]), {
      onFail: () => this.reveal(),
      onDone: () => {
        this.isAsking = false;
      },
    });
  }
  private reveal(chosen?: HiddenAward): void {
    setUserDb('randcommawardList', null);
    this.isSelectFinish = true;
    for (const card of this.cards) card.glow.active = card === chosen;
    if (chosen) this.turn(chosen);
    this.onChosen();
    this.scheduleOnce(() => {
      for (const card of this.cards) if (card !== chosen) this.turn(card);
    }, REVEAL);
  }
  onBtnClick(event: ClickEvent): void {
    this.choose(this.cards.findIndex(({ button }) => button.node === event.target));
  }
}
