/*
 * Builds the tournament chart in two views: the 16 matches of round 1, and the 15 of rounds 2 to 5
 * with the champion's seat above the final. A table gives each match its position, buildMatches
 * makes a card, two seats and a sign there, and nodesOf turns these into children of a view. The
 * same match objects go to the component, which can so reach the nodes by round and match. A
 * hidden box of records is added last, after the views and tabs.
 */
import { cardPicture, panelPicture, sealPicture, signMedal } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import { battleinfoitem2, battleinfopanel, type MatchPlace } from '../../../src/contests/tournament/battleinfopanel';
import type { Node } from '../../../src/engine';
import { add, group, image, label, type Place, paperPanel, pictureButton, scrollList, tabs } from '../../../src/kit';
import buildRecord from './fightrecorditem';

const SIZE = [1236, 588] as const;
const CARD = { width: 238, height: 116 };
const ROW = 120;
const COLUMN = 242;
/** Where the matches of a round stand, in columns and rows from the middle; the winners meet further in. */
const PLACES: Readonly<Record<number, readonly (readonly [x: number, y: number])[]>> = {
  1: Array.from({ length: 16 }, (_, i) => [((i % 4) - 1.5) * 1.2, 1.5 - Math.floor(i / 4)]),
  2: Array.from({ length: 8 }, (_, i) => [i < 4 ? -2 : 2, 1.5 - (i % 4)]),
  3: Array.from({ length: 4 }, (_, i) => [i < 2 ? -1 : 1, i % 2 ? -1 : 1]),
  4: [
    [-1, 0],
    [1, 0],
  ],
  5: [[0, -0.5]],
};

/** The name may stand nearer to the rival's than the head does. */
function buildSeat(place: Place = {}, aside = 0): battleinfoitem2 {
  const head = playerHead({ size: 64, y: 14 });
  const namelab = label({ name: 'namelab', size: 17, x: aside, y: -39, width: 104 });
  const winmark = image(sealPicture('胜', 28), { name: 'winmark', x: 30, y: -8, active: false }).node;
  const unknown = label({ name: 'unknown', type: 'title', color: '#A88A68', size: 36, text: '？', y: 10 }).node;
  return group({ name: 'battleinfoitem2', ...place }, unknown, head, namelab, winmark)
    .with(battleinfoitem2, { head, namelab, winmark, unknown })
    .getComponent(battleinfoitem2)!;
}

/**
 * The round must be 1 to 5, as PLACES has no other key. Match 5 of round 1 falls in column 1 and
 * row 1: x = (1 - 1.5) * 1.2 * 242 = -145.2 and y = (1.5 - 1) * 120 = 60.
 */
function buildMatches(round: number): MatchPlace[] {
  return PLACES[round].map(([x, y], match) => {
    const place = { x: x * COLUMN, y: y * ROW };
    const look = cardPicture(round > 3 ? 'chosen' : 'normal', CARD.width, CARD.height);
    const playrecord = pictureButton('playrecord', look, { ...place, ...CARD }).node;
    const sign = image(signMedal('right', 34), { name: 'sign', x: place.x, y: place.y + 4 }).node;
    // The 7 moves both names inwards, to 63 from the card's middle on either side, so names 104
    // wide keep 22 between them.
    const sides = [buildSeat({ x: place.x - 70, y: place.y }, 7), buildSeat({ x: place.x + 70, y: place.y }, -7)] as const;
    return { round, match, sides, playrecord, sign };
  });
}
/** Inside the later ones stands which round they are. */
function nodesOf({ round, playrecord, sides, sign }: MatchPlace): Node[] {
  const title =
    round > 3 ? [label({ type: 'heading', size: 17, color: '#8A1E14', text: round === 4 ? '半决赛' : '决赛', y: 40 })] : [];
  // Seats and sign are siblings of the card, which is why their positions already include the
  // card's own. The title is a child of the card and counts from its middle.
  return [add(playrecord, ...title), ...sides.map(({ node }) => node), sign];
}

export default () => {
  // Round 1 comes first and the later rounds follow in order, and places keeps that order. The
  // match number starts again at 0 in each round, so it identifies a match only together with the
  // round.
  const [first, later] = [buildMatches(1), [2, 3, 4, 5].flatMap(buildMatches)];
  const champion = buildSeat({ y: 84, scale: 1.4 });
  const views = [
    group({ name: 'first', y: -26 }, ...first.flatMap(nodesOf)),
    group(
      { name: 'later', y: -26 },
      ...later.flatMap(nodesOf),
      label({ type: 'title', color: '#8A1E14', size: 34, text: '魁首', y: 178 }),
      champion,
    ),
  ] as const;
  const choice = tabs(
    [
      { name: 'toggle_32', text: '32进16' },
      { name: 'toggle_16', text: '16至决赛' },
    ],
    { y: 248, tabWidth: 168 },
  );
  for (const { node } of choice.toggles) node.height = 64;
  const records = scrollList({ name: 'playrecordlayout', width: 296, height: 324, gap: 2, cell: buildRecord, bar: false });
  const playrecordnode = group(
    { name: 'playrecordnode', width: 330, height: 368, active: false },
    image(panelPicture(330, 368), { name: 'bg' }),
    records,
  );
  return paperPanel('battleinfopanel', { size: SIZE, valance: 'lacquer' }, ...views, choice.node, playrecordnode).with(
    battleinfopanel,
    {
      ...{ views, toggles: [choice.toggles[0], choice.toggles[1]], champion, playrecordnode, records },
      places: [...first, ...later],
    },
  );
};
