/*
 * Stamps the player's record with the current tournament's number every morning, and answers the
 * request for results with a winner who follows from that number alone, so that everything but his
 * neighbours' own state stays fixed for the week.
 */
import { create, TAllPkTournamentWinnerDbSchema, TPkTournamentPlayerSchema } from '../../src/proto';
import { commands } from '../commands';
import { tournament } from '../conf/contests';
import { everyMorning } from '../daily';
import { neighboursOf } from '../people';

/** So many of the strongest may have won. */
const FAVOURITES = 5;

everyMorning((player) => {
  player.touch('stpktournamentdb').iid = tournament(player.now).iid;
});

commands({
  /** Who won the hand of the bride. */
  CMD_PK_TOURNAMENT_STAKE_INFO(player) {
    const { iid } = tournament(player.now);
    // Number 12 gives 12 % 5 = 2, the third neighbour; at least five must exist.
    const { zone, uin, nick, level, generals } = neighboursOf(player)[iid % FAVOURITES]!;
    const face = { izoneid: zone, suid: uin, snick: nick, shlvl: level, iheadpic: generals[0] };
    const stlastwinner = create(TPkTournamentPlayerSchema, face);
    return { stwinnerdb: create(TAllPkTournamentWinnerDbSchema, { iid, stlastwinner }) };
  },
});
