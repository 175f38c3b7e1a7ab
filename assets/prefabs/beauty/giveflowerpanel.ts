/*
 * Builds the paper on which flowers are given to a beauty: her picture, hearts and favour bar
 * above the divider; the flower, a count slider, the gain, the cost and the button below. The
 * hearts come from another prefab, and their component is passed on to giveflowerpanel with the
 * labels and the slider. The popup is passed as a function, so it is built when the panel calls
 * for it, not together with the panel.
 */
import { dividerPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { giveflowerpanel } from '../../../src/beauties/gifts/giveflowerpanel';
import { opiniongradectrl } from '../../../src/beauties/gifts/opiniongradectrl';
import { beautyfavorbar } from '../../../src/beauties/house/beautyfavorbar';
import { itemCell } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { button, countSlider, group, image, label, left, paperPanel, put, valueBar } from '../../../src/kit';
import { ITEMID_REDFLOWER } from '../../../src/proto';
import buildHearts from './beautyfavorbar';
import buildPopup from './opiniongrade';

/**
 * A fixed pair, so it serves as the paper's size and its second entry as the height of the outer
 * group.
 */
const SIZE = [620, 470] as const;

/** Keeps to the left, so that the player sees to whom he gives them. */
export default () => {
  const beautyicon = itemCell({ name: 'beautyicon', x: -220, y: 118, size: 104, tells: false });
  const flower = itemCell({ name: 'flower', x: -228, y: -20, size: 88 });
  // The flower is the same for every beauty, so it is set here; beautyicon is left without an
  // item.
  flower.setItem(ITEMID_REDFLOWER);
  const hearts = put(buildHearts(), { x: -146, y: 148 });
  const lblFavorDesc = label({ name: 'lblFavorDesc', type: 'number', size: 25, x: 16, y: 149 });
  const favorCaption = label({ ...left, size: 22, x: -146, y: 102, color: '#8A5A2C' });
  // Two texts are joined here, so this caption cannot use a single tip as the ones built from
  // caption do.
  favorCaption.text = getTips('favorvalue') + getTips('colon');
  const favorBar = valueBar('red', { name: 'favorBar', x: 100, y: 101, width: 330, height: 28, text: true });
  const caption = { ...left, size: 22, color: '#8A5A2C' } as const;
  const lblGiveCount = label({ name: 'lblGiveCount', ...left, type: 'number', size: 26, x: -36, y: 8 });
  const lblGain = label({ name: 'lblGain', ...left, type: 'number', size: 26, x: 160, y: 8, color: '#B8200F' });
  const slider = countSlider({ name: 'slider', x: 67, y: -44, width: 420, ends: false });
  const lblCost = label({ name: 'lblCost', ...left, type: 'number', size: 25, x: -146, y: -142 });
  const giveflowerbtn = button('giveflowerbtn', { tip: 'giveflower', size: 27, x: 140, y: -142, width: 220, height: 66 });
  const paper = paperPanel(
    'paper',
    { size: SIZE, title: 'beautygiveflower', x: -278, valance: 'silk' },
    beautyicon,
    image(lacquerBoard(150, 48), { x: 16, y: 148 }),
    hearts,
    lblFavorDesc,
    favorCaption,
    favorBar,
    image(dividerPicture(480), { y: 52 }),
    flower,
    label({ ...caption, tip: 'giveamount', x: -146, y: 8 }),
    lblGiveCount,
    label({ ...caption, tip: 'favorvalue', x: 90, y: 8 }),
    lblGain,
    slider,
    label({ ...caption, tip: 'consume', x: -220, y: -142 }),
    lblCost,
    giveflowerbtn,
  );
  // The group is wider than its paper. Paper 620 wide around -278 reaches from -588 to 32, just
  // inside the group's left edge at -590, and the right half stays free.
  return group({ name: 'giveflowerpanel', width: 1180, height: SIZE[1], x: -12 }, paper).with(giveflowerpanel, {
    beautyicon,
    hearts: hearts.getComponent(beautyfavorbar)!,
    lblFavorDesc,
    favorBar,
    slider,
    giveflowerbtn,
    lblGiveCount,
    lblGain,
    lblCost,
    make: { popup: () => buildPopup().getComponent(opiniongradectrl)! },
  });
};
