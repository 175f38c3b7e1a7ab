import { emblem } from '../../../src/art/emblem';
import { lockPicture, type MedalRing, medalPicture } from '../../../src/art/kit';
import { entrance } from '../../../src/city/entrance';
import { Button, fingerStep, type Picture } from '../../../src/engine';
import { answersAt, group, image, label, type Part, type Place, toOwner } from '../../../src/kit';
import { openlimit } from '../../../src/shell/widgets/openlimit';

interface MedalLook extends Place {
  /** One emblem, or several of which the entrance chooses. */
  pictures: readonly Picture[];
  text?: string;
  tip?: string;
  ring?: MedalRing;
  side?: number;
  /** Size of the name below. */
  size?: number;
  /** Share of the plate that the emblem covers. */
  fills?: number;
  /** Has a second line, for what is left of its time. */
  note?: boolean;
  /** Can be closed by a lock with a level on it. */
  locks?: boolean;
  /** Where buttons lead on scenes other than the city. */
  ways?: entrance['ways'];
}

/** A mark on what a later level opens. */
export function lockMark(place: Place): openlimit {
  const lvlab = label({ type: 'scenery', size: 16, y: -20 });
  const node = group({ name: 'lock', active: false, ...place }, image(lockPicture()), lvlab).with(openlimit, { lvlab });
  return node.getComponent(openlimit)!;
}

/** A few words below a medal's name, hardly wider than the medal: the next one may have some, too. */
export const smallNote = (place: Place & { lines?: number }) =>
  label({
    type: 'scenery',
    size: 13,
    width: Math.max(67, fingerStep() + 16),
    lines: 2,
    valign: 'top',
    anchor: [0.5, 1],
    style: { spacing: 0 },
    ...place,
  });

/** Wide enough for a finger on a phone. */
const LEAST_WIDTH = 61;

/** A round plate with an emblem and its name below: an entrance before the scenery. */
export function medal(name: string, look: MedalLook, ...more: Part[]) {
  const { side = 50, size = 15, ring = 'red', fills = 0.6, pictures, text, tip } = look;
  const width = Math.max(side, LEAST_WIDTH);
  const lblName = label({ name: 'lblName', type: 'scenery', size, text, tip, y: -side / 2 - size * 0.28 });
  const lblNote = look.note ? smallNote({ name: 'lblTips', y: -side / 2 - size + 1 }) : undefined;
  const lock = look.locks ? lockMark({ y: 6, scale: 0.8 }) : undefined;
  const plate = image(medalPicture(ring, side), { name: 'bg', y: 2 });
  const icons = pictures.map((picture, i) =>
    image(picture, { name: 'icon', y: 4, width: side * fills, height: side * fills, active: i === 0 }),
  );
  const face = group({ name: 'face', width: side, height: side, y: 2 }, plate, ...icons, ...more);
  const node = answersAt(group({ ...look, name, width, height: side + 10 }, face, lblName, lblNote, lock), lblName, lblNote);
  node.addComponent(Button).onClick(toOwner).sprite = plate;
  const widgets = { face, lblName, lblNote, lock, icons: icons.map((icon) => icon.node) };
  return node.with(entrance, look.ways ? { ...widgets, ways: look.ways } : widgets);
}

export default () => medal('bagbtn', { pictures: [emblem('bag')], tip: 'knapsack' });
