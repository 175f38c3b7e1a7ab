/*
 * Shows a list of heads, five to a line, on a sunken board inside a paper panel.
 */
import { wellPicture } from '../../../src/art/kit';
import { equipreplacepetpanel } from '../../../src/items/equipment/equipreplacepetpanel';
import { image, listView, paperPanel } from '../../../src/kit';
import buildHead from '../pet/pethead';

export default () => {
  // Shared by list and well so that both stay centred on the same point.
  const list = { y: -10, width: 5 * 110 + 10, height: 350 };
  const listview = listView({
    ...list,
    name: 'listview',
    gridnum: 5,
    spaceX: 6,
    spaceY: 12,
    paddingX: 6,
    paddingY: 10,
    cell: buildHead,
  });
  // The larger measures must follow the spread to override it; they leave a rim of 12 at the sides
  // and 8 above and below.
  const well = image(wellPicture(list.width + 24, list.height + 16), {
    ...list,
    width: list.width + 24,
    height: list.height + 16,
  });
  return paperPanel('equipreplacepetpanel', { size: [660, 460], title: '切换刺客', valance: 'fretwork' }, well, listview).with(
    equipreplacepetpanel,
    {
      listview,
    },
  );
};
