/*
 * Builds a list of rounds whose rows have two forms: a stake with its guess, result and award, or
 * a match between two players. A row carries both forms and a note of absence in the same area,
 * and its component gets them as separate parts to choose from. The panel adds a note for an empty
 * list.
 */
import { rowPicture, sealPicture } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { biggameandquizresultitem, biggameandquizresultpanel } from '../../../src/contests/tournament/biggameandquizresultpanel';
import { emptyNote, group, image, label, paperPanel, scrollList } from '../../../src/kit';

const ROW = { width: 700, height: 100 };

function buildRow() {
  const roundlab = label({ name: 'roundlab', type: 'heading', size: 24, x: -270, width: 130 });
  const columns = [
    ['guessobject', -110],
    ['guessresult', 80],
    ['getawardtip', 260],
  ] as const;
  // The order of the columns gives the values their meaning: 0 becomes objectlab, 1 resultlab and
  // 2 awardlab below.
  const values = columns.map(([, x]) => label({ type: 'number', size: 22, x, y: -14, width: 170 }));
  values[0].setStyle({ shortens: true });
  const stake = group(
    { name: 'stake' },
    ...columns.map(([tip, x]) => label({ type: 'note', size: 19, tip, x, y: 22 })),
    ...values,
  );
  const heads = [-60, 170].map((x) => playerHead({ size: 68, x }));
  const namelabs = [-152, 264].map((x) => label({ name: 'namelab', size: 21, x, width: 118 }));
  // The heads stand 115 to each side of x = 55, and each seal 36 from its head towards the middle:
  // -60 + 36 = -24 and 170 - 36 = 134.
  const wins = [-24, 134].map((x) => image(sealPicture('胜', 36), { name: 'win', x, y: -20, active: false }).node);
  const match = group(
    { name: 'match' },
    ...heads,
    label({ type: 'title', color: '#8A1E14', size: 30, text: '对', x: 55 }),
    ...namelabs,
    ...wins,
  );
  const absent = label({ name: 'absent', type: 'note', size: 22, tip: 'notparticipate', x: 55 }).node;
  const bg = image(rowPicture(false, ROW.width, ROW.height - 6), { name: 'bg' });
  return group({ name: 'biggameandquizresultitem', ...ROW }, bg, roundlab, stake, match, absent).with(biggameandquizresultitem, {
    ...{ roundlab, stake, objectlab: values[0], resultlab: values[1], awardlab: values[2], match, absent },
    heads: [heads[0], heads[1]],
    namelabs: [namelabs[0], namelabs[1]],
    wins: [wins[0], wins[1]],
  });
}

export default () => {
  const list = scrollList({ name: 'list', width: 706, height: 430, y: -12, gap: 2, cell: buildRow });
  const nodata = emptyNote({ name: 'nodata', size: 23 });
  return paperPanel(
    'biggameandquizresultpanel',
    { size: [790, 530], title: 'mygametitle', valance: 'lacquer' },
    list,
    nodata,
  ).with(biggameandquizresultpanel, { list, nodata });
};
