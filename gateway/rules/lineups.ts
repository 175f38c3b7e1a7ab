import { LINEUP_GENERAL_TEAM_PVE, type MessageInitShape, type TGeneralDb, type TGeneralDbInfoSchema } from '../../src/proto';
import { teamOfNeighbour } from '../battle/fighter';
import { commands, fail } from '../commands';
import { newGeneral } from '../player/goods';
import type { Player } from '../player/player';
import { randomFrom, seedOf } from '../store/random';
import { byKey, num } from '../store/tables';
import { cardByKey, findNeighbour, type Neighbour } from '../world/people';

/** What others may see of somebody's team: each general with all that he wears. */

type Shown = Record<number, MessageInitShape<typeof TGeneralDbInfoSchema>>;

/** A general with all that he wears and has read. */
export function dressed({ login }: Player, stgeneraldb: TGeneralDb): MessageInitShape<typeof TGeneralDbInfoSchema> {
  const worn = Object.values(login.mequipstore).flatMap((store) => Object.values(store.mequipstoredb));
  const pieces = worn.filter(({ igeneralinsid }) => igeneralinsid === stgeneraldb.igeneralinsid);
  const books = Object.entries(stgeneraldb.mesoterica).filter(([, id]) => login.mesotericadb[id]);
  return {
    stgeneraldb,
    stbeautydb: login.mbeauty[stgeneraldb.ibeautyid],
    mequipmentgrid: Object.fromEntries(pieces.map((piece) => [num(byKey('t_equip').get(piece.iequipmentid)?.pos), piece])),
    mesotericagrid: Object.fromEntries(books.map(([grid, id]) => [grid, login.mesotericadb[id]])),
  };
}

/** Whoever has set up no team of a kind stands there with the one of the campaign. */
function shownOf(player: Player, type: number): Shown {
  const { login } = player;
  const places = [type, LINEUP_GENERAL_TEAM_PVE].map((kind) => Object.entries(login.mtypegeneralteam[kind]?.mgeneralteam ?? {}));
  const team = places.find((known) => known.length) ?? [];
  const present = team.filter(([, { iid }]) => login.mallgeneral[iid]);
  return Object.fromEntries(present.map(([place, { iid }]) => [place, dressed(player, login.mallgeneral[iid])]));
}

const shownOfNeighbour = (person: Neighbour): Shown =>
  Object.fromEntries(
    teamOfNeighbour(person).fighters.map(({ general, level, quality, attributes, score }, i) => {
      const record = newGeneral(general, i + 1, randomFrom(seedOf(person.uin, general)), quality)!;
      Object.assign(record, { shlvl: level, stpkattr: attributes, iscore: score });
      return [i + 1, { stgeneraldb: record }];
    }),
  );

commands({
  CMD_GET_LINEUP_TEAM({ gateway }, { itype, ipkzoneid, spkuin }) {
    const person = findNeighbour(gateway, ipkzoneid, spkuin);
    const mgeneralteam = person
      ? shownOfNeighbour(person)
      : shownOf(gateway.player(ipkzoneid, spkuin) ?? fail('RET_INVALIDPARAM'), itype);
    return { stlineupteaminfo: { mgeneralteam, sthotdatainfo: cardByKey(gateway, `${ipkzoneid}_${spkuin}`) } };
  },
});
