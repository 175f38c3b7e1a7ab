/*
 * Lets the kite scenes open the ruined city and spread word of the kite that heldKite returns. A
 * shareToFriends event either carries names, which go straight to shareKite, or none, which brings
 * up the picker first. Once friends have been told, the ticks are cleared and the picker closes.
 */
import { getTips } from '../../data/configdata';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { Component } from '../../engine';
import { reqFriendGetList, reqShare } from '../../net/requestprotocol';
import { SHARE_CHANNEL_FRIEND, SHARE_TYPE_FLY } from '../../proto';
import { openPanel, panelOf } from '../../shell/openpanel';
import { showToast } from '../../shell/toasts';
import { friendList } from '../../social/friends/friends';
import type { flygledemysterycastle } from './flygledemysterycastle';
import { heldKite } from './kites';
import type { selectfriendspanel } from './selectfriendspanel';

const CASTLE = 'flygledeplatform/flygledemysterycastle';
const PICKER = 'common/selectfriendspanel';

/** Tells a channel of the kite before the player's eyes, or some friends. */
export function shareKite(channel: number, onOk: () => void, friends: string[] = []): void {
  // Without a kite in view nothing is sent, no toast appears and onOk does not run.
  const kite = heldKite();
  if (!kite) return;
  reqShare(channel, kite.izoneid, kite.suin, friends, SHARE_TYPE_FLY, 0, 0, () => {
    // On the friend channel an empty list earns only the hint to choose somebody; onOk is skipped,
    // so the picker stays open.
    const isHeard = channel !== SHARE_CHANNEL_FRIEND || friends.length > 0;
    showToast(getTips(isHeard ? 'sharesuccess' : 'nofriendchosen'));
    if (isHeard) onOk();
  });
}

/** What the meadow and the decks have in common: the way to the ruined city, and asking friends aboard. */
export class flygledeplatformscenecommon extends Component {
  override onLoad(): void {
    registeNotificationCenter(userEvent.shareToFriends, this.onShareToFriends, this);
  }

  openCastle(): void {
    void openPanel<flygledemysterycastle>(this, CASTLE);
  }

  /** Without names the player chooses them first. */
  private onShareToFriends({ data }: BusEvent<string[] | undefined>): void {
    // An empty array is truthy and goes to shareKite, which answers with its hint; only missing
    // data opens the picker.
    if (data) return shareKite(SHARE_CHANNEL_FRIEND, () => this.invited(), data);
    const pick = () => void openPanel<selectfriendspanel>(this, PICKER);
    if (getUserDb('friendHotDataList')) pick();
    else reqFriendGetList(pick);
  }
  private invited(): void {
    // The ticks must go before refreshList, which would otherwise draw the old choice again.
    for (const friend of friendList()) friend.isSelected = false;
    const picker = panelOf<selectfriendspanel>(this, PICKER);
    picker?.refreshList();
    picker?.hide(true);
  }
}
