/*
 * Builds the award dialog: three item cells in a row on a well, above a confirm button, with the
 * cells given to leagueseekawardpanel.
 */
import { wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { button, dialogPanel, image, row } from '../../../src/kit';
import { leagueseekawardpanel } from '../../../src/league/hunt/leagueseekawardpanel';

export default () => {
  // Three cells of 96 with two gaps of 22 take 332 of the well's 420.
  const cells = [0, 1, 2].map(() => itemCell({ size: 96 }));
  return dialogPanel(
    'leagueseekawardpanel',
    { size: [500, 320], title: 'rummageaward' },
    image(wellPicture(420, 132), { y: 30, width: 420, height: 132 }),
    row({ name: 'cells', gap: 22, y: 30 }, ...cells),
    button('btnConfirm', { tip: 'anotherconfirm', width: 180, height: 58, size: 23, y: -98 }),
  ).with(leagueseekawardpanel, { cells });
};
