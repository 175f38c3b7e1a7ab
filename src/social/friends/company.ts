import { getTips } from '../../data/configdata';
import { getServerTime, mirror } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type AskOptions, whenOvertaken } from '../../net/ask';
import { reqFriendGetList, reqFriendProcRequest } from '../../net/requestprotocol';
import { showToast } from '../../shell/toasts';
import { isFriend, keyOf, type Person } from './friends';

/** How people become friends, and how one hears that somebody is none any more. */

/** Neighbours say yes at once, other players when they like. */
export function askToBeFriend(person: Person, onAsked?: () => void): void {
  reqFriendProcRequest(true, { [keyOf(person)]: true }, () => {
    mirror.lastfriendCdtime = getServerTime();
    showToast(getTips(isFriend(person) ? 'friendadded' : 'addfriendtip'));
    postEvent(userEvent.refresh, { applyInfo: person });
    onAsked?.();
  });
}
/** For requests to somebody who has ended the friendship meanwhile: the friend list is loaded again. */
export const whenParted = (): AskOptions => whenOvertaken(() => reqFriendGetList(() => postEvent(userEvent.refresh)));
