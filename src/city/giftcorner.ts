import { getCommConf } from '../data/configdata';
import { getLoginDataOut, mirror } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component } from '../engine';
import type { onlinegiftitem } from '../offers/activities/onlinegiftitem';
import { COMMCONF_ONLINE_GIFT } from '../proto';
import { nextOnlineGift } from './onlinegift';

/** The next gift for the time that the player has spent in the game today, until all are taken. */
export class giftcorner extends Component {
  gift!: onlinegiftitem;

  override onLoad(): void {
    registeNotificationCenter(userEvent.mainsceneonlinegift, this.refresh, this);
  }
  override start(): void {
    this.refresh();
  }

  refresh(): void {
    const record = getLoginDataOut('stonlinedb');
    const next = record && nextOnlineGift(getCommConf(COMMCONF_ONLINE_GIFT), record.mscoreaward, mirror.myonlinetime);
    this.gift.node.active = Boolean(next);
    if (next) this.gift.setData(next.item, next.count, next.seconds);
  }
}
