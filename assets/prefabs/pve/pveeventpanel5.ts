/*
 * Builds a scene with a guest in a moon gate and six boxes on two shelves, together with a help
 * text and a speech bubble. The guest is part of the stage, while an area without a picture in
 * front of it takes the touches. Each box carries its own hidden arrow, and the arrows are later
 * read back from the boxes by name, in the same order.
 */
import { spark } from '../../../src/art/effect/pieces';
import { eyeBox, GATE, moonGate, SHELF } from '../../../src/art/games/moongate';
import { suspectArrow } from '../../../src/art/games/remedy';
import { VIEW } from '../../../src/art/games/stage';
import { bubblePicture, signMedal } from '../../../src/art/kit';
import { guestStand } from '../../../src/campaign/games/gueststand';
import { playhouse } from '../../../src/campaign/games/playhouse';
import { pveeventpanel5 } from '../../../src/campaign/games/pveeventpanel5';
import { shower } from '../../../src/campaign/games/shower';
import { RichText } from '../../../src/engine';
import { group, image, label, pictureButton, touchable } from '../../../src/kit';
import { talkitem } from '../../../src/shell/widgets/talkitem';

/**
 * Turns a height counted down from the top edge into one counted up from the middle, as nodes need
 * it.
 */
const up = (y: number) => VIEW.height / 2 - y;

export default () => {
  const stand = guestStand({ x: GATE.x, y: -158, scale: 1.46 }, { x: GATE.x, y: -196 });
  const beautyarea = group({ name: 'beautyarea', x: GATE.x, y: -10, width: 220, height: 310 });
  touchable(beautyarea);

  // The remainder by 3 gives the column and the whole part the shelf. Box 4 is in column 1 of the
  // second shelf: 1/3 + 1/6 = 1/2, the middle of its width. The added sixth centres each box in
  // its third.
  const boxes = [0, 1, 2, 3, 4, 5].map((i) => {
    const arrow = image(suspectArrow(), { name: 'arrow', y: 66, active: false });
    const x = SHELF.x + SHELF.width * ((i % 3) / 3 + 1 / 6);
    return pictureButton(`btn${i}`, eyeBox(i), { x, y: up(SHELF.tops[Math.floor(i / 3)]) + 50 }, arrow);
  });
  // Gets no position here and throws in all directions, so it suits whatever spot it is moved to.
  const sparks = shower(spark('gold', 44), {
    rate: 80,
    seconds: 0.4,
    life: [0.6, 1.2],
    speed: [100, 320],
    direction: [0, 360],
    scale: [0.5, 1.1],
    gravity: [0, -260],
    additive: true,
  });

  // The anchor at the upper left lets longer text grow downwards. From -205 a width of 410 ends at
  // 205, which leaves 15 on both sides of the 440 wide box.
  const lblHelp = group({ name: 'lblHelp', anchor: [0, 1], x: -205, y: 46 }).addComponent(RichText);
  Object.assign(lblHelp, { size: 16, maxWidth: 410 });
  lblHelp.node.color = '#FFF0CC';
  const help = group({ name: 'help', x: SHELF.x + SHELF.width / 2, y: -158, width: 440, height: 100 }, lblHelp);

  const talklab = label({ name: 'talklab', size: 19, y: 8, width: 210, height: 56, lines: 2 });
  const talkbg = image(bubblePicture('left', 250, 90), { name: 'talkbg', width: 250, height: 90 });
  // `talkitem` gets the bubble as well as the label, and the panel receives this component instead
  // of the nodes.
  const talk = group({ name: 'talk' }, talkbg, talklab).with(talkitem, { talkbg, talklab });

  return playhouse(
    'pveeventpanel5',
    { title: 'eventname6', stage: [image(moonGate(), { name: 'backdrop' }), stand.figure, stand.names] },
    beautyarea,
    ...boxes,
    sparks,
    help,
    group({ name: 'talknode', x: -92, y: 128 }, talk),
    pictureButton('btnHelp', signMedal('help', 44), { x: -448, y: 188 }),
  ).with(pveeventpanel5, {
    guest: stand.guest,
    boxes,
    arrows: boxes.map(({ node }) => node.getChild('arrow')!),
    lblHelp,
    talk: talk.getComponent(talkitem)!,
    sparks,
  });
};
