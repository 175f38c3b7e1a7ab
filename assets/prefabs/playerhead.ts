/*
 * Builds the square head of a player as a stack of layers, from the glow at the bottom to the
 * touch area on top. The order in the group is the order of the layers, so moving an entry changes
 * what covers what. Layers that are not needed at once start inactive, and the playerhead
 * component gets the parts it switches or fills.
 */
import { chosenFrame, headBorder, headGround } from '../../src/art/cells';
import { emblem } from '../../src/art/emblem';
import { tilePicture, wellPicture } from '../../src/art/kit';
import { playerhead } from '../../src/common/playerhead';
import { RichText } from '../../src/engine';
import { group, image, label } from '../../src/kit';

/** A head of 104 units. The frame lies over the face and a little over the edge. */
export default () => {
  const squbg = image(wellPicture(104, 104), { name: 'squbg', active: false }).node;
  const ground = image(headGround(), { name: 'ground' });
  const bg = image(tilePicture(5, 96), { name: 'bg', width: 96, height: 96 });
  const specialbg = image(null, { name: 'specialbg', width: 96, height: 96, active: false });
  const icon = image(null, { name: 'icon', width: 90, height: 90 });
  // At 112 units the frame stands out by 4 on each side of the head.
  const sprFrame = image(headBorder(1, emblem), { name: 'sprFrame', width: 112, height: 112 });
  const clickeff = image(chosenFrame(), { name: 'clickeff', width: 132, height: 132, active: false });
  // The same picture as clickeff, but as the first child it shines from behind, only outside the
  // head, while clickeff lies over the face.
  const lineLight = image(chosenFrame(), { name: 'lineLight', width: 132, height: 132, opacity: 170, active: false }).node;
  const nodeDecorate = group({ name: 'nodeDecorate' });
  const nodeRedPoint = group({ name: 'nodeRedPoint', x: 48, y: 48 });
  // Shared by the plain and the rich number, so both end at the same corner.
  const number = { color: '#FFF6DC', size: 19, x: 45, y: -46, anchor: [1, 0] as const };
  const numlab = label({ ...number, type: 'number', outline: true, name: 'numlab', zIndex: 10 });
  const richnumlab = group({ ...number, name: 'richnumlab', active: false }).addComponent(RichText);
  richnumlab.size = 19;
  // Draws nothing and comes last, so it covers the whole head for touches.
  const touch = group({ name: 'touch', width: 104, height: 104 });
  return group(
    { name: 'playerhead', width: 104, height: 104 },
    lineLight,
    squbg,
    ground,
    bg,
    specialbg,
    icon,
    sprFrame,
    nodeDecorate,
    clickeff,
    richnumlab,
    numlab,
    nodeRedPoint,
    touch,
  ).with(playerhead, {
    touch,
    lineLight,
    squbg,
    bg,
    specialbg,
    icon,
    sprFrame,
    nodeDecorate,
    clickeff,
    richnumlab,
    numlab,
    nodeRedPoint,
  });
};
