import { emblem } from '../../../src/art/emblem';
import { signMedal } from '../../../src/art/kit';
import { championshipsflag } from '../../../src/contests/championships/championshipsflag';
import { Align } from '../../../src/engine';
import { group, pictureButton, row } from '../../../src/kit';
import { medal } from '../mainscene/medal';
import buildFlag, { FLAG } from './championshipsflag';

const ways = [
  ['btnAward', 'competitionseasonaward', 'chest'],
  ['btnRecord', 'record', 'scroll'],
  ['btnDefFormation', 'defensiveformation', 'formation'],
  ['rankbtn', 'ranktitle', 'crown_1'],
] as const;

/** What frames every stage of the championships: the way back, the player's flag, his tickets, and the ways at the foot. */
export function frame({ help = false } = {}) {
  const back = pictureButton('closebtn', signMedal('left', 58, 'wood')).node;
  back.addComponent(Align).set({ left: 13, top: 13, toScreen: true });
  const flag = buildFlag();
  flag.addComponent(Align).set({ left: 84, top: 4, toScreen: true });
  const question = help && pictureButton('btnHelp', signMedal('help', 50)).node;
  if (question) question.addComponent(Align).set({ left: 96 + FLAG.width, top: 17, toScreen: true });
  const tickets = group({ name: 'tickets', width: 190, height: 46 });
  tickets.addComponent(Align).set({ right: 16, top: 20, toScreen: true });
  const foot = row(
    { name: 'ways', gap: 34 },
    ...ways.map(([name, tip, picture]) => medal(name, { pictures: [emblem(picture)], tip, side: 62, size: 19 })),
  );
  foot.addComponent(Align).set({ right: 30, bottom: 26, toScreen: true });
  return { widgets: { flag: flag.getComponent(championshipsflag)!, tickets }, parts: [back, flag, question, tickets, foot] };
}
