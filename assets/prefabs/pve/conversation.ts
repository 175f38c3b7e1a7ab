/*
 * Builds the screen for a talk: a large figure, a box of words with a name board, up to three
 * answers, and a board of promised gifts with a progress bar. The lower parts are pinned to the
 * bottom edge and the gifts near the top, so each group keeps to its edge. The conversation
 * component gets the parts and a builder of gifts; the gifts' group starts empty.
 */
import { nameBoard, signMedal, stripPicture } from '../../../src/art/kit';
import { conversation } from '../../../src/campaign/travel/conversation';
import { itemCell } from '../../../src/common/cells';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { RichText } from '../../../src/engine';
import { add, button, EVERYWHERE, group, image, label, pin, valueBar } from '../../../src/kit';

/**
 * Height of the box; the name board, words, answers and arrow take their heights from it.
 */
const BOX = 170;
const ANSWER = { kind: 'wood', width: 430, height: 62, size: 22, x: 250 } as const;

/** A gift and how far the talk has to come for it. */
const gift = () =>
  group(
    { name: 'gift' },
    itemCell({ y: 46, size: 60 }),
    label({ name: 'progress', type: 'number', size: 17, y: -24, outline: true }),
  );

export default () => {
  const stage = group({ name: 'stage', x: -330, y: -320, scale: 2.6 }).with(characterfullbody);
  const lblName = label({ name: 'lblName', type: 'board', size: 23, width: 170, height: 34 });
  // Lies across the box's upper edge, since its place counts from the box's centre.
  const nameboard = add(image(nameBoard(210, 48), { width: 210, height: 48, x: -450, y: BOX / 2 }), lblName);
  // The upper left anchor holds the first line still while text grows downwards. At 1080 wide it
  // spans -540 to 540.
  const words = group({ name: 'lblSpeakWords', anchor: [0, 1], x: -540, y: BOX / 2 - 40 });
  words.color = '#FFF0CC';
  const lblSpeakWords = words.addComponent(RichText);
  Object.assign(lblSpeakWords, { size: 26, lineHeight: 40, maxWidth: 1080 });
  // Raised by half its height, so its lower edge lies on the foot's zero line.
  const box = image(stripPicture(EVERYWHERE.width, BOX), { name: 'box', width: EVERYWHERE.width, height: BOX, y: BOX / 2 });
  // Heights are 370, 296 and 222, which leaves 12 between answers. Only the third overrides the
  // wooden kind and brings a text of its own; for the others the spread adds nothing.
  const [buttonA, buttonB, buttonC] = ['abtn', 'bbtn', 'cbtn'].map((name, i) =>
    button(name, { ...ANSWER, y: BOX + 200 - 74 * i, ...(i === 2 && { kind: 'gold', tip: 'notoverdosth' }) }),
  );
  const nexttipsnode = image(signMedal('right', 34), { name: 'nexttipsnode', x: 532, y: -BOX / 2 + 34, active: false }).node;
  const foot = group({ name: 'foot' }, stage, add(box, words, nameboard, nexttipsnode), buttonA, buttonB, buttonC);
  pin(foot, { bottom: 0 });

  const beautyProgress = valueBar('red', { width: 420, height: 18 });
  const gifts = group({ name: 'gifts' });
  const promised = group(
    { name: 'promised', x: 250 },
    image(nameBoard(520, 132), { width: 520, height: 132, y: 22 }),
    beautyProgress,
    gifts,
  );
  const head = group({ name: 'head' }, promised);
  pin(head, { top: 110 });

  // Stories of the campaign have the other name.
  return group({ name: 'beautytalk', ...EVERYWHERE }, head, foot).with(conversation, {
    stage,
    lblName,
    lblSpeakWords,
    buttonA,
    buttonB,
    buttonC,
    beautyProgress,
    gifts,
    promised,
    nexttipsnode,
    make: { gift },
  });
};
