import { getCommConfInt } from '../data/configdata';
import { getCurrentLv, getServerTime, mirror } from '../data/datamanager';
import { registeNotificationCenter } from '../data/notification';
import { getUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Component } from '../engine';
import { reqFriendGetList, reqGetSortList, reqPrivateChatRecv } from '../net/requestprotocol';
import {
  COMMCONF_FRIEND_NUMS_LIMIT,
  COMMCONF_FRIEND_OPEN_LV,
  COMMCONF_FRIEND_RECOMMEND_CD_TIME,
  SORT_LIST_FRIEND_RECOMMEND,
} from '../proto';

/** Friends that the server proposes at a time. */
const PROPOSALS = 10;

/** Asks for the player's friends and what they have written, and from time to time for new ones, while he has room for more. */
export class friendfinder extends Component {
  /** Seconds between proposals; infinite while the player needs none. */
  private friendCdtime = Number.POSITIVE_INFINITY;

  begin(): void {
    if (!(getCurrentLv() >= getCommConfInt(COMMCONF_FRIEND_OPEN_LV))) return;
    reqFriendGetList(() => {
      const friends = getUserDb('friendHotDataList')?.length ?? 0;
      if (friends < getCommConfInt(COMMCONF_FRIEND_NUMS_LIMIT))
        this.friendCdtime = getCommConfInt(COMMCONF_FRIEND_RECOMMEND_CD_TIME);
    });
    reqPrivateChatRecv();
    registeNotificationCenter(userEvent.pulse, this.look, this);
    // With each day friends send points again.
    registeNotificationCenter(userEvent.morning, () => reqFriendGetList(), this);
  }
  private look(): void {
    if (getServerTime() - mirror.lastfriendCdtime > this.friendCdtime) this.requestGetRecommendFriends();
  }
  requestGetRecommendFriends(): void {
    reqGetSortList(SORT_LIST_FRIEND_RECOMMEND, 1, PROPOSALS, undefined, { waiting: false });
  }
}
