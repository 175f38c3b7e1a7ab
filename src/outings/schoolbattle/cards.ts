import { getAllData, getColKey, getCommConfInt } from '../../data/configdata';
import { getItemCount, getSchoolBattleData } from '../../data/datamanager';
import { Component, type Label, type Sprite } from '../../engine';
import {
  COMMCONF_SECT_RANK_MAX_PK_TIMES,
  HOT_DATA_FIGHT_SCORE,
  HOT_DATA_SECT_RANK,
  HOT_DATA_SECT_RANK_DEFEND_SCORE,
  ITEMID_SECTRANK,
  type THotDataInfo,
} from '../../proto';

/** How the debaters show somebody by his card, and what a debate takes. */

/** How often the player still debates for nothing today; after that each takes a ticket. */
export const freeDebates = (): number =>
  Math.max(0, getCommConfInt(COMMCONF_SECT_RANK_MAX_PK_TIMES) - (getSchoolBattleData()?.iplaytimes ?? 0));
export const canDebate = (): boolean => freeDebates() > 0 || getItemCount(ITEMID_SECTRANK) > 0;

export const rankOf = ({ mhotdata }: THotDataInfo): number => Number.parseInt(mhotdata[HOT_DATA_SECT_RANK] ?? '', 10) || 0;
/** The power of those who speak for him, or his own. */
export const powerOf = ({ mhotdata }: THotDataInfo): string =>
  mhotdata[HOT_DATA_SECT_RANK_DEFEND_SCORE] || (mhotdata[HOT_DATA_FIGHT_SCORE] ?? '');

/** A place in a list: the first three have medals, all others a text. */
export class placemark extends Component {
  medals!: readonly Sprite[];
  text!: Label;

  show(rank: number, text: string): void {
    for (const [i, { node }] of this.medals.entries()) node.active = rank === i + 1;
    this.text.node.active = rank < 1 || rank > this.medals.length;
    this.text.text = text;
  }
}

/** What an hour at this place pays: honour and prestige. */
export function hourlyPay(rank: number): { readonly honor: number; readonly prestige: number } {
  const [min, max, honor, prestige] = ['min_rank', 'max_rank', 'honor_num', 'prestige_num'].map((column) =>
    getColKey('sbcdaward', column),
  );
  const row = Object.values(getAllData('sbcdaward')).find((row) => Number(row[min!]) <= rank && rank <= Number(row[max!]));
  return { honor: Number(row?.[honor!]) || 0, prestige: Number(row?.[prestige!]) || 0 };
}
