/*
 * Builds the row for a friend request from the shared card, with btnAccept and btnReject as
 * children; the widgets handed to hotdatainfogoodfriends do not include these two buttons.
 */
import { signMedal } from '../../../src/art/kit';
import { pictureButton } from '../../../src/kit';
import { hotdatainfogoodfriends } from '../../../src/social/friends/hotdatainfogoodfriends';
import { card } from './goodfriendsitem';

export default () => {
  const accept = pictureButton('btnAccept', signMedal('check', 48), { x: 136 });
  const reject = pictureButton('btnReject', signMedal('minus', 48, 'wood'), { x: 198 });
  const { node, widgets } = card('goodfriendsapplyitem', 240, accept, reject);
  return node.with(hotdatainfogoodfriends, widgets);
};
