/*
 * Builds the node tree of a picture puzzle and hands its parts to minigame_mysterybox. The builder
 * lays out a tray with beds and pieces, a small preview on a card, a drop button and a hidden row
 * of four chests, and playhouse then sets the frame, title and way back around them. Pieces,
 * previews and beds are made from the same run of indices, 0 to count - 1. The two chest clips
 * reach their targets by node name, so those names and the track paths have to change together.
 */
import { petal } from '../../art/effect/pieces';
import { emblem } from '../../art/emblem';
import { PIECES, type PuzzleSize, pieceBed, plinth, puzzleTray, workbench } from '../../art/games/puzzle';
import { cardPicture, shade } from '../../art/kit';
import { halo } from '../../art/map/travel';
import { type Clip, ClipPlayer, type Node } from '../../engine';
import { button, group, image } from '../../kit';
import { CELLS, minigame_mysterybox } from './minigame_mysterybox';
import { playhouse } from './playhouse';
import { shower } from './shower';

/** Room for the tray; larger puzzles have smaller pieces. */
const TRAY = 396;
const CARD = { x: 300, y: 44, width: 260, height: 270 };
const CHEST = 148;

/**
 * The chest rests for 1.6 seconds, then shakes until 2.2. The single opacity keys put the closed
 * picture back and hide the open one, which undoes what the opening clip leaves behind. The halo
 * ends at its starting scale of 0.9, so the loop has no jump.
 */
const waiting: Clip = {
  name: 'waiting',
  seconds: 2.4,
  loop: true,
  tracks: [
    {
      path: 'closed',
      property: 'angle',
      keys: [
        [0, 0],
        [1.6, 0],
        [1.7, 6],
        [1.85, -6],
        [2, 4],
        [2.2, 0],
      ],
    },
    { path: 'closed', property: 'opacity', keys: [[0, 255]] },
    { path: 'open', property: 'opacity', keys: [[0, 0]] },
    {
      path: 'halo',
      property: 'scale',
      keys: [
        [0, 0.9, 'inout'],
        [1.2, 1.1, 'inout'],
        [2.4, 0.9],
      ],
    },
  ],
};
/**
 * Both opacities hold until 0.16 and then swap, so the two pictures are not blended. The open one
 * starts at 1.35 in that same moment and settles to 1 by 0.45.
 */
const opening: Clip = {
  name: 'opening',
  seconds: 0.5,
  tracks: [
    {
      path: 'closed',
      property: 'opacity',
      keys: [
        [0, 255, 'hold'],
        [0.16, 0],
      ],
    },
    {
      path: 'open',
      property: 'opacity',
      keys: [
        [0, 0, 'hold'],
        [0.16, 255],
      ],
    },
    {
      path: 'open',
      property: 'scale',
      keys: [
        [0.16, 1.35, 'backout'],
        [0.45, 1],
      ],
    },
    {
      path: 'halo',
      property: 'scale',
      keys: [
        [0, 1, 'out'],
        [0.4, 1.8],
      ],
    },
  ],
};

/**
 * The closed and open pictures lie on the same spot, with the open one transparent until a clip
 * shows it. The player is returned rather than the node, so that the caller can start the clips.
 */
function chest(x: number): ClipPlayer {
  const side = { width: CHEST, height: CHEST };
  const node = group(
    { name: 'chest', x, y: -8, width: 190, height: 230 },
    image(plinth(), { name: 'plinth', y: -88 }),
    image(halo(240), { name: 'halo', additive: true }),
    image(emblem('mysterybox'), { name: 'closed', ...side }),
    image(emblem('mystery'), { name: 'open', ...side, opacity: 0 }),
  );
  const player = node.addComponent(ClipPlayer);
  player.clips = [waiting, opening];
  return player;
}

/** A puzzle of so many pieces: the tray, the picture as it was, and the chests behind it. */
export function puzzlehouse(name: string, size: PuzzleSize, count: number): Node {
  const { width, height } = PIECES[size];
  const cells = CELLS[size];
  const numbers = Array.from({ length: count }, (_, i) => i);
  // Pieces start without a picture or a position; only name and size are set here.
  const pieces = (title: string) => numbers.map((i) => image(null, { name: `${title}${i}`, width, height }));
  const [allPieces, preview] = [pieces('piece'), pieces('preview')];
  const beds = numbers.map((i) => image(pieceBed(size), { name: `bed${i}` }).node);
  // The cells stand a little beside the middle.
  const middle = ([first, ...others]: readonly number[]) => (first + others.at(-1)!) / 2;
  // Halfway between the first and last cell: cells at -100, 10 and 140 give 20. Each list needs at
  // least two entries, or the last one is undefined and the result NaN.
  const [x, y] = [middle(cells.x), middle(cells.y)];
  // The tray is drawn around its own centre, so the cells are shifted by the middle here and the
  // finished image is put back at x, y. Both shifts must agree, or the hollows miss the cells.
  const tray = puzzleTray(
    size,
    cells.x.map((at) => at - x),
    cells.y.map((at) => at - y),
  );
  // Scaling the group fits the tray to its room and takes beds and pieces along: a tray 792 high
  // gives 0.5.
  const table = group({ name: 'tray', x: -138, y: -10, scale: TRAY / tray.height }, image(tray, { x, y }), ...beds, ...allPieces);
  const scale = 214 / (height * size);
  // The offset is scaled too because it applies outside the group: a cell at x lands at x * scale
  // - x * scale, the middle of the card.
  const small = group({ name: 'small', x: -x * scale, y: -y * scale, scale }, ...preview);
  // The centres fall at -339, -113, 113 and 339; chests 190 wide leave gaps of 36.
  const nodeBoxs = [-1.5, -0.5, 0.5, 1.5].map((place) => chest(place * 226));
  const nodeBoxSelect = group(
    { name: 'nodeBoxSelect', width: 1000, height: 476, active: false },
    image(shade(0.66), { name: 'shade', width: 1000, height: 476 }),
    ...nodeBoxs,
  );
  const nodeLight = image(halo(420, '#FFFBE0'), {
    name: 'nodeLight',
    width: 1800,
    height: 1200,
    opacity: 0,
    additive: true,
  }).node;
  const sparks = shower(
    petal('gold'),
    { rate: 130, seconds: 0.5, life: [0.8, 1.6], speed: [120, 420], direction: [0, 360], gravity: [0, -300], area: [240, 240] },
    { x: -138 },
  );
  const pattern = group({ name: 'pattern', ...CARD, angle: -2 }, image(cardPicture('normal', CARD.width, CARD.height)), small);
  const drop = button('button_Drop', { kind: 'wood', tip: 'drop_', x: CARD.x, y: -164, width: 170, height: 56, size: 23 });
  // Back to front: the chests and their shade cover the table, and the light lies over the chests.
  const stage = [image(workbench(), { name: 'backdrop' }), table, pattern, drop, sparks, nodeBoxSelect, nodeLight];
  const node = playhouse(name, { title: '拼图', stage }).with(minigame_mysterybox, {
    allPieces,
    preview,
    beds,
    nodeBoxSelect,
    nodeBoxs,
    nodeLight,
    sparks,
  });
  // A tap beside the smallest puzzle doesn't close it.
  return Object.assign(node.getComponent(minigame_mysterybox)!, { size, bHideClickOut: size !== 2 }).node;
}
