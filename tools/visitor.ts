/*
 * Plays the game for one account through its commands, one `visit` at a time. The first visit of a
 * day does the whole round; later ones collect, recruit, grow and fight. Rewards are taken before
 * the loop of `grow` and `advance`, so that they can strengthen the team before it fights.
 * Commands that should count go through `ask`, which compares the bag before and after and keeps
 * the books in `spent` and `gained`; `try` reduces the answer to yes or no, and `often` repeats
 * until a no. `fights` tallies the results, and `waits` remembers what stopped the road.
 */
import { commonFields } from '../gateway/conf/common';
import { KEEPSAKE } from '../gateway/conf/items';
import type { Client } from '../gateway/doors/client';
import { isFree } from '../gateway/player/duties';
import { nextStage, openPlaces } from '../gateway/player/progress';
import { powerOf } from '../gateway/player/roster';
import { currencyOf } from '../gateway/rules/shops';
import { dayOf } from '../gateway/store/clock';
import { byKey, fields, num, pairs, rows } from '../gateway/store/tables';
import { betterOrder, contender } from '../src/battle/order';
import { HIGHEST_FAVOUR } from '../src/beauties/house/favour';
import * as proto from '../src/proto';
import { PLENTY, runErrands, sellRest } from './errands';
import { type Try, visitFair } from './fair';
import { KEPT, Promotion } from './promotion';
import { Road } from './road';
import { worthOf } from './worth';

const WALLS = [proto.LOTTERY_ADVANCED_WANTED, proto.LOTTERY_FRIENDSHIP_POINT_WANTED, proto.LOTTERY_PRIMARY_WANTED];
const LAMPS = [proto.LOTTERY_WATER_WANTED, proto.LOTTERY_FIRE_WANTED, proto.LOTTERY_WOOD_WANTED];
const TASKS = [
  proto.TASK_TYPE_MAIN,
  proto.TASK_TYPE_DAILY,
  proto.TASK_TYPE_WEEK,
  proto.TASK_TYPE_PVE_PK,
  proto.TASK_TYPE_CONFIDANTE,
  proto.TASK_TYPE_REWARD_SYSTEM,
  proto.TASK_TYPE_GHOST_VALLEY_PK,
  proto.TASK_TYPE_KINGS_PEAK,
  proto.TASK_TYPE_HONOR,
];
const CARNIVAL = [proto.TASK_TYPE_CARNIVAL_WELFARE_DAY_1, proto.TASK_TYPE_CARNIVAL_DAY_1];
const CARNIVAL_DAYS = 14;
/** Targets of the activity hub add this to their kind. */
const TARGETS = 10_000;
const PLACES = 6;
/** Shadows of each kind that he keeps. */
const SOULS = 4;
const THE_END = 'the end';
/** Guides with numbers above this are single steps of a lesson, whose own number is theirs divided by this. */
const A_STEP = 100;
const FREE_DEBATES = 10;
/** Only those right below them may challenge the first. */
const FIRST_DEBATERS = 2;
const CHARM_PACK = 1102;
const DISMISSED_AT_ONCE = 10;
/** How often he tries a level in one visit; from the second time on in a better order. */
const TRIES = 3;
/** How strong a foe may look to somebody who means to win. */
const CAUTION = 0.93;
const LOOKS = 3;
/** For each kind of leather, the sale in which it can be bought for coins. */
const LEATHER: Readonly<Record<number, number>> = { 4101: 1607, 4102: 1608, 4103: 1609, 4104: 1610, 4105: 1611 };
const [GOLD_PIECE, GOLD_PIECES] = [2009, 1612];
const WICK = 170;
/** Books that one level of the array takes. */
const A_LEVEL = 300_000;
/**
 * The same team, places and formation go to each of these when `grow` finds the main line-up out
 * of date.
 */
const LINE_UPS = [
  proto.LINEUP_GENERAL_TEAM_PVE,
  proto.LINEUP_GENERAL_TEAM_GHOST_VALLEY,
  proto.LINEUP_GENERAL_TEAM_FAIRYLAND,
  proto.LINEUP_GENERAL_TEAM_PRISON,
  proto.LINEUP_GENERAL_TEAM_SECT,
  proto.LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  proto.LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_ATTACK,
  proto.LINEUP_GENERAL_TEAM_CHAMPIONSHIPS_DEFEND,
  proto.LINEUP_GENERAL_CROSS_LADDER_DEFEND,
];

/** Things of which `balance` reports how much the player has. */
export const STOCKS = { 铜钱: 1, 操练簿: 16, 寒铁: 27, 刺光针: 17, 玉贝: 9, 金榜: 36, 旧榜: 35 } as const;

/**
 * Ids above this are costumes. Divided by 1000 and rounded down, such an id gives the general it
 * belongs to: 21,234,005 would be for general 21,234.
 */
const FIRST_COSTUME = 20_000_000;

type Report = Pick<proto.TPKReport, 'shpkret'>;
/** Somebody who can be challenged, with what the game says of his strength. */
interface Rival {
  readonly power: number;
  /**
   * Nothing is sent until this is called. No report means that no fight came about, and
   * `challenge` then stops.
   */
  readonly fight: () => Report | undefined;
}
const strengthOf = (card: proto.THotDataInfo | undefined): number => Number(card?.mhotdata[proto.HOT_DATA_FIGHT_SCORE]);

/** Plays as somebody sensible would who doesn't pay: takes what there is, strengthens his best, and fights on. */
export class Visitor {
  /** What keeps him from the next level. */
  waits = '';
  /** Fights against others, by where they were. */
  readonly fights = new Map<string, { won: number; lost: number }>();
  /** What he has spent of each thing since somebody last asked, and which commands have brought it. */
  readonly spent = new Map<number, number>();
  readonly gained = new Map<number, Map<string, number>>();
  readonly road: Road;
  private day = 0;

  constructor(readonly game: Client) {
    this.road = new Road(() => this.player.now);
  }

  get player() {
    return this.game.player;
  }
  /**
   * A fresh map of counts by id. `ask` needs such a copy, because the bag itself may have changed
   * by the time it compares.
   */
  private stock(): Map<number, number> {
    const things = Object.values(this.player.login.mitemcategory).flatMap(({ mitem }) => Object.values(mitem));
    return new Map(things.map(({ iitemid, iitemcount }) => [iitemid, iitemcount]));
  }
  /**
   * Sends a command and books the net change of each thing in the bag. If a count goes from 50 to
   * 20, `spent` grows by 30; if another goes from 3 to 5, `gained` grows by 2 under the command's
   * name. What this class sends directly through `game.send` stays out of these books. It is an
   * arrow function, as is `try`, so that `try` can be handed to the errands and the fair without
   * losing `this`.
   */
  private readonly ask: Client['send'] = (name, request) => {
    const before = this.stock();
    const answer = this.game.send(name, request);
    for (const [id, count] of this.stock()) {
      const more = count - (before.get(id) ?? 0);
      if (more < 0) this.spent.set(id, (this.spent.get(id) ?? 0) - more);
      if (more <= 0) continue;
      const sources = this.gained.get(id) ?? new Map<string, number>();
      this.gained.set(id, sources.set(name, (sources.get(name) ?? 0) + more));
    }
    return answer;
  };
  private readonly try: Try = (name, request) => this.ask(name, request).code === proto.RET_OK;
  /** Repeats something until it is refused, but `most` times at most. */
  private often(most: number, act: () => boolean): void {
    // The first false ends the loop, so `act` has to return true only when another turn makes
    // sense. With `most` at 0 it isn't called at all.
    for (let i = 0; i < most && act(); i++);
  }

  visit(): void {
    this.game.do('CMD_ENTER_GAME', { suin: this.game.uin });
    const today = dayOf(this.player.now);
    // The day is kept in memory only, so a new Visitor does the daily round again even if another
    // one did it that day.
    const isFirst = today !== this.day;
    this.day = today;
    this.welcome(isFirst);
    this.learnLessons();
    this.income();
    this.travel(isFirst);
    this.claim();
    this.unwrap();
    if (isFirst) {
      this.settle();
      this.court();
      this.learn();
      runErrands(this.player, this.try, this.team());
    }
    this.recruit();
    // Victories bring means to grow, and growth opens further levels, so the two alternate. A
    // round without a victory ends it, since the next would start from much the same strength.
    for (let i = 0; i < 4; i++) {
      this.grow();
      if (!this.advance()) break;
    }
    // The contests come after the team has grown, so it meets the others with what this visit has
    // added. `sellRest` runs after the shop and the fair, when they have had their pick.
    if (isFirst) {
      this.climb();
      this.debate();
      this.contend();
      this.shop();
      visitFair(this.player, this.try);
      sellRest(this.player, this.try, this.team());
    }
    this.claim();
    this.income();
  }

  private welcome(isFirst: boolean): void {
    this.try('CMD_HANDLE_GIFT_MSG', { imsgid: 0 });
    if (!isFirst) return;
    const first = this.player.profile.icreateroletime;
    const days = 1 + Math.floor((this.player.now - first) / 86_400);
    // Two ways to number the sign-in day, from the making of the role and by the calendar, both
    // from 1 to 30. On the 31st day of the role the first gives 1 again. The set keeps equal
    // numbers from being sent twice.
    for (const idayidx of new Set([((days - 1) % 30) + 1, (dayOf(this.player.now) % 30) + 1]))
      this.try('CMD_GET_DAY_SIGN_ACTIVE_AWARD', { idayidx });
    this.often(7, () => this.try('CMD_GET_SEVEN_DAY_LOGIN_ACTIVE_AWARD', { idayidx: ((days - 1) % 7) + 1 }));
    this.try('CMD_GET_DAILY_GIFT_AWARD', {});
    for (const itype of [proto.ITEMID_MONTH_CARD, proto.ITEMID_SUPREME_CARD])
      if (this.player.login.stvipcarddb?.iallgetnums) this.try('CMD_GET_VIPCARD_AWARD', { itype });
    this.often(3, () => this.try('CMD_DOTMORE_HAND', { ioptype: proto.OP_BUY, iidx: 1 }));
    if (!this.player.profile.stleagueselfdatadb?.stleaguedata?.ileagueid)
      for (const ileagueid of [1, 2, 3, 4, 5, 6])
        if (this.try('CMD_QUICK_ENTER_LEAGUE', { stleaguedata: { izoneid: 1, ileagueid } })) break;
    this.try('CMD_SIGN_LEAGUE', {});
  }

  private income(): void {
    this.try('CMD_SET_PVE_IDLE_MAP', { imapid: this.pastures() });
    this.try('CMD_GET_PVE_IDLE_AWARD', {});
    if ((this.player.profile.stquickkilldb?.ifreetime ?? 0) > 0) this.try('CMD_QUICK_KILL', {});
  }

  /** The newest chapter, and after the last one wherever more of the team's equipment lies. */
  private pastures(): number {
    const { chapter } = nextStage(this.player);
    // `waits` still holds what ended the last `advance`, so the choice of pasture changes only
    // after a run has reached the end of the road.
    if (this.waits !== THE_END) return chapter;
    const worn = new Set(this.player.equipment().flatMap((piece) => (piece.igeneralinsid ? piece.iequipmentid : [])));
    const isMore = ({ award_id }: { readonly award_id?: string }) => worn.has(num(award_id));
    return num(rows('t_pve_idle_drop').findLast(isMore)?.drop_id) || chapter;
  }

  private travel(isFirst: boolean): void {
    this.try('CMD_TRAVEL_GRID', { ionekey: proto.TRAVEL_GRID_ONE_KEY });
    this.try('CMD_TRAVEL_GRID_EVENT', { idisposeidx: 0, idisposetype: proto.TRAVEL_GRID_EVENT_ONE_KEY_DISPOSE });
    if (!isFirst) return;
    for (const itype of [1, 2, 3, 4, 5]) {
      this.often(3, () => {
        const trial = this.player.profile.minstancedb[itype];
        if (!trial?.istillfreetimes) return false;
        // If the best level so far is 7, he challenges 8, and when that is refused he sweeps 7.
        // `trial` is read again in each turn, so a level just won and a free turn just used both
        // count.
        const next = trial.imaxlv + 1;
        return (
          this.try('CMD_INSTANCE_CHALLENGE', { itype, ilvl: next }) || this.try('CMD_INSTANCE_SWEEP', { itype, ilvl: next - 1 })
        );
      });
    }
  }

  private claim(): void {
    for (const [type, { mscoreaward }] of Object.entries(this.player.profile.stkpidb?.mstkpiactivedb ?? {}))
      for (const [row, award] of Object.entries(mscoreaward))
        if (!award.igettimes) this.try('CMD_GET_SCORE_AWARD', { itype: TARGETS + Number(type), iscore: Number(row) });
    const days = (this.player.now - this.player.profile.icreateroletime) / 86_400;
    // Two runs of fourteen task types each, one type for each day. They are left out once more
    // than 17 days have passed since the role was made.
    const carnival =
      days > CARNIVAL_DAYS + 3 ? [] : CARNIVAL.flatMap((first) => Array.from({ length: 14 }, (_, day) => first + day));
    for (const itasktype of [...TASKS, ...carnival]) {
      const { code, reply } = this.game.send('CMD_GET_TASK_LIST', { itasktype });
      if (code) continue;
      for (const [id, task] of Object.entries(reply.sttasklist?.mtasklist ?? {}))
        if (task.istatus === proto.TASK_STATUS_COMPLETED) this.try('CMD_GET_TASK_AWARD', { itasktype, itaskid: Number(id) });
      for (const [score, gift] of Object.entries(reply.sttasklist?.sttaskscore?.mscoregift ?? {}))
        if (gift.istatus !== proto.TASK_STATUS_OVER) this.try('CMD_GET_TASK_SCORE_AWARD', { itasktype, iscore: Number(score) });
    }
  }

  /** Opens what lies in the bag, and puts pieces together. */
  private unwrap(): void {
    // At most 20 of a kind are opened in one visit, so 50 equal packs take three. Charm packs are
    // left for `court`, which picks their content.
    for (const { iitemid, iitemcount } of Object.values(this.player.login.mitemcategory[proto.ITEMTYPE_PACKET]?.mitem ?? {}))
      if (iitemcount && iitemid !== CHARM_PACK)
        this.try('CMD_OPEN_GIFT', { igiftid: iitemid, igiftnum: Math.min(20, iitemcount) });
    for (const { iitemid, iitemcount } of Object.values(this.player.login.mitemcategory[proto.ITEMTYPE_EQUIPCHIP]?.mitem ?? {})) {
      // The recipe stands under the piece's id less 20,000, and the second number of its first
      // ingredient is how many pieces it takes. Without a recipe `need` is 0 and the pieces stay
      // in the bag.
      const [[, need = 0] = []] = pairs(byKey('t_item_compose').get(iitemid - 20_000)?.use_goods);
      if (need && iitemcount >= need) this.try('CMD_COMPOSE_ITEM', { isrcid: iitemid, igoalnum: 1 });
    }
  }

  private recruit(): void {
    this.makeRoom();
    // Tens as long as they are accepted, then single draws for what is left: at most 5 × 10 + 5 =
    // 55 for each kind.
    for (const itype of [...WALLS, ...LAMPS]) {
      for (const ilotterynums of [10, 1])
        this.often(5, () => this.try('CMD_LOTTERY', { ioptype: proto.LOTTERY_OP_LOTTERY, itype, ilotterynums }));
    }
  }

  /** If the camp is nearly full, dismisses spare generals; some of each element and quality are kept as material. */
  private makeRoom(): void {
    if (this.player.freeGrids() >= 12) return;
    this.try('CMD_GENERAL_GRID_BUY', { itimes: 1 });
    const team = this.team().map((number) => this.player.login.mallgeneral[number]);
    const kept = new Map<string, number>();
    // The filter counts while it goes: each free general outside the team raises the tally of its
    // element and quality, and the first 3 of a kind stay, or the first 6 from purple up. Of eight
    // purple ones of one element the seventh and eighth can go, unless somebody in the team has
    // the same `iid`. Quality 1 and below goes whatever the tally says.
    const spare = Object.values(this.player.login.mallgeneral).filter((general) => {
      const { iid, shqualitylvl: quality } = general;
      if (team.includes(general) || !isFree(this.player, general)) return false;
      const kind = `${num(byKey('t_general_base').get(iid)?.attr_category)}/${quality}`;
      kept.set(kind, (kept.get(kind) ?? 0) + 1);
      const needed = quality >= proto.GENERAL_PURPLE_LVL ? 6 : 3;
      return quality <= 1 || (kept.get(kind)! > needed && !team.some((one) => one.iid === iid));
    });
    for (let i = 0; i < spare.length; i += DISMISSED_AT_ONCE)
      this.try('CMD_GENERAL_DISMISS', {
        vgeneralinsid: spare.slice(i, i + DISMISSED_AT_ONCE).map(({ igeneralinsid }) => igeneralinsid),
      });
  }

  /** Courts the beauties: with wine, flowers, and gifts for whichever charm is lowest. */
  private court(): void {
    // A function and not a list, so that each loop below starts from the levels that the earlier
    // ones have changed.
    const beauties = () => Object.values(this.player.login.mbeauty);
    for (const { iid: ibeautyid } of beauties()) {
      this.often(2, () => this.try('CMD_DRINK_WITH_BEAUTY', { ibeautyid }));
      this.try('CMD_UPDATE_BEAUTY_FATE_STATUS', { ibeautyid, bpass: true });
    }
    for (const { iid: ibeautyid, shfavorlvl } of beauties()) {
      const iflowernum = Math.min(100, this.player.count(proto.ITEMID_REDFLOWER));
      if (iflowernum && shfavorlvl < HIGHEST_FAVOUR) this.try('CMD_UPGRADE_BEAUTY_FAVOR', { ibeautyid, iflowernum });
      if (!shfavorlvl) this.try('CMD_UPGRADE_BEAUTY_FAVOR_LVL', { ibeautyid });
    }
    const packs = this.player.count(CHARM_PACK);
    if (packs) this.try('CMD_GIFT_MULTISELECT_ONE', { igiftid: CHARM_PACK, iitemid: proto.ITEMID_WITTY, igiftnum: packs });
    for (const shtype of [1, 2, 3, 4]) {
      this.often(20, () => {
        // Sorting again before each gift spreads the gifts: with levels 3 and 5, the one at 3 gets
        // them until she has caught up. Types count from 1 and the list of charms from 0. While
        // nobody is in favour yet, `least` is missing and the loop ends.
        const dear = beauties().filter(({ shfavorlvl }) => shfavorlvl > 0);
        const [least] = dear.toSorted((a, b) => a.vglamourdb[shtype - 1].shlvl - b.vglamourdb[shtype - 1].shlvl);
        return Boolean(least) && this.try('CMD_UPGRADE_BEAUTY_GLAMOUR', { ibeautyid: least!.iid, shtype, iitemnum: 5 });
      });
    }
  }

  /** The floating isles: takes what there is, drives the raiders off, and lets a house grow. */
  private settle(): void {
    const { reply } = this.game.send('CMD_GET_INFO_FAIRYLAND', {});
    const isles = reply?.stfairylanddb;
    if (!isles) return;
    this.try('CMD_HARVEST_FAIRYLAND', { ibuildingpos: proto.FAIRYLAND_BUILDING_POS_9999 });
    const chests = Object.entries(isles.stfairylandbossdb!.mbossinfo).filter(
      ([, { ibosstype }]) => ibosstype === proto.FAIRYLAND_MONSTER_TYPE_TREASURE_BOX,
    );
    const fight = (ipkoptype: number, iidx = 0) => this.try('CMD_PK_BOSS_FAIRYLAND', { iidx, ipkoptype, ipknums: 1 });
    for (const [berth] of chests) fight(proto.FAIRYLAND_MONSTER_PK_TYPE_GET_BOX, Number(berth));
    fight(proto.FAIRYLAND_MONSTER_PK_TYPE_ONE_KEY_MOP_UP);
    this.often(5, () => fight(proto.FAIRYLAND_MONSTER_PK_TYPE_MOP_UP));
    const build = (ibuildingop: number, ibuildingpos: number, ibuildingtype = 0) =>
      this.try('CMD_OP_FAIRYLAND', { ibuildingop, ibuildingpos, ibuildingtype });
    // A house that stands is upgraded. On a free place he tries the kinds in this order, and
    // `some` stops at the first that the game lets him build. The states are those of the reply at
    // the start.
    for (const { ibuildingpos: place, istatus } of Object.values(isles.mbuildings)) {
      if (istatus === proto.FAIRYLAND_BUILDING_STATUS_ALREADY) build(proto.FAIRYLAND_BUILDING_UPGRADE, place);
      else if (istatus === proto.FAIRYLAND_BUILDING_STATUS_CAN)
        [2, 3, 4, 5, 6, 7, 8].some((kind) => build(proto.FAIRYLAND_BUILDING_MAKE, place, kind));
    }
  }

  /** Argues with the next one above as long as it is free, and takes what his places have earned. */
  private debate(): void {
    type View = Pick<proto.TGetRankPkViewParamOut, 'icurrankid' | 'vhotdata'> & { stpkreport?: Report };
    // Each fight answers with a new view, which replaces `reply`, so his own rank and the
    // opponents are current in the next round. The loop relies on `iplaytimes` in the profile to
    // count the fights; a refusal ends it as well.
    let { code, reply }: { code: number; reply: View } = this.game.send('CMD_GET_RANKPK_VIEW', {});
    if (code) return;
    const rankOf = ({ mhotdata }: proto.THotDataInfo) => Number(mhotdata[proto.HOT_DATA_SECT_RANK]);
    while (!code && (this.player.profile.strankpkdb?.iplaytimes ?? 0) < FREE_DEBATES) {
      const { icurrankid: own, vhotdata } = reply;
      // As far up as he may hope for. A defeat costs nothing, so he meets his equals as well, and somebody weaker last.
      const weak = vhotdata
        .filter((who) => rankOf(who) !== own && (rankOf(who) > FIRST_DEBATERS || own <= FIRST_DEBATERS + 10))
        .toSorted((a, b) => strengthOf(a) - strengthOf(b) || rankOf(a) - rankOf(b));
      const power = powerOf(this.player);
      // Smaller rank numbers are better. At power 1000 and rank 30, foes with 920 at rank 20 and
      // 980 at rank 15 are both above him, but just the first is within 930, so rank 20 is
      // challenged. Without such a hope he takes the weakest above, and without that the weakest
      // of all.
      const above = weak.filter((who) => rankOf(who) < own && strengthOf(who) <= power);
      const hopes = above.filter((who) => strengthOf(who) <= CAUTION * power).sort((a, b) => rankOf(a) - rankOf(b));
      ({ code, reply } = this.game.send('CMD_PK_SECT', { ipkrankid: rankOf(hopes[0] ?? above[0] ?? weak[0]) }));
      if (!code) this.note('论灯', reply.stpkreport);
    }
    this.try('CMD_GET_SECT_RANK_CD_AWARD', {});
    for (let iawardid = 1; iawardid <= 10; iawardid++) {
      this.try('CMD_GET_SECT_RANK_DAY_AWARD', { iawardid });
      this.try('CMD_GET_SECT_RANK_HISTORY_AWARD', { iawardid });
    }
  }

  // ---- others

  private note(where: string, report: Report | undefined): void {
    // Refused fights bring no report and aren't counted. Any other result than a win is booked as
    // lost.
    if (!report) return;
    const tally = this.fights.get(where) ?? { won: 0, lost: 0 };
    tally[report.shpkret === proto.PK_RET_WIN ? 'won' : 'lost']++;
    this.fights.set(where, tally);
  }
  /** Challenges whoever is worth it: the strongest who looks a little weaker than he is himself, or else the weakest. */
  private challenge(where: string, times: number, offers: () => readonly Rival[]): void {
    this.often(times, () => {
      const own = powerOf(this.player);
      // At a power of 1000 the limit is 930. Offers of 950 and 990 make him look again; from 900,
      // 925 and 960 he takes 925. After the third look he makes do with the weakest of the last
      // offer, and if that is empty there is no fight and the loop ends.
      let sorted: readonly Rival[] = [];
      // Where others can be had for the asking, he asks.
      for (let look = 0; look < LOOKS && (sorted[0]?.power ?? Number.POSITIVE_INFINITY) > CAUTION * own; look++)
        sorted = offers().toSorted((a, b) => a.power - b.power);
      const report = (sorted.findLast(({ power }) => power <= CAUTION * own) ?? sorted[0])?.fight();
      this.note(where, report);
      return Boolean(report);
    });
  }
  private contend(): void {
    // Each place turns its offers into rivals and leaves the choice to `challenge`. Looking goes
    // through `game.send` and fighting through `ask`, so the books show what the fights themselves
    // cost and bring.
    const { game } = this;
    const ipktype = proto.CAVE_SPRING_NO_SKIP_PK;
    const of = ({ izoneid, suin }: { izoneid: number; suin: string }) => ({ ipkzoneid: izoneid, spkuin: suin });
    this.challenge('路上', 5, () =>
      Object.values(game.send('CMD_PVE_RAND_PLAYER', {}).reply?.stpveranddb?.mpverandplayer ?? {}).map(({ sthotdatainfo }) => ({
        power: strengthOf(sthotdatainfo),
        fight: () => this.ask('CMD_PVE_PK_PLAYER', { ipktype: proto.PVE_PK_PLAYER, ...of(sthotdatainfo!) }).reply?.stpkreport,
      })),
    );
    if (this.try('CMD_CAVE_SPRING_SIGN_UP', {}))
      this.challenge('暗夜', 5 + this.player.count(proto.ITEMID_CAVE_SPRING_PK), () =>
        (game.send('CMD_CAVE_SPRING_REFRESH', {}).reply?.stcavespringdb?.vplayer ?? []).map((who) => ({
          power: who.ipkscore,
          fight: () => {
            // Free fights and tokens may run out before the number of turns does; returning no
            // report then ends the challenge.
            if (!this.player.profile.stcavespringdb?.ifreepknums && !this.player.count(proto.ITEMID_CAVE_SPRING_PK))
              return undefined;
            const { reply } = this.ask('CMD_CAVE_SPRING_PK', { ipktype, ...of(who) });
            this.try('CMD_CAVE_SPRING_PK_RAND_AWARD_SELECT', { iidx: 0 });
            return reply?.stpkinfo?.stpkreport;
          },
        })),
      );
    if (!game.send('CMD_CHAMPIONSHIPS_INFO', {}).code)
      this.challenge('会演', 5 + this.player.count(proto.ITEMID_CHAMPIONSHIPS_PK), () =>
        (game.send('CMD_CHAMPIONSHIPS_REFRESH', {}).reply?.vstmatchinfo ?? []).map(({ stpashotdatainfo: who }) => ({
          power: strengthOf(who),
          fight: () => this.ask('CMD_CHAMPIONSHIPS_PK', { ipktype, ...of(who!) }).reply?.stpkinfo?.stpkreport,
        })),
      );
    if (!game.send('CMD_CROSS_LADDER_INFO', {}).code)
      this.challenge('云梯', 5, () => {
        const { vstmatchinfo = [], stcrossladderroledb: role } = game.send('CMD_CROSS_LADDER_INFO', {}).reply ?? {};
        const rankOf = (who: proto.THotDataInfo) => Number(who.mhotdata[proto.HOT_DATA_CROSS_LADDER_RANK]);
        const others = vstmatchinfo.filter((who) => rankOf(who) !== role?.irankidx);
        // A victory over somebody further down brings nobody up.
        const above = others.filter((who) => rankOf(who) < (role?.irankidx || Number.POSITIVE_INFINITY));
        // Without a rank of his own, everybody counts as above him. At rank 40, somebody beatable
        // at 38 keeps the one at 45 out of the choice; if nobody above is within his strength, all
        // the others are offered.
        const able = above.filter((who) => strengthOf(who) <= powerOf(this.player));
        return (able.length ? able : others).map((who) => ({
          power: strengthOf(who),
          fight: () =>
            this.ask('CMD_CROSS_LADDER_PK', { ipktype, ...of(who), imyrankidx: role?.irankidx ?? 0, ipkrankidx: rankOf(who) })
              .reply?.stpkinfo?.stpkreport,
        }));
      });
    this.peak();
    this.tower();
  }
  /** The night peak is for one alone. */
  private peak(): void {
    const [igeneralinsid] = this.team();
    if (!igeneralinsid || !this.try('CMD_NIGHT_PEAK_SEL_GENERAL', { igeneralinsid })) return;
    this.often(10, () => {
      const role = this.game.send('CMD_NIGHT_PEAK_GET_ROLE_INFO', {}).reply?.stroleinfo;
      // The first opponent not beaten yet. A defeat also returns true below, so he meets the same
      // one again, with ten fights at most in all.
      const at = role?.vmatchinfo.findIndex((_, i) => !role.vmatchwinstatus[i]) ?? -1;
      if (!role || at < 0) return false;
      const [zone, spasuin] = role.vmatchinfo[at].split('_');
      const { code, reply } = this.ask('CMD_NIGHT_PEAK_PK', { ipaszoneid: Number(zone), spasuin });
      if (!code) this.note('夜幕', reply.streport?.stpkreport);
      return !code;
    });
    for (const iclass of [1, 2, 3]) this.try('CMD_NIGHT_PEAK_GET_DAY_AWARD', { iclass });
  }
  private tower(): void {
    // Asked again for each fight, because a victory moves the floor. With 0, or no answer, `tower`
    // ends at once.
    const floor = () => this.game.send('CMD_PRISON_GET', {}).reply?.stprisonroleinfo?.imaxlvl ?? 0;
    const first = floor();
    if (!first) return;
    this.often(30, () => {
      const { code, reply } = this.ask('CMD_PRISON_PK', { imaplvl: floor() });
      if (!code) this.note('锁影塔', reply.stpkreport);
      return !code && reply.stpkreport?.shpkret === proto.PK_RET_WIN;
    });
    // Highest kinds and places first: keys that are whole numbers come in rising order, and both
    // lists are reversed.
    const boxes = Object.entries(this.game.send('CMD_PRISON_GET', {}).reply?.stprisonroleinfo?.mboxlist ?? {}).reverse();
    for (const [itype, { vbox }] of boxes)
      for (const [iidx, { iopentype }] of [...vbox.entries()].reverse())
        if (iopentype === proto.PRISON_BOX_COIN) this.try('CMD_PRISON_OPEN_BOX', { itype: Number(itype), iidx });
    this.often(3, () => this.try('CMD_PRISON_ALTAR', { itype: proto.PRISON_ALTAR_BLESSING, igeneralinsid: 0 }));
  }

  // ---- growing stronger

  /** The generals worth growing: the best of their kind, and whoever has come far. */
  private team(): number[] {
    const best = new Map<number, number>();
    const { mallgeneral } = this.player.login;
    // One step of quality weighs as much as 100,000 points of score. Quality 5 with 10,000 gives
    // 5100 and beats quality 4 with 90,000, which gives 4900, but not quality 4 with 150,000,
    // which gives 5500.
    const worth = (number: number) => {
      const general = mallgeneral[number];
      return num(byKey('t_general_base').get(general.iid)?.quality) * 1000 + general.iscore / 100;
    };
    for (const number of Object.keys(mallgeneral).map(Number)) {
      const { iid } = mallgeneral[number];
      if (!best.has(iid) || worth(number) > worth(best.get(iid)!)) best.set(iid, number);
    }
    // Best first, and others rely on that order: `pair` gives the first one the most charming
    // beauty, and `peak` sends the first one alone.
    return [...best.values()].sort((a, b) => worth(b) - worth(a)).slice(0, Math.min(PLACES, openPlaces(this.player)));
  }
  private grow(): void {
    const team = this.team();
    const mindexidlist = Object.fromEntries(team.map((number, i) => [i + 1, number]));
    const iauraid = this.formation();
    const own = this.player.login.mtypegeneralteam[proto.LINEUP_GENERAL_TEAM_PVE];
    const standing = Object.values(own?.mgeneralteam ?? {});
    // The order of the places isn't compared, so what `reorder` has found after a defeat stays
    // until the members or the formation change.
    if (own?.iauraid !== iauraid || standing.length !== team.length || standing.some(({ iid }) => !team.includes(iid)))
      for (const itype of LINE_UPS) this.try('CMD_LINEUP_GENERAL_TEAM', { itype, mindexidlist, iauraid });
    this.dress(team);
    this.pair(team);
    const promotion = new Promotion(this.player, this.try, team);
    // The lowest level goes first, and the team is sorted again after each step, so it rises
    // evenly. Where a level is refused, a higher class is tried for the same general before the
    // next one has a turn. A round in which nobody gets anywhere ends it.
    this.often(200, () => {
      const { mallgeneral } = this.player.login;
      return team
        .toSorted((a, b) => mallgeneral[a].shlvl - mallgeneral[b].shlvl)
        .some(
          (igeneralinsid) => this.try('CMD_UPGRADE_GENERAL_LVL', { igeneralinsid }) || promotion.raise(igeneralinsid, 'class'),
        );
    });
    for (const number of team) promotion.raise(number, 'quality');
    const ipos = proto.EQUIPPOSTYPE_ONE_KEY_UP_LVL;
    for (const iuniqid of team) this.try('CMD_UP_LVL_EQUIPMENT', { ipos, iuniqid });
    for (const number of team) this.often(10, () => this.awaken(number));
  }
  /** Learns formations from their books, and one of them well. */
  private formation(): number {
    for (let id = 1; id <= 12; id++) {
      const [book, page] = [3000 + id, 3100 + id];
      const isKnown = Boolean(this.player.login.mauradb[id]);
      const pages = this.player.count(page);
      // Twenty pages make a book, and the book teaches the formation. `isKnown` dates from before
      // that, so the pages of a formation just learnt are used from the next call on.
      if (!isKnown && pages >= 20) this.try('CMD_COMPOSE_ITEM', { isrcid: page, igoalnum: 1 });
      if (!isKnown && this.player.count(book)) this.try('CMD_USE_ITEM', { iitemid: book, inums: 1 });
      // Keys that are whole numbers come in rising order, so this is the lowest formation he
      // knows. The pages of the other known ones go into it too.
      const [own] = Object.keys(this.player.login.mauradb).map(Number);
      if (own && isKnown && pages) this.try('CMD_UPGRADE_AURA_LVL', { iauraid: own, vusegoods: [{ iid: page, inums: pages }] });
    }
    return Number(Object.keys(this.player.login.mauradb)[0] ?? 0);
  }
  /** A star takes leather, which is sold for coins. */
  private awaken(igeneralinsid: number): boolean {
    const general = this.player.login.mallgeneral[igeneralinsid];
    const row = rows('t_general_star').find(
      (star) => num(star.general_id) === general.iid && num(star.star_lvl) === general.shstarlvl + 1,
    );
    const costs = fields(row?.cost_item).map(([id, count]) => [num(id), num(count)] as const);
    // Without a row for the next star there are no costs, and the answer is no. Anything short
    // that isn't leather also ends it here, before coins are spent on leather in vain.
    if (!costs.length || costs.some(([id, count]) => !LEATHER[id] && this.player.count(id) < count)) return false;
    for (const [id, count] of costs)
      if (this.player.count(id) < count) this.try('CMD_BUY_SALE_ITEM', { isaleid: LEATHER[id], ibuynum: 1, ipricetype: 6 });
    return this.try('CMD_UPGRADE_GENERAL_STAR', { igeneralinsid });
  }
  /** The most charming go with the best. */
  private pair(team: readonly number[]): void {
    const beauties = Object.values(this.player.login.mbeauty)
      .filter(({ shfavorlvl }) => shfavorlvl > 0)
      .sort((a, b) => charmOf(b) - charmOf(a));
    // Both lists run from the best down, so equal positions belong together. If there are fewer
    // beauties than generals, the last generals are left as they are.
    for (const [i, igeneralinsid] of team.entries()) {
      const ibeautyid = beauties[i]?.iid;
      if (ibeautyid && this.player.login.mallgeneral[igeneralinsid].ibeautyid !== ibeautyid)
        this.try('CMD_SET_BEAUTY', { igeneralinsid, ibeautyid });
    }
  }
  /** What the other currencies are good for: his team's keepsakes and costumes first, then whatever he has little of. */
  private shop(): void {
    const { mallgeneral, mgeneralskin } = this.player.login;
    const own = new Set(this.team().map((number) => mallgeneral[number].iid));
    const wares = rows('t_sale_item').filter(
      (row) => num(row.ishoptype) > 1 && num(row.ishoptype) !== proto.SHOP_TYPE_BEAUTY_SKIN,
    );
    const isStock = (id: number) => Object.values<number>(STOCKS).includes(id) && id !== proto.ITEMID_ADVANCED_WANTED;
    const isPlenty = (id: number) => {
      // A thing from STOCKS has no fixed mark: he wants as much of it as he has spent since
      // somebody last asked, so with 300 spent and 200 held he buys. Other things are plenty by
      // count or, for ids below KEEPSAKE, also by worth.
      const count = this.player.count(id);
      if (isStock(id)) return count >= (this.spent.get(id) ?? 0);
      return count >= PLENTY.count || (id < KEEPSAKE && worthOf(id, count) >= PLENTY.worth);
    };
    // How much he wants a thing: 3 comes first, 2 is a costume for one of the team, 1 is any other
    // use, and 0 isn't bought. The order of the checks matters, as the first that fits an id
    // decides.
    const wish = (id: number) => {
      // Shadows can be used up instead of generals when his best ones get their stars.
      if (id >= proto.ITEMID_SOUL_FIRST && id <= proto.ITEMID_SOUL_FOUR) return this.player.count(id) < SOULS ? 3 : 0;
      if (own.has(id - KEEPSAKE)) return this.player.count(id) < KEPT ? 3 : 0;
      if (id > FIRST_COSTUME) return mgeneralskin[id] ? 0 : 1 + Number(own.has(Math.floor(id / 1000)));
      return isPlenty(id) ? 0 : 1;
    };
    /** Where one of his best could have a costume, he saves for it. */
    const saving = new Set(wares.filter(({ iitemid }) => wish(num(iitemid)) === 2).map(({ ipricetype }) => ipricetype));
    // `wish` is asked again inside the loop, because an earlier purchase may have met the need
    // since the sorting.
    for (const row of wares.toSorted((a, b) => wish(num(b.iitemid)) - wish(num(a.iitemid)))) {
      const price = num(row.irawsalemoney);
      // Just wishes of 1 are held back in a currency he saves, so shadows and keepsakes can still
      // use it up.
      if (saving.has(row.ipricetype) && wish(num(row.iitemid)) === 1) continue;
      const held = this.player.count(currencyOf(num(row.ipricetype)));
      // With 730 held and a price of 100 he can pay for 7; a limit of 5 makes it 5, and without a
      // limit he takes up to 20.
      const ibuynum = Math.min(num(row.ilimitbuynum) || 20, Math.floor(held / price));
      // A ware with a limit is bought once in a period, even if that purchase didn't reach the
      // limit.
      const bought = this.player.login.mbuylimitstatusdb[num(row.isaleid)]?.iperiodbuynum ?? 0;
      if (ibuynum > 0 && wish(num(row.iitemid)) && !(num(row.ilimitbuynum) && bought))
        this.try('CMD_BUY_SALE_ITEM', { isaleid: num(row.isaleid), ibuynum, ipricetype: num(row.ipricetype) });
    }
    // Who can't grow for coins any more buys pieces of a letter that calls somebody.
    this.often(20, () => this.try('CMD_BUY_SALE_ITEM', { isaleid: GOLD_PIECES, ibuynum: 1, ipricetype: 6 }));
    this.try('CMD_COMPOSE_ITEM', { isrcid: GOLD_PIECE, igoalnum: 1 });
    // Generals whom he has never met are called at once, the others only when one is needed as material.
    for (const { general_id, chip_need } of rows('t_general_base')) {
      const [igeneralid, need] = [num(general_id), num(chip_need)];
      const isKnown = this.player.login.mcollectgeneral[10 * igeneralid + 1] !== undefined;
      if (!isKnown && need && this.player.count(igeneralid + KEEPSAKE) >= need)
        this.try('CMD_COMPOSE_GENERAL', { igeneralid, icomposenums: 1 });
    }
  }

  /** The best piece for each place that nobody of the team wears; others raise its class and its stars, the rest is sold. */
  private dress(team: readonly number[]): void {
    const quality = ({ iequipmentid }: proto.TEquipmentDb) => num(byKey('t_equip').get(iequipmentid)?.quality);
    const pieces = [...this.player.equipment()].sort((a, b) => quality(b) - quality(a) || b.ilvl - a.ilvl);
    for (const igeneralinsid of team) {
      const { mequipgrid } = this.player.login.mallgeneral[igeneralinsid];
      for (const place of [1, 2, 3, 4, 5, 6]) {
        const worn = pieces.find(({ iuniqid }) => iuniqid === mequipgrid[place]?.iuniqid);
        const best = pieces.find((piece) => {
          const row = byKey('t_equip').get(piece.iequipmentid);
          return num(row?.pos) === place && !team.includes(piece.igeneralinsid) && !num(row?.ban_dress);
        });
        // A higher level at equal quality isn't enough for a change.
        if (best && (!worn || quality(best) > quality(worn)))
          this.try('CMD_SET_EQUIPMENT', { igeneralinsid, vcostuniqid: [{ iuniqid: best.iuniqid }] });
      }
    }
    const spare = this.player.equipment().filter((piece) => !piece.igeneralinsid);
    // Below twenty loose pieces nothing is used up or sold, so they can gather over several
    // visits.
    if (spare.length < 20) return;
    for (const piece of this.player.equipment().filter(({ igeneralinsid }) => igeneralinsid)) {
      const same = spare.filter(({ iequipmentid }) => iequipmentid === piece.iequipmentid);
      if (!same.length) continue;
      const ipos = num(byKey('t_equip').get(piece.iequipmentid)?.pos);
      const vcostuniqid = same.map(({ iuniqid }) => ({ iuniqid }));
      // What was used up has to leave `spare`, or it would be offered again below or sold at the
      // end.
      if (this.try('CMD_UP_CLASS_EQUIPMENT', { ipos, iuniqid: piece.iuniqid, vcostuniqid }))
        for (const used of same) spare.splice(spare.indexOf(used), 1);
    }
    const worn = this.player.equipment().filter(({ igeneralinsid }) => igeneralinsid);
    // Those with the fewest stars come first. The next star is paid with loose pieces that have no
    // stars and the same `pri_profession_type`: up to 3 from star 0, 9 from star 1, 27 from star
    // 2. Fewer are offered too, and the answer decides.
    for (const piece of worn.sort((a, b) => a.istarlvl - b.istarlvl)) {
      const trade = ({ iequipmentid }: proto.TEquipmentDb) => byKey('t_equip').get(iequipmentid)?.pri_profession_type;
      const used = spare.filter((other) => !other.istarlvl && trade(other) === trade(piece)).slice(0, 3 ** (piece.istarlvl + 1));
      const vcostuniqid = used.map(({ iuniqid }) => ({ iuniqid }));
      if (used.length && this.try('CMD_UP_STAR_EQUIPMENT', { iuniqid: piece.iuniqid, vcostuniqid }))
        for (const one of used) spare.splice(spare.indexOf(one), 1);
    }
    for (const { iuniqid } of spare) this.try('CMD_SELL_EQUIPMENT', { iuniqid });
  }

  /** Through the valley until somebody there is stronger, and up the king's peak. */
  private climb(): void {
    const { INSTANCE_GHOST_VALLEY: itype } = proto;
    this.often(100, () => {
      // The report is needed here and not just the code, as an accepted challenge may still be
      // lost. Defeat and refusal both end the climb.
      const ilvl = 1 + (this.player.profile.minstancedb[itype]?.imaxlv ?? 0);
      const { reply } = this.ask('CMD_INSTANCE_CHALLENGE', { itype, ilvl });
      return reply.stpkreport?.shpkret === proto.PK_RET_WIN;
    });
    this.often(10, () => this.try('CMD_KINGS_PEAK_JUE_UPGRADE', {}));
  }

  /** The array, schools, league and the skills of his best. */
  private learn(): void {
    // When only a wick is missing, jade buys one.
    this.often(3, () => {
      // The array goes up until a step is refused. If no wick is left but there are more books
      // than a level takes, one wick is bought and the steps go on; otherwise the outer loop ends.
      this.often(100, () => this.try('CMD_SACRIFICEMATRIX_LV_UP', { iupsublvl: 1 }));
      const isWaiting = !this.player.count(proto.ITEMID_SACRIFICEMATRIX) && this.player.count(STOCKS.操练簿) > A_LEVEL;
      return isWaiting && this.try('CMD_BUY_SALE_ITEM', { isaleid: WICK, ibuynum: 1, ipricetype: proto.SHOP_PRICETYPE_SHELL });
    });
    const gifts = this.player.count(proto.ITEMID_PRESTIGE);
    if (gifts) this.try('CMD_UPGRADE_SECT_PRESTIGE', { isect: 1, iitemnum: gifts });
    for (const iskillid of [11_001, 11_002, 11_003, 11_004, 11_005, 11_006])
      this.often(3, () => this.try('CMD_UP_LEAGUE_SKILL_LV', { iskillid }));
    for (const igeneralinsid of this.team()) {
      const { mskill } = this.player.login.mallgeneral[igeneralinsid];
      for (const { iesotericaid: skillid } of Object.values(mskill))
        this.often(
          20,
          () => this.player.count(proto.ITEMID_GANWUDAN) > 0 && this.try('CMD_UP_LVL_SKILL', { igeneralinsid, skillid }),
        );
    }
  }

  /** Who suits the taste of a level where beauties compete. */
  private charmers(level: number): number[] {
    const row = byKey('t_pve_beauty_lvl').get(level);
    const tastes = [row?.glamour1, row?.glamour2].map((nature) => num(nature) - proto.BEAUTY_NATURE_WITTY);
    // A nature less BEAUTY_NATURE_WITTY is the index of that charm. For two tastes, charms of 120
    // and 80 make 200; an index without an entry adds 0.
    const suits = ({ vglamourdb }: proto.TBeautyDb) => tastes.reduce((sum, taste) => sum + (vglamourdb[taste]?.iglamour ?? 0), 0);
    const beauties = Object.values(this.player.login.mbeauty).sort((a, b) => suits(b) - suits(a));
    return beauties.slice(0, 3).map(({ iid }) => iid);
  }

  /** Fights on until he loses or has to grow; false when nothing was won. */
  private advance(): boolean {
    let won = 0;
    for (;;) {
      const { chapter, level } = nextStage(this.player);
      // Chapter 3, level 7 is 3007 in this table, while the one that `charmers` reads has it under
      // 307.
      const row = byKey('t_pve_lvl', 'map_id', 'lvl_id').get(1000 * chapter + level);
      if (!row) {
        this.waits = THE_END;
        return won > 0;
      }
      if (this.player.level < num(row.open_lv)) {
        this.waits = `${chapter}-${level} from level ${row.open_lv}`;
        this.road.meetGate({ chapter, level });
        return won > 0;
      }
      const vbeauty = this.charmers(100 * chapter + level);
      let waits = '';
      // True asks for another try, so he goes on after a defeat, up to three tries in all, while a
      // victory, a refusal or a missing report ends it. `waits` stays as the last try set it and
      // is empty after a victory, which lets the outer loop move on to the next level.
      this.often(TRIES, () => {
        const { code, reply } = this.ask('CMD_PK_PVE_LVL', { imaptype: proto.PVE_NORMAL, imapid: chapter, ilvl: level, vbeauty });
        const report = reply.stpkreport;
        const hasWon = report?.shpkret === proto.PK_RET_WIN;
        waits = code ? `${chapter}-${level} refused: ${code}` : hasWon ? '' : `lost ${chapter}-${level}`;
        if (code || !report) return false;
        this.note('征途', report);
        this.road.fought({ chapter, level }, report);
        if (!hasWon) this.reorder(report);
        return !hasWon;
      });
      if (waits) {
        this.waits = waits;
        return won > 0;
      }
      won++;
      if (chapter === 1) this.followGuides();
    }
  }
  /** Stands as the game advises after a defeat. */
  private reorder(report: proto.TPKReport): void {
    const { mallgeneral, mtypegeneralteam } = this.player.login;
    const { mgeneralteam = {}, iauraid } = mtypegeneralteam[proto.LINEUP_GENERAL_TEAM_PVE] ?? {};
    const order = Object.values(mgeneralteam).map(({ iid }) => iid);
    const ours = order.map((number) => {
      const { iid, iscore, stpkattr } = mallgeneral[number];
      return contender(num(byKey('t_general_base').get(iid)?.attr_category), iscore, stpkattr!.ihp);
    });
    const theirs = report.vpasgenerals.map(({ imonsterid, iscore, ihp }) =>
      contender(num(byKey('t_monster_conf').get(imonsterid)?.attr_category), iscore, ihp),
    );
    const better = betterOrder(ours, theirs);
    if (!better) return;
    // `from` names the old place for each new one: with [2, 0, 1] the third now stands first, the
    // first second and the second third. Places are sent counted from 1.
    const mindexidlist = Object.fromEntries(better.from.map((place, i) => [i + 1, order[place]]));
    this.try('CMD_LINEUP_GENERAL_TEAM', { itype: proto.LINEUP_GENERAL_TEAM_PVE, mindexidlist, iauraid });
  }
  /** Takes what the lessons of his levels so far give. */
  private learnLessons(): void {
    const { stsysguiderecorddb: seen } = this.player.profile;
    const levelOf = (guide: number) => num(rows('t_user_level').find(({ guide_id }) => num(guide_id) === guide)?.lvl);
    for (const [text] of commonFields('guide_award')) {
      const guide = num(text);
      // Guide 1203 belongs to lesson 12, while numbers up to 100 are lessons themselves.
      const lesson = guide > A_STEP ? Math.floor(guide / A_STEP) : guide;
      if (!seen?.msysguiderecord[guide] && levelOf(lesson) <= this.player.level)
        this.try('CMD_SYS_GUIDE_RECORD', { isysguideid: guide });
    }
  }
  /** In the first land one is led into the city after nearly every fight. */
  private followGuides(): void {
    // Lessons and tasks are claimed first, so that their rewards are there for courting,
    // recruiting and growing before the next fight.
    this.learnLessons();
    this.claim();
    this.court();
    this.recruit();
    this.grow();
  }
}
const charmOf = ({ vglamourdb }: proto.TBeautyDb): number => vglamourdb.reduce((sum, { iglamour }) => sum + iglamour, 0);
