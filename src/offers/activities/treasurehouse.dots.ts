import { checkTaskRedPoint } from '../../career/achievements';
import { getTaskInfoByType, mirror } from '../../data/datamanager';
import { ITEMID_TREASURE_MAP, TASK_STATUS_UNCOMPLETED, TASK_TYPE_TREASUER_SHOP_DAILY } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';

/** The player has looked at the treasure house since the game was started. */
export function recordEnterTreasureHouse(): void {
  mirror.notFirstEnterTreasureHouse = true;
}

/** There are treasures to earn today, and the player has yet to look at them. */
export const checkTreasureHouseFirstRedPoint = (): boolean =>
  !mirror.notFirstEnterTreasureHouse &&
  Object.values(getTaskInfoByType(TASK_TYPE_TREASUER_SHOP_DAILY)?.mtasklist ?? {}).some(
    ({ istatus }) => istatus === TASK_STATUS_UNCOMPLETED,
  );

export const dots: DotRules = {
  [`itemlabel_${ITEMID_TREASURE_MAP}/btnAdd`]: behind(
    'goodcharge/treasureaccesspanel',
    () => checkTaskRedPoint(TASK_TYPE_TREASUER_SHOP_DAILY) || checkTreasureHouseFirstRedPoint(),
  ),
};
