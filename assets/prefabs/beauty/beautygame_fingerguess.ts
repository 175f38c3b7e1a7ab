/*
 * Builds the finger-guessing game played for cups of plum juice. Two boards name the players and
 * hold their pips; between them come the choice of gesture, the two hands, the drinking scene, the
 * verdict and the closing dialog. These stages start hidden, and `beautygame_fingerguess` is given
 * them to switch between. Movement is described as clips whose tracks find their nodes by path, so
 * node names and track paths must be changed together.
 */
import { wordArt } from '../../../src/art/cells';
import { closeMedal, noticeBand } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { ARM, GESTURE_MEDAL, GESTURES, gestureMedal, juiceCup, juiceJug } from '../../../src/art/visits';
import { beautygame_fingerguess, type Hand } from '../../../src/beauties/house/beautygame_fingerguess';
import { Button, type Clip, ClipPlayer, course, type Key, type Picture } from '../../../src/engine';
import { button, group, image, label, type Part, pictureButton, pin, toOwner } from '../../../src/kit';

/** Covers every screen, so that nothing of the room is touched meanwhile. */
const FAR = 2000;
const CUPS = { beauty: 3, player: 4 };
/**
 * In the order of `GESTURES`, as the index picks the name.
 */
const buttons = ['toggle_Fist', 'toggle_Scissors', 'toggle_Cloth'];

/**
 * A dark strip that fades out over the first and last 8 percent of its height, about 22 of 280.
 * Its colour changes only from top to bottom, so the 8 wide picture can be stretched to any width
 * without showing it.
 */
const band: Picture = {
  key: 'beautygame/band',
  width: 8,
  height: 280,
  paint: (brush) => {
    const fill = brush.createLinearGradient(0, 0, 0, 280);
    for (const [at, opacity] of [
      [0, 0],
      [0.08, 0.78],
      [0.92, 0.78],
      [1, 0],
    ])
      fill.addColorStop(at, `rgba(44,18,10,${opacity})`);
    brush.fillStyle = fill;
    brush.fillRect(0, 0, 8, 280);
  },
};

/** Whose cups they are, and how many have gone to the head. */
function board(name: string, x: number, count: number) {
  const lblName = label({ name, type: 'board', size: 25, y: 24, width: 200 });
  // The pips are 42 wide but step by 37, so neighbours overlap by 5. Four of them stand at x -26,
  // 11, 48 and 85, which still fits the 256 wide board. They start without a picture.
  const pips = Array.from({ length: count }, (_, k) =>
    image(null, { name: 'pip', x: -26 + k * 37, y: -18, width: 42, height: 42 }),
  );
  const node = group(
    { name: 'board', x, y: 268 },
    image(lacquerBoard(256, 108)),
    lblName,
    label({ tip: 'intoxication', size: 22, color: '#E8C890', x: -78, y: -18 }),
    ...pips,
  );
  return { node, lblName, pips };
}

const SHAKE = 0.9;
/** Three shakes of the fist, then the sign. */
function hand(name: string, x: number, mirrored: boolean): { node: ReturnType<typeof group>; hand: Hand } {
  // All signs lie on top of one another in the arm, and the clips show one at a time by opacity.
  // The names count from 1 and must agree with the `arm/sign` paths below.
  const signs = GESTURES.map((_, i) => image(null, { name: `sign${i + 1}`, width: ARM.width, height: ARM.height }));
  const arm = group({ name: 'arm' }, ...signs);
  const node = group({ name, x, y: -10 }, arm);
  // The flip is on the outer node because the clips animate the scale of `arm`; there it would
  // clash with their keys.
  if (mirrored) node.scaleX = -1;
  // Seven keys, 0.15 seconds apart, go back and forth between 0 and 16 degrees: up at 0.15, 0.45
  // and 0.75, and at rest again at 0.9.
  const shaking: readonly Key[] = [0, 1, 2, 3, 4, 5, 6].map((i) => [(i / 6) * SHAKE, i % 2 ? 16 : 0, 'inout']);
  const player = node.addComponent(ClipPlayer);
  // One clip for each sign, `caiquan_01` to `caiquan_03`. The first sign, the fist, is seen during
  // the shaking; by 0.91 seconds only the sign of this clip is left, while the arm springs from
  // 0.9 to full size until 1.1. For the fist itself the opacity keys change nothing. Every sign
  // has a track in every clip, so nothing remains from the round before.
  player.clips = GESTURES.map(
    (_, shown): Clip => ({
      name: `caiquan_0${shown + 1}`,
      seconds: 1.2,
      tracks: [
        { path: 'arm', property: 'angle', keys: shaking },
        {
          path: 'arm',
          property: 'scale',
          keys: [
            [0, 0.9],
            [SHAKE, 0.9, 'backout'],
            [SHAKE + 0.2, 1],
          ],
        },
        ...signs.map((_, i): Clip['tracks'][number] => ({
          path: `arm/sign${i + 1}`,
          property: 'opacity',
          keys: [
            [0, i === 0 ? 255 : 0],
            [SHAKE, i === 0 ? 255 : 0],
            [SHAKE + 0.01, i === shown ? 255 : 0],
          ],
        })),
      ],
    }),
  );
  return { node, hand: { player, signs } };
}

/** Two cups and a jug; who loses, drinks. */
function drinking(): ClipPlayer {
  const node = group(
    { name: 'drink', y: -150, active: false },
    image(juiceJug(), { name: 'jug', y: 60 }),
    image(juiceCup(true), { name: 'hers', x: -90, width: 110, height: 110 }),
    image(juiceCup(true), { name: 'his', x: 90, width: 110, height: 110 }),
  );
  const seen = (path: string, visible: boolean) => course(path, 'opacity', [0, visible ? 255 : 0]);
  // Puts a cup back in its place, upright and lowered, wherever the clip before has left it.
  const still = (path: string, x: number) => [
    course(path, 'x', [0, x]),
    course(path, 'angle', [0, 0]),
    course(path, 'y', [0, 0]),
  ];
  // The cup rises to 70 by 0.35 seconds, tips to 78 degrees and holds from 0.8 to 0.95, then is
  // down and upright again at 1.2. `side` gives the direction of the tilt, so the two cups tip
  // opposite ways.
  const sip = (path: string, side: number) => [
    course(path, 'y', [0, 0, 'out'], [0.35, 70], [0.9, 76, 'inout'], [1.2, 0]),
    course(path, 'angle', [0, 0, 'out'], [0.35, side * 20, 'inout'], [0.8, side * 78], [0.95, side * 78, 'inout'], [1.2, 0]),
  ];
  const cups = [seen('hers', true), seen('his', true)];
  const player = node.addComponent(ClipPlayer);
  // Clip 1 knocks the cups together, 2 lets both drink, 3 pours from the jug, 4 has only his cup
  // drink and 5 only hers. Each clip sets the opacity of both cups and the jug, so none depends on
  // what was visible before. Clip 2 has no track for x: it leaves the cups where they stand, which
  // after clip 1 is -70 and 70.
  player.clips = [
    {
      name: 'drink_01',
      seconds: 0.8,
      tracks: [
        ...cups,
        seen('jug', false),
        course('hers', 'x', [0, -90, 'in'], [0.4, -46, 'out'], [0.8, -70]),
        course('his', 'x', [0, 90, 'in'], [0.4, 46, 'out'], [0.8, 70]),
      ],
    },
    { name: 'drink_02', seconds: 1.2, tracks: [...cups, seen('jug', false), ...sip('hers', 1), ...sip('his', -1)] },
    {
      name: 'drink_03',
      seconds: 0.9,
      tracks: [
        ...cups,
        seen('jug', true),
        ...still('hers', -90),
        ...still('his', 90),
        course('jug', 'angle', [0, 0, 'inout'], [0.4, 34], [0.65, 34, 'inout'], [0.9, 0]),
      ],
    },
    { name: 'drink_04', seconds: 1.2, tracks: [...cups, seen('jug', false), ...still('hers', -90), ...sip('his', -1)] },
    { name: 'drink_05', seconds: 1.2, tracks: [...cups, seen('jug', false), ...still('his', 90), ...sip('hers', 1)] },
  ];
  return player;
}

/**
 * A verdict is a band with two lines drawn as pictures, the result above and the forfeit below. It
 * starts hidden, since both verdicts occupy the same place.
 */
const verdict = (name: string, title: string, note: string, colour: string) => {
  const [artword, punish] = [wordArt(title, colour, 58), wordArt(note, '#FFE8B4', 30)];
  return group(
    { name, active: false },
    image(noticeBand(620, 150), { width: 620, height: 150 }),
    image(artword, { y: 22 }),
    image(punish, { y: -32 }),
  );
};

export default () => {
  const hers = board('lblBeautyName', -424, CUPS.beauty);
  const his = board('lblPlayerName', 490, CUPS.player);

  // One index ties together the node name, the medal and the word, and places the choices at x
  // -200, 0 and 200. The cast to 0, 1 or 2 holds as long as there are three gestures.
  const choices = GESTURES.map((text, i) => {
    const face = image(gestureMedal(i as 0 | 1 | 2));
    const node = group(
      { name: buttons[i], x: (i - 1) * 200, width: GESTURE_MEDAL, height: GESTURE_MEDAL },
      face,
      label({ type: 'scenery', text, size: 26, y: -70 }),
    );
    node.addComponent(Button).onClick(toOwner).sprite = face;
    return node;
  });
  const price = label({ text: '每猜一拳，费1点精力', size: 20, color: '#E8C890', y: 92 });
  // Every stage made with this starts inactive, so opening the game shows none of them until one
  // is switched on.
  const panel = (name: string, y: number, ...parts: Part[]) => group({ name, y, active: false }, ...parts);
  const guess = panel('node_GuessDialog', -248, image(lacquerBoard(640, 220), { y: 9 }), price, ...choices);
  const [beauty, player] = [hand('handBeauty', -260, false), hand('handPlayer', 260, true)];
  const stage = panel('nodeGesture', 0, image(band, { y: -10, width: FAR, height: 280 }), beauty.node, player.node);
  const winBoardBG = verdict('winBoardBG', '猜赢了', '她罚一杯梅子汁', '#F6B93C');
  const failBoardBG = verdict('failBoardBG', '猜输了', '你罚一杯梅子汁', '#9CB4C8');
  const result = panel('nodeResult', -216, winBoardBG, failBoardBG);

  const lblEnough = label({ size: 24, color: '#FBE2AD', width: 580, y: 36 });
  const btnLeave = button('btnLeave', { kind: 'gold', text: '不猜了', width: 190, height: 62, size: 24, y: -34 });
  const enough = panel('nodeEnough', -248, image(lacquerBoard(640, 170), { y: 4 }), lblEnough, btnLeave);

  const drink = drinking();
  // Empty here and inside a hidden parent, so whatever is put into it stays unseen until
  // `nodeTipsyEffect` is active. It is separate from `drink`, which hangs directly on the game.
  const nodeDrinkAnimation = group({ name: 'nodeDrinkAnimation', y: -190 });
  const nodeTipsyEffect = group({ name: 'nodeTipsyEffect', active: false }, nodeDrinkAnimation);
  const btnClose = pictureButton('btnClose', closeMedal(56), {});
  pin(btnClose.node, { right: 6, top: 8 });
  // Index 0 is the empty cup and every later index a full one, giving count + 1 entries: five for
  // the player and four for the beauty.
  const frames = (count: number) => [juiceCup(false), ...Array.from({ length: count }, () => juiceCup(true))];
  // The order in `node_Panels` is choice, hands, verdict, closing dialog; it is a list without
  // names, so its order must be kept.
  return group(
    { name: 'beautygame_fingerguess', width: FAR, height: 720 },
    hers.node,
    his.node,
    guess,
    stage,
    drink.node,
    result,
    enough,
    nodeTipsyEffect,
    btnClose,
  ).with(beautygame_fingerguess, {
    node_Panels: [guess, stage, result, enough],
    lblEnough,
    winBoardBG,
    failBoardBG,
    hands: { beauty: beauty.hand, player: player.hand },
    drink,
    nodeTipsyEffect,
    nodeDrinkAnimation,
    lblPlayerName: his.lblName,
    lblBeautyName: hers.lblName,
    playerPips: his.pips,
    beautyPips: hers.pips,
    playerTipsyFrames: frames(CUPS.player),
    beautyTipsyFrames: frames(CUPS.beauty),
  });
};
