/*
 * Gathers every letter that other rules can send, and builds the message module from them together
 * with the tables of letter templates, notices and notice lines. The list of gifts is put together
 * once, when the module loads, from the packets and letters that the other parts export; the times
 * are added whenever an edition is made. Each gift points to a template by number and carries its
 * awards as text, which is split into records only at the end.
 */
import { GIFT_TYPE_SENDER, MODULE_MESSAGE } from '../../src/proto';
import { DAY, season } from '../store/clock';
import { lines, list, num, pairs, rows, rowsWith } from '../store/tables';
import { activityLetters } from './activities';
import { battlefieldLetters } from './battlefield';
import { championshipPackets } from './championships';
import { chargeLetters } from './charges';
import { huntLetter, seasonal } from './contests';
import { ladderPackets } from './ladder';
import { FORGOTTEN_BOX, warPackets } from './leaguewar';
import { nightPeakGift, nightPeakPackets } from './nightpeak';
import { keyed, part } from './part';
import { tournamentLetters } from './tournament';
import { forgottenLetter, reachPackets, worldBossLetters } from './worldboss';
import { everywhere } from './zones';

/** What a packet holds, for letters that hand it over unpacked. */
const contentsOf = (packet: number): string =>
  rowsWith('t_item_packet', 'packet_id', packet)
    .map((row) => `${row.item_id}:${row.item_num}`)
    .join('|');

/** What places at the debate are worth, each day and once. */
const debatePackets = new Set(
  ['t_sectrank_day_award', 't_sectrank_history_award'].flatMap((table) => rows(table).map((row) => num(row.pkt_id))),
);

/**
 * One letter before it is turned into a record. The fixed ones are written out below, the rest are
 * derived from packets, and all of them pass through the same mapping in `make`.
 */
interface Gift {
  /**
   * Must be unique in the whole list, because `keyed` lets a later gift silently replace an
   * earlier one. Many letters simply use the number of their packet, so a packet sent by two rules
   * needs shifted numbers: 1220 goes out as 49_220 for the hunt and as 51_220 for the night peak.
   */
  readonly id: number;
  /**
   * The `itemplateid` of a row in `t_title_template`, which supplies the text and the sender;
   * several gifts may share one.
   */
  readonly template: number;
  readonly title: string;
  /**
   * Pairs of item and count, joined by bars: '32:1|1:2000' becomes one of item 32 and 2000 of item
   * 1. A packet can be given closed, as '1411:1', or unpacked by `contentsOf`, which lists its
   * items instead.
   */
  readonly awards: string;
  /** Comes from a person. */
  readonly signed?: boolean;
  /** Never expires. */
  readonly lasts?: boolean;
}
/** Gifts that arrive by mail, by the number under which other rules send them: letter and contents. */
const gifts: readonly Gift[] = [
  { id: 1, template: 1, title: '入城礼包', awards: '1001:1' },
  { id: 2, template: 2, title: '房东', awards: '32:1|1:2000', signed: true },
  { id: 3, template: 26, title: '熊小满', awards: '35:2', signed: true },
  { id: 4, template: 27, title: '阿盏', awards: '16:600|4:3', signed: true },
  { id: 101, template: 48, title: '纸鸢宝箱·一', awards: '60:40|1:5000' },
  { id: 102, template: 48, title: '纸鸢宝箱·二', awards: '60:80|16:800' },
  { id: 103, template: 48, title: '纸鸢宝箱·三', awards: '60:120|9:20' },
  { id: 104, template: 48, title: '纸鸢宝箱·四', awards: '60:200|9:40' },
  { id: 105, template: 48, title: '纸鸢宝箱·五', awards: '60:300|36:1' },
  { id: 106, template: 49, title: '落地的鸢羽', awards: '60:50' },
  ...tournamentLetters,
  ...chargeLetters,
  ...activityLetters,
  ...seasonal.map(([, id]) => ({ id: huntLetter(id), template: 13, title: '追影榜赛季奖励', awards: `${id}:1` })),
  ...[1401, 1402, 1403, 1404, 1405].map((id) => ({ id, template: 9, title: '灯冢谢礼', awards: `${id}:1` })),
  ...warPackets.map((id) => ({ id, template: 10, title: '联盟战奖励', awards: `${id}:1` })),
  { id: FORGOTTEN_BOX, template: 21, title: '战果宝箱', awards: `${FORGOTTEN_BOX}:1` },
  ...[...battlefieldLetters, ...worldBossLetters].flatMap(({ packets, ...letter }) =>
    packets.map((id) => ({ id, ...letter, awards: contentsOf(id) })),
  ),
  ...championshipPackets.map((id) => ({ id, template: 6, title: '七国会演赛季奖励', awards: `${id}:1` })),
  ...reachPackets.map((id) => ({ id: forgottenLetter(id), template: 25, title: '巨影伤害奖励', awards: contentsOf(id) })),
  ...ladderPackets.map((id) => ({ id, template: 7, title: '云梯榜每周奖励', awards: `${id}:1` })),
  ...[...debatePackets].map((id) => ({ id, template: 12, title: '论灯台每日奖励', awards: `${id}:1` })),
  ...nightPeakPackets.map((id) => ({ id: nightPeakGift(id), template: 5, title: '夜幕之巅赛季奖励', awards: `${id}:1` })),
];

/** Letters, announcements and notices. */
export default part(MODULE_MESSAGE, (now) => {
  // Expiry and notice times hang on the bounds of the season and not on `now` itself. Module
  // versions are reckoned from the content, so a time taken straight from `now` would give clients
  // a new version with each edition. Gifts run 30 days past the end, so even one sent on the last
  // day can still be fetched for a while.
  const month = season(now, 30);
  return {
    mtitletemplate: keyed(
      rows('t_title_template').map((row) => ({
        itemplateid: num(row.itemplateid),
        nmsgtype: num(row.nmsgtype),
        nmsgsubtype: 0,
        smsgtitle: row.smsgtitle,
        smsgcont: lines(row.smsgcont),
        smsgsender: row.smsgsender,
      })),
      (template) => template.itemplateid,
    ),
    mgiftmsginfo: keyed(
      gifts.map(({ id, template, title, awards, signed, lasts }) => ({
        igiftid: id,
        itemplateid: template,
        stitle: title,
        igifttype: signed ? GIFT_TYPE_SENDER : 0,
        iovertime: lasts ? 0 : month.end + 30 * DAY,
        vaward: pairs(awards).map(([iid, ivalue]) => ({ iid, ivalue, icalcrate: 10_000 })),
        mzoneid: everywhere,
      })),
      (gift) => gift.igiftid,
    ),
    mscrollmsgcf: keyed(
      rows('t_notice').map((row) => ({
        iscrollid: num(row.iscrollid),
        ishowtype: num(row.ishowtype),
        iflag: num(row.iflag),
        stitle: row.stitle,
        sbanner: row.sbanner,
        sheadline: row.sheadline,
        ssubtitle: row.ssubtitle,
        vextraid: list(row.vextraid),
        ibegintime: month.begin,
        iendtime: month.end,
        inewlabelbegintime: month.begin,
        inewlabelendtime: month.begin + 7 * DAY,
        isortright: num(row.isortright),
      })),
      (notice) => notice.iscrollid,
    ),
    mscrollsubmsgcf: keyed(
      rows('t_notice_line').map((row) => ({
        imsgid: num(row.imsgid),
        scontent: row.scontent,
        itype: num(row.itype),
        sscene: row.sscene,
      })),
      (line) => line.imsgid,
    ),
  };
});
