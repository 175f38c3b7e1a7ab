/*
 * Draws one row of the formation list: board, highlight, icon, name, learning status and a mark at
 * the right end. The whole row takes the tap and passes it to its component.
 */
import { lockPicture, nameBoard, rowPicture, sealPicture } from '../../../src/art/kit';
import { embattlepanelitem } from '../../../src/battle/lineup/embattlepanelitem';
import { group, image, label, touchable } from '../../../src/kit';

const [WIDTH, HEIGHT] = [224, 62];

export default () => {
  // At 110 of 255 the highlight lets the board show through. It lies under the icon and the texts,
  // so they stay readable.
  const selectedBG = image(rowPicture(true, WIDTH, HEIGHT), { width: WIDTH, height: HEIGHT, opacity: 110, active: false }).node;
  const icon = image(null, { name: 'icon', x: -80, width: 42, height: 42 });
  const iconOpened = image(sealPicture('用', 28), { x: 88, active: false }).node;
  const lblEmbattleName = label({ type: 'board', size: 20, x: -48, anchor: [0, 0.5] });
  // The lock and the seal share x 88. The lock starts visible and the seal hidden; showing both
  // would stack them.
  const iconLock = image(lockPicture(), { x: 88, width: 26, height: 26 }).node;
  const lblLearnStatus = label({ type: 'number', size: 15, x: -48, y: -14, anchor: [0, 0.5], outline: true });
  const back = image(nameBoard(WIDTH, HEIGHT), { width: WIDTH, height: HEIGHT });
  const node = group(
    { name: 'embattlepanelitem', width: WIDTH, height: HEIGHT },
    back,
    selectedBG,
    icon,
    lblEmbattleName,
    lblLearnStatus,
    iconLock,
    iconOpened,
  );
  node.with(embattlepanelitem, { selectedBG, icon, iconOpened, lblEmbattleName, iconLock, lblLearnStatus });
  touchable(node, () => node.getComponent(embattlepanelitem)?.onClickEvent());
  return node;
};
