/*
 * Builds one suitor's row for a ranking: banner, place, head, name, power, score and three
 * attributes. The builder takes the width, so one layout serves both the narrow list and the wide
 * one. The finished parts are handed to the competitionlistitem component, which gets the
 * attribute cells as components rather than nodes.
 */
import { rowPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { competitionlistitem } from '../../../src/contests/tournament/competitionlistitem';
import type { marryattinfoitem } from '../../../src/contests/tournament/marryattinfoitem';
import { group, image, label, row } from '../../../src/kit';
import buildAttribute from './marryattinfoitem';

const HEIGHT = 92;

/** 400 wide beside the fighters, wider in the list of its own. */
export function suitorRow(width: number) {
  // Nearly all x values count from this edge, so the contents stay at the left while a wider row
  // grows on the right. At width 400 it is -200, which puts the head at -94 and the text at -50;
  // at 600 the head is at -194.
  const left = -width / 2;
  const silkBannerFrames = [1, 2, 3].map(silkBanner);
  const sprite_SilkBanner = image(silkBannerFrames[0], { name: 'sprite_SilkBanner', x: left + 34 });
  const label_Ranking = label({ name: 'label_Ranking', size: 19, x: left + 36, width: 66, lines: 2 });
  const head = playerHead({ size: 66, x: left + 106 });
  const text = { anchor: [0, 0.5], align: 'left', x: left + 150 } as const;
  const namelab = label({ ...text, name: 'namelab', size: 21, y: 24, width: 130 });
  const powerlab = label({ ...text, name: 'powerlab', type: 'number', size: 19, y: 1, width: 110 });
  // Anchored at its right end, 14 inside the right edge: 186 at width 400, 286 at width 600.
  const scorelab = label({
    name: 'scorelab',
    type: 'number',
    size: 20,
    x: -left - 14,
    y: 24,
    anchor: [1, 0.5],
    width: 104,
    align: 'right',
  });
  const cells = [0, 1, 2].map(() => buildAttribute({ scale: 0.7 }));
  // 122 is half of the row's width of 244, so its left end falls on left + 150, in line with the
  // name and the power.
  const attnode = row({ name: 'attnode', x: left + 150 + 122, y: -23, width: 244, justify: 'start' }, ...cells);
  // Lies over the `ground` picture of the same size and goes to the component as a node of its
  // own, so it can be switched without touching the ground.
  const bg = image(rowPicture(true, width, HEIGHT - 4), { name: 'bg', width, height: HEIGHT - 4 }).node;
  return group(
    { name: 'competitionlistitem', width, height: HEIGHT },
    image(rowPicture(false, width, HEIGHT - 4), { name: 'ground', width, height: HEIGHT - 4 }),
    bg,
    sprite_SilkBanner,
    label_Ranking,
    head,
    namelab,
    powerlab,
    scorelab,
    attnode,
  ).with(competitionlistitem, {
    ...{ head, namelab, powerlab, scorelab, sprite_SilkBanner, silkBannerFrames, label_Ranking, bg },
    attributes: cells.map((cell) => cell.getComponent<marryattinfoitem>('marryattinfoitem')!),
  });
}

export default () => suitorRow(400);
