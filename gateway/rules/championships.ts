import { COMMCONF_CHAMPIONSHIPS_OPEN_LVL } from '../../src/proto';
import { DAY, dayOf, SEASONS_BEGAN, season } from '../clock';
import { commands } from '../commands';
import { commonNumber } from '../conf/common';
import { CHAMPIONSHIP_DAYS } from '../conf/contests';
import { zoneIds } from '../conf/zones';
import { type Neighbour, neighbours } from '../people';

/** Neighbours who are old enough to take part, in all zones, after so many days. */
const troupes = (day: number): Neighbour[] =>
  zoneIds.flatMap((zone) => neighbours(zone, day)).filter(({ level }) => level >= commonNumber(COMMCONF_CHAMPIONSHIPS_OPEN_LVL));

commands({
  CMD_CHAMPION_GET_SEASON({ gateway }) {
    const now = gateway.now();
    const { begin, end } = season(now, CHAMPIONSHIP_DAYS);
    const firstDay = gateway.day - dayOf(now) + dayOf(begin);
    const best = troupes(Math.max(0, firstDay)).sort((a, b) => b.power - a.power)[0];
    return {
      iseasonno: Math.floor((begin - SEASONS_BEGAN) / (CHAMPIONSHIP_DAYS * DAY)) + 1,
      istarttime: begin,
      iendtime: end,
      inextstarttime: end + 1,
      slasttop: best?.nick,
      igamers: troupes(gateway.day).length,
    };
  },
});
