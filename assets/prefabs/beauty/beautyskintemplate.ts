/*
 * Builds the costume page: a horizontal strip of cards, then the title, a line of four level
 * limits and one area for the action. The cards are not made here; their builder goes to the
 * component beside the list that is to hold them. The emblems stay fixed, and only their numbers
 * are passed on.
 */
import { emblem } from '../../../src/art/emblem';
import { beautyskintemplate } from '../../../src/beauties/own/beautyskintemplate';
import { add, button, group, image, label, scrollArea } from '../../../src/kit';
import buildCard from './beautyskintemplateitem';

const NATURES = [1, 2, 3, 4];
/**
 * Three buttons share this rectangle, and the unlock label sits at the same height, so they are
 * alternatives for one spot and showing two would overlap them.
 */
const ACTION = { y: -204, width: 230, height: 68, size: 27 };

/** The page of costumes beside her: 528 units wide on the house's paper. */
export default () => {
  // The height of 276 leaves 14 to spare around cards that are 262 tall.
  const list = scrollArea('list', { width: 492, height: 276, y: 96, horizontal: true });
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 27, y: -66, width: 400 });
  const lvtitle = label({ name: 'lvtitle', tip: 'upperlevellimit', size: 21, color: '#7A5A38', x: -194, y: -116 });
  const marks = NATURES.map((nature, i) =>
    image(emblem(`beautynature${nature}`), { x: -122 + i * 96, y: -116, width: 32, height: 32 }),
  );
  // Each number starts 20 right of its emblem's centre, 4 past the edge of the 32 wide picture.
  // Index 0 belongs to nature 1.
  const lblLevel = NATURES.map((_, i) =>
    label({ name: 'lblLevel', type: 'number', size: 21, color: '#2F7A4A', x: -102 + i * 96, y: -116, anchor: [0, 0.5] }),
  );
  const gobuybtn = button('gobuybtn', { ...ACTION, kind: 'gold', tip: 'goshop' });
  const usebtn = button('usebtn', { ...ACTION, tip: 'wear__' });
  const activationbtn = button('activationbtn', { ...ACTION, kind: 'jade', tip: 'activation_' });
  const picicon = image(null, { name: 'picicon', x: -78, y: 2, width: 46, height: 46 });
  // As a child of the button, the icon is placed from the button's centre and appears and vanishes
  // with it.
  add(activationbtn, picicon);
  const skinunlocklab = label({ name: 'skinunlocklab', type: 'board', size: 26, y: -204, width: 300, outline: true });
  return group(
    { name: 'beautyskintemplate', width: 528, height: 540 },
    list,
    lblTitle,
    lvtitle,
    ...marks,
    ...lblLevel,
    gobuybtn,
    usebtn,
    activationbtn,
    skinunlocklab,
  ).with(beautyskintemplate, {
    list,
    skinunlocklab,
    gobuybtn,
    usebtn,
    activationbtn,
    picicon,
    lblTitle,
    lblLevel,
    beautyskintemplateitem: buildCard,
  });
};
