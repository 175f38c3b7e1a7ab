/*
 * Shows the player's friends in order, lets them all be ticked at once, and posts the keys of the
 * ticked ones as an event. The ticks live in the friend objects themselves as isSelected, which
 * the list, the toggle and the invitation all read.
 */
import { getServerTime } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Node, Toggle } from '../../engine';
import { HOT_DATA_LAST_LOGIN_TIME } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { type Friend, friendList, keyOf, numberOf, pointsOf } from '../../social/friends/friends';

/** Seconds after which a friend is no longer here. */
const GONE = 180;

/** Friends who are here come first, and of each kind the closest. */
function inOrder(friends: readonly Friend[]): Friend[] {
  const now = getServerTime();
  // Writes to the shared friend objects: a login 179 seconds ago counts as here, one 180 seconds
  // ago doesn't.
  for (const friend of friends) friend.isOnline = now - numberOf(friend, HOT_DATA_LAST_LOGIN_TIME) < GONE;
  // toSorted makes a new array, so the caller's list keeps its order.
  return friends.toSorted((a, b) => Number(b.isOnline) - Number(a.isOnline) || pointsOf(b) - pointsOf(a));
}

/** Picks the friends who are asked aboard. */
export class selectfriendspanel extends panelbase {
  override bHideClickOut = true;
  friends!: listview;
  tglOneKeySelect!: Toggle;
  lblEmpty!: Node;
  private shown: Friend[] = [];

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.shown = inOrder(friendList());
    this.lblEmpty.active = !this.shown.length;
    this.refreshList();
  }
  refreshList(): void {
    // every() is true for an empty list, so without the length check the toggle would be ticked
    // with nobody to select.
    this.tglOneKeySelect.checked = this.shown.length > 0 && this.shown.every(({ isSelected }) => isSelected);
    this.friends.show(this.shown.map((card) => ({ card })));
  }

  protected override readonly taps: Taps = {
    // Reads the ticks at the moment of the tap; with none set, the event still goes out with an
    // empty list.
    btnInvite: () =>
      postEvent(
        userEvent.shareToFriends,
        friendList()
          .filter(({ isSelected }) => isSelected)
          .map(keyOf),
      ),
    tglOneKeySelect: () => {
      const all = this.tglOneKeySelect.checked;
      for (const friend of this.shown) friend.isSelected = all;
      // Works out the toggle again from the friends, which unticks it when there are none.
      this.refreshList();
    },
    btnCancel: () => this.hide(true),
  };
}
