/*
 * Builds the panel for giving gifts. Along the top run purses with what the player owns, at the
 * left stand the natures to choose from, and the card at the right shows the gift, the growth it
 * brings and a slider for the amount. Purses and gains are made by small builders that return
 * their labels beside the node. At the end these are sorted into the fields of
 * `beautygiftgivepanel`, so positions in the arrays must stay in nature order.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, currencyBar, dividerPicture, signMedal } from '../../../src/art/kit';
import { beautygiftgiveattrinfo } from '../../../src/beauties/gifts/beautygiftgiveattrinfo';
import { beautygiftgivepanel, type Gain } from '../../../src/beauties/gifts/beautygiftgivepanel';
import { NATURES } from '../../../src/beauties/gifts/charms';
import { itemCell } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { add, button, column, countSlider, group, image, label, left, paperPanel, row } from '../../../src/kit';
import { growthBar } from '../schools/growthbar';
import buildCharm from './beautygiftgivenatureitem';

const CARD = { width: 566, height: 418, x: 224, y: -36 };
const PILL = { width: 176, height: 40 };

/** What the player has of something, on a dark pill. */
function purse(i: number) {
  // The index after the last nature stands for power. It alone has a fixed picture, the sword; the
  // others start empty and have theirs set through `ownedPictures`.
  const isPower = i === NATURES;
  const sprItem = image(isPower ? emblem('sword') : null, { name: 'sprItem', x: -PILL.width / 2 + 20, width: 50, height: 50 });
  const lblNum = label({ name: 'lblNum', type: 'number', size: 24, color: '#FFF0CC', x: 18, width: PILL.width - 60 });
  // Picture and number are added to the pill itself, so their places count from its middle: the
  // picture lies at -68, near the rounded left end.
  return { sprItem, lblNum, node: add(image(currencyBar(PILL.width, PILL.height), { name: `ownitem_${i}` }), sprItem, lblNum) };
}

/**
 * One line of growth: name, present value, arrow and next value. The lines stand at y 40, 6 and
 * -28, between the divider at 65 and the amount at -66, so a fourth would run into the amount.
 */
function gain(i: number): Gain & { node: ReturnType<typeof group> } {
  const text = { size: 23, align: 'left', anchor: [0, 0.5] } as const;
  const lblAttrName = label({ name: 'lblAttrName', ...text, x: -236, color: '#8A5A2C' });
  const lblCurValue = label({ name: 'lblCurValue', ...text, weight: 700, x: -20 });
  const arrow = image(signMedal('right', 30), { name: 'arrow', x: 108 }).node;
  const lblNextValue = label({ name: 'lblNextValue', ...text, weight: 700, x: 150, color: '#2F7A34' });
  const node = group({ name: `attrBar${i}`, y: 40 - i * 34 }, lblAttrName, lblCurValue, arrow, lblNextValue);
  return { lblAttrName, lblCurValue, arrow, lblNextValue, node };
}

export default () => {
  // One more than there are natures, for the power at the end.
  const purses = Array.from({ length: NATURES + 1 }, (_, i) => purse(i));
  // The explicit arrow passes on the index alone, which names the row and picks its nature.
  const charms = Array.from({ length: NATURES }, (_, i) => buildCharm(i));
  const giveitem = itemCell({ name: 'giveitem', x: -206, y: 142 });
  const selectingIcon = image(null, { name: 'selectingIcon', x: -128, y: 166, width: 46, height: 46 });
  const lblSelected = label({ name: 'lblSelected', ...left, type: 'heading', size: 28, x: -96, y: 166 });
  const lblLevel = label({ name: 'lblLevel', ...left, type: 'number', size: 24, x: -50, y: 165, color: '#8A5A2C' });
  const progressBar = growthBar({ name: 'progressBar', x: 60, y: 125, width: 420, height: 28 });
  const lblTip = label({ name: 'lblTip', type: 'note', size: 21, x: 60, y: 88, width: 420 });
  lblTip.text = `${getTips('littletip')}:${getTips('getskinuplv')}`;
  const gains = [0, 1, 2].map(gain);
  const lblGiveItemNum = label({ name: 'lblGiveItemNum', type: 'number', size: 26, y: -66 });
  const sliderNode = countSlider({ name: 'sliderNode', width: 520, y: -102, ends: false });
  // Places inside the card count from its own middle, not the panel's. From top to bottom come the
  // gift with its level, the divider, the gains, the amount, the slider and the button.
  const card = group(
    { name: 'gift', ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height)),
    giveitem,
    selectingIcon,
    lblSelected,
    lblLevel,
    progressBar,
    lblTip,
    image(dividerPicture(440), { y: 65 }),
    group({ name: 'nodeNatureList' }, ...gains.map(({ node }) => node)),
    lblGiveItemNum,
    sliderNode,
    button('btnGiftGive', { tip: 'giftgive', size: 27, width: 230, height: 62, y: -172 }),
  );
  // The column of natures takes its y from the card, so both stay level if the card is moved. The
  // last purse is cut from `owned` and `ownedPictures` and handed over separately as `lblPower`,
  // which keeps the index in those two arrays equal to the nature's.
  return paperPanel(
    'beautygiftgivepanel',
    { size: [1060, 580], title: 'giftgive', x: 10, valance: 'silk' },
    row({ name: 'nodeOwnItems', gap: 22, y: 214 }, ...purses.map(({ node }) => node)),
    column({ name: 'nodeItems', gap: 6, x: -288, y: CARD.y }, ...charms),
    card,
  ).with(beautygiftgivepanel, {
    cells: charms.map((node) => node.getComponent(beautygiftgiveattrinfo)!),
    owned: purses.slice(0, NATURES).map(({ lblNum }) => lblNum),
    ownedPictures: purses.slice(0, NATURES).map(({ sprItem }) => sprItem),
    lblPower: purses[NATURES].lblNum,
    selectingIcon,
    giveitem,
    lblSelected,
    lblLevel,
    progressBar,
    sliderNode,
    lblGiveItemNum,
    gains,
  });
};
