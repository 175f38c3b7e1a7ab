/*
 * Builds the entrance to the night peak contest: scenery with three houses, a gate with the
 * opening hours and the enter button, and a paper sheet about the season. sheetOfSeason() makes
 * that sheet and gives its seasonsheet component the labels and nodes that change. The default
 * export takes the places of the houses from the same scenery it paints behind them.
 * nightpeakenterscene on the root then receives the sheet, the button and two labels.
 */
import { currencyBar, dividerPicture, elementDisc, noticeBand, ribbonPicture, signMedal } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { itemCell } from '../../src/common/cells';
import { nightpeakenterscene } from '../../src/contests/nightpeak/nightpeakenterscene';
import { seasonsheet } from '../../src/contests/nightpeak/seasonsheet';
import { getTips } from '../../src/data/configdata';
import { RichText } from '../../src/engine';
import { add, atFoot, button, group, image, label, paperPanel, pictureButton, pin, row, sceneRoot, wayBack } from '../../src/kit';
import { ATTR_CATEGORY_ALL, ATTR_CATEGORY_FIRE, ATTR_CATEGORY_WATER, ATTR_CATEGORY_WOOD } from '../../src/proto';
import { scenerybehind } from '../../src/shell/backdrop';
import { insight } from '../../src/shell/widgets/insight';
import { house } from '../prefabs/mainscene/house';

/**
 * Covers x 206 to 610, which keeps it clear of the gate on the left half.
 */
const SHEET = { x: 408, y: -14, width: 404, height: 556 };
/** The road up the mountain begins here. */
const ROAD = -196;

/**
 * The tip key doubles as the node's name, so the two headings can be told apart in the tree.
 */
const heading = (tip: string, y: number) =>
  group(
    { name: tip, y },
    image(dividerPicture(340), { y: -20, width: 340 }),
    label({ name: 'text', type: 'heading', size: 25, tip }),
  );

function sheetOfSeason() {
  const elements = [
    [ATTR_CATEGORY_WOOD, 'wood'],
    [ATTR_CATEGORY_FIRE, 'fire'],
    [ATTR_CATEGORY_WATER, 'water'],
    [ATTR_CATEGORY_ALL, 'other'],
  ] as const;
  // Keyed by category, so a sign can be looked up directly from the constant. The four discs share
  // one spot and start hidden; no more than one should be active at a time, or they cover each
  // other.
  const signs = Object.fromEntries(
    elements.map(([category, name]) => [
      category,
      image(elementDisc(name, 84), { name: `sign_${name}`, x: -126, y: 128, active: false }).node,
    ]),
  );
  // Makes one line of the gains. Both labels are anchored at their left edge, so a longer value
  // grows to the right and never pushes into the word before it.
  const gain = (y: number) => {
    const value = label({
      name: 'attlab',
      type: 'number',
      size: 23,
      color: '#B8391C',
      x: 26,
      y,
      anchor: [0, 0.5],
      align: 'left',
    });
    // Only `value` reaches seasonsheet; `whole` keeps its fixed text and is merely laid on the
    // sheet.
    return { value, whole: label({ name: 'attNamelab', size: 21, tip: 'whole_', x: -36, y, anchor: [0, 0.5] }) };
  };
  const gains = [gain(148), gain(112)] as const;
  // addComponent() returns the RichText and not the node, so the colour is set through `node` and
  // the text properties on the component itself.
  const attrtips = group({ name: 'attrtips', y: 66, width: 360, height: 28 }).addComponent(RichText);
  attrtips.node.color = '#6A4A2C';
  Object.assign(attrtips, { size: 19, align: 'center', text: getTips('gaineffecttips') });

  const bar = { width: 348, height: 42 };
  // Text grows from the left end and state from the right end of one bar. With widths of 190 and
  // 110 the text ends at 34 and the state begins at 48, which leaves 14 between them.
  const condition = (name: string, y: number) => {
    const text = label({ name, type: 'board', size: 21, x: -156, width: 190, align: 'left', anchor: [0, 0.5] });
    const state = label({ name: `${name}State`, type: 'number', size: 20, x: 158, width: 110, align: 'right', anchor: [1, 0.5] });
    return { text, state, node: group({ y }, image(currencyBar(bar.width, bar.height), bar), text, state) };
  };
  const [grade, wins] = [condition('lvtext', -42), condition('winnumtext', -92)];
  // The cell, the button and the received mark share the row called worth. All three start hidden,
  // so it looks empty until one is activated.
  const award = itemCell({ size: 89, active: false });
  const btnGet = button('btnGet', { kind: 'jade', tip: 'othergetlab', width: 170, height: 56, size: 23 }).node;
  const received = label({
    name: 'btngetstatus',
    type: 'heading',
    size: 26,
    color: '#2F7A34',
    tip: 'alreadyreceive',
  }).node;
  btnGet.active = received.active = false;
  // The order of the children is the order of drawing, with the row of the award last.
  return paperPanel(
    'seasonsheet',
    { ...SHEET, size: [SHEET.width, SHEET.height], title: 'nightpeaktop', close: false, valance: 'night' },
    heading('gaineffectseason', 214),
    ...Object.values(signs),
    ...gains.flatMap(({ whole, value }) => [whole, value]),
    attrtips,
    heading('competitionseasonaward', 14),
    grade.node,
    wins.node,
    row({ name: 'worth', y: -182, gap: 34 }, award, btnGet, received),
  ).with(seasonsheet, {
    ...{ signs, award, btnGet, received, lblGains: [gains[0].value, gains[1].value] },
    ...{ lblGrade: grade.text, lblGradeState: grade.state, lblWins: wins.text, lblWinsState: wins.state },
  });
}

export default () => {
  const scenery = sceneryFor('NightPeakEnterScene');
  // The keys name spots of this particular scenery. The houses are given these places with `!`, so
  // the scenery has to provide all three.
  const { 灯坛, 群英壁, 兑换商城 } = scenery.places;
  const sheet = sheetOfSeason();
  const btnenter = button('btnenter', { tip: 'challenge_', width: 270, height: 78, size: 34 });
  const lblHours = label({ name: 'daytimetext2', type: 'board', size: 20, x: 26 });
  const lblSeason = label({ name: 'seasontext2', type: 'board', size: 21, x: 58 });
  const hours = group(
    { name: 'hours', y: 70 },
    image(noticeBand(384, 44), { width: 384, height: 44 }),
    label({ name: 'daytimetext1', type: 'board', size: 20, color: '#FFCF6A', tip: 'everyday', x: -148 }),
    lblHours,
  );
  // The hours stand 70 above the button, and atFoot() later takes the gate as one piece.
  const gate = group({ name: 'gate', x: ROAD, y: -262 }, hours, btnenter);
  const season = group(
    { name: 'season', width: 300, height: 44 },
    image(ribbonPicture(300, 42), { width: 300, height: 42 }),
    label({ name: 'seasontext1', type: 'board', size: 21, color: '#FFE08A', tip: 'countdownendseason', x: -66 }),
    lblSeason,
  );
  const back = wayBack('btnClose');
  const help = pictureButton('btnHelp', signMedal('help', 50)).node;
  // Back, help and season share the upper left corner. Help begins at 92 and is 50 wide, so it
  // ends at 142, 22 before the season ribbon at 164.
  pin(help, { left: 92, top: 17 });
  pin(season, { left: 164, top: 20 });
  // The houses become children of the scenery and not of the root, so they stay on their painted
  // spots if the scenery is moved or scaled.
  return sceneRoot(
    add(
      scenerybehind(scenery),
      house('btnaltar', 灯坛!, { tip: 'altar' }),
      house('btnfame', 群英壁!, { tip: 'hallfame' }).with(insight),
      house('btnShop', 兑换商城!, { tip: 'exchangemarket' }),
    ),
    atFoot(gate),
    sheet,
    ...[season, back, help],
  ).with(nightpeakenterscene, { season: sheet.getComponent(seasonsheet)!, btnenter, lblSeason, lblHours });
};
