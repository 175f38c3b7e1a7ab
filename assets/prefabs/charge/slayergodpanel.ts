/*
 * Builds the panel for a figure won through three tasks: the figure with its name board on the
 * left, a card with time, progress and main prize at the top right, and three small task cards
 * below it. The layout is calculated from the panel's size and frame, so the cards fill what the
 * top card leaves. Parts of the small cards reach slayergodpanel as parallel arrays, in which one
 * index means one card.
 */
import { paperLantern } from '../../../src/art/fair/lanterns';
import { cardPicture, nameBoard, STAGE_FRAME } from '../../../src/art/kit';
import { homeOf, lampLight, silkBanner } from '../../../src/art/limelight';
import { flat, sceneryFor } from '../../../src/art/scenery';
import { itemCell } from '../../../src/common/cells';
import { RichText } from '../../../src/engine';
import { button, group, image, label, left, paperPanel, row, touchable } from '../../../src/kit';
import { slayergodpanel } from '../../../src/offers/activities/slayergodpanel';

const [WIDTH, HEIGHT] = [1060, 556];
/**
 * Sets the number of progress lanterns and of task cards. The cards' x below is centred for three,
 * so another number needs that formula changed too.
 */
const SMALL = 3;
const GAP = 10;
const RIGHT = { x: 236, width: 536 };
const TOP = { width: RIGHT.width, height: 220 };
/**
 * The width is (536 - 2 * 10) / 3 = 172. The height is what remains after the frame, the top card
 * and 36 for spacing.
 */
const CARD = { width: (RIGHT.width - (SMALL - 1) * GAP) / SMALL, height: HEIGHT - 2 * STAGE_FRAME - TOP.height - 3 * GAP - 6 };
/**
 * Centres of the two rows. Each is measured from its own edge of the panel, 12 below the frame at
 * the top and 10 above it at the bottom, which leaves 14 between the rows.
 */
const [UPPER, LOWER] = [HEIGHT / 2 - STAGE_FRAME - 12 - TOP.height / 2, -HEIGHT / 2 + STAGE_FRAME + GAP + CARD.height / 2];

/**
 * Also the size of the faces passed to the component, so a swapped picture fits the button without
 * being stretched.
 */
const GO = { width: 148, height: 56 };

export default () => {
  const land = { width: WIDTH - 2 * STAGE_FRAME, height: HEIGHT - 2 * STAGE_FRAME };
  const petnode = group({ name: 'petnode', x: -292, y: -216, scale: 1.45 });
  // Starts without a picture but with a fixed box; the two banners it can carry are passed along
  // as titlespriteframe.
  const titlesprite = image(null, { name: 'titlesprite', x: -448, y: 150, width: 112, height: 190 });
  const petname = label({ name: 'petname', type: 'board', size: 24, y: 2, width: 140 });
  const lblName = group({ name: 'lblName', x: -292, y: -242, width: 170, height: 46 }, image(nameBoard(170, 46)), petname);
  touchable(lblName);

  // Left edge of the texts in the top card: 236 - 268 + 26 = -6.
  const edge = RIGHT.x - RIGHT.width / 2 + 26;
  const lblActiveTime_title = label({
    ...left,
    name: 'lblActiveTime_title',
    type: 'heading',
    size: 20,
    color: '#B8200F',
    x: edge,
    y: UPPER + 78,
  });
  const lblActiveTime = label({
    ...left,
    name: 'lblActiveTime',
    type: 'number',
    size: 20,
    color: '#B8200F',
    x: edge + 122,
    y: UPPER + 78,
    width: 200,
  });
  const lblTips = label({ ...left, name: 'lblTips', size: 19, x: edge, y: UPPER + 34, width: 320, lines: 2 });
  const lblProgress = label({ ...left, name: 'lblProgress', type: 'note', size: 18, x: edge, y: UPPER - 12, width: 200 });
  // Lanterns begin unlit, the same picture as entry 0 of progressframes.
  const segments = Array.from({ length: SMALL }, (_, i) => image(paperLantern(false), { name: `segment${i}` }));
  const nodeProgressTipsBar = row({ name: 'nodeProgressTipsBar', x: edge + 84, y: UPPER - 62, gap: 22 }, ...segments);
  const cell = { size: 115 };
  // The prize and its button share this centre, 92 in from the right edge of the top card, at x =
  // 412.
  const prize = RIGHT.x + RIGHT.width / 2 - 92;
  const nodeTopItem = itemCell({ ...cell, x: prize, y: UPPER + 34 });
  const btnTopItem = button('btnget', {
    kind: 'jade',
    tip: 'unclaimed',
    width: 148,
    height: 56,
    size: 21,
    x: prize,
    y: UPPER - 66,
  });

  // Builds each card whole and keeps its parts together until the arrays are made at the end. The
  // text node is named from 0, while the button and the card are named from 1: the first card
  // holds lblBottonItem0 and btnGoto1 inside small1.
  const cards = Array.from({ length: SMALL }, (_, i) => {
    const text = group({ name: `lblBottonItem${i}`, y: CARD.height / 2 - 28, width: CARD.width - 16 }).addComponent(RichText);
    text.node.color = '#3E2415';
    Object.assign(text, { size: 20, align: 'center', maxWidth: CARD.width - 16 });
    const count = label({ name: 'lblCount', type: 'number', size: 17, color: '#2F7A34', y: CARD.height / 2 - 54, width: 120 });
    // The later size wins over the one spread from cell, so these gifts are 104 and not 115.
    const award = itemCell({ ...cell, size: 104, y: -1 });
    const go = button(`btnGoto${i + 1}`, {
      kind: 'wood',
      tip: 'gotofinish',
      ...GO,
      size: 21,
      y: -CARD.height / 2 + 38,
    });
    // The middle card stands at 236, its neighbours 182 to either side, at 54 and 418.
    const x = RIGHT.x + (i - 1) * (CARD.width + GAP);
    const node = group(
      { name: `small${i + 1}`, x, y: LOWER },
      image(cardPicture('normal', CARD.width, CARD.height)),
      text,
      count,
      award,
      go,
    );
    return { node, text, count, award, go };
  });
  // The frames list has one entry more than there are lanterns: one unlit picture, then a lit one
  // for each. The faces come from two buttons built only for their pictures and never added to the
  // panel; wood is index 0 and jade index 1.
  return paperPanel(
    'slayergodpanel',
    { size: [WIDTH, HEIGHT], title: '请高手出山', valance: 'cloth' },
    image(flat(sceneryFor('ChampionshipsMasterScene'), land.width, land.height), { name: 'land', ...land }),
    image(lampLight(homeOf(20_003)), { name: 'lamp', x: -292, y: -14, width: 520, height: 520 }),
    titlesprite,
    petnode,
    lblName,
    image(cardPicture('normal', TOP.width, TOP.height), { x: RIGHT.x, y: UPPER }),
    lblActiveTime_title,
    lblActiveTime,
    lblTips,
    lblProgress,
    nodeProgressTipsBar,
    nodeTopItem,
    btnTopItem,
    ...cards.map(({ node }) => node),
  ).with(slayergodpanel, {
    ...{ lblActiveTime_title, lblActiveTime, lblTips, lblProgress, petnode, petname, titlesprite, btnTopItem, nodeTopItem },
    ...{ nodeProgressTipsBar, segments },
    titlespriteframe: [silkBanner('剑神', 'jade'), silkBanner('战神', 'red')],
    progressframes: [paperLantern(false), ...segments.map(() => paperLantern(true))],
    nodeBottonItem: cards.map(({ award }) => award),
    btnBottonItem: cards.map(({ go }) => go),
    faces: (['wood', 'jade'] as const).map((kind) => button('face', { kind, ...GO }).pictures),
    lblBottonItem: cards.map(({ text }) => text),
    counts: cards.map(({ count }) => count),
  });
};
