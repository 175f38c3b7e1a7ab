/*
 * Builds the knockout scene: two fighters facing each other in the middle, the matches of a turn
 * on the left, the fight records with the guess button on the right, and five ways at the foot.
 * Units, plate and lists come from their own builders, and their components are then looked up by
 * name for crossbattlepanel. The lights behind the ways leave by another path, as a second result
 * of buildKnockout.
 */
import { emblem } from '../../../src/art/emblem';
import { panelPicture } from '../../../src/art/kit';
import { halo } from '../../../src/art/shell';
import type { paibain } from '../../../src/common/paibain';
import { crossbattlepanel } from '../../../src/contests/tournament/crossbattlepanel';
import type { marryfightunit } from '../../../src/contests/tournament/marryfightunit';
import { stage } from '../../../src/engine';
import { add, atFoot, button, group, image, label, listView, pin, scrollList } from '../../../src/kit';
import buildPlate from '../effect/scene/paibian';
import { medal } from '../mainscene/medal';
import buildRecord from './fightrecorditem';
import buildMatch from './fightunititem';
import buildUnit from './marryfightunit';

/**
 * Each entry holds the button's name, its emblem and its tip. The order sets the place from left
 * to right and also the index of the light in `crossbottlebtnicons`.
 */
const FOOT = [
  ['linebtn', 'lineup', 'adjustembattle'],
  ['guessresultbtn', 'lottery', 'myquiztitle'],
  ['matchbtn', 'fight', 'mygametitle'],
  ['rankbtn', 'rank', 'socialstatusrank'],
  ['awardbtn', 'award', 'competitionaward'],
] as const;

/** With the lights that tell which of the ways at its foot is open. */
export function buildKnockout() {
  const units = [buildUnit(), buildUnit()];
  // The first unit stands at -146 as petnode1, the second at 146 as petnode2; the component gets
  // them in the same order.
  const [left, right] = units.map((unit, i) => group({ name: `petnode${i + 1}`, x: i ? 146 : -146, y: -26 }, unit));
  const plate = buildPlate().setPosition(0, 250);
  const turntitle = label({ name: 'turntitle', type: 'heading', size: 24, y: 206 });
  const list = listView({ name: 'listnode', width: 296, height: 406, y: -19, spaceY: 2, cell: buildMatch });
  const matches = group({ name: 'matches', x: -468, y: -38 }, image(panelPicture(330, 490), { name: 'bg' }), turntitle, list);
  const records = scrollList({ name: 'records', width: 296, height: 324, gap: 2, cell: buildRecord, bar: false });
  const turns = group({ name: 'leftnode', x: 468, y: 32 }, image(panelPicture(330, 368), { name: 'bg' }), records);
  // Starts hidden. The count added below is its child, so the two appear and vanish together.
  const guessbtn = button('guessbtn', {
    tip: 'competitionguess',
    width: 190,
    height: 62,
    size: 25,
    x: 468,
    y: -212,
    active: false,
  });
  const countlab = label({ name: 'countlab', type: 'scenery', size: 20, y: 44 });
  add(guessbtn, countlab);
  // One light for each way, all off at first. They are nodes, so a caller can switch them through
  // `active`.
  const crossbottlebtnicons = FOOT.map(() => image(halo(), { name: 'light', width: 130, height: 130, active: false }).node);
  const ways = FOOT.map(([name, sign, tip], i) =>
    group(
      { x: (i - 2) * 118, y: -296 },
      crossbottlebtnicons[i],
      medal(name, { pictures: [emblem(sign)], tip, side: 64, size: 20 }),
    ),
  );
  const info = medal('btnbattleinfo', { pictures: [emblem('map')], text: '对阵图', side: 60, size: 20 });
  // On phones there is no room for it above the turns.
  info.x = 254;
  // On a small stage `right` stays undefined, which leaves the x of 254 in force while the top is
  // still pinned.
  pin(info, { right: stage.isSmall ? undefined : 60, top: 20 });
  const node = group({ name: 'crossbattlenode' }, left, right, plate, matches, turns, guessbtn, info, atFoot(...ways)).with(
    crossbattlepanel,
    {
      plate: plate.getComponent<paibain>('paibain')!,
      turntitle,
      units: [units[0].getComponent<marryfightunit>('marryfightunit')!, units[1].getComponent<marryfightunit>('marryfightunit')!],
      ...{ list, records, guessbtn: guessbtn.node, countlab },
    },
  );
  // The lights are returned beside the node because crossbattlepanel isn't given them; whoever
  // needs them must call this function, as the default builder drops them.
  return { node, crossbottlebtnicons };
}

export default () => buildKnockout().node;
