/*
 * Builds a panel that lays seven portrait cards in one row above a strip with a note and a gift
 * box. Each card is a node tree whose parts are handed by field name to its component through
 * `with`. The panel then gathers those components, so it works with cards through them and not
 * through their nodes. Only layout and wiring happen here; the pictures and names of the cards are
 * left empty.
 */
import { emblem } from '../../../src/art/emblem';
import { bubblePicture, cardPicture, lockPicture, nameBoard, sealPicture } from '../../../src/art/kit';
import { halo } from '../../../src/art/map/travel';
import { pveconfidantepreviewitem } from '../../../src/campaign/confidantes/pveconfidantepreviewitem';
import { pveconfidantepreviewpanel } from '../../../src/campaign/confidantes/pveconfidantepreviewpanel';
import { add, answersAt, group, image, label, paperPanel, redDot, row, touchable, window } from '../../../src/kit';
import { homeOf } from './pveconfidantepanel';

const CARD = { width: 132, height: 314 };
const VIEW = { width: 116, height: 250 };
/**
 * Seven cards of 132 and six gaps of 8 take 972, which fits the panel's 1040; redo this sum before
 * changing the count, the card width or the gap.
 */
const CARDS = 7;

function card() {
  const land = image(null, { name: 'land', ...VIEW });
  // The view is 250 high and measured from its middle, so -125 + 16 = -109 puts this node 16 above
  // the lower edge.
  const figurenode = group({ name: 'figurenode', y: -VIEW.height / 2 + 16 });
  const namelab = label({ name: 'namelab', type: 'heading', size: 21, width: 110, y: -130 });
  // The chosen frame is 8 larger than the card both ways, so it shows 4 beyond each edge. It is
  // added after the plain card and before the view, and so lies between them.
  const frameffect = group(
    { name: 'frameffect' },
    image(halo(240), { width: CARD.width + 90, height: CARD.height + 90 }),
    image(cardPicture('chosen', CARD.width + 8, CARD.height + 8), { width: CARD.width + 8, height: CARD.height + 8 }),
  );
  const togettips2 = label({ name: 'togettips2', size: 16, width: 100, lines: 3 });
  const togettipsnode = group(
    { name: 'togettipsnode', y: -50 },
    image(bubblePicture('none', 116, 92), { width: 116, height: 92 }),
    togettips2,
    image(lockPicture(), { y: 62 }),
  );
  const redpoint = redDot({ x: 60, y: 150 });
  const seal = image(sealPicture('友', 34), { name: 'seal', x: 42, y: 120 }).node;
  const node = group(
    { name: 'pveconfidantepreviewitem', ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height), CARD),
    frameffect,
    window({ name: 'view', y: 22, ...VIEW }, land, figurenode),
    namelab,
    togettipsnode,
    seal,
    redpoint,
  );
  touchable(node);
  return node.with(pveconfidantepreviewitem, {
    figurenode,
    land,
    namelab,
    frameffect,
    togettipsnode,
    togettips2,
    redpoint,
    seal,
    // Handed over as a function so that the component can ask for a background by beauty without
    // knowing the size of the view.
    landOf: (beauty) => homeOf(beauty, VIEW.width, VIEW.height),
  });
}

export default () => {
  const cards = Array.from({ length: CARDS }, card);
  const nodeDailyGiftItem = image(emblem('gift'), { name: 'nodeDailyGiftItem', width: 68, height: 68 }).node;
  const nodeLight = image(halo(130), { name: 'nodeLight' }).node;
  const boxbtn = group({ name: 'boxbtn', width: 86, height: 76, x: 208, y: -174 }, nodeLight, nodeDailyGiftItem);
  const board = image(nameBoard(400, 42), { x: -46, y: -178, width: 400, height: 42 });
  answersAt(touchable(boxbtn), board);
  return paperPanel(
    'pveconfidantepreviewpanel',
    { size: [1040, 476], title: 'sevenbeauty', valance: 'bamboo' },
    row({ name: 'cards', y: 40, gap: 8 }, ...cards),
    add(board, label({ tip: 'unlockadvancedequipmentpack', type: 'board', size: 18, width: 370, y: 2 })),
    boxbtn,
  ).with(pveconfidantepreviewpanel, {
    cards: cards.map((node) => node.getComponent(pveconfidantepreviewitem)!),
    nodeDailyGiftItem,
    nodeLight,
  });
};
