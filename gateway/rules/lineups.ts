import { LINEUP_GENERAL_TEAM_PVE, type MessageInitShape, type TGeneralDbInfoSchema } from '../../src/proto';
import { teamOfNeighbour } from '../battle/fighter';
import { commands, fail } from '../commands';
import { newGeneral } from '../goods';
import { cardByKey, findNeighbour, type Neighbour } from '../people';
import type { Player } from '../player';
import { randomFrom, seedOf } from '../random';
import { byKey, num } from '../tables';

/** What others may see of somebody's team: each general with all that he wears. */

type Shown = Record<number, MessageInitShape<typeof TGeneralDbInfoSchema>>;

/** Whoever has set up no team of a kind stands there with the one of the campaign. */
function shownOf({ login }: Player, type: number): Shown {
  const places = [type, LINEUP_GENERAL_TEAM_PVE].map((kind) => Object.entries(login.mtypegeneralteam[kind]?.mgeneralteam ?? {}));
  const shown: Shown = {};
  for (const [place, { iid }] of places.find((team) => team.length) ?? []) {
    const stgeneraldb = login.mallgeneral[iid];
    if (!stgeneraldb) continue;
    const worn = Object.values(login.mequipstore).flatMap((store) => Object.values(store.mequipstoredb));
    const pieces = worn.filter(({ igeneralinsid }) => igeneralinsid === iid);
    const books = Object.entries(stgeneraldb.mesoterica).filter(([, id]) => login.mesotericadb[id]);
    shown[Number(place)] = {
      stgeneraldb,
      stbeautydb: login.mbeauty[stgeneraldb.ibeautyid],
      mequipmentgrid: Object.fromEntries(pieces.map((piece) => [num(byKey('t_equip').get(piece.iequipmentid)?.pos), piece])),
      mesotericagrid: Object.fromEntries(books.map(([grid, id]) => [grid, login.mesotericadb[id]!])),
    };
  }
  return shown;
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
