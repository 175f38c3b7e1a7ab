/*
 * Draws one seat on a kite's deck as either free or taken. The animations of arrow and ring are
 * started once and keep repeating; `setPlayerData` then only shows or hides those nodes and fills
 * the guest's part.
 */
import { Component, call, fadeTo, type Label, moveBy, type Node, repeat, scaleTo, sequence } from '../../engine';
import type { pethead } from '../../generals/pethead';
import type { TFlyingKitePlayer } from '../../proto';

/** A seat on deck: an arrow invites to a free one, and whoever has it sits behind his name. */
export class deckdesk extends Component {
  /** Counted from 1 through all pages. */
  idx = 0;
  arrow!: Node;
  ring!: Node;
  guest!: Node;
  head!: pethead;
  lblName!: Label;

  override start(): void {
    this.arrow.runAction(repeat(sequence(moveBy(0.5, 0, 9, 'sineInOut'), moveBy(0.5, 0, -9, 'sineInOut'))));
    this.ring.runAction(repeat(sequence(fadeTo(0.8, 120), fadeTo(0.8, 255))));
  }

  setPlayerData(player: TFlyingKitePlayer | null, invites = true): void {
    this.arrow.active = this.ring.active = !player && invites;
    this.guest.active = player !== null;
    if (!player) return;
    this.lblName.text = player.sgeneralnick;
    const { head, guest } = this;
    head.setIllustrationItem(0, player.igeneralvisualid, player.shqualitylvl);
    head.setHui(false);
    head.attributebg.node.active = false;
    head.setLevelVisible(false);
    // A refresh may arrive while the guest is still popping up, so the old action is stopped
    // before the scale goes back to 0.3.
    guest.stopAllActions();
    guest.scale = 0.3;
    guest.runAction(
      sequence(
        scaleTo(0.28, 1, 1, 'backOut'),
        call(() => void (guest.scale = 1)),
      ),
    );
  }
}
