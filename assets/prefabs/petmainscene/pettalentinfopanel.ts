/*
 * Builds a small dialog that shows one talent: picture, name, level, description and condition
 * above a divider, and three captioned values below it. The texts that depend on the talent are
 * left empty and handed to the pettalentinfopanel component, which gets them by field name.
 */
import { emblem } from '../../../src/art/emblem';
import { dividerPicture } from '../../../src/art/kit';
import { pettalentinfopanel } from '../../../src/generals/talents/pettalentinfopanel';
import { dialogPanel, image, label, left } from '../../../src/kit';

/** A small sheet about one talent. */
export default () => {
  const icon = image(emblem('buff101'), { name: 'icon', x: -172, y: 120, width: 92, height: 92 });
  // A caption and its value share a height. The caption runs from -222 to -102 and the value
  // starts at -96, so a wider caption would run into it.
  const line = (tip: string, y: number, color: string) => {
    const value = label({ ...left, type: 'number', size: 24, color, x: -96, y, width: 300 });
    return { value, caption: label({ ...left, tip, type: 'note', size: 22, x: -222, y, width: 120 }) };
  };
  const [effect, current, next] = [
    line('talenteffect', -22, '#3E2415'),
    line('currentlevel', -72, '#3E2415'),
    line('nextonelevel', -122, '#2F7A3E'),
  ];
  const namelab = label({ ...left, type: 'heading', size: 30, x: -110, y: 146, width: 190 });
  const lvlab = label({ ...left, type: 'number', size: 25, color: '#A8501A', x: 92, y: 146, width: 120 });
  const describelab = label({ ...left, type: 'note', size: 22, x: -110, y: 104, width: 330, lines: 2 });
  const conditionlab = label({ type: 'note', size: 22, color: '#A8501A', y: 40, width: 440 });
  // Both halves of each line go into the dialog, but only the values are handed to the component;
  // the captions have fixed tips.
  const parts = [effect, current, next].flatMap(({ value, caption }) => [caption, value]);
  return dialogPanel(
    'pettalentinfopanel',
    { size: [500, 390], close: false },
    icon,
    namelab,
    lvlab,
    describelab,
    conditionlab,
    image(dividerPicture(420), { y: 14, width: 420 }),
    ...parts,
  ).with(pettalentinfopanel, {
    icon,
    namelab,
    lvlab,
    describelab,
    conditionlab,
    effectlab: effect.value,
    curlab: current.value,
    nextlab: next.value,
  });
};
