import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getGiftMsgCF, getNumberValue, getTips } from '../../data/configdata';
import { getSchoolBattleData, thingsIn } from '../../data/datamanager';
import { isInToday } from '../../data/times';
import { type Button, Component, type Node } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import type { Taps } from '../../shell/taps';
import type { placemark } from './cards';

/** Awards of each day, and of the best place ever. */
export const [DAILY, BEST] = [1, 2] as const;

export interface AwardRow {
  readonly type: typeof DAILY | typeof BEST;
  /** The row of its table. */
  readonly id: number;
  readonly onTaken: () => void;
}

/** Whether the player's place has earned an award, and whether he has had it. */
function stateOf({ type, id }: AwardRow): { readonly isOwn: boolean; readonly isTaken: boolean } {
  const battle = getSchoolBattleData();
  if (type === DAILY) {
    const [min, max] = ['min_rank', 'max_rank'].map((column) => getNumberValue('sbdayaward', id, column));
    const rank = battle?.ilastdayrank ?? 0;
    const isOwn = min! <= rank && rank <= max!;
    return { isOwn, isTaken: isOwn && isInToday(battle?.ilastgetdayawardtime ?? 0) };
  }
  const best = battle?.ihistorymaxrank ?? 0;
  const isTaken = id in (battle?.mhistoryrankaward ?? {});
  return { isOwn: isTaken || (best > 0 && getNumberValue('sbrankaward', id, 'rank') >= best), isTaken };
}
/** Whether the player's place has earned the award. Awards for the best place don't count once they are taken. */
export function isCovered(row: AwardRow): boolean {
  const { isOwn, isTaken } = stateOf(row);
  return isOwn && (row.type === DAILY || !isTaken);
}

/** An award with the places that earn it. */
export class battleawarditem extends Component {
  index = -1;
  place!: placemark;
  items!: readonly item[];
  getawardbtn!: Button;
  highlight!: Node;
  private row: AwardRow | null = null;

  updateItem(index: number, row: AwardRow): void {
    this.index = index;
    this.row = row;
    if (row.type === DAILY) this.bindData(row.id);
    else this.setData(row.id);
    const { isOwn, isTaken } = stateOf(row);
    this.getawardbtn.interactable = isOwn && !isTaken;
    setButtonString(this.getawardbtn, getTips(isTaken ? 'alreadyget' : 'getlab'));
    this.highlight.active = isOwn && !isTaken;
  }
  /** The award of a day, for all places from one to another. */
  bindData(id: number): void {
    const [min, max] = ['min_rank', 'max_rank'].map((column) => getNumberValue('sbdayaward', id, column));
    this.place.show(min!, `${min}~${max}`);
    this.showItems(getNumberValue('sbdayaward', id, 'pkt_id'));
  }
  /** The award for having once stood as high. */
  setData(id: number): void {
    const rank = getNumberValue('sbrankaward', id, 'rank');
    this.place.show(rank, getTips('rankno', rank));
    this.showItems(getNumberValue('sbrankaward', id, 'pkt_id'));
  }
  private showItems(gift: number): void {
    fillCells(this.items, thingsIn(getGiftMsgCF(gift)?.vaward[0]?.iid).slice(0, this.items.length));
  }

  reqGetAward(): void {
    const { row } = this;
    if (!row) return;
    const command = row.type === DAILY ? cmd.CMD_GET_SECT_RANK_DAY_AWARD : cmd.CMD_GET_SECT_RANK_HISTORY_AWARD;
    ask(command, { iawardid: row.id }, row.onTaken);
  }
  readonly taps: Taps = {
    getawardbtn: () => this.reqGetAward(),
  };
}
