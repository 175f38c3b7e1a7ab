/*
 * Builds the tabbed sheet for a beauty and hands its parts to the beautyinfopanel component
 * through with. The description and destiny pages come from their own builders and are placed
 * inactive, so neither shows until something activates it. The component gets the same nodes that
 * stand in the tree, so switching a page means toggling those nodes rather than building new ones.
 */
import { panelPicture } from '../../../src/art/kit';
import { beautydescriptioninfotemplate } from '../../../src/beauties/house/beautydescriptioninfotemplate';
import { beautydestinytemplate } from '../../../src/beauties/house/beautydestinytemplate';
import { beautyinfopanel } from '../../../src/beauties/house/beautyinfopanel';
import { group, image, put, tabs } from '../../../src/kit';
import buildDescription from './beautydescriptioninfotemplate';
import buildDestiny from './beautydestinytemplate';

const SHEET = { width: 528, height: 540 } as const;
const TAB = 150;

export default () => {
  const choice = tabs(
    ['beauty', 'societyship', 'skin'].map((tip, i) => ({ name: `toggle${i + 1}`, tip })),
    { name: 'beautyTab', y: SHEET.height / 2 + 24, tabWidth: TAB, gap: 8 },
  );
  // One effect for each toggle, centred on the same grid as the tabs: a step of TAB + 8 = 158
  // gives x = -158, 0 and 158. Change the tab width or gap and this sum must follow.
  const nodeToggleEffect = [0, 1, 2].map((i) => group({ x: (i - 1) * (TAB + 8), y: SHEET.height / 2 + 30, active: false }));
  const description = put(buildDescription(), { y: 20, active: false });
  const destiny = put(buildDestiny(), { active: false });
  const holder = group({ name: 'holder' });
  return group(
    { name: 'beautyinfopanel', ...SHEET },
    image(panelPicture(SHEET.width, SHEET.height), { name: 'bg', ...SHEET }),
    description,
    destiny,
    holder,
    choice.node,
    ...nodeToggleEffect,
  ).with(beautyinfopanel, {
    beautyTab: choice.node,
    toggles: choice.toggles,
    infopanel: [description.getComponent(beautydescriptioninfotemplate)!, destiny.getComponent(beautydestinytemplate)!] as const,
    nodeToggleEffect,
    holder,
  });
};
