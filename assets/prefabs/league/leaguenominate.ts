/*
 * Builds a bubble with two stacked wooden buttons, whose caption labels leaguenominate receives as
 * lblOne and lblOther.
 */
import { bubblePicture } from '../../../src/art/kit';
import { add, button, group, image, label } from '../../../src/kit';
import { leaguenominate } from '../../../src/league/leaguenominate';

const SIZE = { width: 210, height: 140 };

export default () => {
  const choice = (name: string, y: number) => {
    const text = label({ name: `${name}text`, type: 'button', size: 20, width: 140, y: 2 });
    // The caption is a child of its button and so moves with it; it is returned separately because
    // its text is not set here.
    return { text, button: add(button(name, { kind: 'wood', width: 164, height: 52, y }), text) };
  };
  const [one, other] = [choice('onebtn', 30), choice('anotherbtn', -30)];
  return group(
    { name: 'leaguenominate', x: 190, ...SIZE },
    image(bubblePicture('none', SIZE.width, SIZE.height), SIZE),
    one.button,
    other.button,
  ).with(leaguenominate, { lblOne: one.text, lblOther: other.text });
};
