import { type Node, NodePool } from '../../engine';
import { screens } from './screens';

/** Cells of items that no list shows at the moment. */
const cells = new NodePool();

/** An item cell for a list; null while its looks are not loaded. */
export const getItemNodePool = (): Node | null => cells.get() ?? screens.createItemCell();

export const setItemNodePool = (cell: Node): void => cells.put(cell);
