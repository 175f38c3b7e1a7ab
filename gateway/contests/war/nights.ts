import {
  create,
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  type MessageInitShape,
  type TLeagueBattleAttackSchema,
  type TLeagueBattleInfo,
  TLeagueBattleInfoSchema,
  type TPositionInfo,
  type TPositionInfoSchema,
} from '../../../src/proto';
import { BOXES, FORGOTTEN_BOX, HOURS, WAR } from '../../conf/leaguewar';
import type { Gateway } from '../../gateway';
import { send } from '../../player/letters';
import type { Player } from '../../player/player';
import { DAY, dayOf, dayStart, HOUR, MIDNIGHT } from '../../store/clock';
import { pickWeighted, type Random, randomFrom, seedOf } from '../../store/random';
import { records } from '../../store/records';
import { alarm } from '../../store/schedule';
import { num } from '../../store/tables';
import { type League, leagueById, leaguesOf } from '../../world/leagues';
import { cardByKey, keyOf } from '../../world/people';
import { type Box, type Camp, camps, hangUp, idOf, isPlayer, type Muster, musters, type Post, type Raid, signUp } from './camps';
import { forget, goOut, reportOf } from './raids';

/** The nights of war: sign-up, opponents, fights and boxes, each at its hour. */

/** Nights have the name of the midnight before them. */
export const nightOf = (now: number): number => dayStart(dayOf(now, MIDNIGHT), MIDNIGHT);

export function stageOf(now: number): keyof typeof HOURS {
  const time = now - nightOf(now);
  return (Object.keys(HOURS) as (keyof typeof HOURS)[]).findLast((stage) => HOURS[stage] <= time)!;
}

/** Who goes tonight. Neighbours in office don't wait for the last hour. */
function musterOf(gateway: Gateway, league: League): Muster | undefined {
  const [night, id] = [nightOf(gateway.now()), idOf(league.zone, league.data.ileagueid)];
  const known = musters.get(gateway, id);
  if (known?.night === night) return known;
  const group = signUp(gateway, league, stageOf(gateway.now()) !== 'signUp');
  return group && { night, ...group };
}

// ---- opponents

/** In turns each of so many meets every other; -1 is nobody. */
function opponentOf(i: number, count: number, night: number): number {
  const all = count + (count % 2);
  const last = all - 1;
  const turn = Math.round(night / DAY) % last;
  const other = i === last ? [...Array(last).keys()].find((each) => (2 * each) % last === turn)! : (turn - i + last) % last;
  const found = other === i ? last : other;
  return found < count ? found : -1;
}

/** Opponents by their numbers. Who stays alone is a league without players, if there is one. */
function pairUp(isOpen: readonly boolean[], night: number): number[] {
  const opponents = isOpen.map((_, i) => opponentOf(i, isOpen.length, night));
  const alone = opponents.indexOf(-1);
  if (alone < 0 || isOpen[alone]) return opponents;
  const free = opponents.findIndex((other, i) => isOpen[i] && (isOpen[other] ?? true));
  const other = free < 0 ? undefined : opponents[free];
  if (other === undefined) return opponents;
  opponents[other] = -1;
  opponents[free] = alone;
  opponents[alone] = free;
  return opponents;
}

function draw(gateway: Gateway, zone: number, night: number): void {
  for (const [id, camp] of camps.all(gateway, `${zone}/`)) leave(gateway, id, camp);
  const signed = leaguesOf(gateway, zone)
    .map((league) => ({ league, muster: musterOf(gateway, league) }))
    .filter((side): side is { league: League; muster: Muster } => side.muster !== undefined);
  const isOpen = signed.map(({ league }) => !league.data.vplayers.some((member) => isPlayer(gateway, keyOf(member))));
  const opponents = pairUp(isOpen, night);
  const drawn = signed.map(({ league, muster }, i) => {
    const foe = signed[opponents[i]]?.league.data;
    const camp: Camp = {
      ...{ night, league: league.data.ileagueid, name: league.data.sleaguename, foe: foe?.ileagueid ?? 0, isOpen: isOpen[i] },
      ...{ joined: muster.joined, group: muster.group, posts: [], buff: 0, out: 0, fought: {} },
      ...{ boxes: [], boxKind: 0, boxesSince: 0 },
    };
    if (!foe) giveBoxes(camp, BOXES.unmatched, night + HOURS.match);
    return camps.put(gateway, idOf(zone, camp.league), camp);
  });
  // Leagues without players meet their opponents only when somebody looks at them.
  for (const camp of drawn) if (!camp.isOpen) meet(gateway, zone, camp);
}

/** A camp and the one it fights, with their lanterns up; undefined without an opponent. */
function meet(gateway: Gateway, zone: number, camp: Camp): readonly [Camp, Camp] | undefined {
  const foes = camp.foe ? camps.get(gateway, idOf(zone, camp.foe)) : undefined;
  if (!foes) return undefined;
  if (!camp.posts.length)
    hangUp(
      gateway,
      zone,
      [camp, foes].map((each) => [each, leagueById(gateway, zone, each.league)] as const),
    );
  return [camp, foes];
}

/** Clears a camp away. Who has forgotten his box gets one by letter. */
function leave(gateway: Gateway, id: string, camp: Camp): void {
  for (const key of camp.boxes.length ? camp.joined : []) {
    const player = isPlayer(gateway, key) && mayOpen(camp, key) ? gateway.playerByKey(key) : undefined;
    if (player) send(player, FORGOTTEN_BOX);
  }
  for (const { raids } of camp.posts) for (const { report } of raids) forget(gateway, report);
  camps.remove(gateway, id);
}

// ---- boxes and awards

export const mayOpen = ({ boxes, fought, foe, joined }: Camp, key: string): boolean =>
  boxes.some((box) => !box) && !boxes.some((box) => box?.key === key) && (key in fought || (!foe && joined.includes(key)));

function giveBoxes(camp: Camp, kind: number, since: number): void {
  Object.assign(camp, { boxes: camp.joined.map(() => null), boxKind: kind, boxesSince: since });
}

/** Somebody opens a box, and its content is drawn. */
export function openBox(gateway: Gateway, camp: Camp, place: number, who: Pick<Box, 'key' | 'nick'>, random: Random): Box {
  const { mvictoryboxcf } = gateway.conf.mleaguebattleservercf[WAR];
  const content = pickWeighted(mvictoryboxcf[camp.boxKind].viteminfo, ({ icalcrate }) => icalcrate, random)!;
  return (camp.boxes[place] = { item: content.iitemid, count: content.iitemnum, key: who.key, nick: who.nick });
}

/** Neighbours need so long until the last of them has opened his. */
const OPENING = 2 * HOUR;

function openAsNeighbours(gateway: Gateway, camp: Camp): void {
  const people = camp.joined.filter((key) => !isPlayer(gateway, key) && (!camp.foe || key in camp.fought));
  const due = Math.floor((people.length * Math.min(OPENING, gateway.now() - camp.boxesSince)) / OPENING);
  for (const key of people.slice(0, due).filter((key) => mayOpen(camp, key))) {
    const random = randomFrom(seedOf('box', camp.league, camp.night, key));
    const closed = camp.boxes.flatMap((box, i) => (box ? [] : [i]));
    const nick = cardByKey(gateway, key)?.mhotdata[HOT_DATA_NICK] ?? '';
    openBox(gateway, camp, closed[Math.floor(random() * closed.length)], { key, nick }, random);
  }
}

const starsOf = ({ posts }: Camp): number => posts.reduce((sum, { won }) => sum + won, 0);

/** Members by what they have done in the last war, the best first. */
export const rankedPosts = ({ posts }: Camp): Post[] =>
  posts
    .filter(({ isGuest, score, raids }) => !isGuest && (score > 0 || raids.length > 0))
    .sort((a, b) => b.score - a.score || b.won - a.won);

function settle(gateway: Gateway, camp: Camp, foes: Camp): void {
  if (camp.boxKind) return;
  const lead = starsOf(camp) - starsOf(foes);
  giveBoxes(camp, lead > 0 ? BOXES.won : BOXES.lost, camp.night + HOURS.clearing);
  const result = lead > 0 ? '赢了' : lead < 0 ? '输了' : '打平了';
  const { vrankawardcf } = gateway.conf.mleaguebattleservercf[WAR];
  for (const [i, { key }] of rankedPosts(camp).entries()) {
    const player = isPlayer(gateway, key) ? gateway.playerByKey(key) : undefined;
    const award = vrankawardcf.find(({ irankmin, irankmax }) => irankmin <= i + 1 && i + 1 <= irankmax);
    if (player && award) send(player, award.igiftid, { result, rank: String(i + 1) });
  }
}

// ---- as time passes

interface Season {
  /** The last night for which opponents were drawn, and whether it has been settled. */
  night: number;
  isSettled: boolean;
  /** When something is due next. */
  next: number;
}
const seasons = records<Season>('war-seasons');

/** Lets the camps of a zone live up to now. */
function live(gateway: Gateway, zone: number): void {
  const now = gateway.now();
  const season = seasons.get(gateway, zone) ?? seasons.put(gateway, zone, { night: 0, isSettled: true, next: 0 });
  fight(gateway, zone, season);
  const tonight = nightOf(now);
  if (season.night < tonight && now >= tonight + HOURS.match) {
    draw(gateway, zone, tonight);
    Object.assign(season, { night: tonight, isSettled: false });
    fight(gateway, zone, season);
  }
  if (season.next > now) return;
  season.next = nextAfter(now);
  clock.set(gateway, season.next, zone);
}

function fight(gateway: Gateway, zone: number, season: Season): void {
  if (season.isSettled) return;
  const pairs = camps.all(gateway, `${zone}/`).flatMap(([, camp]) => {
    const foes = camp.posts.length ? camps.get(gateway, idOf(zone, camp.foe)) : undefined;
    return foes ? [[camp, foes] as const] : [];
  });
  for (const [camp, foes] of pairs) goOut(gateway, zone, camp, foes);
  if (gateway.now() < season.night + HOURS.clearing) return;
  season.isSettled = true;
  for (const [camp, foes] of pairs) settle(gateway, camp, foes);
}

/** Opponents are drawn and nights settled on time; in between it is enough to look in now and then. */
function nextAfter(now: number): number {
  const tonight = nightOf(now);
  const times = [HOURS.match, HOURS.clearing, DAY + HOURS.match].map((time) => tonight + time);
  const next = times.find((time) => time > now)!;
  return stageOf(now) === 'fight' ? Math.min(next, now + HOUR / 2) : next;
}
const clock = alarm('wars', live);

/** A league's camp of the last night and the other side's; neither before the first war. */
export function campsOf(gateway: Gateway, league: League): { camp?: Camp; foes?: Camp } {
  const { zone, data } = league;
  live(gateway, zone);
  const camp = camps.get(gateway, idOf(zone, data.ileagueid));
  if (!camp) return {};
  const isNew = !camp.posts.length;
  const [, foes] = meet(gateway, zone, camp) ?? [];
  // Nobody had looked at this league yet, so its fights of this night are worked out now.
  if (isNew && foes) fight(gateway, zone, { ...seasons.get(gateway, zone)!, isSettled: false });
  if (camp.boxes.length) openAsNeighbours(gateway, camp);
  return { camp, foes };
}

// ---- as it travels

const cardOf = ({ key, nick, level, face, frame }: Post) => ({
  izoneid: num(key.split('_')[0]),
  suin: key.split('_')[1],
  mhotdata: {
    [HOT_DATA_NICK]: nick,
    [HOT_DATA_LVL]: String(level),
    [HOT_DATA_ALL_HEAD_PIC]: String(face),
    [HOT_DATA_HEAD_FRAME]: String(frame),
  },
});

function writeRaid(gateway: Gateway, raid: Raid, by: Post, on: Post): MessageInitShape<typeof TLeagueBattleAttackSchema> {
  const attacker = cardOf(by);
  return {
    ...{ iattackzoneid: attacker.izoneid, sattackuin: attacker.suin, sattacknick: by.nick, iattackstarnum: raid.stars },
    ...{ stpkreport: reportOf(gateway, raid.report), stinihotdatainfo: attacker, stpashotdatainfo: cardOf(on) },
  };
}

type Position = Exclude<MessageInitShape<typeof TPositionInfoSchema>, TPositionInfo>;

/** Somebody at his lantern; `raids` are the battles about it and those that he has fought elsewhere. */
export const writePost = (post: Post, raids: Pick<Position, 'vattackinfo' | 'stbestattack'> = {}): Position => ({
  ...raids,
  ...{ izoneid: num(post.key.split('_')[0]), suin: post.key.split('_')[1], snick: post.nick, shlevel: post.level },
  ...{ iheadpic: post.face, iheadframe: post.frame, iscore: post.power, istarnum: post.lost, igetstarnum: post.won },
  ...{ ichallengednums: post.ruined, idefensesucnums: post.held, idefenseallnums: post.attacked },
  vpaspkprofilewrapper: post.line.map(([iid, shqualitylvl, shlvl, iscore]) => ({
    stgeneraldb: { iid, shqualitylvl, shlvl, iscore },
  })),
});

/** What a league's members see of a camp of theirs, or of the one against them. */
function writeCamp(gateway: Gateway, zone: number, camp: Camp, foes: Camp | undefined): TLeagueBattleInfo {
  const { posts, boxes, foe, joined, group } = camp;
  const theirs = foes?.posts ?? [];
  return create(TLeagueBattleInfoSchema, {
    iid: WAR,
    vpositioninfo: posts.map((post) =>
      writePost(post, {
        vattackinfo: post.raids.map((raid) => writeRaid(gateway, raid, post, theirs[raid.on])),
        stbestattack: post.best && writeRaid(gateway, post.best, theirs[post.best.by], post),
      }),
    ),
    vvictorybox: boxes.map((box) => {
      const [izoneid, suin] = box?.key.split('_') ?? [];
      return { iawardid: box?.item, iawardnum: box?.count, izoneid: num(izoneid), suin, snick: box?.nick };
    }),
    stpkleaguedata: { izoneid: foe ? zone : 0, ileagueid: foe },
    stpkleaguenick: foes?.name,
    imyleagueallstarnums: starsOf(camp),
    ipkleagueallstarnums: foes ? starsOf(foes) : 0,
    ibuffnums: camp.buff,
    igroupnums: group,
    sjoininfo: [...joined],
    mjoinpkinfo: camp.fought,
    sserverjoininfo: foe ? [] : [...joined],
    bcancel: false,
  });
}

/** Both records of a player's war, as they are now. Before opponents are drawn the boxes of the last night are still there. */
export function warOf(player: Player, league: League) {
  const { gateway, zone } = player;
  const { camp, foes } = campsOf(gateway, league);
  const none = create(TLeagueBattleInfoSchema, { iid: WAR });
  if (camp?.night === nightOf(gateway.now())) {
    const theirs = foes ? writeCamp(gateway, zone, foes, camp) : none;
    return { stleaguebattleinfo: writeCamp(gateway, zone, camp, foes), stpkleaguebattleinfo: theirs };
  }
  const muster = musterOf(gateway, league);
  const isLate = stageOf(gateway.now()) !== 'signUp';
  const old = camp && !isLate ? writeCamp(gateway, zone, { ...camp, posts: [] }, undefined) : none;
  return {
    stleaguebattleinfo: create(TLeagueBattleInfoSchema, {
      ...old,
      ...{ igroupnums: muster?.group ?? 0, sjoininfo: [...(muster?.joined ?? [])], bcancel: !muster || isLate },
    }),
    stpkleaguebattleinfo: none,
  };
}
