/*
 * Builds a paper with a niche picture at the left, a grid of heads over a sunken well at the
 * right, and the altar's foot below. The grid and the note for an empty list share the well's
 * place. The mechanismpanel1and2 component receives the parts and the builder of heads, which
 * isn't called here.
 */
import { wellPicture } from '../../../src/art/kit';
import { nichePicture } from '../../../src/art/prison/altar';
import { emptyNote, image, paperPanel, scrollList } from '../../../src/kit';
import { mechanismpanel1and2 } from '../../../src/outings/prison/mechanismpanel1and2';
import buildHead from '../pve/pvelinehead';
import { altarFoot } from './altar';

const WELL = { x: 152, y: 40, width: 560, height: 330 };

export default () => {
  const niche = image(nichePicture('revive'), { name: 'niche', x: -308, y: 34, width: 280, height: 330 });
  // The later keys override the well's size but keep its place: 540 by 314, so 10 stay free at
  // each side and 8 above and below.
  const list = scrollList({
    name: 'list',
    ...WELL,
    width: WELL.width - 20,
    height: WELL.height - 16,
    kind: 'grid',
    perLine: 5,
    gap: 14,
    padding: 8,
    bar: false,
  });
  const emptytip = emptyNote({ name: 'emptytip', size: 25, x: WELL.x, y: WELL.y, width: 460 });
  const { costnode, lblPrice, resurrectionbtn, parts } = altarFoot('resurrection');
  return paperPanel(
    'mechanismpanel1and2',
    { size: [940, 500], title: 'mechanism1', valance: 'night' },
    niche,
    image(wellPicture(WELL.width, WELL.height), WELL),
    list,
    emptytip,
    ...parts,
  ).with(mechanismpanel1and2, { niche, list, emptytip, costnode, lblPrice, resurrectionbtn, petHeadPrefab: buildHead });
};
