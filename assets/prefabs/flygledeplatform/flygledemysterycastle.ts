/*
 * Builds a map with a treasure box at each spot in chests, a barge that marks a position, and a
 * share button with a hidden row of three choices beside it. The boxes keep the order of chests,
 * so one index gives the spot, the node name and the entry handed to the component.
 */
import { emblem } from '../../../src/art/emblem';
import { nameBoard } from '../../../src/art/kit';
import { kitePicture } from '../../../src/art/kites/kite';
import { castleMap, MAP } from '../../../src/art/kites/scenery';
import { add, button, group, image, label, paperPanel, pictureButton, row } from '../../../src/kit';
import { flygledemysterycastle } from '../../../src/outings/kites/flygledemysterycastle';
import { chests, route } from '../../../src/outings/kites/route';

export default () => {
  // Boxes 0 to 3 get the plain chest, later ones chest_4. A box is raised 12 above its spot and
  // its plate hangs 36 below the box, so the plate ends up 24 under the spot.
  const boxes = chests.map(([x, y], i) => {
    const lblNum = label({ name: 'lblNum', type: 'board', size: 17, width: 56, y: 2 });
    const { node } = pictureButton(`TreasureBox_${i}`, emblem(i < 4 ? 'chest' : 'chest_4'), {
      width: 62,
      height: 62,
      x,
      y: y + 12,
    });
    node.addChild(add(image(nameBoard(68, 34), { y: -36, width: 68, height: 34 }), lblNum).node);
    return { node, lblNum };
  });
  const lblPosition = label({ name: 'lblPosition', type: 'scenery', size: 20, color: '#FFF600', y: 46 });
  // The barge is raised within the mark, so the mark's own position is the point on the map.
  const positionMark = group({ name: 'positionMark' }, image(kitePicture('barge', 76), { y: 16 }), lblPosition);
  const share = { width: 112, height: 50, kind: 'gold' } as const;
  const nodeShareType = row(
    { name: 'nodeShareType', gap: 10, x: 96, y: -232, active: false },
    button('btnWorld', { ...share, tip: 'world' }),
    button('btnLeague', { ...share, tip: 'league' }),
    button('btnFriend', { ...share, tip: 'goodfriends' }),
  );
  const btnShare = button('btnShare', { tip: 'share_', width: 140, x: -220, y: -232 });
  // Boxes and mark are children of map, so they share its coordinates and the shift of 22.
  return paperPanel(
    'flygledemysterycastle',
    { size: [730, 570], title: 'flygledemysterycastle', valance: 'water' },
    group({ name: 'map', y: 22 }, image(castleMap(route), MAP), ...boxes.map(({ node }) => node), positionMark),
    btnShare,
    nodeShareType,
  ).with(flygledemysterycastle, { boxes, btnShare, nodeShareType, positionMark, lblPosition });
};
