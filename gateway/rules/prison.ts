/*
 * Runs a tower whose floors are climbed one at a time within a season. Commands go through enter,
 * which brings the player's stored tower up to the present season and day before anything else is
 * done with it. Guards are drawn once a season and stored with their wounds; a fight rebuilds
 * their full strength from the stored record, lets both teams fight with the life they have left,
 * and writes the rest back. A victory pays out, leaves a box and opens the next floor. The altar
 * mends generals or lends blessings that the next fight uses up.
 */
import {
  COMMCONF_DOUBLE_DROP_AWARD_PRISON_ACTIVE_TIME,
  COMMCONF_PRISON_FIXEDAWARD_MONEY,
  COMMCONF_PRISON_OPEN_LVL,
  COMMCONF_PRISON_PK_GENERAL_LVL,
  COMMCONF_PRISON_UNLOCK_ALTAR_MAP_LVL,
  copy,
  create,
  ITEMID_MONEY,
  ITEMID_PRISON_COIN,
  ITEMID_PRISON_CURE_BADGE,
  ITEMID_PRISON_FURY,
  ITEMID_PRISON_GALE,
  ITEMID_PRISON_ROCK,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_PRISON,
  PRISON_ALTAR_BLESSING,
  PRISON_ALTAR_CURE,
  PRISON_ALTAR_REVIVE,
  PRISON_BOX_1,
  PRISON_BOX_2,
  PRISON_BOX_3,
  PRISON_BOX_COIN,
  PRISON_BOX_MONEY,
  PRISON_BOX_SHELL_MONEY,
  PRISON_CURE_BADGE_CURE_BUY_TIMES,
  PRISON_CURE_BADGE_REVIVE_BUY_TIMES,
  type TGeneralDb,
  TPrisonBoxInfoSchema,
  TPrisonBoxListInfoSchema,
  type TPrisonLvlDb,
  TPrisonLvlDbSchema,
  type TPrisonRoleInfo,
  TPrisonRoleInfoSchema,
} from '../../src/proto';
import { fightOut } from '../battle/battle';
import { type Fighter, monsters, type Team, teamOf, teamOfNeighbour } from '../battle/fighter';
import { commands, fail } from '../commands';
import { prisonSeasons } from '../conf/campaign';
import { commonNumber, commonText, isRunning } from '../conf/common';
import { priceOfMore } from '../conf/shops';
import { everyMorning } from '../player/daily';
import { Deed, did, hasWon } from '../player/deeds';
import type { Player } from '../player/player';
import { powerOf } from '../player/roster';
import { isToday } from '../store/clock';
import { pick, randomFrom, seedOf } from '../store/random';
import { num, pairs, type Row, rows } from '../store/tables';
import { seedFor } from '../world/duels';
import { neighboursEverywhere } from '../world/people';

/**
 * The tower of shadows: thirty floors a season. Each is held by the shadow of somebody's team, and whoever fights there,
 * on either side, keeps his wounds. The player's people have slept them off by the next morning.
 */

const floors = (): readonly Row[] => rows('t_prison_lvl');

// Seasons

const { iid, begin, fights, rest } = prisonSeasons;
/** From 1. */
const seasonAt = (now: number): number => 1 + Math.max(0, Math.floor((now - begin) / (fights + rest)));
/**
 * Before the first season the remainder would be negative and so less than the time for fights,
 * hence the separate check of the beginning. With six days of fights and one of rest, five and a
 * half days in is open, six and a half is closed.
 */
const isOpen = (now: number): boolean => now >= begin && (now - begin) % (fights + rest) < fights;

/** The client reckons from it when the gate opens. */
function tellSeason(player: Player): void {
  const iseasonidx = seasonAt(player.now);
  // Writes when the number has changed and at no other time. The opening time is that of the first
  // season, not of the present one; the client has to add the seasons in between.
  if (player.profile.stprisondb?.iseasonidx !== iseasonidx)
    Object.assign(player.touch('stprisondb'), { iid, iseasonidx, iopentime: begin });
}
// The morning run reaches players who don't open the tower; enter does the same for a season that
// turns at another moment.
everyMorning(tellSeason);

/**
 * The same bound decides who is given life here, who stands in a fight and whom the altar serves,
 * so these can't disagree.
 */
const mayEnter = ({ shlvl }: TGeneralDb): boolean => shlvl >= commonNumber(COMMCONF_PRISON_PK_GENERAL_LVL);

/** How strong the player was when he first came in this season. */
const visitorOf = (player: Player) => player.notes('prison/visitor', { power: 0 });

/** The player's tower as it is now. */
function enter(player: Player): TPrisonRoleInfo {
  // The order of the steps matters: first the season, then the night's rest, then the life of each
  // general.
  if (player.level < commonNumber(COMMCONF_PRISON_OPEN_LVL)) fail('LEVEL_TOO_LOW');
  tellSeason(player);
  const { zone: izoneid, uin: suin, now } = player;
  const role = player.record(TPrisonRoleInfoSchema);
  const visit = player.notes('prison', { last: 0 });
  const iseasonidx = seasonAt(now);
  // The tower is replaced as a whole, but mboxlist isn't among the new values, so boxes not yet
  // opened stay.
  if (role.iseasonidx !== iseasonidx) {
    // Must come before the guards are made, because guardFor reads this number. It then stays
    // fixed for the season, so the floors don't grow along with the player.
    visitorOf(player).power = powerOf(player);
    const vprisonlvldb = floors().map((row) => guardFor(player, row, iseasonidx));
    Object.assign(role, { izoneid, suin, iid, iseasonidx, imaxlvl: 1, imaxboss: 0, vprisonlvldb });
    // With no last visit the next line takes this for the first of a day, so everybody starts the
    // season healed.
    visit.last = 0;
  }
  // The first visit of a day heals the generals and sets the altar's prices back.
  const rested = !isToday(visit.last, now);
  if (rested) Object.assign(role, { irevivetimes: 0, icuretimes: 0 });
  for (const general of Object.values(player.login.mallgeneral)) if (mayEnter(general)) keepLife(player, general, rested);
  visit.last = now;
  return role;
}

/** Whoever has grown, or has just come, brings his new strength along. */
function keepLife(player: Player, general: TGeneralDb, rested: boolean): void {
  const full = Math.max(1, general.stpkattr?.ihp ?? 1);
  const { iprisonfullhp, iprisoncurhp } = general;
  // Whoever has no full life yet is new and starts whole, which also avoids a division by zero.
  // Otherwise the share stays: 250 of 1000 becomes 300 when the full life grows to 1200.
  const share = rested || !iprisonfullhp ? 1 : iprisoncurhp / iprisonfullhp;
  // Rounded up, so that a living general doesn't fall through rounding, while a fallen one stays
  // at 0.
  setLife(player, general, full, Math.ceil(share * full));
}
function setLife(player: Player, general: TGeneralDb, iprisonfullhp: number, iprisoncurhp: number): void {
  // An unchanged general isn't touched, as this runs for all who may enter on each visit.
  if (general.iprisonfullhp === iprisonfullhp && general.iprisoncurhp === iprisoncurhp) return;
  Object.assign(general, { iprisonfullhp, iprisoncurhp });
  player.touch('mallgeneral', general.igeneralinsid);
}

// Who waits on a floor

type Guard = Pick<TPrisonLvlDb, 'izoneid' | 'suid'>;
const scoreOf = ({ fighters }: Team): number => fighters.reduce((sum, { score }) => sum + score, 0);

/** How strong the shadows of the first and of the last floor are at least, as parts of the visitor's strength. */
const [FIRST, LAST] = [0.45, 1];

/** A shadow is as strong as its floor wants it, whoever cast it; and the stronger the visitor, the longer the shadows. */
function shadows(row: Row, { izoneid: zone, suid: uin }: Guard, generals: readonly number[], { power }: { power: number }): Team {
  const own = monsters(row.monster);
  const { level } = own.fighters[0];
  // Rises evenly with the floor: of thirty, the fifteenth asks for 0.45 + 0.55 * 15 / 30 = 0.725
  // of the visitor's strength, and the last for all of it.
  const part = FIRST + ((LAST - FIRST) * num(row.lvl)) / floors().length;
  // The floor's own monsters set the lower bound, so a weak visitor doesn't meet guards weaker
  // than the table has them.
  const wanted = Math.max(scoreOf(own), part * power);
  // Lords fight with the monsters of the table; elsewhere these give just the level and the least
  // strength, and the neighbour's generals take their places.
  const team = num(row.boss) ? own : teamOfNeighbour({ zone, uin, nick: '', level, progress: level, power: wanted, generals });
  // One factor for all values: a team that scores 6000 where 9000 are wanted gets 1.5 times of
  // each.
  const share = wanted / Math.max(1, scoreOf(team));
  return {
    ...team,
    fighters: team.fighters.map((fighter) => strengthened(fighter, { attack: share, life: share, defence: share, speed: share })),
  };
}

/** Somebody whose values are multiplied. */
function strengthened(fighter: Fighter, { attack = 1, life = 1, defence = 1, speed = 1 }): Fighter {
  const { attributes: own } = fighter;
  const attributes = copy(own, {
    iattack: own.iattack * attack,
    ihp: Math.max(1, Math.round(own.ihp * life)),
    idefence: own.idefence * defence,
    imdefence: own.imdefence * defence,
    ispeed: own.ispeed * speed,
  });
  // The score follows the speed alone. Shadows raise speed by the same factor as the rest, so
  // their score grows with them; blessings and wounds leave speed at 1 and the score as it was.
  return { ...fighter, attributes, score: Math.round(fighter.score * speed) };
}

/** A floor's guard: somebody of any zone who got that far himself, or, at the end of each half, the player's own shadow. */
function guardFor(player: Player, row: Row, season: number): TPrisonLvlDb {
  const { level } = monsters(row.monster).fighters[0];
  const people = neighboursEverywhere(player.gateway);
  // Five generals are asked for, as a guard's team fills five places. If nobody is high enough in
  // level, the choice is among all.
  const able = people.filter((person) => person.level >= level && person.generals.length === 5);
  // The seed is made of player, season and floor, so the same list of people gives the same guard,
  // and players meet different ones.
  const person = pick(able.length ? able : people, randomFrom(seedOf('prison', player.key, season, num(row.lvl))));
  const guard = num(row.boss)
    ? { izoneid: player.zone, suid: player.uin, snick: player.profile.snick, shlevel: player.level }
    : { izoneid: person.zone, suid: person.uin, snick: person.nick, shlevel: person.level };
  const team = shadows(row, guard, person.generals, visitorOf(player));
  // Keeps what the client shows and what a later fight needs: who the generals are and how much
  // life they have. Attack and defence aren't stored but reckoned again.
  return create(TPrisonLvlDbSchema, {
    ...guard,
    shlvl: num(row.lvl),
    vpaspkprofilewrapper: team.fighters.map(
      ({ general: iid, quality: shqualitylvl, level: shlvl, score: iscore, attributes: { ihp } }) => ({
        stgeneraldb: { iid, shqualitylvl, shlvl, iscore, iprisonfullhp: ihp, iprisoncurhp: ihp },
      }),
    ),
  });
}

// Fights

/** Blessings that are held, and what a layer of each adds for one fight. */
const blessings = {
  [ITEMID_PRISON_FURY]: { attack: 0.2 },
  [ITEMID_PRISON_ROCK]: { life: 0.3 },
  [ITEMID_PRISON_GALE]: { defence: 0.1 },
} as const;
/**
 * Object keys are strings, while items are awarded by number.
 */
const blessingIds = Object.keys(blessings).map(Number);

function spendBlessings(player: Player): Record<'attack' | 'life' | 'defence', number> {
  const added = { attack: 1, life: 1, defence: 1 };
  for (const [id, more] of Object.entries(blessings)) {
    const layers = player.count(Number(id));
    // Layers add up: two of the first blessing give an attack of 1 + 2 * 0.2 = 1.4. Without layers
    // the factor stays at 1.
    for (const [what, each] of Object.entries(more)) added[what as keyof typeof added] += layers * each;
    // All layers go at once, however the fight ends.
    player.charge(Number(id), layers);
  }
  return added;
}

/** Those of the line-up who can still stand, in their order. */
function standing(player: Player): TGeneralDb[] {
  // A player who has set no line-up gets an empty list here, and fight refuses it.
  const places = player.login.mtypegeneralteam[LINEUP_GENERAL_TEAM_PRISON]?.mgeneralteam ?? {};
  return Object.keys(places)
    .map(Number)
    .sort((a, b) => a - b)
    .map((place) => player.login.mallgeneral[places[place].iid])
    .filter((general) => general !== undefined)
    .filter((general) => mayEnter(general) && general.iprisoncurhp > 0);
}

/** Whoever is wounded fights with the life that he has left, and heals no further. */
const shareOf = ({ iprisoncurhp, iprisonfullhp }: TGeneralDb): number => iprisoncurhp / iprisonfullhp;

function fight(player: Player, role: TPrisonRoleInfo, row: Row) {
  const generals = standing(player);
  // Checked before the blessings are spent, so that a fight that can't take place costs nothing.
  if (!generals.length) fail('RET_INIPKTEAMEMPTY');
  const blessed = spendBlessings(player);
  const lineUp = teamOf(player, LINEUP_GENERAL_TEAM_PRISON);
  const ours = generals.map((general) => {
    // The line-up still holds the fallen, so fighters are found by their general and not by their
    // place in the list.
    const fighter = lineUp.fighters.find((one) => one.general === general.iid)!;
    return strengthened(fighter, { ...blessed, life: blessed.life * shareOf(general) });
  });
  const guard = role.vprisonlvldb.find(({ shlvl }) => shlvl === num(row.lvl))!;
  const foes = guard.vpaspkprofilewrapper.map(({ stgeneraldb }) => stgeneraldb!);
  // Gives the guard's full team again from the stored generals and the strength noted at the
  // season's start. A changed strength would no longer fit the life stored for the floor.
  const team = shadows(
    row,
    guard,
    foes.map((foe) => foe.iid),
    visitorOf(player),
  );
  // Each foe is joined to his fighter before the fallen drop out, because the places in the two
  // lists agree only while both are complete.
  const left = foes.flatMap((foe, i) => (foe.iprisoncurhp > 0 ? [{ foe, fighter: team.fighters[i] }] : []));
  const fighters = left.map(({ foe, fighter }) => strengthened(fighter, { life: shareOf(foe) }));
  const { report, life, own } = fightOut({ ...lineUp, fighters: ours }, { ...team, fighters }, seedFor(player));
  // The fight tells what share of his life each one has kept. A foe who came with 800 and kept a
  // quarter is left with 200. Rounding up leaves a survivor at least one point.
  for (const [i, { foe }] of left.entries()) foe.iprisoncurhp = Math.ceil(life[i] * foe.iprisoncurhp);
  // The share is taken of the life without the blessing: a general fighting at 1.3 times his life
  // who loses half of it keeps half of his real one. Wounds are written back after a defeat too.
  for (const [i, general] of generals.entries())
    setLife(player, general, general.iprisonfullhp, Math.ceil(own[i] * general.iprisoncurhp));
  return report;
}

/** What the tower keeps of a floor's money. */
function toll({ level }: Player): number {
  const steps = pairs(commonText(COMMCONF_PRISON_FIXEDAWARD_MONEY));
  // Takes the first step that reaches the player's level, so the steps must rise. Beyond the last
  // one its amount goes on, and without any steps nothing is kept.
  return (steps.find(([upTo]) => upTo >= level) ?? steps.at(-1))?.[1] ?? 0;
}

/** Gives what a floor brings. The gift beside it is shown apart from the rest. */
function reward(player: Player, row: Row) {
  const times = isRunning(COMMCONF_DOUBLE_DROP_AWARD_PRISON_ACTIVE_TIME, player.now) ? 2 : 1;
  // The toll comes off before doubling: of 1000 with a toll of 300, a double day gives 2 * 700 =
  // 1400. It can't take more than the floor's money.
  for (const [id, count] of pairs(row.award))
    player.award(id, times * (id === ITEMID_MONEY ? Math.max(0, count - toll(player)) : count));
  // A copy made at this point, since the extra awards below are added to the player's list and
  // would otherwise show up here too.
  const shown = [...player.awards];
  for (const [id, count] of pairs(row.extra)) player.award(id, times * count);
  return shown;
}

// Boxes

const { SHELL, MONEY, COIN } = { SHELL: PRISON_BOX_SHELL_MONEY, MONEY: PRISON_BOX_MONEY, COIN: PRISON_BOX_COIN };
/**
 * From the kind of price that a box carries for the client to the item that is charged.
 */
const currencies: Readonly<Record<number, number>> = {
  [SHELL]: ITEMID_SHELL_MONEY,
  [MONEY]: ITEMID_MONEY,
  [COIN]: ITEMID_PRISON_COIN,
};
const [TRAINING, NEEDLE, WATER, IRON, STARDUST, GOLD_POSTER, WICK, THREAD] = [16, 17, 18, 27, 28, 36, 70, 72];
/** What may lie in a box of each class: item, count, and what opens it. */
const contents: Readonly<Record<number, readonly (readonly [id: number, count: number, currency: number, price: number])[]>> = {
  [PRISON_BOX_1]: [
    [TRAINING, 400, COIN, 30],
    [IRON, 400, COIN, 30],
    [NEEDLE, 5, COIN, 40],
    [ITEMID_PRISON_CURE_BADGE, 2, COIN, 25],
    [IRON, 500, MONEY, 15_000],
    [WATER, 3, MONEY, 12_000],
  ],
  [PRISON_BOX_2]: [
    [WATER, 15, COIN, 70],
    [NEEDLE, 12, COIN, 80],
    [ITEMID_SHELL_MONEY, 40, COIN, 90],
    [STARDUST, 4, COIN, 80],
    [ITEMID_PRISON_CURE_BADGE, 5, SHELL, 50],
  ],
  [PRISON_BOX_3]: [
    [GOLD_POSTER, 2, COIN, 200],
    [WICK, 5, COIN, 220],
    [THREAD, 2, COIN, 260],
    [GOLD_POSTER, 2, SHELL, 150],
  ],
};
/**
 * Holds for each class of box by itself. Boxes pile up over the seasons, so the list needs an end.
 */
const MOST_BOXES = 99;

/** Foes leave one behind; those of every third floor a better one, lords the best. */
function leaveBox(player: Player, role: TPrisonRoleInfo, row: Row): void {
  // Being a lord's floor decides first: floor 4 leaves a box of the first class, floor 6 one of
  // the second, but a lord there one of the third.
  const kind = num(row.boss) ? PRISON_BOX_3 : num(row.lvl) % 3 ? PRISON_BOX_1 : PRISON_BOX_2;
  const [iawardid, iawardnum, iopentype, iopenprice] = pick(contents[kind], player.random);
  role.mboxlist[kind] ??= create(TPrisonBoxListInfoSchema);
  const { vbox } = role.mboxlist[kind];
  // When the list is full the new box is dropped, and the floor still counts as won.
  if (vbox.length < MOST_BOXES) vbox.push(create(TPrisonBoxInfoSchema, { iawardid, iawardnum, iopentype, iopenprice }));
}

// The altar

/** Pays for one more, at a price that rises until the next morning. */
const pay = (player: Player, kind: number, times: number): void =>
  player.charge(ITEMID_PRISON_CURE_BADGE, priceOfMore(kind, times, 1));

/**
 * The general is passed as a function, so that he is looked up and checked only where he is
 * needed: a blessing names nobody.
 */
const altar: Readonly<Record<number, (player: Player, role: TPrisonRoleInfo, general: () => TGeneralDb) => void>> = {
  [PRISON_ALTAR_REVIVE](player, role, general) {
    if (general().iprisoncurhp > 0) fail('RET_INVALIDPARAM');
    // The price is reckoned from the revivals before this one, 0 for the first of the day. Cures
    // have their own count and don't make revivals dearer.
    pay(player, PRISON_CURE_BADGE_REVIVE_BUY_TIMES, role.irevivetimes++);
    setLife(player, general(), general().iprisonfullhp, general().iprisonfullhp);
  },
  [PRISON_ALTAR_CURE](player, role, general) {
    const { iprisonfullhp, iprisoncurhp } = general();
    // The fallen need the dearer revival, and for the unhurt there would be nothing to gain.
    if (iprisoncurhp <= 0 || iprisoncurhp === iprisonfullhp) fail('RET_INVALIDPARAM');
    pay(player, PRISON_CURE_BADGE_CURE_BUY_TIMES, role.icuretimes++);
    setLife(player, general(), iprisonfullhp, iprisonfullhp);
  },
  [PRISON_ALTAR_BLESSING](player) {
    // Blessings have no count for the day, so their price doesn't rise.
    player.charge(ITEMID_PRISON_CURE_BADGE);
    player.award(pick(blessingIds, player.random));
  },
};

commands({
  CMD_PRISON_GET: (player) => ({ stprisonroleinfo: enter(player) }),

  CMD_PRISON_PK(player, { imaplvl }) {
    // Asked before the tower is brought up to date. On the day of rest fights alone are refused;
    // looking, the altar and the boxes don't ask for an open gate.
    if (!isOpen(player.now)) fail('NOT_NOW');
    const role = enter(player);
    // The stored number is that of the next floor to win, from 1. After the last floor it points
    // past the table, which ends the climb for this season.
    const row = floors()[role.imaxlvl - 1] ?? fail('HIGHEST');
    // The client may still show a tower from before the season turned. As enter has already
    // renewed it, the floor asked for no longer agrees, and nobody fights on a floor that he
    // didn't mean.
    if (imaplvl !== role.imaxlvl) fail('TOWER_BEGUN_ANEW');
    const stpkreport = fight(player, role, row);
    // After a defeat the floor stays the same, its guard keeps the wounds, and nothing is paid
    // out.
    if (!hasWon(player, stpkreport)) return { stprisonroleinfo: role, stpkreport };
    const vawardlist = reward(player, row);
    leaveBox(player, role, row);
    // Moved on after the payment, so that the reply already shows the next floor.
    role.imaxlvl++;
    role.imaxboss += num(row.boss);
    did(player, Deed.prison);
    return { stprisonroleinfo: role, stpkreport, vawardlist };
  },

  CMD_PRISON_ALTAR(player, { itype, igeneralinsid }) {
    const role = enter(player);
    // Compares the next floor to be fought: with a bound of 4, three floors must have been won.
    if (role.imaxlvl < commonNumber(COMMCONF_PRISON_UNLOCK_ALTAR_MAP_LVL)) fail('RET_INVALIDPARAM');
    // Generals below the level for the prison are refused here, as they have no life in it that
    // could be mended.
    const general = () => {
      const chosen = player.general(igeneralinsid);
      return mayEnter(chosen) ? chosen : fail('RET_INVALIDPARAM');
    };
    (altar[itype] ?? fail('RET_INVALIDPARAM'))(player, role, general);
    return { stprisonroleinfo: role };
  },

  CMD_PRISON_OPEN_BOX(player, { itype, iidx }) {
    const role = enter(player);
    const boxes = role.mboxlist[itype]?.vbox ?? [];
    // Taken from the stored box, so the client names a place and can't choose the contents or the
    // price.
    const { iawardid, iawardnum, iopentype, iopenprice } = boxes[iidx] ?? fail('RET_INVALIDPARAM');
    // Paid before the box is removed: if the payment fails, the box stays.
    player.charge(currencies[iopentype] ?? ITEMID_PRISON_COIN, iopenprice);
    // The boxes behind it move up one place, so a client that opens several must go by the list in
    // the reply.
    boxes.splice(iidx, 1);
    player.deliver(iawardid, iawardnum);
    return { stprisonroleinfo: role };
  },
});
