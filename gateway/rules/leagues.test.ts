/*
 * Plays the life of leagues through client commands: founding, applying, offices, leaving and
 * dissolving, then signing in, tasks, buildings, skills and the shared bowl. `chief` starts a game
 * whose player has just founded a league, and `game.another` brings a second player into the same
 * world. Waiting lets neighbours, alarms and daily limits do their work between commands. Where
 * earning something would take too long, a test reaches into the league with `ownLeague` or
 * `bring`.
 */
import { expect, it } from 'vitest';
import {
  HOT_DATA_CORNUCOPIA_WANTED_NUMS,
  HOT_DATA_LEAGUE_QUICK_APPLY,
  ITEMID_LEAGUE_SHOP_MONEY,
  ITEMID_LEAGUE_SKILL_MONEY,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  LEAGUE_KING_PLAYER,
  LEAGUE_KINGASSIST_PLAYER,
  LEAGUE_MAINCITY_BUILDING,
  LEAGUE_NORMAL_PLAYER,
  LEAGUE_NOTICE_INNER,
  LEAGUE_SKILL_BUILDING,
  LEAGUE_TASK_BUILDING,
  LOTTERY_CORNUCOPIA_WANTED,
  LOTTERY_OP_LOTTERY,
  RET_LEAGUE_APPLYER_IN_OTHER,
  RET_OK,
  RET_USER_NOT_IN_LEAGUE,
  SORT_LIST_LEAGUE_LVL_DESC,
  SORT_LIST_LEAGUE_PLAYER_NUMS_DESC,
  TASK_TYPE_LEAGUE,
} from '../../src/proto';
import { codeOf } from '../commands';
import { type Client, play } from '../doors/client';
import { DAY, HOUR } from '../store/clock';
import { byKey, num, rowsWith } from '../store/tables';
import { bring, ownLeague } from '../world/leagues';

const professionOf = (id: number) => num(byKey('t_general_base').get(id)?.profession_type);
const settings = { level: 30, items: { [ITEMID_SHELL_MONEY]: 1000 } };
const members = (client: Client) => client.do('CMD_QUERY_MY_LEAGUE').stleaguedatadb!.vplayers;
/**
 * The founder begins with 1000 shell money at level 30, and is the sole member at first.
 */
const chief = () => {
  const game = play(settings);
  game.do('CMD_CREATE_LEAGUE', { sleaguename: '慢慢来' });
  return game;
};

it('neighbours have leagues before anybody comes, and they grow', () => {
  const game = play(settings);
  const list = (isorttype: number) => game.do('CMD_GET_SORT_LIST', { isorttype, ipagenum: 1, ipagesize: 6 }).vhotdata;
  const before = list(SORT_LIST_LEAGUE_LVL_DESC);
  expect(before).toHaveLength(6);
  expect(list(SORT_LIST_LEAGUE_PLAYER_NUMS_DESC)[0]).toBeDefined();
  // Here the league's number is sent with an L before it; a later test sends it bare, so the query
  // has to take both.
  const look = () =>
    game.do('CMD_QUERY_LEAGUE_INFO', { ileaguezoneid: game.zone, sleagueid: `L${before[0].suin}` }).stleaguedatadb!;
  const { ileaguelevel } = look();
  game.wait(40 * DAY);
  expect(look().ileaguelevel).toBeGreaterThan(ileaguelevel);
});

it('a founder pays, rules and cannot simply leave the others', () => {
  const game = chief();
  // Founding costs 200 of the 1000 he began with.
  expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(800);
  expect(members(game)).toMatchObject([{ suin: game.uin, itype: LEAGUE_KING_PLAYER }]);
  // He already has a league, so a second founding is refused.
  expect(game.send('CMD_CREATE_LEAGUE', { sleaguename: '又一个' }).code).not.toBe(RET_OK);
  const notice = { itype: LEAGUE_NOTICE_INNER, scontent: '今晚<b>吃面</b> \n明晚喝粥\n' };
  // Angle brackets come back in full width, so no markup is left in the notice; the space before
  // the line break and the break at the end are gone.
  expect(game.do('CMD_ANNOUNCEMENT_LEAGUE', notice).soutcontent).toBe('今晚＜b＞吃面＜/b＞\n明晚喝粥');
  game.wait(3 * DAY);
  // Nobody was invited: within three days neighbours apply of their own accord.
  const { vapplyplayers } = game.do('CMD_QUERY_MY_LEAGUE').stleaguedatadb!;
  expect(vapplyplayers.length).toBeGreaterThan(2);
  const [first, second] = vapplyplayers;
  const word = (who: typeof first, bagree: boolean) => ({ iapplyzoneid: who!.izoneid, sapplyuin: who!.suin, bagree });
  expect(game.do('CMD_ADDPLAYER_LEAGUE', word(first, true)).vleagueplayers).toHaveLength(2);
  // A refusal leaves the two members as they are, but takes the applicant off the list.
  expect(game.do('CMD_ADDPLAYER_LEAGUE', word(second, false)).vleagueplayers).toHaveLength(2);
  // The first applicant is a member by now. The answer is an error that still carries the list,
  // shorter by the two who were dealt with.
  const again = game.send('CMD_ADDPLAYER_LEAGUE', word(first, true));
  expect(again.code).toBe(RET_LEAGUE_APPLYER_IN_OTHER);
  expect(again.reply.vapplyplayers).toHaveLength(vapplyplayers.length - 2);
  // With another member in the league, its chief can't just walk out.
  expect(game.send('CMD_CANCEL_LEAGUE', {}).code).not.toBe(RET_OK);
});

it('members come, rise and go', () => {
  const game = chief();
  const friend = game.another('阿月');
  // Taken now, because the founder is thrown out later and the reference is needed once more after
  // that.
  const league = { stleaguedata: game.player.profile.stleagueselfdatadb!.stleaguedata };
  friend.do('CMD_APPLY_LEAGUE', { ...league, bapplyin: true });
  const who = { iapplyzoneid: friend.zone, sapplyuin: friend.uin };
  game.do('CMD_ADDPLAYER_LEAGUE', { ...who, bagree: true });
  expect(members(friend)).toHaveLength(2);
  const post = { inominatezoneid: friend.zone, snominateuin: friend.uin, iofficaltype: LEAGUE_KING_PLAYER };
  // An ordinary member can't make himself chief, though the same request works for the chief.
  expect(friend.send('CMD_NOMINATEPLAYER_LEAGUE', post).code).not.toBe(RET_OK);
  // There is one chief at a time: handing over the office turns the old one into his assistant,
  // and the order of the members stays.
  expect(game.do('CMD_NOMINATEPLAYER_LEAGUE', post).vleagueplayers.map(({ itype }) => itype)).toEqual([
    LEAGUE_KINGASSIST_PLAYER,
    LEAGUE_KING_PLAYER,
  ]);

  const out = ({ zone, uin }: Client) => ({ ikickzoneid: zone, skickuin: uin });
  // The old chief has just given up the power to throw others out, while the new one may use it on
  // him.
  expect(game.send('CMD_KICKPLAYER_LEAGUE', out(friend)).code).toBe(codeOf('NO_OFFICE'));
  friend.do('CMD_KICKPLAYER_LEAGUE', out(game));
  expect(game.send('CMD_QUERY_MY_LEAGUE', {}).code).toBe(RET_USER_NOT_IN_LEAGUE);

  // When its last member leaves, the league ends; he has to wait before he founds another one.
  friend.do('CMD_CANCEL_LEAGUE');
  expect(friend.send('CMD_CREATE_LEAGUE', { sleaguename: '再来' }).code).not.toBe(RET_OK);
  // The saved reference outlives the league, and an application to it is refused.
  expect(game.send('CMD_APPLY_LEAGUE', league).code).not.toBe(RET_OK);
});

it('neighbours answer who asks them, and let in whoever meets their terms', () => {
  const game = play(settings);
  const cards = game.do('CMD_GET_SORT_LIST', { isorttype: SORT_LIST_LEAGUE_LVL_DESC, ipagenum: 1, ipagesize: 50 }).vhotdata;
  // The cards of the list don't serve for choosing by terms, so each league is queried for its
  // settings.
  const all = cards.map(
    ({ izoneid, suin }) => game.do('CMD_QUERY_LEAGUE_INFO', { ileaguezoneid: izoneid, sleagueid: suin }).stleaguedatadb!,
  );
  const closed = all.find(({ stqasetting }) => !stqasetting!.busequickapply)!;
  const stleaguedata = { izoneid: game.zone, ileagueid: closed.ileagueid };
  // This league wants to be asked: the quick way in is shut, while an application is answered
  // within the hour.
  expect(game.send('CMD_QUICK_ENTER_LEAGUE', { stleaguedata }).code).not.toBe(RET_OK);
  game.do('CMD_APPLY_LEAGUE', { stleaguedata, bapplyin: true });
  game.wait(HOUR);
  // A newcomer is added at the end of the list.
  expect(members(game).at(-1)).toMatchObject({ suin: game.uin, itype: LEAGUE_NORMAL_PLAYER });
  const mine = game.do('CMD_GET_HOT_DATA', { vrealuin: [game.player.key] }).vhotdata[0];
  expect(Object.keys(mine.mhotdata).length).toBeGreaterThan(10);

  game.do('CMD_CANCEL_LEAGUE');
  // The player is at level 30, so the terms may not ask for more.
  const open = all.find(({ stqasetting }) => stqasetting!.busequickapply && stqasetting!.iminlv <= 30)!;
  const next = { stleaguedata: { izoneid: game.zone, ileagueid: open.ileagueid } };
  // The terms are met, but he has only just left a league. The same request succeeds once the
  // waiting time is bought off for 50.
  expect(game.send('CMD_QUICK_ENTER_LEAGUE', next).code).not.toBe(RET_OK);
  const jade = game.player.count(ITEMID_SHELL_MONEY);
  game.do('CMD_REMOVE_APPLY_LEAGUE_LIMIT');
  expect(jade - game.player.count(ITEMID_SHELL_MONEY)).toBe(50);
  game.do('CMD_QUICK_ENTER_LEAGUE', next);
  expect(members(game).some(({ suin }) => suin === game.uin)).toBe(true);
});

it('nobody belongs to two leagues, though leagues of two zones bear one number', () => {
  const game = chief();
  const friend = game.another('阿月');
  // Gives the number of applications the friend has open after asking.
  const ask = (izoneid: number, ileagueid: number) =>
    friend.do('CMD_APPLY_LEAGUE', { stleaguedata: { izoneid, ileagueid }, bapplyin: true }).vapplyrealleagues.length;
  // Numbers are unique within a zone only. Leagues 1/1 and 2/1 count as two applications, while
  // asking 2/1 a second time adds none.
  const { izoneid, ileagueid } = game.player.profile.stleagueselfdatadb!.stleaguedata!;
  // The first league of each zone thinks before it lets anybody in; the fourth doesn't.
  expect([ask(izoneid, ileagueid), ask(1, 1), ask(2, 1), ask(2, 1)]).toEqual([1, 2, 3, 3]);
  // He joins one league at once while the other applications are still open.
  friend.do('CMD_QUICK_ENTER_LEAGUE', { stleaguedata: { izoneid: 2, ileagueid: 4 } });
  // The chief agrees too late: he gets an error and his league keeps its single member.
  const late = game.send('CMD_ADDPLAYER_LEAGUE', { iapplyzoneid: friend.zone, sapplyuin: friend.uin, bagree: true });
  expect([late.code, members(game).length]).toEqual([RET_LEAGUE_APPLYER_IN_OTHER, 1]);
  // The hour gives the neighbours he asked time to answer, which must not move him out of the
  // league he chose.
  game.wait(HOUR);
  expect(friend.do('CMD_QUERY_MY_LEAGUE').stleagueselfdatadb!.stleaguedata).toMatchObject({ izoneid: 2, ileagueid: 4 });
});

it('a league that asks for VIPs is closed to others', () => {
  const game = chief();
  const friend = game.another('阿月');
  // Gives what the league's card says about quick entry, and whether the friend really gets in;
  // the two must agree.
  const door = () => {
    const [card] = friend.do('CMD_SEARCH_LEAGUE', { sleagueid: '慢慢来' }).vstleaguehotdata;
    const stleaguedata = { izoneid: card!.izoneid, ileagueid: Number(card!.suin) };
    return [card!.mhotdata[HOT_DATA_LEAGUE_QUICK_APPLY], friend.send('CMD_QUICK_ENTER_LEAGUE', { stleaguedata }).code === RET_OK];
  };
  const terms = { busequickapply: true, iminlv: 20, iminscore: 0 };
  game.do('CMD_QUICK_APPLY_SETTING_LEAGUE', { stquickapplysetting: { ...terms, iminviplv: 1 } });
  // The card reads open, least level, least score. With a VIP level asked for it says 0, although
  // quick entry is switched on.
  expect(door()).toEqual(['0_20_0', false]);
  game.do('CMD_QUICK_APPLY_SETTING_LEAGUE', { stquickapplysetting: { ...terms, iminviplv: 0 } });
  // Entry succeeds here, so this check has to come last: afterwards the friend is a member.
  expect(door()).toEqual(['1_20_0', true]);
});

it('a higher task hall has more tasks, and more of those with many stars', () => {
  const game = chief();
  const itasktype = TASK_TYPE_LEAGUE;
  const boards = (level: number) => {
    // Set directly, without oil or waiting time.
    ownLeague(game.player).data.mbuildings[LEAGUE_TASK_BUILDING].icurrlevel = level;
    // Tasks are drawn at random, so the grades are averaged over forty boards for each level.
    return Array.from({ length: 40 }, () => {
      // Long enough for the next refresh to be allowed.
      game.wait(4 * HOUR);
      return Object.values(game.do('CMD_REFRESH_TASK_LIST', { itasktype }).sttasklist!.mtasklist);
    });
  };
  const gradeOf = (id: number) => num(rowsWith('t_task', 'type', itasktype).find(({ iid }) => num(iid) === id)!.igrade);
  const [low, high] = [1, 10].map((level) => {
    const all = boards(level);
    const grades = all.flat().map(({ itaskid }) => gradeOf(itaskid));
    // No task is ever begun, so each board is filled anew and the last one shows its full size.
    return { count: all.at(-1)!.length, stars: grades.reduce((sum, grade) => sum + grade, 0) / grades.length };
  });
  expect([low!.count, high!.count]).toEqual([4, 13]);
  expect(high!.stars - low!.stars).toBeGreaterThan(0.5);
});

it('a league ends a day after its chief said so, unless he thinks again', () => {
  const game = chief();
  game.do('CMD_DISSOLUTION_LEAGUE', { bagree: true });
  game.do('CMD_DISSOLUTION_LEAGUE', { bagree: false });
  // Twice the time after which the first announcement would have taken effect, had it not been
  // withdrawn.
  game.wait(2 * DAY);
  expect(members(game)).toHaveLength(1);
  game.do('CMD_DISSOLUTION_LEAGUE', { bagree: true });
  game.wait(2 * DAY);
  expect(game.send('CMD_QUERY_MY_LEAGUE', {}).code).toBe(RET_USER_NOT_IN_LEAGUE);
});

it('members sign in, work, build and practise', () => {
  const game = chief();
  // Keys that are whole numbers are listed in ascending order, not as written, so the lower item
  // id decides what stands first in `owned()`.
  const items = { [ITEMID_LEAGUE_SKILL_MONEY]: 0, [ITEMID_LEAGUE_SHOP_MONEY]: 0 };
  const owned = () => Object.keys(items).map((id) => game.player.count(Number(id)));
  game.do('CMD_SIGN_LEAGUE');
  expect(game.send('CMD_SIGN_LEAGUE', {}).code).not.toBe(RET_OK);
  expect(owned()).toEqual([20, 20]);

  // The board is empty until the first tasks are fetched; one that has run its time pays.
  const itasktype = TASK_TYPE_LEAGUE;
  expect(game.do('CMD_GET_TASK_LIST', { itasktype }).sttasklist!.mtasklist).toEqual({});
  const { mtasklist } = game.do('CMD_REFRESH_TASK_LIST', { itasktype }).sttasklist!;
  expect(Object.keys(mtasklist)).toHaveLength(4);
  // The board was filled a moment ago, so the waiting time between refreshes has not run out.
  expect(game.send('CMD_REFRESH_TASK_LIST', { itasktype }).code).not.toBe(RET_OK);
  const itaskid = Object.values(mtasklist)[0].itaskid;
  const started = game.do('CMD_DO_TASK_COUNT', { itasktype, itaskid, icount: 1 }).sttaskdetail!;
  expect(game.send('CMD_GET_TASK_AWARD', { itasktype, itaskid }).code).not.toBe(RET_OK);
  // Waits exactly until the end time, which already counts as finished.
  game.wait(started.itotalcount - game.player.now);
  const before = owned()[0];
  game.do('CMD_GET_TASK_AWARD', { itasktype, itaskid });
  expect(owned()[0]).toBeGreaterThan(before);
  const league = () => game.do('CMD_QUERY_MY_LEAGUE').stleaguedatadb!;
  // Signing in alone brings 5 oil; the rest comes from the task.
  expect(league().ibuildingnums).toBeGreaterThan(5);

  // The hall rises first, and after its time; then the wall teaches more.
  const up = (ibuildingtype: number) => game.send('CMD_BUILDING_UP_LEAGUE', { ibuildingtype }).code;
  // The little oil so far doesn't pay for the first upgrade.
  expect(up(LEAGUE_MAINCITY_BUILDING)).not.toBe(RET_OK);
  bring(ownLeague(game.player), game.player.key, 1000);
  // There is oil enough now, but the wall can't rise above the main building, and both are at
  // level 1.
  expect(up(LEAGUE_SKILL_BUILDING)).not.toBe(RET_OK);
  expect(up(LEAGUE_MAINCITY_BUILDING)).toBe(RET_OK);
  // The first upgrade is still running.
  expect(up(LEAGUE_MAINCITY_BUILDING)).not.toBe(RET_OK);
  // From level 1 an upgrade takes two hours.
  game.wait(2 * HOUR);
  expect(league()).toMatchObject({ ileaguelevel: 2 });
  expect(up(LEAGUE_SKILL_BUILDING)).toBe(RET_OK);

  game.player.award(ITEMID_LEAGUE_SKILL_MONEY, 1000);
  game.player.award(ITEMID_MONEY, 100_000);
  // The skills below belong to profession 1, so one of its generals is needed to see the effect.
  const general = Object.values(game.player.login.mallgeneral).find(({ iid }) => professionOf(iid) === 1)!;
  const power = general.iscore;
  const spent = owned()[0];
  const second = () => game.send('CMD_UP_LEAGUE_SKILL_LV', { iskillid: 11002 }).code;
  // Skill 11002 builds on 11001 and is refused until that one has enough levels; five are enough.
  expect(second()).not.toBe(RET_OK);
  for (let i = 0; i < 5; i++) game.do('CMD_UP_LEAGUE_SKILL_LV', { iskillid: 11001 });
  expect(second()).toBe(RET_OK);
  // No time has passed since the wall's upgrade began, so it still teaches as much as at level 1,
  // and that is used up.
  expect(game.send('CMD_UP_LEAGUE_SKILL_LV', { iskillid: 11001 }).code).not.toBe(RET_OK);
  expect(game.player.general(general.igeneralinsid).iscore).toBeGreaterThan(power);
  expect(game.do('CMD_RESET_LEAGUE_SKILL_LV', { iprofessiontype: 1 }).iretskilllifenums).toBe(1);
  // All skill money comes back, that for 11002 included, and below the general's score falls back
  // to where it was.
  expect(owned()[0]).toBe(spent);
  expect(game.player.general(general.igeneralinsid).iscore).toBe(power);
  // Only the first time is free.
  game.do('CMD_UP_LEAGUE_SKILL_LV', { iskillid: 11001 });
  const jade = game.player.count(ITEMID_SHELL_MONEY);
  game.do('CMD_RESET_LEAGUE_SKILL_LV', { iprofessiontype: 1 });
  // One reset has been made, so the second entry of the price list applies.
  expect(jade - game.player.count(ITEMID_SHELL_MONEY)).toBe(50);
});

it('the shared bowl gives one draw a day', () => {
  const game = chief();
  const draw = { ioptype: LOTTERY_OP_LOTTERY, itype: LOTTERY_CORNUCOPIA_WANTED, ilotterynums: 1 };
  const draws = () =>
    game.do('CMD_GET_HOT_DATA', { vrealuin: [game.player.key] }).vhotdata[0].mhotdata[HOT_DATA_CORNUCOPIA_WANTED_NUMS];
  // The number of draws left today, sent as text in the hot data.
  expect(draws()).toBe('1');
  expect(game.do('CMD_LOTTERY', draw).vawardlist).toHaveLength(1);
  expect(draws()).toBe('0');
  expect(game.send('CMD_LOTTERY', draw).code).not.toBe(RET_OK);
  game.wait(DAY);
  expect(draws()).toBe('1');
  // Uses up the second day's draw, so that the change of league happens after it.
  game.do('CMD_LOTTERY', draw);
  // Changing leagues doesn't bring a second draw on the same day.
  game.do('CMD_CANCEL_LEAGUE');
  // Buys off the waiting time, so that the new league can be founded on the same day.
  game.do('CMD_REMOVE_APPLY_LEAGUE_LIMIT');
  game.do('CMD_CREATE_LEAGUE', { sleaguename: '再来一碗' });
  expect(draws()).toBe('0');
});
