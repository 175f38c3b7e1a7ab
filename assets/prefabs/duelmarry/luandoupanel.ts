/*
 * Builds the scene of the qualifying fights: three suitors on the left, a board with the ranking
 * on the right, counts and offers along the foot, and three medals beside them. The suitors, the
 * rows and the attributes come from other builders, so their components are looked up by name
 * before they go to luandoupanel. A search picture and a closing note share one place over the
 * suitors, and the note starts hidden.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, nameBoard, panelPicture, signMedal } from '../../../src/art/kit';
import { luandoupanel } from '../../../src/contests/tournament/luandoupanel';
import type { marryattinfoitem } from '../../../src/contests/tournament/marryattinfoitem';
import type { marryfightunit } from '../../../src/contests/tournament/marryfightunit';
import { getTips } from '../../../src/data/configdata';
import { RichText } from '../../../src/engine';
import { add, atFoot, button, checkBox, group, image, label, listView, pictureButton, row, tabs } from '../../../src/kit';
import buildSearch from '../effect/scene/search_01';
import { medal } from '../mainscene/medal';
import buildRow from './competitionlistitem';
import buildAttribute from './marryattinfoitem';
import buildUnit from './marryfightunit';

/**
 * The medals at the foot use this x as well, so they stay centred under the board when it moves.
 */
const BOARD = { width: 440, height: 480, x: 406, y: 48 } as const;
/** Feet of the three suitors: the strong one stands behind the others. */
const PLACES = [
  { x: -500, y: -4 },
  { x: -222, y: 8 },
  { x: 56, y: -4 },
] as const;

export default () => {
  const units = PLACES.map(() => buildUnit());
  // Each suitor stands at the origin of a place of its own, so its position comes from that node
  // and the unit's layout stays untouched.
  const places = PLACES.map((place, i) => group({ name: `pos${i + 1}`, ...place }, units[i]));
  const search = group({ name: 'search', x: -222, y: 60 }, image(cardPicture('normal', 420, 116)), buildSearch());
  const closedtext = label({ type: 'heading', size: 23, width: 380 });
  const closednote = add(image(cardPicture('normal', 420, 96), { name: 'closednote', x: -222, y: 60 }), closedtext);
  // Sits at the same point as `search`. Showing both at once would lay one over the other.
  closednote.node.active = false;
  const lanterns = tabs(
    [1, 2, 3, 4].map((i) => ({ name: `toggle${i}`, tip: `pkrankgrouptip${i}` })),
    { y: 190, tabWidth: 96 },
  );
  // The tabs are only 96 wide here, against 136 in the panel of the full ranking, and get more
  // height.
  for (const { node } of lanterns.toggles) node.height = 78;
  // Covers 26 ± 126, that is -100 to 152. Rows of 92 with a gap of 2 let it show between two and
  // three at a time.
  const list = listView({ name: 'listview', width: 404, height: 252, y: 26, spaceY: 2, cell: buildRow, empty: '还没有人上榜' });
  // The player's own row has the same look but is no part of the list, so it stays in view while
  // the list scrolls. Its upper edge at -106 lies just below the list's end at -100.
  const mynode = buildRow().setPosition(0, -152);
  const mygrouplab = label({ name: 'mygrouplab', type: 'heading', size: 20, x: -108, y: -213 });
  const cells = [0, 1, 2].map(() => buildAttribute({ scale: 0.74 }));
  const attnode = row({ name: 'attnode', x: 98, y: -213, gap: 0, fits: true }, ...cells);
  const board = group(
    { name: 'board', x: BOARD.x, y: BOARD.y, width: BOARD.width, height: BOARD.height },
    image(panelPicture(BOARD.width, BOARD.height), { name: 'bg' }),
    lanterns.node,
    list,
    mynode,
    mygrouplab,
    attnode,
  );

  // Made as a bare node with a RichText on it, since the text comes from the tips and is set
  // directly on the component.
  const tipslab = group({ name: 'tipslab', x: -336, y: 269 }).addComponent(RichText);
  Object.assign(tipslab, { size: 21, align: 'center', text: getTips('marrytips') });
  const count = (name: string, x: number) => label({ name, type: 'board', size: 20, x, y: 4, width: 150 });
  const refreshleftlab = count('refreshleftlab', -310);
  const challengeleftlab = count('challengeleftlab', 70);
  const toggleSkipFight = checkBox('toggleSkipFight', { tip: 'skipbattle', x: 314, y: 4 });
  // The checkbox makes its own caption, so the colour can be changed only after it is built, by
  // looking for the child named `Label`.
  for (const text of toggleSkipFight.node.children) if (text.name === 'Label') text.color = '#FFE6A8';
  // The component gets these as one array, so their order matters: more refreshes, the refresh
  // itself, more challenges.
  const offers = [
    pictureButton('addrefreshbtn', signMedal('plus', 42), { x: -214, y: 4 }),
    button('refreshbtn', { kind: 'gold', tip: 'reset', width: 124, height: 50, size: 21, x: -112, y: 3 }),
    pictureButton('addchallengebtn', signMedal('plus', 42), { x: 168, y: 4 }),
  ];
  // The x of each part counts from the middle of this bar. Each plus button follows the count it
  // belongs to: the refresh count ends at -235 and its button is centred at -214.
  const foot = group(
    { name: 'foot', x: -216, y: -320 },
    image(nameBoard(812, 72), { name: 'bg' }),
    refreshleftlab,
    offers[0],
    offers[1],
    challengeleftlab,
    offers[2],
    toggleSkipFight,
  );
  // The middle medal has no x and stands at 0, with the others 136 to either side.
  const ways = group(
    { name: 'ways', x: BOARD.x, y: -306 },
    medal('arraybtn', { pictures: [emblem('lineup')], tip: 'lineup', side: 64, size: 20, x: -136 }),
    medal('rankbtn', { pictures: [emblem('champion')], tip: 'duellist', side: 64, size: 20 }),
    medal('awardbtn', { pictures: [emblem('award')], tip: 'scoreaward', side: 64, size: 20, x: 136 }),
  );
  return group(
    { name: 'luandounode' },
    ...places,
    search,
    closednote,
    board,
    image(nameBoard(280, 44), { name: 'tipsbg', x: -336, y: 268 }),
    tipslab,
    atFoot(ways, foot),
  ).with(luandoupanel, {
    units: units.map((unit) => unit.getComponent<marryfightunit>('marryfightunit')!),
    ...{ search, closednote: closednote.node, closedtext, offers },
    attnode,
    attributes: cells.map((cell) => cell.getComponent<marryattinfoitem>('marryattinfoitem')!),
    ...{ refreshleftlab, challengeleftlab, toggleSkipFight, toggles: lanterns.toggles, list, mygrouplab },
    mynode: mynode.getComponent<luandoupanel['mynode']>('competitionlistitem')!,
  });
};
