/*
 * Builds a dialog with a grid of awards, five to a line, and below it a cancel button, a dismiss
 * button and a tip. The parts go to petdismissprivilegepanel, which receives the title as the
 * Label found inside the sign.
 */
import { wellPicture } from '../../../src/art/kit';
import { Label } from '../../../src/engine';
import { petdismissprivilegepanel } from '../../../src/generals/samsara/petdismissprivilegepanel';
import { button, dialogPanel, image, label, listView, titleSign } from '../../../src/kit';
import buildItem from '../item/item_new';
import { drawButton } from '../wantedscene/drawbutton';

const LIST = { width: 540, height: 286, y: 34 };

export default () => {
  const sign = titleSign('刺客遣散', { y: 218 });
  const awards = listView({
    ...LIST,
    name: 'awardcontentnode',
    gridnum: 5,
    spaceX: 22,
    spaceY: 14,
    paddingX: 16,
    paddingY: 12,
    cell: buildItem,
  });
  // The well becomes 560 by 298 and shares the list's centre, so a rim of 10 units shows at the
  // sides and 6 above and below.
  const well = { width: LIST.width + 20, height: LIST.height + 12 };
  const choice = { width: 190, height: 62, size: 26, y: -162, tireless: true };
  const cancelbtn = button('cancelbtn', { ...choice, kind: 'wood', tip: 'cancel__', x: 120 });
  const dismissbtn = drawButton('dismissbtn', {
    kind: 'red',
    tip: 'dismiss__',
    x: -120,
    y: choice.y,
    width: choice.width,
    height: 72,
  });
  // The tip has the same height as the two buttons and stands in the middle, so it runs into them
  // if all are shown together.
  const closetip = label({ name: 'closetip', type: 'note', tip: 'tapspacehide', size: 18, y: choice.y }).node;
  return dialogPanel(
    'petdismissprivilegepanel',
    { size: [640, 440], close: false },
    image(wellPicture(well.width, well.height), { ...well, y: LIST.y }),
    awards,
    cancelbtn,
    dismissbtn,
    closetip,
    sign,
  ).with(petdismissprivilegepanel, { tiltelab: sign.getComponentInChildren(Label)!, cancelbtn, dismissbtn, closetip, awards });
};
