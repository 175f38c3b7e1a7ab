/*
 * Builds a scrolling grid of heads in a well with a line of tabs above it, and hands list, tabs
 * and filter parts to petlist. Size and form come from the caller, with defaults for what is left
 * out.
 */
import { wellPicture } from '../../../src/art/kit';
import { petlist } from '../../../src/generals/petlist';
import { add, group, image, listView, type Place, tabs } from '../../../src/kit';
import { petfilter } from './petfilter';
import buildPetHead from './pethead';

const GAP = 5;
const FILTER = { width: 94, height: 44 };

/** The player's generals, four to a line, below the tabs of their elements and, unless it is a collection, a filter of professions. */
export default (place: Place & { width?: number; height?: number; isCollection?: boolean } = {}) => {
  const { width = 448, height = 396, isCollection = false } = place;
  const y = height / 2 + 28;
  // The filter and its gap take 94 + 5 = 99 units of the line, so the tabs move left by half of
  // that to stay centred in the rest.
  const [frame, room] = [width + 20, isCollection ? 0 : FILTER.width + GAP];
  const choice = tabs(
    [
      { name: 'all', tip: 'all' },
      { name: 'fire', text: '火' },
      { name: 'wood', text: '木' },
      { name: 'water', text: '水' },
      { name: 'other', text: '玄' },
    ],
    { x: -room / 2, y, tabWidth: isCollection ? 84 : 70, gap: GAP },
  );
  const list = listView({
    ...{ width, height, name: 'list', gridnum: 4, spaceX: 4, spaceY: 22, paddingY: 8 },
    cell: buildPetHead,
    empty: '还没有这样的刺客',
  });
  const well = image(wellPicture(frame, height + 20), { width: frame, height: height + 20 });
  const node = group({ name: 'generals', ...place, width, height }, well, list, choice.node);
  const filters = isCollection ? null : petfilter({ ...FILTER, x: (frame - FILTER.width) / 2, y }, 20);
  // Added last, so that the open menu is drawn over the list.
  if (filters) add(node, filters.filter, filters.filterpanel);
  // In a collection filters is null, and spreading null adds no fields, so petlist gets none of
  // the filter's parts.
  return node.with(petlist, { list, elements: choice.toggles, elementtabs: choice.node, ...filters });
};
