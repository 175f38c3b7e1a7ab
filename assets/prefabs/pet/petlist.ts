import { wellPicture } from '../../../src/art/kit';
import { petlist } from '../../../src/generals/petlist';
import { group, image, listView, type Place, tabs } from '../../../src/kit';
import buildPetHead from './pethead';

/** The player's generals, four to a line, below the tabs of their elements. */
export default (place: Place & { width?: number; height?: number } = {}) => {
  const { width = 448, height = 396 } = place;
  const choice = tabs(
    [
      { name: 'all', tip: 'all' },
      { name: 'fire', text: '火' },
      { name: 'wood', text: '木' },
      { name: 'water', text: '水' },
      { name: 'other', text: '玄' },
    ],
    { y: height / 2 + 28, tabWidth: 84, gap: 5 },
  );
  const list = listView({
    ...{ width, height, name: 'list', gridnum: 4, spaceX: 4, spaceY: 22, paddingY: 8 },
    cell: buildPetHead,
    empty: '还没有这样的刺客',
  });
  const well = image(wellPicture(width + 20, height + 20), { width: width + 20, height: height + 20 });
  const node = group({ name: 'generals', ...place, width, height }, well, list, choice.node);
  return node.with(petlist, { list, elements: choice.toggles, elementtabs: choice.node });
};
