/*
 * Builds one star of the constellation: a round frame with a face, a name, an add button and a red
 * dot, all under a toggle. The toggle shows the halo mark, and its click is passed on to
 * `onToggle2` of `beautygalaxystar`.
 */
import { emptyStar, starHalo, starPlus } from '../../../src/art/constellations';
import { beautygalaxystar } from '../../../src/beauties/stars/beautygalaxystar';
import { Toggle } from '../../../src/engine';
import { group, image, label, pictureButton, redDot, window } from '../../../src/kit';

const SIDE = 108;
const TOUCH = 130;

export default () => {
  // One picture serves the frame, the enlarged frame in the mark and the only entry of
  // `sprfCircle`.
  const circle = emptyStar();
  const sprBg = image(circle, { name: 'sprBg', width: SIDE, height: SIDE });
  // Over the chosen one lies her own frame once more, in a halo.
  const sprCheckMask = image(circle, { name: 'sprCheckMask', width: SIDE + 12, height: SIDE + 12 });
  const mark = group({ name: 'checkmark' }, image(starHalo(), { name: 'halo' }), sprCheckMask);
  const sprBeatuyFace = image(null, { name: 'sprBeatuyFace', width: 90, height: 90 });
  const faceNode = window({ name: 'face', width: 88, height: 88, shape: 'ellipse' }, sprBeatuyFace);
  const lblName = label({ name: 'lblName', type: 'scenery', size: 22, y: -68 });
  const add = pictureButton('btnAdd', starPlus(), {});
  // The button takes the star's whole touch area of 130, which reaches 11 beyond the 108 wide
  // frame on every side.
  add.node.setSize(TOUCH, TOUCH);
  const nodeRedPoint = redDot({ x: 38, y: 38, active: false });
  const node = group(
    { name: 'beautygalaxystar', width: TOUCH, height: TOUCH },
    mark,
    sprBg,
    faceNode,
    lblName,
    add,
    nodeRedPoint,
  );
  // The toggle is added before `with`, because it is one of the widgets handed over.
  const toggle = node.addComponent(Toggle);
  Object.assign(toggle, { mark, greys: false });
  const widgets = { toggle, sprBg, sprCheckMask, sprBeatuyFace, faceNode, lblName, nodeAddBeautyBtn: add.node, nodeRedPoint };
  node.with(beautygalaxystar, { ...widgets, sprfCircle: [circle] });
  // The component is looked up at the click, by which time `with` has attached it.
  toggle.onClick(() => node.getComponent(beautygalaxystar)!.onToggle2());
  return node;
};
