import { shade } from '../../../src/art/kit';
import { butterflyWing, lightbeam } from '../../../src/art/prologue';
import { loadingScenery } from '../../../src/art/scenery';
import { Align, type Clip, ClipPlayer, type Label } from '../../../src/engine';
import { add, group, image, label, put, titleSign, touchable } from '../../../src/kit';
import { selectbeautypanel } from '../../../src/login/selectbeautypanel';
import { scenerybehind } from '../../../src/shell/backdrop';
import build from './selectbeautyitem';

const EVERYWHERE = { width: 2600, height: 1600 };
const { ground } = loadingScenery().places;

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
  const wing = (name: string) => image(butterflyWing(), { name, anchor: [0, 0.5], scale: 0.8 });
  const body = group({ name: 'body', angle: -24 }, wing('left'), wing('right'));
  const player = body.addComponent(ClipPlayer);
  player.clips = [flutter];
  player.first = 'flutter';
  return group({ name: 'butterfly', x: -350, y: 130 }, body);
}

export default () => {
  const sign = put(titleSign('还记得谁？'), { name: 'title', zIndex: 100 });
  sign.addComponent(Align).set({ top: 26, toScreen: true });
  const titlelab = sign.getComponentInChildren<Label>('Label')!;
  const beautypos = [-330, 0, 330].map((x, i) => group({ name: `beautypos_${i + 1}`, x, y: ground.y + 30 }));
  const lightnode = group({ name: 'lightnode', width: 340, height: 760, zIndex: 30 }, image(lightbeam(), { x: -75, y: 30 }));
  // The same sheet once more, dimmer: those who were not chosen fade behind it.
  const dim = loadingScenery().layers.map(({ picture, x, y }) => image(picture, { x, y }));
  const bgnode = group({ name: 'bgnode', zIndex: 20 }, ...dim, image(shade(0.4), EVERYWHERE));
  const selectnode = group({ name: 'selectnode' }, lightnode, ...beautypos, bgnode);
  // On the sheet's own floor, whatever size the screen gives it.
  const sheet = add(scenerybehind(loadingScenery()), selectnode);
  const fullblackbg = image(shade(1), { name: 'fullblackbg', ...EVERYWHERE, zIndex: 100, active: false }).node;

  const butterfly = insect();
  const tipslab = label({
    name: 'tipslab',
    color: '#FFE9C0',
    size: 28,
    width: 700,
    lines: 3,
    align: 'left',
    valign: 'top',
    y: -20,
    style: { lineHeight: 48 },
  });
  const clicklab = label({ name: 'clicklab', color: '#BFB894', size: 19 });
  clicklab.node.addComponent(Align).set({ bottom: 60, toScreen: true });
  const blacknode = image(shade(1), { name: 'blacknode', ...EVERYWHERE, zIndex: 110, active: false }).node;
  touchable(blacknode);
  for (const part of [butterfly, tipslab.node, clicklab.node]) blacknode.addChild(part);

  return group({ name: 'selectbeautypanel', ...EVERYWHERE }, sheet, sign, fullblackbg, blacknode).with(selectbeautypanel, {
    beautypos,
    titlelab,
    lightnode,
    bgnode,
    fullblackbg,
    selectnode,
    blacknode,
    butterfly,
    tipslab,
    clicklab,
    itemprefab: { build },
  });
};
