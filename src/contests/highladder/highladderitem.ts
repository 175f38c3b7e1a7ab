/*
 * Fills one page of a paged list with up to five ladder cards and opens a player's info when his
 * card is tapped. The index and cards have to be handed over first, because the callback step is
 * what draws the rows and it reads the stored cards.
 */
import { Component } from '../../engine';
import type { THotDataInfo } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import type { PanelOwner } from '../../shell/panelbase';
import type { ChallengeWay, highladderplayeritem } from './highladderplayeritem';

/** Five rungs of the ladder with whoever stands on them. */
export class highladderitem extends Component {
  index = -1;
  players!: readonly highladderplayeritem[];
  private cards: readonly THotDataInfo[] = [];
  private target: PanelOwner | null = null;

  updateItem(index: number, cards: readonly THotDataInfo[]): void {
    this.index = index;
    this.cards = cards;
  }
  setCallBack(target: PanelOwner, challenge: ChallengeWay): void {
    this.target = target;
    for (const [i, player] of this.players.entries()) {
      // A page with 2 cards fills the first two places and hides the rest. A reused row must be
      // switched back on as well, so the flag is set both ways.
      const card = this.cards[i];
      player.node.active = card !== undefined;
      if (card) player.setData(card, this.showPlayerInfoPanel, challenge);
    }
  }
  private readonly showPlayerInfoPanel = (zone: number, uin: string): void => {
    if (zone && uin) void commpanelmanager.showRankingListPersonalInfoPanel(this.target, zone, uin);
  };
}
