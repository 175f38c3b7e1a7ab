/*
 * Builds the large card of a chapter: its land in a window, a title board, a beauty and a ribbon
 * for the place that is earning. It uses the same chapterinfoitem component as the small card in
 * chapteridlerateitem, so it must supply the same references, even for labels it never shows
 * itself.
 */
import { nameBoard, ribbonPicture, rowPicture } from '../../../src/art/kit';
import { chapterinfoitem } from '../../../src/campaign/idle/chapterinfoitem';
import { beautycangetitem } from '../../../src/campaign/map/beautycangetitem';
import { add, group, image, label, touchable, window } from '../../../src/kit';
import buildBeauty from './beautycangetitem';

const CARD = { width: 270, height: 184 };

export default () => {
  // Larger than the window of 258 by 172, so the land's edges are cut off.
  const view = image(null, { name: 'view', width: 330, height: 186 });
  const lblTitle = label({ name: 'lblTitle', type: 'board', size: 19, width: 210 });
  // Only the card of the player's own place tells the level.
  const [lblLevel, lblName] = [label({ name: 'lblLevel', active: false }), label({ name: 'lblName', active: false })];
  const beauty = buildBeauty();
  beauty.setPosition(94, 36).scale = 0.69;
  // Inactive at first; its caption is a child and so appears and vanishes with the ribbon.
  const curIdleIcon = add(
    image(ribbonPicture(86, 30), { name: 'curIdleIcon', x: -86, y: 74, active: false }),
    label({ type: 'button', size: 17, text: '进账中' }),
  ).node;
  const board = group({ name: 'board', y: -72 }, image(nameBoard(236, 38), { width: 236, height: 38 }), lblTitle);
  const node = group(
    { name: 'chapterinfoitem', ...CARD },
    image(rowPicture(false, CARD.width, CARD.height), CARD),
    window({ name: 'window', width: CARD.width - 12, height: CARD.height - 12 }, view),
    beauty,
    curIdleIcon,
    board,
    lblLevel,
    lblName,
  );
  // Looks the component up at the tap, because it is added only in the next statement, which in
  // turn needs this touch.
  const touch = touchable(node, () => node.getComponent(chapterinfoitem)!.onClickEvent());
  return node.with(chapterinfoitem, {
    view,
    lblTitle,
    lblLevel,
    lblName,
    beauty: beauty.getComponent(beautycangetitem)!,
    curIdleIcon,
    touch,
  });
};
