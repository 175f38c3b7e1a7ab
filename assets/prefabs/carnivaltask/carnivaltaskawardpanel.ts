/*
 * Lays out four award sections one below another, each a well with a heading and a row for the
 * awards. `sections` and `awardlist` run in step: the row at an index belongs to the heading at
 * that index.
 */
import { wellPicture } from '../../../src/art/kit';
import { awardrow } from '../../../src/career/awardrow';
import { group, image, label, paperPanel } from '../../../src/kit';
import { carnivaltaskawardpanel } from '../../../src/offers/welfare/carnivaltaskawardpanel';

const CELL = 84;
const EVERY = 112;
const sections = ['loginaward', 'addaward', 'missionaward', 'superaward'];

export default () => {
  // For i = 0 to 3 the rows lie at y 168, 56, -56 and -168, the same sum as for the wells below.
  const awardlist = sections.map((_, i) => {
    const row = group({ name: `awards${i}`, x: -176, y: 168 - EVERY * i, width: 460 }).addComponent(awardrow);
    return Object.assign(row, { size: CELL, fromLeft: true });
  });
  return paperPanel(
    'carnivaltaskawardpanel',
    { size: [720, 520], title: 'awardpreview', valance: 'cloth' },
    ...sections.map((tip, i) =>
      group(
        { y: 168 - EVERY * i },
        image(wellPicture(660, 102), { width: 660, height: 102 }),
        label({ type: 'heading', size: 22, tip, x: -252, width: 130 }),
      ),
    ),
    ...awardlist,
  ).with(carnivaltaskawardpanel, { awardlist });
};
