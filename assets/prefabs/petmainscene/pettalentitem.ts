/*
 * Builds one row of the talent list, with picture and texts at the left, a slider or a text button
 * in the middle and a plus at the right. The slider is put together from three things: the kit's
 * rail, a gold bar laid into it, and a counting component on the same node. All that changes from
 * talent to talent is handed to pettalentitem.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture, signMedal } from '../../../src/art/kit';
import { pettalentitem } from '../../../src/generals/talents/pettalentitem';
import { group, image, label, left, pictureButton, slider, touchable, valueBar } from '../../../src/kit';
import { slider as countOf } from '../../../src/shell/widgets/slider';

const [WIDTH, HEIGHT] = [880, 104];

/** A talent: its picture, its level and what it gives at the left, points to come in the middle, one more at the right. */
export default () => {
  const icon = image(emblem('buff101'), { name: 'picture', width: 78, height: 78 });
  // The touchable group bears the name icon, while the field icon handed over below is the picture
  // inside it.
  const opener = group({ name: 'icon', x: -386, width: 84, height: 84 }, icon);
  touchable(opener);
  const namelab = label({ ...left, name: 'namelab', type: 'heading', size: 27, x: -330, y: 20, width: 130 });
  const lvlab = label({ ...left, name: 'lvlab', type: 'number', size: 24, color: '#A8501A', x: -196, y: 20, width: 76 });
  const effectlab = label({
    ...left,
    name: 'effectlab',
    type: 'number',
    size: 24,
    color: '#2F7A3E',
    x: -330,
    y: -20,
    width: 214,
  });
  const rail = slider('rail', { width: 330 });
  const count = rail.node.addComponent(countOf);
  // The counting component sits on the rail's node but still has to be told which slider it works
  // with. It is this component, not the rail, that the row receives as slider.
  count.slider = rail;
  const bar = valueBar('gold', { name: 'bar', width: 330, height: 14 });
  // Index 1 puts the bar right after the rail's first child and before the others, so what follows
  // stays above it.
  rail.node.insertChild(bar.node, 1);
  const numlab = label({ name: 'numlab', type: 'number', size: 27, x: 234, width: 96 });
  const slidernode = group({ name: 'slidernode', x: 70 }, rail, numlab);
  const btntextlab = label({ type: 'body', size: 24, color: '#9A3A14', width: 360 });
  // Covers the same middle as slidernode: the button spans -112 to 268 and the rail -95 to 235.
  // Both are handed over so that one can give way to the other.
  const btntext = pictureButton('btntext', rowPicture(true, 380, 56), { x: 78, width: 380, height: 56 }, btntextlab);
  const addbtn = pictureButton('addbtn', signMedal('plus', 54), { x: 388 });
  return group(
    { name: 'pettalentitem', width: WIDTH, height: HEIGHT },
    image(rowPicture(false, WIDTH, HEIGHT - 6), { width: WIDTH, height: HEIGHT - 6 }),
    opener,
    namelab,
    lvlab,
    effectlab,
    slidernode,
    btntext,
    addbtn,
  ).with(pettalentitem, { icon, namelab, lvlab, effectlab, slidernode, slider: count, numlab, bar, btntext, btntextlab, addbtn });
};
