/*
 * Lets the player leaf through the gifts of the lottery's rounds. show takes the lists from the
 * running activity and opens at the round the record has reached; the two buttons then go through
 * showRound, which fills the content anew.
 */
import { getSurpriseGiftActivityCF } from '../../../data/configdata';
import type { Button, Label, Node } from '../../../engine';
import type { TSurpriseGiftDb, TSurpriseGridCF } from '../../../proto';
import { createItemIcon } from '../../../shell/factories';
import { type PanelOwner, panelbase } from '../../../shell/panelbase';
import type { Taps } from '../../../shell/taps';
import { roundsOf } from './surprisegift';

const SIZE = 70;

/** What lies in the gifts of each round. */
export class surprisegiftpreview extends panelbase {
  override bHideClickOut = true;
  content!: Node;
  lblRound!: Label;
  btnLast!: Button;
  btnNext!: Button;
  private rounds: readonly (readonly TSurpriseGridCF[])[] = [];
  private round = 0;

  protected override readonly taps: Taps = {
    btnconfirm: () => this.showRound(this.round - 1),
    btncancel: () => this.showRound(this.round + 1),
  };

  override show(father: PanelOwner | null, record?: TSurpriseGiftDb): void {
    super.show(father);
    const running = getSurpriseGiftActivityCF(record?.iid);
    this.rounds = running ? roundsOf(running) : [];
    // Without a running activity this is round -1: nothing is listed, both arrows are hidden and
    // the label reads (0/1).
    this.showRound(Math.min(record?.irefreshnums ?? 0, this.rounds.length - 1));
  }
  private showRound(round: number): void {
    this.round = round;
    this.content.destroyAllChildren();
    for (const { iawardid, iawardnums } of this.rounds[round] ?? []) {
      const cell = createItemIcon(this.content);
      cell.setItem(iawardid, iawardnums);
      cell.setBgVisible(true);
      cell.setSize(SIZE);
    }
    // An arrow appears only if the round beside this one has gifts, which keeps the buttons within
    // the lists.
    const has = (place: number) => (this.rounds[place]?.length ?? 0) > 0;
    this.btnLast.node.active = has(round - 1);
    this.btnNext.node.active = has(round + 1);
    // The first round counts in any case, later ones only if filled: lists of 8, 8 and 0 gifts
    // make 2.
    const count = 1 + this.rounds.slice(1).filter(({ length }) => length > 0).length;
    this.lblRound.text = `(${round + 1}/${count})`;
  }
}
