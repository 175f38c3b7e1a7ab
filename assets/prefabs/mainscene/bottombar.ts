/*
 * Builds the dock at the lower edge of the main scene: a strip with a row of medals, and a button
 * that toggles it. Strip and medals share one node, while the button is its sibling, so the
 * component can move or hide the first without losing the second. Medals get their look and touch
 * handling from the common medal builder.
 */
import { emblem } from '../../../src/art/emblem';
import { type MedalRing, signMedal, stripPicture } from '../../../src/art/kit';
import { beautyPicture, generalPicture } from '../../../src/art/puppet';
import { bottombar } from '../../../src/city/bottombar';
import { type Picture, stage } from '../../../src/engine';
import { group, image, pictureButton, row } from '../../../src/kit';
import { medal } from './medal';
import { withWarcry } from './warcry';

/**
 * The extras are spread last and so win over medal's defaults: a fills of 0.78 makes a head 45
 * wide on the 58 plate, where an emblem at 0.6 gets 35.
 */
const entry = (name: string, picture: Picture, tip: string, ring: MedalRing, more: { fills?: number; locks?: boolean } = {}) =>
  medal(name, { pictures: [picture], ring, tip, side: 58, size: 17, ...more });

/** Medals on a wooden strip that runs out of the screen, and the button towards which they fold. */
export default () => {
  // Anchored at its right end, it reaches from 400 back to -2600.
  const strip = image(stripPicture(960, 52), { name: 'strip', x: 400, anchor: [1, 0], width: 3000, height: 52 });
  // Beside the chat, which reaches further on phones.
  const cry = { x: stage.isSmall ? 172 : 112, y: 62 };
  const medals = row(
    { name: 'medals', anchor: [1, 0], gap: 44, y: 12 },
    entry('btnAssassin', generalPicture(20001, 'head'), 'general', 'red', { fills: 0.78 }),
    entry('btnBeauty', beautyPicture(30001, 'head'), 'beauty', 'plum', { fills: 0.78 }),
    entry('bagbtn', emblem('bag'), 'knapsack', 'green'),
    withWarcry(entry('leaguebtn', emblem('hall_2'), 'league', 'blue', { locks: true }), cry, true),
    entry('shopbtn', emblem('ingot'), 'shop2', 'wood'),
    entry('pai_2', emblem('people'), 'goodfriends', 'teal'),
    entry('mailbtn', emblem('letter'), 'mail', 'red'),
    // Between the two long names, which would touch on the narrowest phones.
    entry('pai_3', emblem('rise'), 'iwantstrong', 'blue'),
    entry('pai_1', emblem('bars'), 'ranktitle', 'wood'),
    entry('pai_0', emblem('scroll'), 'gameannouncement', 'green'),
  );
  const bottomnode = group({ name: 'bottomnode', width: 960, height: 84, anchor: [1, 0] }, strip, medals);
  // Reads node, which is declared only below. That works because it runs on a touch, after the
  // build; called earlier it would throw.
  const fold = () => node.getComponent(bottombar)!.toggle();
  const rightBtn = pictureButton('rightbtn', signMedal('right', 34, 'wood'), { x: 34, y: 34, run: fold }).node;
  const node = group({ name: 'dock', width: 10, height: 10, anchor: [1, 0] }, bottomnode, rightBtn);
  return node.with(bottombar, { bottomnode, medals, rightBtn });
};
