/*
 * Assembles a full-screen panel: a hall with three standing places, a title sign above it, and two
 * black sheets that start inactive. The hall picture gives the foot height that the places and the
 * light share. A second copy of the hall lies in its own group above them, so that it can cover
 * what stands there. The upper black sheet is a small page of its own, with a butterfly and two
 * labels wired to one component. Finally the pieces are handed by name to the panel's component,
 * which does the work at run time.
 */
import { shade } from '../../../src/art/kit';
import { butterflyWing } from '../../../src/art/prologue';
import { beyondHall, greatWindow, memoryHall, windowGlow } from '../../../src/art/prologue/memories';
import { type Clip, ClipPlayer, type Label } from '../../../src/engine';
import { add, EVERYWHERE, group, image, label, pin, put, titleSign, touchable } from '../../../src/kit';
import { lastwords } from '../../../src/login/lastwords';
import { selectbeautypanel } from '../../../src/login/selectbeautypanel';
import { scenerybehind } from '../../../src/shell/backdrop';
import build from './selectbeautyitem';

/** Her window is wider than high, and stands on the same sill as the three. */
const GREAT = { x: -36, y: 36 };

/**
 * Both wings narrow to a quarter of their width at 0.25 s and open again by 0.5 s. The left track
 * is the right one with its sign turned, which mirrors the same picture. First and last keys are
 * equal, so the loop closes without a jump.
 */
const flutter: Clip = {
  name: 'flutter',
  seconds: 0.5,
  loop: true,
  tracks: [
    {
      path: 'right',
      property: 'scaleX',
      keys: [
        [0, 1, 'inout'],
        [0.25, 0.25, 'inout'],
        [0.5, 1],
      ],
    },
    {
      path: 'left',
      property: 'scaleX',
      keys: [
        [0, -1, 'inout'],
        [0.25, -0.25, 'inout'],
        [0.5, -1],
      ],
    },
  ],
};

function insect() {
  // The anchor at the middle of the left edge makes scaleX fold the wing about the body instead of
  // about its own centre. The names must stay equal to the paths in the clip, or the tracks find
  // no wing to move.
  const wing = (name: string) => image(butterflyWing(), { name, anchor: [0, 0.5], scale: 0.8 });
  const body = group({ name: 'body', angle: -24 }, wing('left'), wing('right'));
  const player = body.addComponent(ClipPlayer);
  player.clips = [flutter];
  player.first = 'flutter';
  return group({ name: 'butterfly', x: -350, y: 130 }, body);
}

/** Behind the hall, for windows that are higher. */
function beyond() {
  const { width, height } = EVERYWHERE;
  // Each picture has the full height and is shifted by half of it, up for i = 0 and down for i =
  // 1. Their edges therefore meet at y = 0, and together they cover twice the height.
  const [above, below] = (['above', 'below'] as const).map((side, i) =>
    image(beyondHall(side), { width, height, y: (0.5 - i) * height }),
  );
  return group({ name: 'beyond' }, above, below);
}

export default () => {
  const sign = put(titleSign('还记得谁？'), { name: 'title', zIndex: 100 });
  pin(sign, { top: 12 });
  // The sign is built as a whole, so its label has to be looked up inside it; the component needs
  // that label itself.
  const titlelab = sign.getComponentInChildren<Label>('Label')!;
  const hall = memoryHall();
  // The places are 400 apart, and the middle one shares x = -36 with the great window.
  const beautypos = [-436, -36, 364].map((x, i) => group({ name: `beautypos_${i + 1}`, x, y: hall.places.feet.y }));
  const lightnode = group({ name: 'lightnode', width: 340, height: 760 }, image(windowGlow(), { x: -75, y: 241 }));
  lightnode.y = hall.places.feet.y;
  // The hall once more: those who were not chosen fade behind it.
  const dark = image(hall.layers[0].picture);
  const bgnode = group({ name: 'bgnode', zIndex: 20 }, beyond(), dark, image(greatWindow(), GREAT));
  const selectnode = group({ name: 'selectnode' }, lightnode, ...beautypos, bgnode);
  // In the hall itself, whatever size the screen gives it.
  const sheet = add(scenerybehind(hall, { grows: false }), put(beyond(), { zIndex: -1 }), selectnode);
  const wipelab = label({ name: 'wipelab', tip: 'selectbeautywipe', color: '#FFE9C0', size: 22, zIndex: 90, opacity: 0 });
  pin(wipelab.node, { bottom: 0 });
  const fullblackbg = image(shade(1), { name: 'fullblackbg', ...EVERYWHERE, zIndex: 100, active: false }).node;

  const butterfly = insect();
  const tipslab = label({
    name: 'tipslab',
    color: '#FFE9C0',
    size: 28,
    width: 700,
    height: 150,
    lines: 3,
    align: 'left',
    valign: 'top',
    y: -38,
    style: { lineHeight: 48 },
  });
  const clicklab = label({ name: 'clicklab', color: '#BFB894', size: 19 });
  pin(clicklab.node, { bottom: 60 });
  const page = image(shade(1), { name: 'blacknode', ...EVERYWHERE, zIndex: 110, active: false }).node;
  touchable(page);
  const words = { butterfly, tipslab, clicklab };
  // What is kept here is the lastwords component, not the page node. The panel's component
  // receives it under the name blacknode.
  const blacknode = add(page, butterfly, tipslab, clicklab).with(lastwords, words).getComponent(lastwords)!;

  return group({ name: 'selectbeautypanel', ...EVERYWHERE }, sheet, sign, wipelab, fullblackbg, blacknode).with(
    selectbeautypanel,
    {
      beautypos,
      titlelab,
      wipelab,
      lightnode,
      bgnode,
      fullblackbg,
      selectnode,
      blacknode,
      itemprefab: { build },
    },
  );
};
