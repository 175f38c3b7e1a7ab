/*
 * Builds the boss panel: the boss's figure in a framed landscape on the left, and on the right the
 * head, the health bar, the remaining fights, a grid of items and the buttons. Positions in the
 * upper right are counted from LEFT, so that part shifts together. The component receives the
 * widgets that change, while linebtn and confirmbtn_right are only placed under their names.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, dividerPicture } from '../../../src/art/kit';
import { landPicture } from '../../../src/art/lands';
import { pvelinehead } from '../../../src/battle/lineup/pvelinehead';
import { pvebossinfopanel } from '../../../src/campaign/travel/pvebossinfopanel';
import { itemCell } from '../../../src/common/cells';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { button, group, image, label, paperPanel, progressBar, put, row, scrollList, window } from '../../../src/kit';
import { medal } from '../mainscene/medal';
import buildHead from './pvelinehead';

const VIEW = { width: 340, height: 340 };
/** The right half begins here. */
const LEFT = -72;

export default () => {
  // The window is 340 high and centred in the view, so this point lies 12 above its lower edge at
  // -170.
  const stage = group({ name: 'stage', y: -158 }).with(characterfullbody);
  const view = group(
    { name: 'view', x: -268, y: -6 },
    image(cardPicture('normal', 360, 362), { width: 360, height: 362, y: -1 }),
    window({ name: 'land', ...VIEW }, image(landPicture(2, 604, 340), { width: 604, height: 340 }), stage),
  );
  const head = put(buildHead(), { x: LEFT + 46, y: 108, scale: 0.84 });
  // The label that comes with text: true is handed over below as lblHp without a check, so the
  // option must stay on. The bar runs from x 47 to 417.
  const bar = progressBar('red', { width: 370, height: 26, x: LEFT + 304, y: 96, text: true });
  const lblPkNums = label({ type: 'number', size: 20, color: '#B8200F' });
  // Anchored at its left end at x 50, close to where the bar begins, so a longer number extends
  // the row to the right and leaves the start in place.
  const left = row(
    { anchor: [0, 0.5], x: LEFT + 122, y: 130, gap: 10 },
    label({ tip: 'remainfightingtime', size: 19 }),
    lblPkNums,
  );
  // Five cells of 84 take 420 of the 460, and the height of 96 shows one line of them.
  const list = scrollList({
    width: 460,
    height: 96,
    x: 176,
    y: -26,
    kind: 'grid',
    perLine: 5,
    gap: 0,
    bar: false,
    // The list wants a node from its cell builder, whereas itemCell returns a component.
    cell: () => itemCell({ size: 84 }).node,
  });
  const btnAssist = button('confirmbtn_left', { kind: 'gold', width: 180, height: 58, size: 22, x: 120, y: -136 });
  return paperPanel(
    'pvebossinfopanel',
    { size: [940, 436], title: 'bossinfo', valance: 'bamboo' },
    view,
    head,
    left,
    bar,
    image(dividerPicture(450), { x: 176, y: 44 }),
    list,
    medal('linebtn', { pictures: [emblem('formation')], tip: 'zhen', side: 54, x: LEFT + 46, y: -130 }),
    btnAssist,
    button('confirmbtn_right', { tip: 'challenge', width: 160, height: 58, size: 26, x: 322, y: -136 }),
  ).with(pvebossinfopanel, { stage, head: head.getComponent(pvelinehead)!, bar, lblHp: bar.label!, lblPkNums, btnAssist, list });
};
