/*
 * Builds the wall of fame: three stands set into the niches of a painted wall, with a title, a
 * worship button and a hint for the first season. One function builds a stand and returns its
 * component, and the panel uses these components twice, as children to draw and as the ordered
 * list its own component works with. Niche positions come from the art module, so picture and
 * stands stay in line.
 */
import { closeMedal, nameBoard, ribbonPicture, sealPicture } from '../../../src/art/kit';
import { fameWall, NICHES } from '../../../src/art/nightpeak';
import { likeSign } from '../../../src/art/ranking';
import { famestand } from '../../../src/contests/nightpeak/famestand';
import { nightpeakfamepanel } from '../../../src/contests/nightpeak/nightpeakfamepanel';
import { getTips } from '../../../src/data/configdata';
import { button, group, image, label, pictureButton, titleSign } from '../../../src/kit';

const WALL = { width: 1140, height: 610 };
/**
 * Button names by stand index; the order has to match that of NICHES.
 */
const LIKES = ['btnClickLikeFirst', 'btnClickLikeSecond', 'btnClickLikeThird'];

/** Feet of general and beauty, beside the middle of their window. */
const APART = 62;

function stand(index: number): famestand {
  // x and y place the stand on the wall, and top is a height on the wall too, not one within the
  // stand.
  const { x, y, top } = NICHES[index];
  const general = group({ name: 'general', x: APART, y: 4 });
  const beauty = group({ name: 'beauty', x: -APART, y: 12 });
  const placeholder = image(sealPicture('虚', 92), { name: 'placeholder', y: 150, opacity: 130 }).node;
  const lblCaption = label({ name: 'lblCaption', type: 'board', size: 20, width: 130 });
  const lblName = label({ name: 'lblName', type: 'board', size: 21, y: 2, width: 240 });
  const plate = group({ name: 'plate', y: -34 }, image(nameBoard(264, 42), { width: 264, height: 42 }), lblName);
  const lblLikes = label({ name: 'lblLikes', type: 'scenery', size: 22, x: 52 });
  const btnLike = pictureButton(LIKES[index], likeSign(false, 62), { x: 0, y: -88 }, lblLikes);
  // Once the button is disabled it shows the other state of the like sign.
  btnLike.pictures = { disabled: likeSign(true, 62) };
  // The caption is a child of the stand, so y is taken off again: with y at -50 and top at 200 it
  // sits at 216 inside the stand, which is 166 on the wall, 34 below top.
  const node = group(
    { name: `stand${index + 1}`, x, y },
    beauty,
    general,
    placeholder,
    group({ name: 'caption', y: top - y - 34 }, image(ribbonPicture(150, 34), { width: 150, height: 34 }), lblCaption),
    plate,
    btnLike,
  );
  // The component has to be attached before the next line can fetch it from the node.
  node.with(famestand, { general, beauty, placeholder, plate, lblName, lblCaption, btnLike, lblLikes });
  // Index 0 is falsy, so the first stand gets 0.9 and the other two get 0.8.
  return Object.assign(node.getComponent(famestand)!, { size: index ? 0.8 : 0.9 });
}

export default () => {
  // Index 0 is first place; this order is what the component receives, whatever the drawing order
  // below.
  const stands = [0, 1, 2].map(stand);
  const titlebg = titleSign(getTips('herotempletitle'), { y: 292 });
  const firstseasontips = label({
    name: 'firstseasontips',
    type: 'scenery',
    size: 21,
    y: -277,
    width: 350,
    text: '首个赛季，灯坛虚位以待',
  });
  const btnWorship = button('btnWorship', { tip: 'worship', width: 190, height: 52, size: 23 });
  const lblAward = label({ name: 'lblAward', type: 'scenery', size: 21, y: 44 });
  const worship = group({ name: 'worship', y: -236 }, btnWorship, lblAward);
  // The first stand is added after the other two, so it lies in front where they overlap. The
  // close button sits 16 inside the corner, at x 554 and y 289.
  return group(
    { name: 'nightpeakfamepanel', ...WALL },
    image(fameWall(WALL.width, WALL.height), WALL),
    ...[stands[1], stands[2], stands[0], titlebg, worship, firstseasontips],
    pictureButton('closebtn', closeMedal(56), { x: WALL.width / 2 - 16, y: WALL.height / 2 - 16 }),
  ).with(nightpeakfamepanel, { stands, titlebg, firstseasontips, worship, btnWorship, lblAward });
};
