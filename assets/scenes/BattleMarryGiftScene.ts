/*
 * Builds the scene in which players give gifts to a bride, with the board of givers and awards at
 * the right, the gift desk at the foot, a countdown above and three side buttons. buildBoard
 * returns its node together with the parts that change, and buildDesk returns a node that carries
 * its own giftdesk component. The default export sets them around the bride's position and passes
 * the parts to battlemarrygiftscene. The speech bubble is told where the speaker is, so it must be
 * moved along with her.
 */
import { emblem } from '../../src/art/emblem';
import { nameBoard, panelPicture, signMedal, stripPicture } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { itemCell } from '../../src/common/cells';
import { battlemarrygiftscene } from '../../src/contests/tournament/battlemarrygiftscene';
import { giftdesk } from '../../src/contests/tournament/giftdesk';
import type { marryattinfoitem } from '../../src/contests/tournament/marryattinfoitem';
import type { talkboard } from '../../src/contests/tournament/talkboard';
import { getTips } from '../../src/data/configdata';
import { Sprite } from '../../src/engine';
import {
  add,
  atFoot,
  button,
  group,
  image,
  label,
  listView,
  pictureButton,
  pin,
  row,
  sceneRoot,
  tabs,
  wayBack,
} from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildTalk from '../prefabs/beauty/talkitem1';
import buildAward from '../prefabs/duelmarry/dowrygiftrewarditem2';
import buildAttribute from '../prefabs/duelmarry/marryattinfoitem';
import buildRank, { COLUMNS } from '../prefabs/duelmarry/marrygiftrankitem';
import { medal } from '../prefabs/mainscene/medal';

const BOARD = { width: 430, height: 560 } as const;
const BRIDE = { x: -170, y: -186 } as const;
const DESK = { width: 690, height: 136 } as const;

/** Who has given how much, what it is worth, and how the player stands. */
function buildBoard() {
  // The first tab belongs to ranknode and the second to awardnode, which is why awardnode starts
  // hidden.
  const choice = tabs(
    [
      { name: 'toggle_rank', tip: 'betrothallist' },
      { name: 'toggle_award', tip: 'betrothalaward' },
    ],
    { y: 254, tabWidth: 168 },
  );
  // A finger needs more than the eye.
  for (const toggle of choice.toggles) {
    toggle.node.height = 78;
    // The toggle's sprite is set to that of its unmarked face. Every toggle must have such a face,
    // since the exclamation marks let a missing one through to fail at run time.
    toggle.sprite = toggle.unmark!.getComponent(Sprite);
  }
  // The captions take their x from the rank row's own COLUMNS, so headings and values stay in line
  // when the columns move.
  const captions = (['ranking', 'nickname', 'score'] as const).map((tip, i) =>
    label({ type: 'note', size: 19, tip, x: COLUMNS[i], y: 206 }),
  );
  // Shared by both lists. The awards have no captions above them, so they are made 300 high at y
  // 78 and reach up to 228 instead of 191, while both lists end near -71.
  const list = { width: 392, height: 262, y: 60, spaceY: 4 };
  const ranks = listView({ ...list, name: 'ranks', cell: buildRank });
  const awards = listView({ ...list, name: 'awards', height: 300, y: 78, cell: buildAward });
  const ranknode = group({ name: 'ranknode' }, ...captions, ranks);
  const awardnode = group({ name: 'awardnode', active: false }, awards);

  // The value is put in a group at -70, and its anchor is at its left end, so it starts there and
  // grows rightwards whatever the length of the number.
  const line = (text: string, value: ReturnType<typeof label>, y: number) =>
    group(
      { y },
      label({ type: 'note', size: 20, text, x: -186, anchor: [0, 0.5], width: 110, align: 'left' }),
      add(group({ x: -70 }), value),
    );
  const own = { type: 'number', size: 22, anchor: [0, 0.5], width: 200, align: 'left' } as const;
  const ranklab = label({ ...own, name: 'ranklab' });
  const scorelab = label({ ...own, name: 'scorelab' });
  const lblAttributes = label({
    ...{ name: 'lblAttributes', type: 'note', size: 20, tip: 'myattribute', active: false },
    ...{ x: -186, y: -226, anchor: [0, 0.5], width: 110, align: 'left' },
  });
  const attributes = [0, 1, 2].map(() => buildAttribute());
  // Justified to the start, the attributes fill from the left edge at 62 - 135 = -73, close to
  // where the values above begin. With fewer shown they would not drift to the middle.
  const attnode = row({ name: 'attnode', gap: 0, x: 62, y: -226, width: 270, justify: 'start' }, ...attributes);
  const node = group(
    { name: 'board', x: 412, y: -10, ...BOARD },
    image(panelPicture(BOARD.width, BOARD.height), { name: 'bg' }),
    choice.node,
    ranknode,
    awardnode,
    image(stripPicture(392, 40), { name: 'personal', y: -102 }),
    label({ type: 'board', size: 21, tip: 'personalinfo', y: -102 }),
    line(getTips('myrank') + getTips('colon'), ranklab, -144),
    line(getTips('myscore'), scorelab, -185),
    lblAttributes,
    attnode,
  );
  // Looked up by name because the class is imported as a type alone and does not exist here at run
  // time. Renaming the component would not be caught by the compiler.
  const cells = attributes.map((each) => each.getComponent<marryattinfoitem>('marryattinfoitem')!);
  return {
    node,
    toggles: choice.toggles,
    ranknode,
    awardnode,
    ranks,
    awards,
    ranklab,
    scorelab,
    lblAttributes,
    attributes: cells,
  };
}

/** The table before the bride, with what can be given to her. */
function buildDesk() {
  // The cells are named gift1 to gift3, one more than their index, and stand 106 apart at the left
  // of the desk.
  const cells = [-272, -166, -60].map((x, i) => itemCell({ name: `gift${i + 1}`, size: 84, x, y: 14, tells: false }));
  const give = { height: 62, size: 23, y: 12 };
  return group(
    { name: 'desk', x: BRIDE.x, y: -284, ...DESK },
    image(nameBoard(DESK.width, DESK.height), { name: 'bg' }),
    ...cells,
    pictureButton('attnodebtn', signMedal('plus', 46), { x: 20, y: 6 }),
    button('sendonebtn', { ...give, kind: 'gold', tip: 'givegift1time', width: 132, x: 118 }),
    button('sendtenbtn', { ...give, tip: 'givegift10times', width: 132, x: 258 }),
    label({ type: 'board', size: 20, tip: 'clickselectchangegift', x: 188, y: -42 }),
  ).with(giftdesk, { cells });
}

export default () => {
  // What is left after taking the node goes straight into the scene component, so a key added to
  // or renamed in buildBoard's result changes that component's properties.
  const { node: board, ...widgets } = buildBoard();
  const desk = buildDesk();
  // Reads as ended until a time is written into it.
  const countdownlab = label({ name: 'countdownlab', type: 'board', size: 23, tip: 'hasend', x: 66, width: 170 });
  const countdown = group(
    { name: 'countdown', x: BRIDE.x, y: 234 },
    image(nameBoard(330, 46)),
    label({ type: 'board', size: 21, text: getTips('countdown') + getTips('colon'), x: -88 }),
    countdownlab,
  );
  // The three buttons step down by 112: 150, 38 and -74. The group is pinned to the left edge, so
  // it keeps its distance from it on wider screens.
  const ways = group(
    { name: 'ways' },
    ...(
      [
        ['awardbtn', 'award', 'betrothalaward'],
        ['rankawardbtn', 'champion', 'rankaward'],
        ['marryshopbtn', 'shop', 'betrothalmarket'],
      ] as const
    ).map(([name, sign, tip], i) => medal(name, { pictures: [emblem(sign)], tip, side: 68, size: 20, y: 150 - i * 112 })),
  );
  pin(ways, { left: 66 });
  const closebtn = wayBack('closebtn');
  const beautynode = group({ name: 'beautynode', ...BRIDE, scale: 1.2 });
  const bubble = buildTalk();
  const talk = bubble.getComponent<talkboard>('talkboard')!;
  // The point the bubble speaks from: the bride's x, but well above her own y of -186, which is
  // nearer her feet than her mouth.
  talk.speaker = { x: BRIDE.x, y: 130 };
  // The bubble comes last so that it is drawn over the board and the desk. The scene's bubble
  // property gets the talkboard component, not this node.
  return sceneRoot(
    scenerybehind(sceneryFor('BattleMarryGiftScene')),
    beautynode,
    countdown,
    board,
    atFoot(desk),
    ways,
    closebtn,
    bubble,
  ).with(battlemarrygiftscene, { beautynode, countdownlab, ...widgets, desk: desk.getComponent(giftdesk)!, bubble: talk });
};
