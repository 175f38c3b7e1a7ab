import { cardPicture, ribbonPicture, signMedal, wellPicture } from '../../../src/art/kit';
import { greatLantern, warHouse } from '../../../src/art/leaguewar/lanterns';
import { itemCell } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { button, group, image, label, paperPanel, row, scrollList } from '../../../src/kit';
import { lineHeads, starRow } from '../../../src/league/war/cells';
import { type BuffRow, leaguewarchallengepanel } from '../../../src/league/war/leaguewarchallengepanel';

const SIZE = [1060, 580] as const;
/** Middles of whoever stands there, and of what can be done about it. */
const [LEFT, RIGHT] = [-268, 262];
const CARD = { width: 152, height: 214 };
const BUFFS = 4;
const ways = [
  ['btn1', 'easy__', 'jade'],
  ['btn2', 'common__', 'gold'],
  ['btn3', 'difficulty__', 'red'],
] as const;

/** A caption with a number behind it. */
function count(tip: string, x: number, y: number) {
  const value = label({ type: 'number', size: 22 });
  return { node: row({ gap: 8, x, y }, label({ type: 'heading', size: 20, tip }), value), value };
}

const unsignedNote = (x: number, y: number) => label({ type: 'note', size: 20, text: '未报名', x, y, active: false }).node;

export default () => {
  const banner = (name: string, side: 'enemy' | 'own') =>
    image(ribbonPicture(300, 46), { name, x: LEFT, y: 212, shading: side === 'own' }).node;
  const [enemybg, ourbg] = [banner('enemybg', 'enemy'), banner('ourbg', 'own')];
  ourbg.color = '#8AC0F0';
  const enemylineuplab = label({ name: 'enemylineuplab', type: 'heading', size: 25, x: LEFT - 10, y: 213, outline: true });
  const { node: starlayout, stars } = starRow({ side: 40, x: LEFT, y: 154 });
  const { node: linelayout, heads } = lineHeads({ side: 88, gap: 4, x: LEFT, y: 68 });
  const powernum = label({ name: 'powernum', type: 'number', size: 28, color: '#B8200F' });
  const defensetiplab = label({ name: 'defensetiplab', size: 20, x: LEFT - 60, y: -62, width: 250 });
  const looklab = button('looklab', { kind: 'wood', text: '查看详情', width: 136, height: 46, size: 19, x: LEFT + 146, y: -62 });

  // What can be won
  const listAward = scrollList({
    width: 250,
    height: 84,
    x: LEFT + 84,
    y: -158,
    kind: 'row',
    gap: 6,
    cell: () => itemCell({ size: 80 }).node,
  });
  const explainlab = label({
    name: 'explainlab',
    type: 'note',
    size: 18,
    tip: 'victoryawardexplaintip',
    x: LEFT - 140,
    y: -190,
    width: 136,
    lines: 2,
  });
  const awards = group(
    { name: 'awards' },
    image(wellPicture(470, 150), { x: LEFT, y: -176 }),
    label({ name: 'winlab', type: 'heading', size: 22, tip: 'victoryaward', x: LEFT - 150, y: -150 }),
    explainlab,
    label({ name: 'bottomexplainlab', type: 'note', size: 18, tip: 'victoryawardexplaintip2', x: LEFT, y: -228 }),
    listAward,
  );

  const lanterns = {
    enemy: image(greatLantern('enemy'), { x: RIGHT + 38, y: -76, anchor: [0.5, 1], scale: 0.86 }),
    own: image(greatLantern('own'), { x: 38, y: 74, anchor: [0.5, 1], scale: 0.86 }),
  };

  // Three ways to attack
  const cards = ways.map(([name, tip, kind], i) => {
    const x = RIGHT + (CARD.width + 8) * (i - 1);
    const { node, stars: aims } = starRow({ side: 30, y: 78 });
    for (const [k, star] of aims.entries()) star.setData(k <= i ? 1 : 2);
    const degreelab = label({ type: 'number', size: 26, y: 38 });
    const scorelab = label({ type: 'number', size: 24, color: '#2F7A34', y: -20 });
    const degreebtn = button(name, { kind, tip, width: 132, height: 56, size: 23, y: -70 });
    const captions = [
      label({ type: 'note', size: 19, text: '难度', y: 12 }),
      label({ type: 'note', size: 19, text: '战绩', x: -48, y: -20 }),
    ];
    scorelab.node.x = 18;
    const bg = image(cardPicture('normal', CARD.width, CARD.height));
    return {
      node: group({ name: `way${i + 1}`, x, y: 96 }, bg, node, ...captions, degreelab, scorelab, degreebtn),
      degreelab,
      scorelab,
      degreebtn,
    };
  });
  const tries = count('challengestimes', RIGHT, -44);
  const unsigned = [unsignedNote(RIGHT, -44), unsignedNote(RIGHT + 120, -62)];
  const oneandtwostarinfonode = group(
    { name: 'oneandtwostarinfonode' },
    ...cards.map(({ node }) => node),
    tries.node,
    unsigned[0],
    image(warHouse('enemy', false), { x: RIGHT, y: -150 }),
    lanterns.enemy,
  );

  // What is left of ruins
  const buffs: BuffRow[] = Array.from({ length: BUFFS }, (_, i) => {
    const bufftypetiplab = label({ type: 'heading', size: 20, x: -150, width: 90 });
    const curbufflab = label({ type: 'number', size: 21, x: -20, width: 150 });
    const jiantou = image(signMedal('right', 26, 'jade'), { name: 'jiantou', x: 72 }).node;
    const nextbufflab = label({ type: 'number', size: 21, color: '#2F7A34', x: 148, width: 90 });
    const node = group({ name: 'buffnode', x: RIGHT, y: 134 - 36 * i }, bufftypetiplab, curbufflab, jiantou, nextbufflab);
    return { node, bufftypetiplab, curbufflab, jiantou, nextbufflab };
  });
  const lvlab = label({ name: 'lvlab', type: 'number', size: 23, color: '#B06A08' });
  const [here, mine] = [count('strongholdchallengestimes', RIGHT - 112, -62), count('challengestimes', RIGHT + 120, -62)];
  const challengebtn = button('challengebtn', { tip: 'challenge__', width: 210, height: 60, size: 25, x: RIGHT, y: -146 });
  const threestarinfonode = group(
    { name: 'threestarinfonode' },
    image(cardPicture('normal', 480, 226), { x: RIGHT, y: 104 }),
    row(
      { gap: 8, x: RIGHT, y: 186 },
      label({ type: 'heading', size: 23, tip: 'buffuptip' }),
      label({ type: 'note', size: 20, text: `${getTips('level')}：` }),
      lvlab,
    ),
    ...buffs.map(({ node }) => node),
    here.node,
    mine.node,
    unsigned[1],
    challengebtn,
    label({ type: 'note', size: 18, tip: 'challengesuccesstip', x: RIGHT, y: -206 }),
  );
  const peacenode = group({ name: 'peacenode', x: RIGHT, y: 10, scale: 1.9 }, image(warHouse('own', false)), lanterns.own);
  return paperPanel(
    'leaguewarchallengepanel',
    { size: SIZE, title: 'challengeinformation', valance: 'lantern' },
    ...[enemybg, ourbg, enemylineuplab, starlayout, linelayout],
    row({ gap: 8, x: LEFT, y: -8 }, label({ type: 'heading', size: 21, text: '战力' }), powernum),
    ...[defensetiplab, looklab, awards, peacenode, oneandtwostarinfonode, threestarinfonode],
  ).with(leaguewarchallengepanel, {
    unsigned,
    ...{ enemybg, ourbg, enemylineuplab, stars, heads, powernum, defensetiplab, listAward, peacenode, lanterns },
    explainlab: explainlab.node,
    ...{ oneandtwostarinfonode, challengtimelab: tries.value, threestarinfonode, lvlab, buffs, challengebtn },
    degreebtn: cards.map(({ degreebtn }) => degreebtn),
    degreelab: cards.map(({ degreelab }) => degreelab),
    scorelab: cards.map(({ scorelab }) => scorelab),
    challengtimelab2: here.value,
    challengtimelab3: mine.value,
  });
};
