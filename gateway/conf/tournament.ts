import {
  COMMCONF_PK_TOURNAMENT_NORMAL_AWARD_ITEM,
  COMMCONF_PK_TOURNAMENT_ROB_INTERVAL,
  MODULE_PVP,
  SCORE_RANK_BRIDE_PRICE,
  SCORE_RANK_PK_TOURNAMENT,
} from '../../src/proto';
import { DAY, HOUR, season } from '../store/clock';
import { list, rowsWith } from '../store/tables';
import { commonText } from './common';
import { part } from './part';
import { everywhere } from './zones';

/** The tournament for the hand of a beauty: its week, and what each place and score in it is worth. */

const BRIDE = 30_011;

/** Places and their packets, which letters of the same number hand over unpacked. */
type Bands = readonly (readonly [first: number, last: number, packet: number])[];

const ofGifts: Bands = [
  [1, 1, 1451],
  [2, 3, 1452],
  [4, 10, 1453],
  [11, 50, 1454],
  [51, 100, 1455],
];
const ofKnockout: Bands = [
  [1, 1, 1441],
  [2, 2, 1442],
  [3, 4, 1443],
  [5, 8, 1444],
  [9, 16, 1445],
  [17, 32, 1446],
];
/** The melee pays in each of its four groups. */
const ofMelee: Bands = [
  [1, 1, 1461],
  [2, 3, 1462],
  [4, 8, 1463],
  [9, 20, 1464],
];

const rowsOf = (bands: Bands) =>
  bands.map(([irankstart, irankend, packet]) => ({ irankstart, irankend, ipktid: packet, imsggiftid: packet }));
const letterFor = (bands: Bands) => (place: number) => bands.find(([first, last]) => first <= place && place <= last)?.[2];

export const giftsLetter = letterFor(ofGifts);
export const meleeLetter = letterFor(ofMelee);
export const knockoutLetter = letterFor(ofKnockout);
/** Letters of the tournament that hand over no packet. */
export const OTHER_LETTERS = { guess: 1481, guests: 1482, wedding: 1483 } as const;

/** What a packet holds: a champion who has met the bride before could never open it. */
const contentsOf = (packet: number): string =>
  rowsWith('t_item_packet', 'packet_id', packet)
    .map(({ item_id, item_num }) => `${item_id}:${item_num}`)
    .join('|');

export const tournamentLetters = [
  ...ofGifts.map(([, , id]) => ({ id, template: 13, title: '聘礼榜单', awards: contentsOf(id) })),
  ...ofMelee.map(([, , id]) => ({ id, template: 11, title: '花信招亲奖励', awards: contentsOf(id) })),
  ...ofKnockout.map(([, , id]) => ({ id, template: 43, title: '花信招亲决赛', awards: contentsOf(id) })),
  { id: OTHER_LETTERS.guess, template: 41, title: '竞猜得中', awards: '9:1' },
  { id: OTHER_LETTERS.guests, template: 20, title: '婚礼回礼', awards: '62:1|9:20' },
  { id: OTHER_LETTERS.wedding, template: 42, title: '一壶清茶', awards: commonText(COMMCONF_PK_TOURNAMENT_NORMAL_AWARD_ITEM) },
];

/** The week of a moment, from the first gift to the last red packet; the next one begins at once. */
export function tournament(now: number) {
  const { id, begin, end } = season(now, 7, 3);
  const at = (days: number, hours = 0) => begin + days * DAY + hours * HOUR;
  return {
    iid: id,
    itype: 1,
    ibridebegintime: begin,
    // Who comes late can still bring a gift, without which nobody may fight.
    ibrideendtime: at(4),
    ipkbegintime: at(2),
    ipkendtime: at(4),
    ipublishtime: at(4),
    istakebegintime: at(4, 6),
    ibegin32time: at(4, 16),
    iweddingbegintime: at(5),
    iweddingendtime: at(6),
    iredpagbegintime: at(6),
    iredpagendtime: at(6, 20),
    iendtime: end,
    ishowbeautyid: BRIDE,
    iaddbeautyid: 0,
    mzoneid: everywhere,
    vtpktournamentrankawards: rowsOf(ofGifts),
    vrankawards: rowsOf(ofKnockout),
  };
}
export type Timetable = ReturnType<typeof tournament>;

/** Seconds from the start of a knockout round, and of a turn in it, to the next. */
export function knockoutPace(): readonly [round: number, turn: number] {
  const [round = 0, turn = 0] = list(commonText(COMMCONF_PK_TOURNAMENT_ROB_INTERVAL));
  return [round, turn];
}

/** Thresholds with what they give: a packet, and for gifts a branch that strengthens its bearer in the tournament. */
const bridePrices = [
  [100, 1002, 1471],
  [300, 1003, 1472],
  [600, 1004, 1473],
  [1000, 1005, 1474],
  [1600, 1006, 1475],
  [2500, 1006, 1476],
] as const;
const meleeScores = [
  [10, 1002],
  [30, 1003],
  [60, 1004],
  [100, 1005],
  [150, 1006],
  [220, 1006],
] as const;

const scoreAwards = [
  ...bridePrices.map(([iscore, ipktid, ibuffpktid]) => ({
    ...{ itype: 1, iscore, ipktid, ibuffpktid, iranktype: SCORE_RANK_BRIDE_PRICE },
  })),
  ...meleeScores.map(([iscore, ipktid]) => ({ itype: 1, iscore, ipktid, ibuffpktid: 0, iranktype: SCORE_RANK_PK_TOURNAMENT })),
];

/** The steps of one of the two scores, the lowest first. */
export const stepsOf = (ranking: number) => scoreAwards.filter(({ iranktype }) => iranktype === ranking);

export default part(MODULE_PVP, (now) => {
  const contest = tournament(now);
  return { mpktournamentactivecf: { [contest.iid]: contest }, vpktournamentscoreaward: scoreAwards };
});
