import { nameBoard, unfoldMark } from '../../../src/art/kit';
import { fingerStep, ToggleGroup, type TouchEvent } from '../../../src/engine';
import { CHOSEN, OTHER } from '../../../src/generals/filtermenu';
import { group, image, label, type Place, pictureButton, toggle } from '../../../src/kit';

const WIDTH = 130;
/** From one choice to the next; the longest menu is no higher than the lowest list. */
const [STEP, MOST] = [58, 84];
const MARGIN = 6;

/** A button from which the professions drop down, over the list that they are chosen for. */
export function petfilter(place: Place & { x: number; y: number; width: number; height: number }, size = 22) {
  const { x, y, width, height } = place;
  const arrow = image(unfoldMark(), { x: width / 2 - 18, y: 1 }).node;
  const lblFilter = label({ type: 'board', tip: 'filtering', size, x: -12 });
  const filter = pictureButton('petfilter', nameBoard(width, height), place, lblFilter, arrow).node;
  const step = Math.min(Math.max(STEP, fingerStep()), MOST);
  const names = ['all', 'profession1', 'profession2', 'profession3'];
  const menu = { width: WIDTH, height: names.length * step + 2 * MARGIN };
  const professions = names.map((tip, i) => {
    const text = (chosen: boolean) => label({ type: 'board', tip, size: 22, color: chosen ? CHOSEN : OTHER, width: 100 });
    return toggle({ name: `petprofession${i}`, y: (1.5 - i) * step, width: 120, height: step - 2 }, text);
  });
  // The menu ends where the button does, so that it stays on the list.
  const filterpanel = group(
    {
      name: 'PetCareerTab',
      x: x + (width - WIDTH) / 2,
      y: y - (height + menu.height) / 2 - 4,
      ...menu,
      zIndex: 5,
      active: false,
    },
    image(nameBoard(menu.width, menu.height), menu),
    ...professions,
  );
  // Who misses a choice must not choose a general behind it.
  filterpanel.listen('touchend', (event: TouchEvent) => event.stopPropagation());
  const choice = filterpanel.addComponent(ToggleGroup);
  for (const toggle of professions) toggle.group = choice;
  return { filter, lblFilter, arrow, filterpanel, professions };
}
