/*
 * Builds the talk page, where a summary and a conversation lie on the same sheet under four tabs.
 * The summary comes from its own builder, while the conversation parts are gathered under
 * othernode so that they can be shown or hidden as one. Answers and the replay button start
 * inactive, and the bubbles are made on demand by the two functions in make.
 */
import { fetterpanel } from '../../../src/beauties/talks/fetterpanel';
import { fettertotal } from '../../../src/beauties/talks/fettertotal';
import { getTips } from '../../../src/data/configdata';
import { button, editBox, group, label, scrollArea, tabs } from '../../../src/kit';
import buildStory from './fettertotal';
import { talkBubble } from './talkbubble';

const SHEET = { width: 528, height: 540 };
const ANSWER = { kind: 'wood', width: 474, height: 76, size: 23 } as const;

/** Lies on the sheet of the beauty's house, in place of its other tabs. */
export default () => {
  const choice = tabs(
    ['zong', 'one', 'two', 'three'].map((tip, i) => ({ name: `toggle${i + 1}`, tip })),
    { name: 'talkTab', y: SHEET.height / 2 + 24, tabWidth: 112, gap: 6 },
  );
  const list = scrollArea('list', { width: 490, height: 238, y: 134 });
  const price = label({ name: 'price', text: '聊完这一回，要费些精力', type: 'note', size: 20, y: -3, width: 470 }).node;
  const leftbtn = button('leftbtn', { ...ANSWER, y: -60, active: false });
  // Despite the names, the answers stand one above the other: at 76 tall and 80 apart they leave a
  // gap of 4.
  const rightbtn = button('rightbtn', { ...ANSWER, y: -140, active: false });
  // Placed at y -100, midway between the two answers, so it covers part of both and should not be
  // shown together with them.
  const btnReplay = button('btnReplay', {
    kind: 'jade',
    text: '再聊一次',
    size: 25,
    width: 210,
    height: 66,
    y: -100,
    active: false,
  });
  const inputedit = editBox('inputedit', { width: 344, height: 60, x: -62, y: -216, size: 22, hint: getTips('clickinputword') });
  const totalnode = buildStory();
  const othernode = group(
    { name: 'othernode' },
    list,
    price,
    leftbtn,
    rightbtn,
    btnReplay,
    inputedit,
    button('sendbtn', { kind: 'jade', tip: 'send', size: 24, width: 120, height: 62, x: 178, y: -216 }),
  );
  return group({ name: 'fetterpanel', ...SHEET }, totalnode, othernode, choice.node).with(fetterpanel, {
    toggles: choice.toggles,
    list,
    price,
    leftbtn,
    rightbtn,
    btnReplay: btnReplay.node,
    inputedit,
    totalnode: totalnode.getComponent(fettertotal)!,
    othernode,
    make: { hers: () => talkBubble('left'), his: () => talkBubble('right') },
  });
};
