/*
 * Builds a preview sheet with a grid of award tiles and a confirm button, and gives the list and
 * the sheet's own title label to the fundawardpanel component.
 */
import type { Label } from '../../../src/engine';
import { button, listView, paperPanel } from '../../../src/kit';
import { fundawardpanel } from '../../../src/offers/funds/fundawardpanel';
import buildAward, { AWARD } from './chargefundawarditem';

const [PER_LINE, GAP] = [6, 8];

export default () => {
  // Gives 720 by 380. Three lines would need 420, so the third line shows only in part.
  const size = { width: PER_LINE * (AWARD.width + GAP), height: 3 * (AWARD.height + GAP) - 40 };
  const list = listView({ name: 'list', ...size, y: 34, gridnum: PER_LINE, spaceX: GAP, spaceY: GAP, cell: buildAward });
  const confirmbtn = button('confirmbtn', { kind: 'red', tip: 'anotherconfirm', y: -214, width: 190, height: 60, size: 25 });
  const panel = paperPanel('fundawardpanel', { size: [820, 540], title: 'awardpreview', valance: 'cloth' }, list, confirmbtn);
  // The title is made by paperPanel, so it is fetched by node name and recognised by its text
  // field. Without a node of that name the lookup throws.
  const lblTitle = panel.find('lblTitle')!.components.find((part): part is Label => 'text' in part)!;
  return panel.with(fundawardpanel, { list, lblTitle });
};
