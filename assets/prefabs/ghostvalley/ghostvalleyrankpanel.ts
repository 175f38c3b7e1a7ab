/*
 * Sets the board made by rankBoard on a paper sheet and passes its parts to the
 * ghostvalleyrankpanel component.
 */
import { ghostvalleyrankpanel } from '../../../src/contests/rankings/ghostvalleyrankpanel';
import { paperPanel, put } from '../../../src/kit';
import { rankBoard } from '../ranking/rankboard';

/** Stage and list on one sheet. */
export default () => {
  // lblvalue reaches the component under another name, lbllayeramount, so renaming either end
  // means touching the mapping below.
  const { node, board, lblvalue } = rankBoard(true);
  return paperPanel(
    'ghostvalleyrankpanel',
    { size: [1010, 664], title: 'clearancerank', valance: 'night' },
    put(node, { y: -12 }),
  ).with(ghostvalleyrankpanel, { board, lbllayeramount: lblvalue });
};
