/*
 * Builds the divination screen: three shells of different elements, buttons that draw once or ten
 * times, and tabs, shop, help and close buttons around them. Each shell is made from one entry of
 * a table, with its own set of clips and a shellfan that is told the prefix of their names. Tracks
 * find their targets by node names, so the names inside a shell and the paths in its clips must
 * change together. The finished parts go to the panel's component, with the shells in the order of
 * the table.
 */
import { castingBoard, type Element, SHELL, shellPicture } from '../../../src/art/draws/shells';
import { glow, sunburst, type ToneName } from '../../../src/art/effect/pieces';
import { emblem } from '../../../src/art/emblem';
import { closeMedal, elementDisc, medalPicture, signMedal } from '../../../src/art/kit';
import { generalPicture } from '../../../src/art/puppet';
import { hall } from '../../../src/art/scenery';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { divinationpanel } from '../../../src/generals/draws/divinationpanel';
import { Cast, shellfan } from '../../../src/generals/draws/shellfan';
import { button, group, image, label, pictureButton, tabs, touchable } from '../../../src/kit';
import { scenerybehind } from '../../../src/shell/backdrop';
import { drawButton } from '../wantedscene/drawbutton';

interface Look {
  element: Element;
  /** What its clips' names begin with. */
  base: string;
  x: number;
  sign: string;
  tone: ToneName;
  /** Whose shadow waits in it. */
  who: number;
}
const looks: readonly Look[] = [
  { element: 'water', base: 'zhanbu_shui', x: -340, sign: 'drop', tone: 'water', who: 20_031 },
  { element: 'fire', base: 'zhanbu_huo', x: 0, sign: 'flame', tone: 'fire', who: 20_006 },
  { element: 'wood', base: 'zhanbu_mu', x: 340, sign: 'leaf', tone: 'wood', who: 20_033 },
];

/** A shell at rest, and one that has been chosen. */
const REST = { scale: 0.77, y: 34 };
/**
 * Choosing enlarges a shell from 0.77 to 1 and lifts it by 36. The glow and the rays are placed at
 * this height from the start.
 */
const CHOSEN = { scale: 1, y: 70 };

type Track = Clip['tracks'][number];
/**
 * The path leads down from the shell's own node by child names, as in face/shadow. A key is a time
 * in seconds, a value and, if wanted, the easing on the way to the next key.
 */
const track = (path: string, property: Track['property'], ...keys: Track['keys'][number][]): Track => ({ path, property, keys });

/** How a shell moves: chosen, waiting, left, and cast once or ten times; a great find bursts into gold at the end. */
function clipsOf(base: string): Clip[] {
  const clip = (name: string, seconds: number, ...tracks: Track[]): Clip => ({ name: base + name, seconds, tracks });
  // The sign gets what the shadow leaves of 255, so the two cross-fade. Choosing passes 255: the
  // sign goes from 255 to 0 and the glow from about 2 to 148, the very value at which the waiting
  // clip begins.
  const turn = (to: typeof REST, from: typeof REST, shadow: number, seconds: number) => [
    track('face', 'scale', [0, from.scale, 'backout'], [seconds, to.scale]),
    track('face', 'y', [0, from.y, 'out'], [seconds, to.y]),
    track('face/sign', 'opacity', [0, shadow], [seconds, 255 - shadow]),
    track('face/shadow', 'opacity', [0, 255 - shadow], [seconds, shadow]),
    track('glow', 'opacity', [0, 150 - shadow * 0.58], [seconds, shadow * 0.58]),
  ];
  const cast = (flares: number, isGreat: boolean) => {
    // A single flare takes 0.9 seconds and the rays peak as it ends. Three take 0.46 each, start
    // at 0, 0.46 and 0.92 and end at 1.38, just before the rays peak at 1.4. Neighbouring flares
    // meet at equal values, so nothing jumps between them.
    const [once, calm] = [flares === 1 ? 0.9 : 0.46, flares === 1 ? 0.9 : 1.4];
    const times = Array.from({ length: flares }, (_, i) => i * once);
    return [
      track(
        'face/flash',
        'opacity',
        ...times.flatMap((at): Track['keys'][number][] => [
          [at, 0],
          [at + once * 0.45, 255],
          [at + once, 0],
        ]),
      ),
      track(
        'face',
        'scale',
        ...times.flatMap((at): Track['keys'][number][] => [
          [at, 1, 'out'],
          [at + once * 0.45, 1.1, 'in'],
          [at + once, 1],
        ]),
      ),
      track('rays', 'opacity', [calm - 0.3, 0], [calm, isGreat ? 255 : 0], [calm + 0.5, isGreat ? 120 : 0]),
      track('rays', 'scale', [calm - 0.3, 0.3, 'out'], [calm + 0.5, 1.25]),
    ];
  };
  // The first and last keys of each swing are equal, so the loop joins without a jump. The single
  // key for the rays clears them, since a great cast leaves them at 120.
  const waiting: Clip = {
    ...clip(
      Cast.Wait,
      3,
      track('glow', 'opacity', [0, 148, 'inout'], [1.5, 215, 'inout'], [3, 148]),
      track('face/shadow', 'y', [0, 4, 'inout'], [1.5, 9, 'inout'], [3, 4]),
      track('rays', 'opacity', [0, 0]),
      track('face', 'scale', [0, 1]),
    ),
    loop: true,
  };
  // A great clip lasts half a second longer than its plain twin, 1.4 against 0.9 and 1.9 against
  // 1.4: the time the rays need to sink from 255 to 120. Shortening it would cut that off.
  return [
    clip(Cast.Choose, 0.34, ...turn(CHOSEN, REST, 255, 0.34)),
    waiting,
    clip(Cast.Leave, 0.25, ...turn(REST, CHOSEN, 0, 0.25), track('rays', 'opacity', [0, 0])),
    clip(Cast.One, 0.9, ...cast(1, false)),
    clip(Cast.GreatOne, 1.4, ...cast(1, true)),
    clip(Cast.Ten, 1.4, ...cast(3, false)),
    clip(Cast.GreatTen, 1.9, ...cast(3, true)),
  ];
}

function shell({ element, base, x, sign, tone, who }: Look): shellfan {
  // Opacity 0 fits a shell at rest, which shows its sign; choosing it fades the shadow in.
  const shadow = image(generalPicture(who, 'full'), { name: 'shadow', y: 4, width: 212, height: 259, opacity: 0 });
  shadow.node.color = '#2A0C08';
  const face = group(
    { name: 'face', ...REST },
    image(shellPicture(element)),
    image(emblem(sign), { name: 'sign', y: 22, width: 120, height: 120 }),
    shadow,
    image(glow(tone, 420), { name: 'flash', additive: true, opacity: 0 }),
    image(elementDisc(element, 58), { name: 'disc', y: 28 - SHELL / 2 }),
  );
  // Glow and rays are siblings of the face, not its children, so they neither grow nor rise with
  // it.
  const node = group(
    { name: `btn_${element}`, x, width: 250, height: 300 },
    image(glow(tone, 560), { name: 'glow', y: CHOSEN.y, additive: true, opacity: 0 }),
    image(sunburst('gold', 620), { name: 'rays', y: CHOSEN.y, additive: true, opacity: 0 }),
    face,
  );
  touchable(node);
  node.addComponent(ClipPlayer).clips = clipsOf(base);
  node.with(shellfan);
  // This must be the prefix given to clipsOf, or names formed from it would match none of the
  // shell's clips.
  return Object.assign(node.getComponent(shellfan)!, { base });
}

export default () => {
  const animShell = looks.map(shell);
  // These stand at the shells' x but outside their nodes, so the clips of a shell do not move its
  // button.
  const details = looks.map(({ element, x }) =>
    button(`btn_${element}_detail`, { kind: 'wood', tip: 'lookover', x, y: -146, width: 122, height: 54, size: 23 }),
  );
  const btn_one = drawButton('btn_one', { kind: 'gold', text: '占卜1次', x: -140, y: -294, width: 240, height: 78 });
  const btn_ten = drawButton('btn_ten', { kind: 'red', text: '占卜10次', x: 140, y: -294, width: 240, height: 78 });
  const lblTips = label({ name: 'lblTips', type: 'scenery', size: 23, tip: 'randomgetassassinpiece', y: -231 });
  const nodeDivination = group({ name: 'nodeDivination' }, ...animShell, ...details, lblTips, btn_one, btn_ten);

  const btnShop = pictureButton(
    'btnShop',
    medalPicture('plum', 80),
    { x: 556, y: -272 },
    image(emblem('ingot'), { width: 50, height: 50 }),
    label({ type: 'scenery', size: 22, tip: 'divinationshop', y: -54 }),
  ).node;
  const nodeItemLabel = [6, 200, 390].map((x, i) => group({ name: `nodeItemLabel${i + 1}`, x, y: 318 }));
  const nodeLevelPassFloatBox = group({ name: 'nodeLevelPassFloatBox', x: -442, y: -272, scale: 1.35 });
  const nodePetConver = group({ name: 'nodePetConver', zIndex: 1 });
  const modes = tabs(
    [
      { name: 'btn_divination', tip: 'divinationroom' },
      { name: 'btn_assassin', tip: 'assassinshift' },
    ],
    { x: -443, y: 318, gap: 12, tabWidth: 170 },
  );
  // Taken in the order of the entries above; swapping those alone would swap the two fields of the
  // panel.
  const [btn_divination, btn_assassin] = modes.toggles;

  const room = group({ name: 'room' }, scenerybehind(hall('oracle')));
  return group(
    { name: 'divinationpanel', width: 1280, height: 720 },
    room,
    image(castingBoard(), { name: 'nodeBottonBg', y: -280 }),
    nodeDivination,
    nodePetConver,
    nodeLevelPassFloatBox,
    btnShop,
    ...nodeItemLabel,
    modes.node,
    pictureButton('btnHelp', signMedal('help', 50), { x: 524, y: 318 }),
    pictureButton('closebtn', closeMedal(), { x: 600, y: 318 }),
  ).with(divinationpanel, {
    animShell,
    btn_one,
    btn_ten,
    nodeItemLabel,
    nodeDivination,
    nodePetConver,
    nodeLevelPassFloatBox,
    btnShop,
    room,
    btn_divination,
    btn_assassin,
  });
};
