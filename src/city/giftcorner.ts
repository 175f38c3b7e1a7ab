/*
 * Shows or hides one gift item by what ownOnlineGift returns; the start and three notifications
 * all lead to refresh, which asks anew and keeps no state of its own.
 */
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component } from '../engine';
import type { onlinegiftitem } from '../offers/activities/onlinegiftitem';
import { getCurrentSceneScript } from '../shell/navigation';
import { openPanel } from '../shell/openpanel';
import { ownOnlineGift } from './onlinegift';

/** The next gift for the time that the player has spent in the game today, until all are taken. */
export class giftcorner extends Component {
  gift!: onlinegiftitem;

  override onLoad(): void {
    for (const event of [userEvent.mainsceneonlinegift, userEvent.onlinegift, userEvent.morning])
      registeNotificationCenter(event, this.refresh, this);
    // The scene is looked up when the callback runs, not at load.
    this.gift.setCallBack(this, () => void openPanel(getCurrentSceneScript(), 'mainscene/onlinegiftlistpanel'));
  }
  override start(): void {
    this.refresh();
  }

  refresh(): void {
    const next = ownOnlineGift();
    this.gift.node.active = next !== null;
    // Without a next gift the hidden item keeps its former data.
    if (next) this.gift.setData(next.item, next.count, next.seconds);
  }
}
