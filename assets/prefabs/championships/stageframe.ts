/*
 * Makes the border parts, pins them to the screen's edges and returns them without a parent. The
 * caller adds `parts` to its own stage and passes `widgets` on to its component.
 */
import { emblem } from '../../../src/art/emblem';
import { signMedal } from '../../../src/art/kit';
import { championshipsflag } from '../../../src/contests/championships/championshipsflag';
import { group, pictureButton, pin, row, wayBack } from '../../../src/kit';
import { medal } from '../mainscene/medal';
import buildFlag, { FLAG } from './championshipsflag';

/**
 * Each entry is node name, tip key and emblem. `as const` keeps the literal types, so a mistyped
 * key can be caught when compiling.
 */
const ways = [
  ['btnAward', 'competitionseasonaward', 'chest'],
  ['btnRecord', 'record', 'scroll'],
  ['btnDefFormation', 'defensiveformation', 'formation'],
  ['rankbtn', 'ranktitle', 'crown_1'],
] as const;

/** What frames every stage of the championships: the way back, the player's flag, his tickets, and the ways at the foot. */
export function frame({ help = false } = {}) {
  const back = wayBack('closebtn');
  const flag = buildFlag();
  pin(flag, { left: 84, top: 4 });
  const question = help && pictureButton('btnHelp', signMedal('help', 50)).node;
  // The flag starts at 84, so 96 plus its width leaves a gap of 12. Without `help`, `question` is
  // false, and it goes into `parts` like that.
  if (question) pin(question, { left: 96 + FLAG.width, top: 17 });
  const tickets = group({ name: 'tickets', width: 190, height: 46 });
  pin(tickets, { right: 16, top: 20 });
  const foot = row(
    { name: 'ways', gap: 34 },
    ...ways.map(([name, tip, picture]) => medal(name, { pictures: [emblem(picture)], tip, side: 62, size: 19 })),
  );
  pin(foot, { right: 30, bottom: 26 });
  return { widgets: { flag: flag.getComponent(championshipsflag)!, tickets }, parts: [back, flag, question, tickets, foot] };
}
