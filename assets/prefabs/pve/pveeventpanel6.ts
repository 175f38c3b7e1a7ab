/*
 * Builds a wanted bill on the left and, beside it, rows for rank, strength, base awards and three
 * classes of extra awards, with a start button below. Helpers make the repeated parts and return
 * the node for the layout together with the pieces that change later. The nodes go into the panel,
 * the changing pieces to its component, so both lists come from one array and keep the same order.
 * The start button exists twice in one place, once plain and once with a fee.
 */
import { WANTED, wantedPicture } from '../../../src/art/bounties/wanted';
import { emblem } from '../../../src/art/emblem';
import {
  cardPicture,
  closeMedal,
  dividerPicture,
  medalPicture,
  nameBoard,
  qualityColours,
  signMedal,
  starPicture,
} from '../../../src/art/kit';
import { pveeventpanel6 } from '../../../src/campaign/travel/pveeventpanel6';
import { itemCell } from '../../../src/common/cells';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { generalnamelabel } from '../../../src/common/generalnamelabel';
import { drawskill } from '../../../src/generals/draws/drawskill';
import { button, group, image, label, paperPanel, pictureButton, progressBar, row, touchable, window } from '../../../src/kit';
import buildNameLabel from '../common/generalnamelabel';

const LEVELS = 5;
const SKILLS = 5;
const AWARDS = 4;
const CARD = { width: 196, height: 118 };
/**
 * Key of the emblem shown beside each cost, shared by the extras and the paid start button so that
 * they match.
 */
const SHELL = '9';
/** The middle of everything beside the bill. */
const RIGHT = 166;

/** A class of extra awards in its colour: what it brings and what it costs. */
function extra(number: number, tip: string, quality: 4 | 5 | 6) {
  // A list although it holds one cell: it is spread into the node and handed on as a list.
  const cells = [itemCell({ x: -52, y: 4, size: 76, tells: false })];
  const lblCost = label({ type: 'number', size: 19 });
  const node = group(
    { name: `toggle${number}`, ...CARD },
    image(cardPicture('normal', CARD.width, CARD.height), CARD),
    image(cardPicture('chosen', CARD.width, CARD.height), { name: 'light', active: false }),
    ...cells,
    label({ type: 'heading', size: 25, tip, color: qualityColours[quality].name, x: 42, y: 30 }),
    label({ type: 'note', size: 15, tip: 'extaward', x: 42, y: 2 }),
    row({ x: 42, y: -28, gap: 5 }, image(emblem(SHELL), { width: 26, height: 26 }), lblCost),
    image(cardPicture('soldout', CARD.width, CARD.height), { name: 'blacklayer', ...CARD, active: false }),
  );
  // 150 of 255 lets the card show through at about two fifths. The layer has to stay the last
  // child to cover everything on the card.
  node.getChild('blacklayer')!.opacity = 150;
  touchable(node);
  return { node, cells, lblCost };
}

/**
 * Makes one skill icon that answers a touch by itself, calling `explain` on its own component, so
 * the panel has no touch to wire up. The name label starts inactive but is still handed to
 * `drawskill`.
 */
function skill(): drawskill {
  const icon = image(null, { name: 'icon', width: 42, height: 42 });
  const lblName = label({ name: 'lblName', active: false });
  const node = group({ name: 'skill', width: 56, height: 56 }, image(medalPicture('teal', 54)), icon, lblName);
  const result = node.with(drawskill, { icon, lblName }).getComponent(drawskill)!;
  touchable(node, () => result.explain());
  return result;
}

export default () => {
  const stage = group({ name: 'stage', y: -148, scale: 0.94 }).with(characterfullbody);
  const name = buildNameLabel();
  // The figure's window comes before the name board and the name, so a tall figure passes behind
  // them and the name stays readable.
  const bill = group(
    { name: 'bill', x: -324, y: -12 },
    image(wantedPicture(), WANTED),
    label({ type: 'title', size: 34, tip: 'enemyleader', color: '#A82A18', y: 134 }),
    window({ name: 'people', width: WANTED.width - 8, height: WANTED.height - 8 }, stage),
    image(nameBoard(276, 46), { width: 276, height: 46, y: -168 }),
    group({ name: 'name', y: -167, scale: 0.82 }, name),
  );

  // Each slot has an unlit star with a lit one over it. The row gets the slot and the panel only
  // the lit picture, so switching a star on or off never shifts the row.
  const stars = Array.from({ length: LEVELS }, (_, i) => {
    const lit = image(starPicture(true, 32), { name: `star${i}`, active: false });
    return { lit: lit.node, node: group({ width: 32, height: 32 }, image(starPicture(false, 32)), lit) };
  });
  // `text: true` asks for the label that is read further down as `bar.label!`; without it that
  // assertion would not hold.
  const bar = progressBar('gold', { name: 'exp', width: 190, height: 24, text: true });
  const uplvbtn = button('uplvbtn', { kind: 'jade', text: '升 级', width: 116, height: 48, size: 21 });
  const rank = row(
    { x: -146, y: 172, anchor: [0, 0.5], gap: 14 },
    row({ gap: 2 }, ...stars.map(({ node }) => node)),
    bar,
    uplvbtn,
  );

  const lblPower = label({ name: 'lblPower', type: 'number', size: 24, color: '#B8200F' });
  const skills = Array.from({ length: SKILLS }, skill);
  // The rows share x -146 and an anchor on their left edge, so they line up there and grow to the
  // right when the power gets more digits. The empty group is a spacer before the skills.
  const strength = row(
    { name: 'strength', x: -146, y: 112, anchor: [0, 0.5], gap: 8 },
    image(emblem('sword'), { width: 34, height: 34 }),
    lblPower,
    group({ width: 14, height: 10 }),
    ...skills,
  );

  const awards = Array.from({ length: AWARDS }, () => itemCell({ size: 66 }));
  const base = row(
    { name: 'base', x: -146, y: 38, anchor: [0, 0.5], gap: 10 },
    label({ type: 'heading', size: 20, tip: 'baseaward' }),
    ...awards,
  );

  // Three cards of 196 with two gaps of 14 take 616, just inside the 620 of the divider above.
  const extras = [extra(1, 'epic', 4), extra(2, 'legend', 5), extra(3, 'myth', 6)];
  const lblFee = label({ name: 'lblFee', type: 'number', size: 23, color: '#FFF0C8', x: 56, y: 1 });
  const freebtn = button('freebtn', { tip: 'assassination_', width: 220, height: 58, size: 26, x: RIGHT, y: -180 });
  // Has the same place and size as `freebtn`, so one of the two must be inactive or they cover
  // each other.
  const feebtn = button('feebtn', { tip: 'assassination_', width: 220, height: 58, size: 26, x: RIGHT, y: -180 });
  // Moves the button's first child to the left to make room for the emblem at 20 and the fee at
  // 56. This counts on the order in which `button` adds its children; the two new ones are
  // appended and do not change index 0.
  feebtn.node.children[0].setPosition(-46, 2).setSize(100, 42);
  feebtn.node.addChild(image(emblem(SHELL), { x: 20, y: 2, width: 32, height: 32 }).node);
  feebtn.node.addChild(lblFee.node);
  // `close` is false because a closing button is placed by hand at the upper right corner, half of
  // the 1000 by 476 size being 500 and 238.
  return paperPanel(
    'pveeventpanel6',
    { size: [1000, 476], title: 'eventname7', close: false, valance: 'bamboo' },
    bill,
    rank,
    strength,
    image(dividerPicture(620), { x: RIGHT, y: 76 }),
    base,
    label({ type: 'note', size: 17, tip: 'extawardcantakeone', x: RIGHT, y: -8 }),
    row({ name: 'extras', x: RIGHT, y: -80, gap: 14 }, ...extras.map(({ node }) => node)),
    freebtn,
    feebtn,
    pictureButton('btnHelp', signMedal('help', 42, 'wood'), { x: 446, y: 172 }),
    pictureButton('closebtn', closeMedal(), { x: 492, y: 230 }),
  ).with(pveeventpanel6, {
    stage,
    nameLabel: name.getComponent(generalnamelabel)!,
    lblPower,
    skills,
    stars: stars.map(({ lit }) => lit),
    bar,
    lblExp: bar.label!,
    awards,
    extras,
    freebtn: freebtn.node,
    feebtn: feebtn.node,
    lblFee,
  });
};
