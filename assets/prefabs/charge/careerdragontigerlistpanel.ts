/*
 * Builds the ranking panel: column headings, the list, and a strip with the player's own rank,
 * class and score. Headings and rows take their places from the same `COLUMN`, so they stay
 * aligned. The parts about the class are also gathered in `classParts`, so the component can show
 * or hide them together.
 */
import { inlay } from '../../../src/art/honours';
import { careerdragontigerlistpanel } from '../../../src/career/careerdragontigerlistpanel';
import { getTips } from '../../../src/data/configdata';
import { group, image, label, listView, paperPanel } from '../../../src/kit';
import buildRow, { COLUMN, ROW } from './careerdragontigerlistpanelitem';

const OWN = { y: -240, width: ROW.width, height: 60 };

/**
 * The tip key is also the node's name. At y 222 the words stand 20 above the list, whose upper
 * edge is at 2 + 200 = 202.
 */
const head = (tip: string, x: number) => label({ name: tip, type: 'heading', size: 20, color: '#7A5A38', tip, x, y: 222 });
/** A caption of the player's own line, and its value. */
function own(tip: string, x: number, width: number) {
  // `x` is the left edge, counted from the middle of the strip. For -380 the caption reaches to
  // -276 and the value starts at -274, which leaves it 110 before the next caption's -130 comes
  // near.
  const caption = label({
    size: 19,
    color: '#7A5A38',
    text: getTips(tip) + getTips('colon'),
    x,
    width: 104,
    anchor: [0, 0.5],
    align: 'left',
  });
  const value = label({ name: tip, type: 'heading', size: 23, x: x + 106, width, anchor: [0, 0.5], align: 'left' });
  return { caption, value };
}

/** Paper with the list; the player's own line lies inlaid below. */
export default () => {
  // `buildRow` is handed over uncalled, for the list to make its rows with. The 4 extra in width
  // leave 2 on either side of a row.
  const rows = { y: 2, width: ROW.width + 4, height: 400, cell: buildRow, spaceY: 6, paddingY: 2 };
  const list = listView({ name: 'players', ...rows, empty: '还没有人上榜' });
  const classHead = head('classname', COLUMN.class);
  const [rank, rankClass, score] = [own('myrank', -380, 110), own('myclassname', -130, 140), own('careerpoint', 150, 120)];
  const mine = [rank, rankClass, score].flatMap(({ caption, value }) => [caption, value]);
  // The strip's values are passed without their captions, except for the class, whose caption must
  // vanish with it.
  return paperPanel(
    'careerdragontigerlistpanel',
    { size: [880, 580], title: 'ranktitle', valance: 'cloth' },
    head('rank', COLUMN.rank),
    head('nickname', COLUMN.nick),
    classHead,
    head('careerpoint', COLUMN.score),
    list,
    group({ name: 'own', ...OWN }, image(inlay(OWN.width, OWN.height), { width: OWN.width, height: OWN.height }), ...mine),
  ).with(careerdragontigerlistpanel, {
    list,
    lblMyRank: rank.value,
    lblMyClass: rankClass.value,
    lblMyScore: score.value,
    classParts: [classHead.node, rankClass.caption.node, rankClass.value.node],
  });
};
