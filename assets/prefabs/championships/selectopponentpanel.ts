/*
 * Builds the panel for choosing an opponent: a prompt, a list three rows high in a well, and at
 * the bottom the player's power, a box for skipping the battle and a refresh button. The component
 * gets the box and the group around it, so it can read the one and hide the other.
 */
import { emblem } from '../../../src/art/emblem';
import { wellPicture } from '../../../src/art/kit';
import { selectopponentpanel } from '../../../src/contests/championships/selectopponentpanel';
import { getTips } from '../../../src/data/configdata';
import { button, checkBox, group, image, label, left, paperPanel, scrollList } from '../../../src/kit';
import buildRow, { ROW } from './selectopponentpanelitem';

const [WIDTH, HEIGHT] = [780, 560];
const VIEW = { width: ROW.width, height: ROW.height * 3 };
/**
 * Left and right bound for the contents, 44 inside the panel: 390 - 44 = 346. The prompt starts at
 * -346, and the refresh button, 160 wide and centred at 266, ends at 346.
 */
const EDGE = WIDTH / 2 - 44;

export default () => {
  const list = scrollList({ name: 'opponents', ...VIEW, y: 4, gap: 0, cell: buildRow });
  const lblPower = label({ ...left, name: 'lblPower', type: 'number', size: 26, color: '#A8501A', x: 60 - EDGE, width: 200 });
  const toggleSkip = checkBox('toggleSkip', { tip: 'skipbattle', scale: 1.2 });
  const togglenode = group({ name: 'togglenode', y: -214 }, toggleSkip);
  // The prompt is looked up here and passed as `text`, since a colon is added to it; the other
  // labels' `tip` keys stand alone.
  return paperPanel(
    'selectopponentpanel',
    { size: [WIDTH, HEIGHT], title: 'selectopponent', valance: 'lacquer' },
    label({ ...left, type: 'heading', size: 22, text: `${getTips('pleaseselectaplayertochallenge')}:`, x: -EDGE, y: 206 }),
    image(wellPicture(VIEW.width + 16, VIEW.height + 12), { y: 4 }),
    list,
    group({ name: 'mypower', y: -216 }, image(emblem('shield'), { x: 18 - EDGE, width: 42, height: 42 }), lblPower),
    togglenode,
    button('btnRefresh', { kind: 'jade', tip: 'refresh_', width: 160, height: 56, size: 24, x: EDGE - 80, y: -216 }),
  ).with(selectopponentpanel, { list, lblPower, togglenode, toggleSkip });
};
