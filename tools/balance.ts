import type { ViteDevServer } from 'vite';
import type { Client } from '../gateway/doors/client';
import { play } from '../gateway/doors/client';
import { nextStage, openPlaces } from '../gateway/player/progress';
import { powerOf } from '../gateway/player/roster';
import { HOUR } from '../gateway/store/clock';
import { byKey, num, rows } from '../gateway/store/tables';
import * as proto from '../src/proto';

/** An ordinary player's day: three visits. */
const VISITS = [8, 13, 21];
const WALLS = [proto.LOTTERY_ADVANCED_WANTED, proto.LOTTERY_FRIENDSHIP_POINT_WANTED, proto.LOTTERY_PRIMARY_WANTED];
const TASKS = [
  proto.TASK_TYPE_MAIN,
  proto.TASK_TYPE_DAILY,
  proto.TASK_TYPE_WEEK,
  proto.TASK_TYPE_PVE_PK,
  proto.TASK_TYPE_CONFIDANTE,
  proto.TASK_TYPE_REWARD_SYSTEM,
  proto.TASK_TYPE_GHOST_VALLEY_PK,
  proto.TASK_TYPE_KINGS_PEAK,
];
const PLACES = 6;
const CHARM_PACK = 1102;

/** Plays as somebody sensible would who doesn't pay: takes what there is, strengthens his best, and fights on. */
export class Visitor {
  /** What keeps him from the next level. */
  waits = '';

  constructor(readonly game: Client) {}

  get player() {
    return this.game.player;
  }
  private try(...[name, request]: Parameters<Client['send']>): boolean {
    return this.game.send(name, request).code === proto.RET_OK;
  }
  /** Until it is refused. */
  private often(most: number, act: () => boolean): void {
    for (let i = 0; i < most && act(); i++);
  }

  visit(): void {
    this.game.do('CMD_ENTER_GAME', { suin: this.game.uin });
    this.welcome();
    this.income();
    this.travel();
    this.claim();
    this.recruit();
    this.court();
    for (let i = 0; i < 4; i++) {
      this.grow();
      if (!this.advance()) break;
    }
    this.climb();
    this.claim();
    this.income();
  }
  private welcome(): void {
    this.try('CMD_HANDLE_GIFT_MSG', { imsgid: 0 });
    for (let day = 1; day <= 31; day++) this.try('CMD_GET_DAY_SIGN_ACTIVE_AWARD', { idayidx: day });
    for (let day = 1; day <= 7; day++) this.try('CMD_GET_SEVEN_DAY_LOGIN_ACTIVE_AWARD', { idayidx: day });
  }
  private income(): void {
    this.try('CMD_SET_PVE_IDLE_MAP', { imapid: nextStage(this.player).chapter });
    this.try('CMD_GET_PVE_IDLE_AWARD', {});
    if ((this.player.profile.stquickkilldb?.ifreetime ?? 0) > 0) this.try('CMD_QUICK_KILL', {});
  }
  private travel(): void {
    this.try('CMD_TRAVEL_GRID', { ionekey: proto.TRAVEL_GRID_ONE_KEY });
    this.try('CMD_TRAVEL_GRID_EVENT', { idisposeidx: 0, idisposetype: proto.TRAVEL_GRID_EVENT_ONE_KEY_DISPOSE });
    for (const itype of [1, 2, 3, 4, 5]) {
      for (let i = 0; i < 3; i++) {
        const next = (this.player.profile.minstancedb[itype]?.imaxlv ?? 0) + 1;
        if (!this.player.profile.minstancedb[itype]?.istillfreetimes) break;
        if (!this.try('CMD_INSTANCE_CHALLENGE', { itype, ilvl: next })) this.try('CMD_INSTANCE_SWEEP', { itype, ilvl: next - 1 });
      }
    }
  }
  private claim(): void {
    for (const itasktype of TASKS) {
      const { code, reply } = this.game.send('CMD_GET_TASK_LIST', { itasktype });
      if (code) continue;
      for (const [id, task] of Object.entries(reply.sttasklist?.mtasklist ?? {}))
        if (task.istatus === proto.TASK_STATUS_COMPLETED) this.try('CMD_GET_TASK_AWARD', { itasktype, itaskid: Number(id) });
    }
  }
  private recruit(): void {
    for (const itype of WALLS) {
      for (const ilotterynums of [10, 1])
        this.often(5, () => this.try('CMD_LOTTERY', { ioptype: proto.LOTTERY_OP_LOTTERY, itype, ilotterynums }));
    }
  }

  /** Wine until one of them has had enough, flowers, and gifts for the least of her charms. */
  private court(): void {
    for (const { iid: ibeautyid } of Object.values(this.player.login.mbeauty)) {
      this.often(4, () => this.try('CMD_DRINK_WITH_BEAUTY', { ibeautyid }));
      this.try('CMD_UPGRADE_BEAUTY_FAVOR_LVL', { ibeautyid });
    }
    this.often(20, () => this.try('CMD_GIFT_MULTISELECT_ONE', { igiftid: CHARM_PACK, iitemid: proto.ITEMID_WITTY, igiftnum: 1 }));
    const dear = Object.values(this.player.login.mbeauty).filter(({ shfavorlvl }) => shfavorlvl > 0);
    for (const shtype of [1, 2, 3, 4]) {
      this.often(200, () => {
        const [least] = dear.toSorted((a, b) => a.vglamourdb[shtype - 1]!.shlvl - b.vglamourdb[shtype - 1]!.shlvl);
        return Boolean(least) && this.try('CMD_UPGRADE_BEAUTY_GLAMOUR', { ibeautyid: least!.iid, shtype, iitemnum: 1 });
      });
    }
  }

  // ---- growing stronger

  /** The generals worth growing: the best of their kind, and whoever has come far. */
  private team(): number[] {
    const best = new Map<number, number>();
    const { mallgeneral } = this.player.login;
    const worth = (number: number) => {
      const general = mallgeneral[number]!;
      return num(byKey('t_general_base').get(general.iid)?.quality) * 1000 + general.iscore / 100;
    };
    for (const number of Object.keys(mallgeneral).map(Number)) {
      const { iid } = mallgeneral[number]!;
      if (!best.has(iid) || worth(number) > worth(best.get(iid)!)) best.set(iid, number);
    }
    return [...best.values()].sort((a, b) => worth(b) - worth(a)).slice(0, Math.min(PLACES, openPlaces(this.player)));
  }
  private grow(): void {
    const team = this.team();
    const mindexidlist = Object.fromEntries(team.map((number, i) => [i + 1, number]));
    for (const itype of [proto.LINEUP_GENERAL_TEAM_PVE, proto.LINEUP_GENERAL_TEAM_GHOST_VALLEY])
      this.try('CMD_LINEUP_GENERAL_TEAM', { itype, mindexidlist });
    this.dress(team);
    for (const igeneralinsid of team) {
      this.often(10, () => this.try('CMD_UPGRADE_GENERAL_STAR', { igeneralinsid }));
      this.often(3, () => this.try('CMD_UPGRADE_GENERAL_QUALITY', { igeneralinsid }));
    }
    this.often(200, () => {
      const { mallgeneral } = this.player.login;
      const [weakest] = [...team].sort((a, b) => mallgeneral[a]!.shlvl - mallgeneral[b]!.shlvl);
      return (
        this.try('CMD_UPGRADE_GENERAL_LVL', { igeneralinsid: weakest }) ||
        this.try('CMD_UPGRADE_GENERAL_CLASS', { igeneralinsid: weakest })
      );
    });
    const ipos = proto.EQUIPPOSTYPE_ONE_KEY_UP_LVL;
    for (const iuniqid of team) this.often(20, () => this.try('CMD_UP_LVL_EQUIPMENT', { ipos, iuniqid }));
  }
  /** The best piece for each place that nobody of the team wears. */
  private dress(team: readonly number[]): void {
    const quality = ({ iequipmentid }: proto.TEquipmentDb) => num(byKey('t_equip').get(iequipmentid)?.quality);
    const pieces = [...this.player.equipment()].sort((a, b) => quality(b) - quality(a));
    for (const igeneralinsid of team) {
      const general = this.player.login.mallgeneral[igeneralinsid]!;
      for (const piece of pieces) {
        const row = byKey('t_equip').get(piece.iequipmentid);
        if (team.includes(piece.igeneralinsid) || num(row?.ban_dress) || general.mequipgrid[num(row?.pos)]) continue;
        this.try('CMD_SET_EQUIPMENT', { igeneralinsid, vcostuniqid: [{ iuniqid: piece.iuniqid }] });
      }
    }
  }

  /** Through the valley until somebody there is stronger, and up the king's peak. */
  private climb(): void {
    const { INSTANCE_GHOST_VALLEY: itype } = proto;
    this.often(100, () => {
      const ilvl = 1 + (this.player.profile.minstancedb[itype]?.imaxlv ?? 0);
      return this.game.send('CMD_INSTANCE_CHALLENGE', { itype, ilvl }).reply.stpkreport?.shpkret === proto.PK_RET_WIN;
    });
    this.often(10, () => this.try('CMD_KINGS_PEAK_JUE_UPGRADE', {}));
  }

  /** Fights on until he loses or has to grow; false when nothing was won. */
  private advance(): boolean {
    let won = 0;
    for (;;) {
      const { chapter, level } = nextStage(this.player);
      const row = byKey('t_pve_lvl', 'map_id', 'lvl_id').get(1000 * chapter + level)!;
      const isLast = chapter === rows('t_pve_map').length && level === 10;
      if (isLast && this.player.profile.mstpvestatdb[proto.PVE_NORMAL]?.mpvemapdb[chapter]?.vpvelvldb[9]?.istarlvl) {
        this.waits = 'the end';
        return won > 0;
      }
      if (this.player.level < num(row.open_lv)) {
        this.waits = `${chapter}-${level} from level ${row.open_lv}`;
        return won > 0;
      }
      const vbeauty = Object.values(this.player.login.mbeauty)
        .sort((a, b) => charmOf(b) - charmOf(a))
        .slice(0, 3)
        .map(({ iid }) => iid);
      const { code, reply } = this.game.send('CMD_PK_PVE_LVL', {
        imaptype: proto.PVE_NORMAL,
        imapid: chapter,
        ilvl: level,
        vbeauty,
      });
      if (code || reply.stpkreport?.shpkret !== proto.PK_RET_WIN) {
        this.waits = code ? `${chapter}-${level} refused: ${code}` : `lost ${chapter}-${level}`;
        return won > 0;
      }
      won++;
    }
  }
}
const charmOf = ({ vglamourdb }: proto.TBeautyDb): number => vglamourdb.reduce((sum, { iglamour }) => sum + iglamour, 0);

/** What has opened since the day before. */
function news(before: readonly string[], now: readonly string[]): string {
  const fresh = now.filter((name) => !before.includes(name));
  return fresh.slice(0, 5).join(' ') + (fresh.length > 5 ? ` +${fresh.length - 5}` : '');
}
function possessions({ player }: Client): string[] {
  const { chapter, level } = nextStage(player);
  const features = rows('t_sys_open')
    .filter((row) => {
      const [c, l] = (row.open_map ?? '').split('|').map(Number);
      return (num(row.open_lvl) > 0 && num(row.open_lvl) <= player.level) || (c && 100 * chapter + level > 100 * c + l!);
    })
    .map((row) => row.sys_name ?? row.name ?? row.id!);
  const generals = Object.values(player.login.mallgeneral).map(({ iid }) => byKey('t_general_base').get(iid)?.name ?? '');
  const beauties = Object.values(player.login.mbeauty).map(({ iid }) => byKey('t_beauty_base').get(iid)?.name ?? '');
  return [...features, ...beauties, ...new Set(generals)];
}

/** Plays the first weeks of an ordinary player against the server's rules, and tells how they went, day by day. */
export default async function balance(_server: ViteDevServer, [days = '30']: string[]): Promise<void> {
  const game = play({ date: '2026-03-02' });
  const visitor = new Visitor(game);
  let known: string[] = [];
  console.log('day  level  stage   power  generals  valley  title  new; what was waited for');
  for (let day = 1; day <= Number(days); day++) {
    for (const [i, hour] of VISITS.entries()) {
      visitor.visit();
      game.wait(((VISITS[i + 1] ?? VISITS[0]! + 24) - hour) * HOUR);
    }
    const { chapter, level } = nextStage(game.player);
    const now = possessions(game);
    const columns = [
      String(day).padStart(3),
      String(game.player.level).padStart(6),
      `${chapter}-${level}`.padStart(6),
      String(powerOf(game.player)).padStart(8),
      String(Object.keys(game.player.login.mallgeneral).length).padStart(6),
      String(game.player.profile.minstancedb[proto.INSTANCE_GHOST_VALLEY]?.imaxlv ?? 0).padStart(8),
      String(game.player.profile.stkingspeakdb?.ikingsjuelv ?? 0).padStart(6),
    ];
    console.log(`${columns.join(' ')}     ${news(known, now)}; ${visitor.waits}`);
    known = now;
  }
}
