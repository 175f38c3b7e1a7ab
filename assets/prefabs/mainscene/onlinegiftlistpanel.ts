/*
 * Builds the panel of gifts for time spent online: a hostess on the left, and on the right a tray
 * of gifts under a line with the next award, its time and the button to take it. The list makes
 * its cells with the builder for a single gift, and the component gets list, labels and the
 * button's node.
 */
import { trayPicture } from '../../../src/art/awards';
import { button, image, label, listView, paperPanel } from '../../../src/kit';
import { onlinegiftlistpanel } from '../../../src/offers/activities/onlinegiftlistpanel';
import { hostRoom } from '../beauty/hostroom';
import buildGift from './onlineitem';

/** Tea is her trade: whoever sits down for a while gets something. */
const HOSTESS = 30_013;
/**
 * Middle of the tray; the list and the line above it are placed from here.
 */
const RIGHT = 144;

export default () => {
  // Five cells of 100 with four gaps of 14 and the padding need 582 of the 606, so a wider cell
  // soon breaks the row.
  const onlinegiftlist = listView({
    name: 'onlinegiftlist',
    width: 606,
    height: 266,
    x: RIGHT,
    y: -34,
    gridnum: 5,
    spaceX: 14,
    // Room for the glow around the gift that waits.
    paddingX: 13,
    paddingY: 13,
    cell: buildGift,
  });
  // Right-aligned and ending at 150, while the time begins at 161 and is left-aligned: the two
  // read as one line, however long each is.
  const lblNextAward = label({
    name: 'lblNextAward',
    type: 'heading',
    size: 23,
    x: RIGHT - 74,
    y: 138,
    width: 160,
    align: 'right',
  });
  const timecangetlab = label({
    name: 'timecangetlab',
    type: 'number',
    size: 23,
    color: '#B8200F',
    x: RIGHT + 92,
    y: 138,
    width: 150,
    align: 'left',
  });
  const getbtn = button('getbtn', { kind: 'jade', tip: 'receive_2', width: 122, height: 50, size: 22, x: RIGHT + 242, y: 138 });
  return paperPanel(
    'onlinegiftlistpanel',
    { size: [1000, 450], title: '闲坐有礼' },
    hostRoom(HOSTESS, { width: 290, height: 400, x: -330, y: -6, tall: 330, stands: -8 }),
    image(trayPicture(626, 290), { x: RIGHT, y: -34 }),
    lblNextAward,
    timecangetlab,
    getbtn,
    onlinegiftlist,
  ).with(onlinegiftlistpanel, { lblNextAward, timecangetlab, getbtn: getbtn.node, onlinegiftlist });
};
