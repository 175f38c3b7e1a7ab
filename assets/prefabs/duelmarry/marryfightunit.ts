/*
 * Builds a suitor on his feet with a card of his name, power, score and attributes, a seal for
 * defeat and a button to challenge him. The qualifying scene uses three of them and the knockout
 * two. The seal and the button start hidden, so a scene that needs neither can leave them alone.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, sealPicture } from '../../../src/art/kit';
import type { marryattinfoitem } from '../../../src/contests/tournament/marryattinfoitem';
import { marryfightunit } from '../../../src/contests/tournament/marryfightunit';
import { button, group, image, label, row } from '../../../src/kit';
import buildAttribute from './marryattinfoitem';

const CARD = { width: 254, height: 118 };

/** Stands on its node; the card with his name lies at his feet. */
export default () => {
  // An empty node at the origin, where the feet are. It comes first, so the figure put into it is
  // drawn behind the card and the seal.
  const petpos = group({ name: 'petpos' });
  const namelab = label({ name: 'namelab', type: 'heading', size: 22, y: 38, width: 240 });
  // Anchored at its left end, just after the swords, which end at -69. The number grows away from
  // the sign.
  const powerlab = label({
    name: 'powerlab',
    type: 'number',
    size: 21,
    x: -64,
    y: 8,
    anchor: [0, 0.5],
    width: 90,
    align: 'left',
  });
  const scorelab = label({ name: 'scorelab', type: 'number', color: '#B8200F', size: 21, x: 74, y: 8, width: 100 });
  // Scaled to 0.82, a cell of 98 takes about 80, so three need about 241 and fit on the card of
  // 254.
  const cells = [0, 1, 2].map(() => buildAttribute({ scale: 0.82 }));
  const attnode = row({ name: 'attnode', y: -32, gap: 0, fits: true }, ...cells);
  const deadflag = image(sealPicture('败', 96), { name: 'deadflag', x: 54, y: 150, angle: 14, active: false }).node;
  // Its upper edge is at -148, below the card, which ends at -139 (-80 - 59).
  const btnchallenge = button('btnchallenge', { tip: 'challenge_', width: 156, height: 56, size: 23, y: -176, active: false });
  return group(
    { name: 'marryfightunit', width: CARD.width, height: 440 },
    petpos,
    group(
      { name: 'petinfobg', y: -80 },
      image(cardPicture('normal', CARD.width, CARD.height), { name: 'bg', ...CARD }),
      namelab,
      image(emblem('swords'), { name: 'power', x: -84, y: 8, width: 30, height: 30 }),
      powerlab,
      scorelab,
      attnode,
    ),
    deadflag,
    btnchallenge,
  ).with(marryfightunit, {
    ...{ petpos, namelab, powerlab, scorelab, deadflag, btnchallenge },
    attributes: cells.map((cell) => cell.getComponent<marryattinfoitem>('marryattinfoitem')!),
  });
};
