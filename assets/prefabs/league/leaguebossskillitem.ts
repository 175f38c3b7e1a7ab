/*
 * Builds one row of the skill list: an icon, a name on a strip and a rich text below it.
 */
import { stripPicture } from '../../../src/art/kit';
import { RichText } from '../../../src/engine';
import { group, image, label } from '../../../src/kit';
import { leaguebossskillitem } from '../../../src/league/bosses/leaguebossskillitem';

const ROW = { width: 560, height: 116 };

export default () => {
  const icon = image(null, { name: 'icon', x: -226, width: 76, height: 76 });
  const lblName = label({
    name: 'lblName',
    type: 'scenery',
    size: 23,
    align: 'left',
    anchor: [0, 0.5],
    width: 360,
    x: -170,
    y: 36,
  });
  // Anchored at its top left corner, so longer text grows downwards from y 6 and keeps clear of
  // the name.
  const text = group({ name: 'text', anchor: [0, 1], x: -170, y: 6, width: 430, height: 70 }).addComponent(RichText);
  // The colour is set on the node, while size and wrapping width belong to the RichText.
  text.node.color = '#3E2415';
  Object.assign(text, { size: 18, maxWidth: 430 });
  return group({ name: 'leaguebossskillitem', ...ROW }, image(stripPicture(540, 46), { x: 4, y: 36 }), icon, lblName, text).with(
    leaguebossskillitem,
    { icon, lblName, text },
  );
};
