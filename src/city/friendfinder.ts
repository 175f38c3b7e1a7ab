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
/** Seconds after which a friend may have sent or written something. */
const NEWS = 60;

/** Asks for the player's friends and what they have written, and from time to time for new ones, while he has room for more. */
export class friendfinder extends Component {
  /** Seconds between proposals; infinite while the player needs none. */
  private friendCdtime = Number.POSITIVE_INFINITY;
  private heard = 0;

  begin(): void {
    if (!(getCurrentLv() >= getCommConfInt(COMMCONF_FRIEND_OPEN_LV))) return;
    this.listen();
    registeNotificationCenter(userEvent.pulse, this.look, this);
    // With each day friends send points again.
    registeNotificationCenter(userEvent.morning, () => reqFriendGetList(), this);
  }
  private listen(): void {
    this.heard = getServerTime();
    reqFriendGetList(() => {
      const friends = getUserDb('friendHotDataList')?.length ?? 0;
      const hasRoom = friends < getCommConfInt(COMMCONF_FRIEND_NUMS_LIMIT);
      this.friendCdtime = hasRoom ? getCommConfInt(COMMCONF_FRIEND_RECOMMEND_CD_TIME) : Number.POSITIVE_INFINITY;
    });
    reqPrivateChatRecv();
  }
  private look(): void {
    if (getServerTime() - this.heard >= NEWS) this.listen();
    if (getServerTime() - mirror.lastfriendCdtime > this.friendCdtime) this.requestGetRecommendFriends();
  }
  requestGetRecommendFriends(): void {
    reqGetSortList(SORT_LIST_FRIEND_RECOMMEND, 1, PROPOSALS, undefined, { waiting: false });
  }
}
