import {
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
  type TGeneralDb,
} from '../../src/proto';
import { leaveSchools } from '../world/schools';
import type { Player } from './player';
import { forgetCosts } from './refunds';

/** Where a general is needed, and how he takes his leave. */

/** Who stands in the sacrifice array grows with it alone. */
export const isOffered = (player: Player, { igeneralinsid }: TGeneralDb): boolean =>
  player.login.stsacrificematrixdb?.vresonancegrid.some((grid) => grid.igeneralinsid === igeneralinsid) ?? false;

/** Line-ups that the player relies on. */
const keptTeams = [
  LINEUP_GENERAL_TEAM_PVE,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  LINEUP_GENERAL_CROSS_LADDER_DEFEND,
];
const placesIn = (player: Player, team: number, { igeneralinsid }: TGeneralDb): string[] =>
  Object.entries(player.login.mtypegeneralteam[team]?.mgeneralteam ?? {})
    .filter(([, { iid }]) => iid === igeneralinsid)
    .map(([place]) => place);

/** Neither on a journey nor behind a lock. */
export function isAtHome(player: Player, general: TGeneralDb): boolean {
  const isAway = general.bfly || general.brewardsystem || Boolean(general.stsectstudydb?.icursect);
  return !isAway && !general.ilockflag && !isOffered(player, general);
}
/** Nobody is taken from an important line-up, either. */
export const isFree = (player: Player, general: TGeneralDb): boolean =>
  isAtHome(player, general) && !keptTeams.some((team) => placesIn(player, team, general).length > 0);

/** Takes him out of every line-up. */
export function standDown(player: Player, general: TGeneralDb): void {
  for (const team of Object.keys(player.login.mtypegeneralteam).map(Number)) {
    for (const place of placesIn(player, team, general))
      delete player.touch('mtypegeneralteam', team).mgeneralteam[Number(place)];
  }
}

/** A general leaves: what he wears, his books and who stands by him stay. */
export function release(player: Player, general: TGeneralDb): void {
  const { igeneralinsid } = general;
  for (const piece of player.equipment().filter((worn) => worn.igeneralinsid === igeneralinsid)) {
    player.putEquipment(Object.assign(piece, { igeneral: 0, igeneralinsid: 0 }));
  }
  for (const book of Object.values(player.login.mesotericadb).filter((carried) => carried.igeneralinsid === igeneralinsid)) {
    Object.assign(player.touch('mesotericadb', book.iesotericaid), { igeneralid: 0, igeneralinsid: 0, ipos: 0 });
  }
  if (general.ibeautyid) Object.assign(player.touch('mbeauty', general.ibeautyid), { igeneralid: 0, igeneralinsid: 0 });
  standDown(player, general);
  leaveSchools(player, general);
  forgetCosts(player, general, 'training');
  forgetCosts(player, general, 'himself');
  delete player.login.mallcachegeneral[igeneralinsid];
  player.removeGeneral(general);
}
