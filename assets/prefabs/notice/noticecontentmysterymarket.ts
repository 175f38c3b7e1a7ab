import { shelfPicture } from '../../../src/art/shopfront';
import { figureOf, group, image, label, paperPanel } from '../../../src/kit';
import { mysteryshopitem } from '../../../src/offers/shops/mysteryshopitem';
import { noticecontentmysterymarket } from '../../../src/offers/shops/noticecontentmysterymarket';
import buildItem from '../shop/mysteryshopitem';
import { refreshButton } from '../shop/shopfront';
import { PLACE } from '../shop/shopitem';

const KEEPER = 30026;
const PLACES = [0, 1, 2];
const STEP = PLACE.width + 2;
const LINES = [98, -98];
const SHELF = PLACES.length * STEP + 8;

export default () => {
  const cells = LINES.flatMap((y) => PLACES.map((i) => buildItem().setPosition((i - 1) * STEP, y)));
  const stall = group(
    { name: 'stall', x: 128, y: 30, scale: 0.9 },
    ...LINES.map((y) => image(shelfPicture(SHELF, PLACE.height, PLACES.length), { name: 'shelf', y })),
    ...cells,
  );
  const refresher = refreshButton({ x: 342, y: -208 });
  const lblRefresh = label({ name: 'lblRefresh', type: 'note', x: -80, y: -208, width: 200, align: 'left' });
  const lblTimes = label({ name: 'lblTimes', x: 130, y: -208, width: 210 });
  return paperPanel(
    'noticecontentmysterymarket',
    { size: [960, 540], title: '神秘集市' },
    figureOf(KEEPER, { tall: 400, facing: 'left', x: -336, y: -222 }).node,
    stall,
    lblRefresh,
    lblTimes,
    refresher,
  ).with(noticecontentmysterymarket, {
    ...{ refresher, lblRefresh, lblTimes },
    allShopItems: cells.map((cell) => cell.getComponent(mysteryshopitem)!),
  });
};
