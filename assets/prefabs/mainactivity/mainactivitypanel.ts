/*
 * Builds the frame around the activity pages: a paper panel with a list of activity types at the
 * left, an empty area at the right and three toggles above. Two empty nodes beside the toggles are
 * kept for money. The component receives these parts.
 */
import { wellPicture } from '../../../src/art/kit';
import { Layout } from '../../../src/engine';
import { add, group, image, listView, paperPanel, redDot, tabs } from '../../../src/kit';
import { mainactivitypanel } from '../../../src/offers/activities/hub/mainactivitypanel';
import { PAGE } from '../goodcharge/goodchargepanel';
import buildTab from './mainactivitytypeitem';

const [WIDTH, HEIGHT] = [1096, 606];
const MIDDLE = -32;
const LEFT = -404;
const TAB_WIDTH = 184;

export default () => {
  // The list is 10 narrower and 14 shorter than its well, which leaves a rim of 5 at the sides and
  // 7 above and below.
  const nodeTypeList = listView({
    ...{ name: 'nodeTypeList', x: LEFT, y: MIDDLE, width: 222, height: PAGE.height - 14, spaceY: 4 },
    ...{ cell: buildTab, bar: false },
  });
  // PAGE is spread first and gives the size; x and y come after it, so they win over any position
  // it holds.
  const nodeRight = group({ name: 'nodeRight', ...PAGE, x: 122, y: MIDDLE });
  const choice = tabs(
    [
      { name: 'toggle0', tip: 'mainactivitytitle_0' },
      { name: 'toggle1', tip: 'monthlyactivity' },
      { name: 'toggle2', tip: 'mainactivitytitle_1' },
    ],
    { tabWidth: TAB_WIDTH },
  );
  // Each stands where the panel puts it.
  choice.node.removeComponent(choice.node.getComponent(Layout)!);
  // The dots follow toggle order, so nodeRedPoint[i] belongs to toggles[i]. Each starts hidden at
  // x 92 - 8 = 84, near the tab's right edge.
  const nodeRedPoint = choice.toggles.map(({ node }) => {
    const dot = redDot({ x: TAB_WIDTH / 2 - 8, y: 16, active: false });
    add(node, dot);
    return dot;
  });
  const nodeToggles = group({ name: 'nodeToggles', x: -280, y: HEIGHT / 2 - 61 }, choice.node);
  const nodeMoney = [0, 1].map((i) => group({ name: `money_${i}`, x: 236 + 196 * i, y: HEIGHT / 2 - 61 }));
  return paperPanel(
    'mainactivitypanel',
    { size: [WIDTH, HEIGHT], title: 'mainactivitytitle_0', valance: 'awning' },
    image(wellPicture(232, PAGE.height), { x: LEFT, y: MIDDLE }),
    nodeTypeList,
    nodeRight,
    nodeToggles,
    ...nodeMoney,
  ).with(mainactivitypanel, { nodeTypeList, nodeRight, nodeToggles, toggles: choice.toggles, nodeRedPoint, nodeMoney });
};
