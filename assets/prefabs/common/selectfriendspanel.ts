/*
 * Builds a paper panel in which friends are picked from a two-column list, with a tick box and two
 * buttons below it. The selectfriendspanel component gets the list, the box and the empty note;
 * the two buttons are not passed to it and are known only by their node names, so keep those
 * names.
 */
import { wellPicture } from '../../../src/art/kit';
import { button, checkBox, emptyNote, image, listView, paperPanel, toOwner } from '../../../src/kit';
import { selectfriendspanel } from '../../../src/outings/kites/selectfriendspanel';
import buildFriend from './selectfriendspanelitem';

/**
 * Two rows of 330 side by side take 660 of the 672. The well behind is 692 by 372, which leaves a
 * rim of 10 at the sides and 8 above and below.
 */
const LIST = { width: 672, height: 356 };

export default () => {
  const friends = listView({ name: 'friends', ...LIST, y: 12, gridnum: 2, spaceY: 6, cell: buildFriend });
  const tglOneKeySelect = checkBox('tglOneKeySelect', { tip: 'onekeyinvite', x: -270, y: -212 });
  tglOneKeySelect.onClick(toOwner);
  const lblEmpty = emptyNote({ name: 'lblEmpty', tip: 'comeherewhenyouaddafriend', size: 23, width: 420 }).node;
  return paperPanel(
    'selectfriendspanel',
    { size: [770, 530], title: 'mygoodfriends' },
    image(wellPicture(LIST.width + 20, LIST.height + 16), { y: 12 }),
    ...[friends, lblEmpty, tglOneKeySelect],
    button('btnInvite', { tip: 'invite', width: 150, x: 30, y: -212 }),
    button('btnCancel', { kind: 'wood', tip: 'cancel_', width: 150, x: 230, y: -212 }),
  ).with(selectfriendspanel, { friends, tglOneKeySelect, lblEmpty });
};
