/*
 * Builds the page of daily tasks: the day's score and a track with three reward chests above, a
 * scrolling list of tasks below, and a line about the reset at the foot. The chests and the marker
 * are made without a place along the track, so careerdailytask, which gets them with the bar, has
 * to set it.
 */
import { emblem } from '../../../src/art/emblem';
import { nameBoard, panelPicture } from '../../../src/art/kit';
import { careerdailytask, type ScoreBox } from '../../../src/career/careerdailytask';
import { add, group, image, label, listView, pictureButton, redDot, valueBar } from '../../../src/kit';
import buildRow, { ROW } from './careerdailytaskitem';

const PAGE = { width: 960, height: 620 };
/** The track's own middle; the boxes stand between -450 and 250 of it. */
const TRACK_X = 96;
const BOXES = 3;
const CHEST = 66;

/**
 * Makes one chest and returns its node together with the parts that change: face, score, red dot
 * and the word for taken. The last two lie on the button, the word hidden at first. Nodes count
 * from 0 but buttons from 1, so box0 holds boxbtn1.
 */
function scoreBox(i: number): ScoreBox {
  const redtip = redDot({ x: 24, y: 22 });
  const taken = label({ name: 'taken', tip: 'alreadyreceive', type: 'scenery', size: 15, y: -14, active: false }).node;
  const button = pictureButton(`boxbtn${i + 1}`, emblem('chest_3'), { y: 8, width: CHEST, height: CHEST }, taken, redtip);
  const score = label({ name: 'score', type: 'number', size: 19, y: -35 });
  return { node: group({ name: `box${i}` }, button, score), face: button.sprite!, score, redtip, taken };
}

/** Paper with the score's track above and the tasks below. */
export default () => {
  const lblScore = label({ name: 'lblScore', type: 'heading', size: 34, color: '#B8200F', x: -412, y: 244, width: 76 });
  // 700 wide around -100 gives the reach from -450 to 250 that the boxes keep to.
  const bar = valueBar('jade', { x: -100, width: 700, height: 18 });
  const boxes = Array.from({ length: BOXES }, (_, i) => scoreBox(i));
  const lblMarker = label({ name: 'lblMarker', type: 'number', size: 18, color: '#FFE6A8', y: 1, width: 46 });
  // The label is inside the board, so moving the marker's node takes the number along.
  const marker = add(image(nameBoard(58, 34), { name: 'marker', y: 48, width: 58, height: 34 }), lblMarker).node;
  const track = group({ name: 'track', x: TRACK_X, y: 224 }, bar, ...boxes.map(({ node }) => node), marker);
  // A row of 84 with its gap takes 90, so a height of 440 shows just under five tasks.
  const list = listView({ name: 'tasks', y: -48, width: ROW.width + 4, height: 440, cell: buildRow, spaceY: 6, paddingY: 2 });
  const lblReset = label({ name: 'lblReset', size: 17, color: '#7A5A38', y: -284, width: 500 });
  // Both pictures are made once and shared by the three chests.
  const faces = { closed: emblem('chest_3'), open: emblem('openchest_3') };
  return group(
    { name: 'careerdailytask', ...PAGE },
    image(panelPicture(PAGE.width, PAGE.height), PAGE),
    lblScore,
    label({ tip: 'score', size: 17, color: '#7A5A38', x: -412, y: 212 }),
    track,
    list,
    lblReset,
  ).with(careerdailytask, { list, bar, lblScore, marker, lblMarker, lblReset, boxes, faces });
};
