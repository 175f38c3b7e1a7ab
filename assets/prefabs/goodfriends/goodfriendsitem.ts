/*
 * Builds the rows of the friends lists and the small pieces they share. The function card lays out
 * what the rows have in common and returns the node apart from its widgets, so a caller can add
 * its own buttons to the widgets before attaching hotdatainfogoodfriends. The default export does
 * so for a friend, strangerCard for somebody who can be asked.
 */
import { emblem } from '../../../src/art/emblem';
import { medalPicture, rowPicture, starPicture } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { add, button, group, image, label, type Part, type Place, pictureButton, redDot, row, touchable } from '../../../src/kit';
import { closeness } from '../../../src/social/friends/closeness';
import { hotdatainfogoodfriends } from '../../../src/social/friends/hotdatainfogoodfriends';

const ROW = { width: 480, height: 79 };
const LEFT = { align: 'left', anchor: [0, 0.5] } as const;

/** A round button with a picture on it. */
export function medalButton(name: string, ring: Parameters<typeof medalPicture>[0], sign: string, place: Place) {
  // The sign takes 0.58 of the ring, about 31 of 54 units, and sits 2 units above the middle.
  const side = 54;
  const icon = image(emblem(sign), { width: side * 0.58, height: side * 0.58, y: 2 });
  return pictureButton(name, medalPicture(ring, side), place, icon);
}

/**
 * Returns the component, not its node. The place is spread last, so a gap or height in it would
 * replace the defaults.
 */
export const stars = (place: Place, side = 17) =>
  row({ gap: 1, height: side, ...place })
    .with(closeness, { lit: starPicture(true, side), unlit: starPicture(false, side) })
    .getComponent(closeness)!;

/** Head, name, and since when he has been away; `parts` is what can be done with him. */
export function card(name: string, wide: number, ...parts: Part[]) {
  // Index 0 is the plain row and index 1 the selected one. The background starts with the first,
  // and both go out with the widgets so that the picture can be exchanged.
  const selectedFrames = [rowPicture(false, ROW.width, ROW.height), rowPicture(true, ROW.width, ROW.height)] as const;
  const background = image(selectedFrames[0], { name: 'bg', ...ROW });
  const headImageItem = playerHead({ name: 'head', size: 62, x: -197, y: 1 });
  const lblNickname = label({ ...LEFT, name: 'lblNickname', type: 'heading', size: 20, width: wide, x: -154, y: 15 });
  const lblOnlineStatus = label({ ...LEFT, name: 'lblOnlineStatus', type: 'note', size: 16, width: 78, x: -154, y: -15 });
  const lblPower = label({ ...LEFT, name: 'lblPower', type: 'number', size: 16, width: 80, x: -51, y: -15 });
  // Fits between the status, which ends at -154 + 78 = -76, and the power, which starts at -51;
  // widening either label would run into it.
  const sword = image(emblem('sword'), { width: 22, height: 22, x: -64, y: -15 });
  const node = group({ name, ...ROW }, background, headImageItem, lblNickname, lblOnlineStatus, sword, lblPower, ...parts);
  const widgets = { headImageItem, lblNickname, lblOnlineStatus, lblPower, background, selectedFrames };
  return { node, widgets };
}

/** Somebody who can be asked to be a friend. */
export function strangerCard(name: string) {
  const btnAdd = button('btnAdd', { kind: 'jade', tip: 'add', width: 104, height: 48, x: 172 });
  const { node, widgets } = card(name, 250, btnAdd);
  return node.with(hotdatainfogoodfriends, { ...widgets, btnAdd });
}

export default () => {
  const btnReceiveNode = medalButton('btnReceive', 'red', 'heart', { x: 140 });
  const btnSendNode = medalButton('btnSend', 'plum', 'gift', { x: 200 });
  // From here on closeness means these stars and hides the imported component class of the same
  // name.
  const closeness = stars({ x: 71, y: -15 }, 15);
  const { node, widgets } = card('goodfriendsitem', 240, closeness, btnReceiveNode, btnSendNode);
  const unreadMessageTipIcon = redDot({ x: -170, y: 28, active: false });
  // Added after the card is complete, so it comes later than the head among the children and lies
  // over the head's upper right corner.
  add(node, unreadMessageTipIcon);
  touchable(node);
  return node.with(hotdatainfogoodfriends, { ...widgets, closeness, btnReceiveNode, btnSendNode, unreadMessageTipIcon });
};
