/*
 * Builds a fund page with a framed tower and the buy button at the left and a list of levels at
 * the right. The gradefundmodule component gets the labels, the button and the list, and also a
 * set of tower pictures to swap into the tower.
 */
import { FLOORS, fundTower } from '../../../src/art/fundtower';
import { stageFrame } from '../../../src/art/kit';
import { add, button, group, image, label, listView, row } from '../../../src/kit';
import { gradefundmodule } from '../../../src/offers/funds/gradefundmodule';
import { PAGE } from './goodchargepanel';
import buildLevel from './gradefunditem';

const TOWER = { width: 200, height: 330 };
/**
 * Comes to -276, which leaves 14 between the page's left edge and the tower.
 */
const LEFT = -PAGE.width / 2 + TOWER.width / 2 + 14;
const ROW = 548;

export default () => {
  const lblRebate = label({ name: 'lblRebate', type: 'number', size: 38, color: '#B8200F' });
  const lblVip = label({ name: 'lblVip', type: 'number', size: 20, color: '#FFE08A', outline: true });
  // Starts with no floor lit. The towers array at the end holds FLOORS + 1 pictures, so its index
  // is the number of lit floors, from 0 to FLOORS.
  const tower = image(fundTower(0), { name: 'tower', x: LEFT, y: 2, ...TOWER });
  const btnBuy = button('btnBuy', { kind: 'gold', x: LEFT, y: -204, width: 196, height: 62, size: 30 });
  // The cell is wrapped in a function to fix the row width at ROW; passed bare, buildLevel would
  // fall back to 760 or take an argument from the list as its width.
  const list = listView({
    ...{ name: 'list', width: ROW, height: PAGE.height - 12, x: (PAGE.width - ROW) / 2 - 2, y: 0, spaceY: 7 },
    ...{ cell: () => buildLevel(ROW), bar: false },
  });
  return group(
    { name: 'gradefundmodule', ...PAGE },
    row({ x: LEFT, y: 210, gap: 6 }, label({ type: 'heading', size: 23, text: '升级就返' }), lblRebate),
    add(tower, image(stageFrame(TOWER.width + 22, TOWER.height + 22))),
    row({ x: LEFT, y: -150, gap: 6 }, label({ type: 'scenery', text: 'VIP经验' }), lblVip),
    btnBuy,
    list,
  ).with(gradefundmodule, {
    lblRebate,
    lblVip,
    btnBuy,
    list,
    tower,
    towers: Array.from({ length: FLOORS + 1 }, (_, lit) => fundTower(lit)),
  });
};
