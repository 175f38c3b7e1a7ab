/*
 * Builds the dialog for making up one's own surprise: the places to fill above, the things to
 * choose from below, then cancel and confirm. Both holders start empty, and surprisemade receives
 * the cell builder itself, not a built cell.
 */
import { dividerPicture, wellPicture } from '../../../src/art/kit';
import { button, group, image, label, paperPanel, row } from '../../../src/kit';
import { surprisemade } from '../../../src/offers/activities/surprise/surprisemade';
import buildCell from '../pet/petdismissitem';

export default () => {
  const itemNode = group({ name: 'itemNode', y: 108 });
  const content = row({ name: 'content', y: -54, width: 420, height: 90, gap: 34 });
  // Shared by both buttons; centres 200 apart and widths of 168 leave 32 between them.
  const foot = { y: -160, width: 168, height: 56, size: 22 };
  return paperPanel(
    'surprisemade',
    { size: [560, 440], title: 'surprisemadetitle', valance: 'cloth' },
    image(wellPicture(450, 116), { y: 108, width: 450, height: 116 }),
    itemNode,
    image(dividerPicture(260), { y: 34, width: 260 }),
    label({ type: 'note', size: 18, text: '点一个格子，再挑一样放进去', y: 14, width: 420 }),
    content,
    button('btncancel', { kind: 'wood', tip: 'cancel', x: 100, ...foot }),
    button('btnconfirm', { kind: 'red', tip: 'confirm', x: -100, ...foot }),
  ).with(surprisemade, { itemNode, content, itemprefab: buildCell });
};
