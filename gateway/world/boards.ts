import {
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_HEAD_PIC,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  type MessageInitShape,
  type TGetScoreRankParamOutSchema,
  type TScoreRankPlayerSchema,
} from '../../src/proto';
import type { Gateway } from '../gateway';
import type { Player } from '../player/player';
import { num } from '../store/tables';
import { type League, roomOf } from './leagues';
import { cardByKey } from './people';
import type { Entry } from './standings';

/** Somebody, a league or a zone on a ranking. */
export interface Place {
  readonly key: string;
  readonly score: number;
  /** The row as it travels. */
  write(): MessageInitShape<typeof TScoreRankPlayerSchema>;
}

/** What a ranking does in its own way. */
interface Board {
  /** Who is on it, the first one first; `id` says of which boss or group. */
  places?(player: Player, id: number): Place[];
  /** Key of the entry that is the player's own: himself, his league, his zone. */
  mine?(player: Player): string;
  /** What is told of the player beside place and score. */
  about?(player: Player, own: Place | undefined, place: number): MessageInitShape<typeof TGetScoreRankParamOutSchema>;
}

const boards = new Map<number, Board>();

/** Registers how a ranking differs from the list of everybody in a zone by some score. */
export const board = (type: number, own: Board): void => void boards.set(type, own);
export const boardOf = (type: number): Board => boards.get(type) ?? {};

export const placeOf = ({ zone, uin, score, vattr, tell }: Entry): Place => ({
  key: `${zone}_${uin}`,
  score,
  write() {
    const { nick, level, power, face, frame, general, beauty, rank } = tell();
    return {
      ...{ izoneid: zone, suid: uin, snick: nick, shlvl: level, ivisualid: face, iheadframe: frame, iplayerclass: rank },
      ...{ ipkscore: power, icavespringscore: power, igeneralvisualid: general, ibeautyvisualid: beauty },
      ...{ ibeautytotalattr: score, ibeautynums: score, vattr: [...(vattr ?? [])] },
      ...{ ibeautywitty: score, ibeautygentle: score, ibeautybold: score, ibeautycharm: score },
    };
  },
});

/** Rankings write a letter before a league's number. */
const idOf = ({ data }: League): string => `L${data.ileagueid}`;

export const keyOfOwnLeague = ({ profile }: Player): string => {
  const league = profile.stleagueselfdatadb?.stleaguedata;
  return `${league?.izoneid}_L${league?.ileagueid}`;
};

export function placeOfLeague(gateway: Gateway, league: League, score: number): Place {
  const { zone, data } = league;
  return {
    key: `${zone}_${idOf(league)}`,
    score,
    write() {
      const chief = cardByKey(gateway, data.sleaguechief)?.mhotdata ?? {};
      return {
        ...{ izoneid: zone, ileaguezoneid: zone, sleagueid: idOf(league), sleaguename: data.sleaguename },
        ...{ icurval: data.vplayers.length, imaxval: roomOf(league), suid: data.sleaguechief.split('_')[1] },
        ...{ snick: chief[HOT_DATA_NICK], shlvl: num(chief[HOT_DATA_LVL]) },
        ...{ ivisualid: num(chief[HOT_DATA_ALL_HEAD_PIC]), iheadframe: num(chief[HOT_DATA_HEAD_FRAME]) },
        igeneralvisualid: num(chief[HOT_DATA_HEAD_PIC]),
      };
    },
  };
}
