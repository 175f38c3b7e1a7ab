/*
 * Builds the panel listing ways to get treasure maps, with a purse line above the list. The icon
 * has no picture and the number no text until they are filled in later.
 */
import { currencyBar } from '../../../src/art/kit';
import { group, image, label, listView, paperPanel } from '../../../src/kit';
import { treasureaccesspanel } from '../../../src/offers/activities/treasure/treasureaccesspanel';
import buildAccess, { ACCESS } from './treasureaccessitem';

export default () => {
  const icon = image(null, { name: 'icon', x: -64, width: 56, height: 56 });
  const iconnum = label({ name: 'iconnum', type: 'number', size: 22, color: '#FFF0CC', x: 10, width: 96 });
  // Five rows of 78 with four gaps of 5 come to 410, which just fits the height of 412.
  const list = listView({
    ...{ name: 'listview', width: ACCESS.width, height: 412, y: -40, spaceY: 5 },
    ...{ cell: buildAccess, bar: false },
  });
  return paperPanel(
    'treasureaccesspanel',
    { size: [720, 540], title: '获取途径', valance: 'cloth' },
    group({ name: 'purse', y: 198 }, image(currencyBar(170, 38)), icon, iconnum),
    list,
  ).with(treasureaccesspanel, { icon, iconnum, listview: list });
};
