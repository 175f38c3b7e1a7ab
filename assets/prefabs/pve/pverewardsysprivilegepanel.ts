/*
 * Builds the dialog that lists two bounty privileges, one card above the other. Both cards come
 * from the same helper, which returns the card together with its state label and its activation
 * button. The panel then splits these into two arrays with the same order, so index 0 is privilege
 * 1 in both.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, currencyBar, medalPicture } from '../../../src/art/kit';
import { pverewardsysprivilegepanel } from '../../../src/campaign/bounties/pverewardsysprivilegepanel';
import { button, dialogPanel, group, image, label } from '../../../src/kit';

const CARD = { width: 560, height: 116 };

/** A privilege: its sign, what it does, and whether the player has it. */
function section(number: number, sign: string) {
  const state = label({ name: 'state', type: 'number', size: 20, x: 196, y: 24, width: 108 });
  const link = button(`gotoactive${number}`, { kind: 'gold', text: '去激活', width: 130, height: 46, size: 20, x: 196, y: -24 });
  // Dark enough for red letters.
  const plate = image(currencyBar(130, 36), { x: 196, y: 24 });
  plate.node.color = '#5A4A4A';
  // The cards are 116 high, so centres at 48 and -78 leave a gap of 10 between them. A number
  // other than 1 takes the lower place, so a third card would need its own position.
  const node = group(
    { name: 'privilege', ...CARD, y: number === 1 ? 48 : -78 },
    image(cardPicture('normal', CARD.width, CARD.height), CARD),
    image(medalPicture('plum', 76), { x: -224 }),
    image(emblem(sign), { x: -224, y: 2, width: 46, height: 46 }),
    label({ tip: `pverewardsysprivilegetitle${number}`, type: 'heading', size: 23, align: 'left', width: 250, x: -44, y: 24 }),
    label({ tip: `pverewardsysprivilegetip${number}`, size: 17, lines: 2, align: 'left', width: 284, x: -27, y: -20 }),
    plate,
    state,
    link,
  );
  return { node, state, link: link.node };
}

export default () => {
  const sections = [section(1, '35'), section(2, '36')];
  return dialogPanel(
    'pverewardsysprivilegepanel',
    { size: [630, 336], title: 'rewardprivilege' },
    ...sections.map(({ node }) => node),
  ).with(pverewardsysprivilegepanel, {
    states: sections.map(({ state }) => state),
    links: sections.map(({ link }) => link),
  });
};
