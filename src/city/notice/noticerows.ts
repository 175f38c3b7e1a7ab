import { getNoticeContentCF } from '../../data/configdata';
import { NOTICE_EXT_DATA_TYPE } from '../../data/constants';
import { getSceneByID } from '../../data/datamanager';
import { services } from '../../engine';
import type { TScrollSubMsgCF } from '../../proto';
import { CommSkipScene } from '../../shell/gates';
import { getCurrentSceneScript, showScene } from '../../shell/navigation';
import type { Prefab } from '../../shell/widgets/cells';
import { noticeurl } from './noticeurl';

/** Where a row leads: a scene by its number, one of the panels that have numbers too, or a page outside of the game. */
function follow({ itype, sscene }: TScrollSubMsgCF): void {
  if (itype === NOTICE_EXT_DATA_TYPE.URL) return services.device.openUrl(sscene);
  const id = Number.parseInt(sscene, 10);
  const scene = getSceneByID(id);
  if (scene) showScene(scene);
  else if (id > 0) CommSkipScene(getCurrentSceneScript(), id, true);
}

/** Builds the rows of a notice, in its order; numbers without a row are left out. `onJump` runs before a button leads away. */
export function noticeRows(ids: readonly number[], prefab: Prefab, onJump?: () => void): noticeurl[] {
  const rows = getNoticeContentCF() ?? {};
  return ids.flatMap((id) => {
    const row = rows[id];
    const cell = row && prefab().getComponent(noticeurl);
    if (!cell) return [];
    cell.setCellType(row.itype);
    if (row.itype === NOTICE_EXT_DATA_TYPE.BUTTON) cell.setBtnLabel(row.scontent);
    else cell.setText(row.scontent);
    cell.setCallback(() => {
      if (row.itype === NOTICE_EXT_DATA_TYPE.BUTTON) onJump?.();
      follow(row);
    });
    return [cell];
  });
}
