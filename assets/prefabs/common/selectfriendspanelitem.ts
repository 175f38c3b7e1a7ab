/*
 * Builds one 330 by 72 row of the friend list: a background, a head, a nickname and a tick box.
 * The whole row is touchable, while the box has a click handler of its own. The component gets the
 * background together with both of its pictures.
 */
import { buttonPicture, nameBoard } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { checkBox, group, image, label, toOwner, touchable } from '../../../src/kit';
import { hotdatainfogoodfriends } from '../../../src/social/friends/hotdatainfogoodfriends';

const ROW = { width: 330, height: 72 };

/** A friend who can be invited. */
export default () => {
  // Both pictures are made at the row's size, so exchanging them does not stretch anything. The
  // row starts with the first one.
  const selectedFrames = [nameBoard(ROW.width, ROW.height), buttonPicture('wood', 'normal', ROW.width, ROW.height)] as const;
  const background = image(selectedFrames[0], { name: 'bg', ...ROW });
  const headImageItem = playerHead({ name: 'head', size: 56, x: -119, y: 2 });
  const lblNickname = label({ name: 'lblNickname', type: 'board', size: 19, align: 'left', width: 164, x: 2, y: 2 });
  const tglSelected = checkBox('tglSelected', { x: 126, y: 2 });
  tglSelected.onClick(toOwner);
  const node = group({ name: 'selectfriendspanelitem', ...ROW }, background, headImageItem, lblNickname, tglSelected);
  touchable(node);
  return node.with(hotdatainfogoodfriends, { headImageItem, lblNickname, background, selectedFrames, tglSelected });
};
