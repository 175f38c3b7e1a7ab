/*
 * Builds the cliff on which the schools stand, as a wide strip inside a horizontal scroll area.
 * Each school is a gate with a touch area, a name and a study status, placed by its foot in the
 * picture. Clouds hide what is not open yet, at positions worked out beforehand for every possible
 * number of open schools. The schoolscene component gets names and statuses in the order of GATES,
 * along with the clouds and the camera.
 */
import { emblem } from '../../src/art/emblem';
import { nameBoard } from '../../src/art/kit';
import { paper } from '../../src/art/scenery/stage';
import { CLIFF, cliffSheets, cloudBank, GATES } from '../../src/art/schools';
import { cameractrl } from '../../src/battle/widgets/cameractrl';
import { getTips } from '../../src/data/configdata';
import { Button, Sprite } from '../../src/engine';
import { answersAt, group, image, label, pin, sceneRoot, scrollArea, titleSign, toOwner, wayBack } from '../../src/kit';
import { schoolname } from '../../src/outings/schools/schoolname';
import { schoolscene } from '../../src/outings/schools/schoolscene';
import { studystatus } from '../../src/outings/schools/studystatus';
import { medal } from '../prefabs/mainscene/medal';
import buildName from '../prefabs/schools/schoolname';
import buildStatus from '../prefabs/schools/studystatus';

/** A school's touch area: the house, and the boards below it. */
const GATE = { width: 236, above: 176, below: 66 };
const BANK = 1700;
/** The bank's edge dissolves over so much; behind it nothing is seen. */
const MIST = 240;

/** From the cliff's upper left to its middle line, where its nodes hang. */
const high = (y: number): number => CLIFF.height / 2 - y;

function gate(index: number) {
  // The touch area is 176 + 66 = 242 high, and its middle lies 55 above the foot. The name at (66
  // - 176) / 2 - 22 = -77 therefore hangs 22 below the foot, and the status at 113 sits 8 under
  // the upper edge.
  const [x, foot] = GATES[index];
  const { width, above, below } = GATE;
  const height = above + below;
  const name = buildName({ y: (below - above) / 2 - 22 });
  const status = buildStatus({ y: height / 2 - 8 });
  const node = group({ name: `school${index + 1}`, x, y: high(foot - above + height / 2), width, height }, name, status);
  // The status board answers as part of the gate, so a touch on it counts for the school.
  answersAt(node, status);
  const button = node.addComponent(Button).onClick(toOwner);
  // A zoom of 1 keeps the whole gate from growing under a touch. The button works on the name's
  // background instead, or on no sprite if there is none.
  button.zoom = 1;
  button.sprite = name.getChild('bg')?.getComponent(Sprite) ?? null;
  return { node, name: name.getComponent(schoolname)!, status: status.getComponent(studystatus)! };
}

/** Where the clouds lie while so many schools are open: over the next one, and over all that follow. */
const covers = Array.from({ length: GATES.length + 1 }, (_, open) => {
  // GATES[open] is the first closed school, as indices start at 0. The small cloud lies 10 to the
  // right of it; the big one starts 130 + 120 = 250 left of the school after that, so its soft
  // edge ends before the house. With one school left there is no big cloud, and with all open both
  // are null, which is why the table has one entry more than GATES.
  const next = GATES[open]?.[0];
  return [next === undefined ? null : next + 10, GATES[open + 1] ? GATES[open + 1][0] - 130 - MIST / 2 : null] as const;
});

export default () => {
  // The sheets give their left edge, but an image is placed by its middle, so half the width is
  // added.
  const land = cliffSheets().map(({ x, picture }) => image(picture, { name: 'cliff', x: x + picture.width / 2 }));
  const gates = GATES.map((_, i) => gate(i));
  const bigcloud = image(cloudBank('right', BANK), { name: 'bigcloud', anchor: [0, 0.5] }).node;
  const smallcloud = image(cloudBank('right', 460), { name: 'smallcloud', opacity: 150 }).node;
  const content = group(
    { name: 'content', ...CLIFF, anchor: [0, 0.5] },
    ...land,
    ...gates.map(({ node }) => node),
    smallcloud,
    bigcloud,
  );
  const map = scrollArea('map', { width: 1280, height: 720, horizontal: true }, content);
  map.bounce = false;
  const grain = pin(image(paper('schools').picture, { name: 'paper', opacity: 130 }).node, {
    left: 0,
    right: 0,
    top: 0,
    bottom: 0,
  });
  // The two halves overlap by 220 in the middle, from -110 to 110, so no gap shows between them
  // while they are closed.
  const clouds = (['left', 'right'] as const).map((side) =>
    image(cloudBank(side, 900), {
      name: `${side}cloud`,
      height: 1100,
      anchor: [side === 'left' ? 1 : 0, 0.5],
      x: side === 'left' ? 110 : -110,
    }),
  );
  const battlebtn = medal('lundaobtn', { pictures: [emblem('sectrank')], text: '论灯台', side: 84, size: 22 });
  const eventnumlab = label({ name: 'eventnumlab', type: 'number', size: 22, color: '#FFCF6A', x: 84 });
  const eventnode = group(
    { name: 'eventnode', width: 240, height: 42 },
    image(nameBoard(), { width: 240, height: 42 }),
    label({ type: 'board', size: 20, text: getTips('remaindisposableeventamount'), x: -16 }),
    eventnumlab,
  );
  // Only the map and the paper grain hang in root, the node handed to the camera control. Titles,
  // buttons and clouds are its siblings, so moving root leaves them in place.
  const root = group({ name: 'root', width: 1280, height: 720 }, map, grain);
  const canvas = sceneRoot(
    root,
    pin(titleSign(getTips('hundredschoolsofthought')), { top: 6 }),
    pin(eventnode, { top: 18, right: 20 }),
    pin(battlebtn, { bottom: 34, right: 34 }),
    ...clouds,
    wayBack('closebtn'),
  ).with(cameractrl, { root });
  // The camera control was attached in the step before, so it can be looked up on the canvas here.
  return canvas.with(schoolscene, {
    map,
    names: gates.map(({ name }) => name),
    statuses: gates.map(({ status }) => status),
    leftcloud: clouds[0].node,
    rightcloud: clouds[1].node,
    camera: canvas.getComponent(cameractrl)!,
    ...{ bigcloud, smallcloud, covers, battlebtn, eventnumlab, eventnode },
  });
};
