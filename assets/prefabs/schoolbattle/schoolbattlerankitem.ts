/*
 * Builds one ranking slip that works as a single button, with place, head, name, power and a pay
 * text on it. The plain slip lies at the bottom, the player's own red one right above it and the
 * click picture on top, so either can be switched on without touching the parts between. Those
 * two, the medals and tipslab start inactive.
 */
import { chosenRow, debateSlip } from '../../../src/art/debate';
import { silkBanner } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { closeLines, group, image, label, touchable } from '../../../src/kit';
import { schoolbattlerankitem } from '../../../src/outings/schoolbattle/schoolbattlerankitem';

export const SLIP = { width: 374, height: 76 };

/** A slip of paper, red silk for the player's own. */
export default () => {
  // Both texts start at x -46, just right of the head, whose edge is at -84 + 31 = -53.
  const left = { anchor: [0, 0.5], align: 'left', x: -46 } as const;
  const minebg = image(debateSlip(true, SLIP.width, SLIP.height), { name: 'minebg', active: false }).node;
  const clickeff = image(chosenRow(SLIP.width, SLIP.height), { name: 'clickeff', active: false }).node;
  const medal = (rank: number) => image(silkBanner(rank), { name: `rankicon${rank}`, x: -150, scale: 0.86, active: false }).node;
  // The medals share their spot with ranknolab, x -150 against -149, so a medal and the number
  // would cover each other if shown together.
  const [rankicon1, rankicon2] = [medal(1), medal(2)];
  const ranknolab = label({ name: 'ranknolab', type: 'heading', size: 28, x: -149, width: 62 });
  const head = playerHead({ name: 'headnode', x: -84, size: 62 });
  // The whole slip is the button.
  head.touch.active = false;
  const namelab = label({ ...left, name: 'namelab', type: 'heading', size: 23, y: 15, width: 150 });
  const powernumlab = label({ ...left, name: 'powernumlab', type: 'number', size: 21, y: -16, width: 150 });
  // The 18 given to closeLines is the label's own size, so the two must change together for both
  // lines to fit the height of 56.
  const paylab = label({
    ...{ name: 'paylab', type: 'note', size: 18, x: 138, width: 84, height: 56, lines: 2 },
    style: closeLines(18),
  } as const);
  const tipslab = label({
    ...{ name: 'tipslab', type: 'board', size: 21, tip: 'myrank', x: 130, y: 15, width: 96 },
    active: false,
  });
  const cell = group(
    { name: 'schoolbattlerankitem', ...SLIP },
    image(debateSlip(false, SLIP.width, SLIP.height)),
    minebg,
    rankicon1,
    rankicon2,
    ranknolab,
    head,
    namelab,
    powernumlab,
    paylab,
    tipslab,
    clickeff,
  ).with(schoolbattlerankitem, {
    ...{ rankicon1, rankicon2, ranknolab, tipslab, namelab, powernumlab, paylab, head, minebg, clickeff },
  });
  // Comes after the head's own touch was switched off, so a tap on the face counts for the slip.
  // No handler is given here.
  touchable(cell);
  return cell;
};
