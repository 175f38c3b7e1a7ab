/*
 * Shows what a season pays: the gift for legends, the season's span, and a row per award with the
 * player's own grade marked. All of it is read in show, from the player's role and the season of
 * his group, while the legend badge is set once in onLoad because it doesn't change. Rows go to
 * the list as plain data, and the panel keeps no state of its own.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getChampionShipsServerCF, getTips } from '../../data/configdata';
import { thingsIn } from '../../data/datamanager';
import { momentText } from '../../data/times';
import { getUserDb } from '../../data/userdata';
import type { Label } from '../../engine';
import type { TChampionShipsSeasonAwardCF } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import type { SeasonAward } from './championshipsawarditem';
import type { championshipsrankicon } from './championshipsrankicon';
import { LEGEND } from './grades';

/** What each grade is worth when the season ends, and what the legends get on top. */
export class championshipsawardpanel extends panelbase {
  legend!: championshipsrankicon;
  bonus!: readonly item[];
  lblTime!: Label;
  awards!: listview;

  override onLoad(): void {
    super.onLoad();
    this.legend.setData(LEGEND);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    const role = getUserDb('championShipsRoleDb');
    const season = getChampionShipsServerCF(role?.igroupid);
    // The panel is already open here; without a role or a season its cells, times and rows are
    // left as they were.
    if (!role || !season) return;
    fillCells(this.bonus, thingsIn(season.ilegendgiftid));
    this.lblTime.text = `${getTips('activitytime')}: ${momentText(season.ibegintime)}~${momentText(season.iendtime)}`;
    const awards = season.vseasonawardcf.slice(0, LEGEND);
    const isOwn = ({ igradelvl }: TChampionShipsSeasonAwardCF) => igradelvl === role.igradelvl;
    const rows = awards.map((award): SeasonAward => ({ award, isOwn: isOwn(award) }));
    // findIndex gives -1 when no award belongs to the player's grade, and the list is then placed
    // at row 0.
    this.awards.show(rows, { at: Math.max(0, awards.findIndex(isOwn)) });
  }
  protected override readonly taps: Taps = {
    closebtn: () => this.hide(true),
  };
}
