/*
 * Builds the ranking screen: two tabs for local and world lists, a list of ranking kinds below
 * them, and the board with the ranks. All of it lies on one sheet, while newrankinglistscene on
 * the root gets the toggles, the kinds and the labels of the board.
 */
import { closeMedal } from '../../src/art/kit';
import { sceneryFor } from '../../src/art/scenery';
import { newrankinglistscene } from '../../src/contests/rankings/newrankinglistscene';
import { getTips } from '../../src/data/configdata';
import { itemsheet } from '../../src/items/itemsheet';
import { group, listView, pictureButton, put, sceneRoot, tabs, titleSign } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildKind from '../prefabs/ranking/newrankinglistitem';
import { rankBoard } from '../prefabs/ranking/rankboard';

const SHEET = { width: 1256, height: 640 };
/**
 * Shared by the tabs and the list of kinds, so that both stay in one column.
 */
const KINDS_X = -470;

/** Banners at the left, the stage in the middle, the list at the right. */
export default () => {
  const zones = tabs(
    [
      { name: 'toggle_local', tip: 'local_' },
      { name: 'toggle_world', tip: 'crossservice_' },
    ],
    { x: KINDS_X, y: 288, tabWidth: 126, scale: 1.2 },
  );
  // A finger needs more than the eye.
  for (const { node } of zones.toggles) node.height = 66;
  const kinds = listView({ name: 'kinds', x: KINDS_X, y: -26, width: 322, height: 574, cell: buildKind, spaceY: 4, bar: false });
  // Only the node goes into the tree here; board and labels already belong to it and are taken out
  // for the scene component.
  const { node, board, lblhead, lblname, lblvalue } = rankBoard();
  const sheet = group(
    { name: 'rankingsheet', ...SHEET },
    kinds,
    zones.node,
    put(node, { x: 156 }),
    titleSign(getTips('ranktitle'), { x: -130, y: 296, scale: 0.8 }),
    pictureButton('btnClose', closeMedal(56), { x: 606, y: 300 }),
  ).with(itemsheet, {});
  const scenery = scenerybehind(sceneryFor('NewRankingListScene'));
  return sceneRoot(scenery, sheet).with(newrankinglistscene, {
    ...{ toggles: zones.toggles, kinds, board, lblhead, lblname, lblvalue },
  });
};
