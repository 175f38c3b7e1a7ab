/*
 * Builds the sheet that describes a beauty: her introduction, two attribute gains, her favour, two
 * buttons and four costume medals. The favour part exists in three stages laid on the same spot,
 * kept in steplist by index. Captions and gains come from the destiny sheet's helpers, so both
 * sheets look alike. The beautydescriptioninfotemplate component receives whatever has to be
 * filled in.
 */
import { emblem } from '../../../src/art/emblem';
import { dividerPicture, signMedal } from '../../../src/art/kit';
import { COSTUME_MEDAL } from '../../../src/art/visits';
import { natureName } from '../../../src/beauties/gifts/charms';
import { glamouritem } from '../../../src/beauties/gifts/glamouritem';
import { beautydescriptioninfotemplate } from '../../../src/beauties/house/beautydescriptioninfotemplate';
import { ENERGY_FOR_FAVOUR } from '../../../src/beauties/house/favour';
import { getTips } from '../../../src/data/configdata';
import { Button } from '../../../src/engine';
import { button, group, image, label, left, pictureButton, row, toOwner, valueBar } from '../../../src/kit';
import { caption, gain } from './beautydestinytemplate';

const LEFT = -234;
/**
 * Two columns and two rows. The length counts too: it sets how many charms are built and how many
 * nature icons each one gets.
 */
const CHARMS = [
  [-108, 10],
  [108, 10],
  [-108, -40],
  [108, -40],
] as const;

/** One of her charms, on a line. */
function charm([x, y]: readonly [number, number], i: number) {
  const natureIcon = image(null, { name: 'natureIcon', x: -84, width: 38, height: 38 });
  // Built inactive, so the name is held by the component but not shown.
  const lblNatureName = label({ name: 'lblNatureName', active: false, text: natureName(i) });
  const lblGlamour = label({ ...left, name: 'lblGlamour', type: 'number', size: 24, x: -58, width: 62 });
  const lblLevel = label({ ...left, name: 'lblLevel', type: 'note', size: 21, x: 10, width: 92 });
  const node = group({ name: 'glamouritem', x, y, width: 210, height: 44 }, natureIcon, lblNatureName, lblGlamour, lblLevel);
  // Natures count from 0 and the emblems from 1, so index 0 takes beautynature1 and index 3 takes
  // beautynature4.
  const iconFrames = CHARMS.map((_, nature) => emblem(`beautynature${nature + 1}`));
  const result = node
    .with(glamouritem, { natureIcon, lblNatureName, lblGlamour, lblLevel, iconFrames })
    .getComponent(glamouritem)!;
  // The index is set after the component has its icon, labels and frames, since it has nothing to
  // work on before that.
  result.setGlamourIndex(i);
  return result;
}

export default () => {
  // Anchored at its upper left corner, it runs down from 188 to 88 and so stays clear of the line
  // at 80.
  const lblIntroduce = label({
    name: 'lblIntroduce',
    size: 22,
    x: LEFT,
    y: 188,
    anchor: [0, 1],
    align: 'left',
    valign: 'top',
    width: 468,
    lines: 4,
    height: 100,
  });
  // A gain is 150 wide (70 + 80), so starts at -62 and 92 leave 4 between the two.
  const lblAbility = [gain(-62, 54), gain(92, 54)];
  const lblFavor = caption('lingeringcondition', LEFT, 4);
  // Further values are passed on to getTips; the ready stage hands over ENERGY_FOR_FAVOUR this
  // way.
  const hint = (tip: string, y: number, ...values: number[]) =>
    label({ text: getTips(tip, ...values), type: 'note', size: 21, y, width: 460 });
  const progressBar = valueBar('red', { width: 380, height: 26, text: true, x: -34, y: 6 });
  const fond = group(
    { name: 'step0' },
    progressBar,
    pictureButton('btnDetail', signMedal('help', 46), { x: 204, y: 6 }),
    label({ tip: 'fulldolingering', type: 'note', size: 21, x: 66, y: 52, width: 336, align: 'right' }),
    hint('needthreepoint', -26),
    hint('quickuplingering', -53),
  );
  const ready = group({ name: 'step1' }, hint('sliderightzone', 4), hint('uplingeringgenevent', -32, ENERGY_FOR_FAVOUR));
  // The map passes position and index, and that index becomes the charm's nature.
  const glamours = CHARMS.map(charm);
  const close = group({ name: 'step2' }, ...glamours, pictureButton('btnDetail', signMedal('help', 46), { x: 222, y: 60 }));
  // The place in the array is the stage, matching the node names step0 to step2. All three are
  // built active on one spot, so showing one means hiding the others.
  const steplist = [fond, ready, close];

  const btnFingerGuess = button('btnFingerGuess', { tip: 'fingerguess', width: 200, height: 58, size: 26 }).node;
  const btnGiveFlower = button('giveflowerbtn', {
    tip: 'giveflower',
    kind: 'jade',
    width: 200,
    height: 58,
    size: 26,
    x: 112,
  }).node;
  const costumes = [0, 1, 2, 3].map((i) => {
    const face = image(null, { name: 'costume', width: COSTUME_MEDAL, height: COSTUME_MEDAL });
    // Subtracting 1.5 centres the four medals: they stand at -162, -54, 54 and 162.
    const medal = group({ name: `skin${i}`, x: (i - 1.5) * 108, width: COSTUME_MEDAL, height: COSTUME_MEDAL }, face);
    // The button sits on the medal's node, not on the face, so the touch does not depend on a
    // picture being set.
    medal.addComponent(Button).onClick(toOwner);
    return { medal, face };
  });
  // A thin line across the sheet, used at 80 and 28 to part the introduction, the gains and the
  // favour.
  const rule = (y: number) => image(dividerPicture(470), { y, width: 470, opacity: 180 });
  return group(
    { name: 'beautydescriptioninfotemplate', width: 528, height: 540 },
    caption('beautyintroduce', LEFT, 210),
    lblIntroduce,
    rule(80),
    caption('assassinqualityaddition', LEFT, 54),
    ...lblAbility.map(({ node }) => node),
    rule(28),
    lblFavor,
    group({ name: 'steplist', y: -48 }, ...steplist),
    row({ name: 'meetings', y: -150, width: 460, gap: 26 }, btnFingerGuess, btnGiveFlower),
    group({ name: 'costumes', y: -230 }, ...costumes.map(({ medal }) => medal)),
  ).with(beautydescriptioninfotemplate, {
    lblIntroduce,
    lblAbility,
    steplist,
    progressBar,
    lblFavor,
    btnFingerGuess,
    btnGiveFlower,
    glamours,
    costumes: costumes.map(({ face }) => face),
  });
};
