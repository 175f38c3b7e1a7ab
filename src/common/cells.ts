import buildItem from '../../assets/prefabs/item/item_new';
import buildHead from '../../assets/prefabs/playerhead';
import { type Place, put } from '../kit';
import { item } from './item';
import { playerhead } from './playerhead';

/** Builders for looks that hold cells from the start; what is made while the game runs comes from `createItemIcon`. */

const SIDE = 104;

interface CellLook extends Place {
  /** Room that the cell takes, 104 by itself. */
  size?: number;
  /** A tap tells more about the thing; on unless switched off. */
  tells?: boolean;
}

/** The cell of a thing: `cell.setItem(id, count)`. */
export function itemCell({ size = SIDE, tells = true, ...place }: CellLook = {}): item {
  const cell = put(buildItem(), place).getComponent(item)!;
  cell.setSize(size);
  cell.setCanClickShowDetail(tells);
  return cell;
}

/** A player's head: `head.createByServerData(record)`; with `head.setPlayer(zone, uin)` a tap opens his card. */
export function playerHead({ size = SIDE, tells = false, ...place }: CellLook = {}): playerhead {
  const head = put(buildHead(), place).getComponent(playerhead)!;
  head.node.scale = size / SIDE;
  head.setBgVisible(false);
  head.setCanClickShowDetail(tells);
  return head;
}
