/*
 * Plays the school ranking through the gateway's commands. The generals are made unbeatable or
 * hopeless beforehand, so that the result of a duel is settled, and then replies, profile, honour
 * and letters are checked. The view is fetched before a challenge, because it seats the player and
 * shows the ranks that the command will accept. Time moves with game.wait, counted from noon, so
 * that a test can stop on either side of midnight and of four o'clock, when the daily pay changes.
 */
import { describe, expect, it, vi } from 'vitest';
import {
  COMMCONF_SECT_RANK_MAX_PK_TIMES,
  HOT_DATA_SECT_RANK,
  ITEMID_HONOR,
  ITEMID_SECTRANK,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_SECT,
  MSG_SECT,
  PK_RET_WIN,
  type THotDataInfo,
} from '../../src/proto';
import { codeOf } from '../commands';
import { commonNumber } from '../conf/common';
import { placesOf } from '../contests/debate';
import { play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY, dayOf, HOUR, MIDNIGHT } from '../store/clock';

type Game = ReturnType<typeof play>;
const LETTER = 12;

/** Somebody who beats everybody, or nobody. */
function debater(strong = true, items = {}): Game {
  // The waits below rely on noon: 13 hours later it is one at night, after the new date but before
  // the game's own day turns at four.
  const game = play({ level: 18, chapter: 3, items, date: '2026-03-04T12:00:00+08:00' });
  const strength = strong ? { ihp: 1e7, iattack: 1e6 } : { ihp: 1, iattack: 1 };
  for (const general of Object.values(game.player.login.mallgeneral)) Object.assign(general.stpkattr!, strength);
  return game;
}
const rankOf = ({ mhotdata }: THotDataInfo) => Number(mhotdata[HOT_DATA_SECT_RANK]);
const view = (game: Game) => {
  const { icurrankid: own, vhotdata } = game.do('CMD_GET_RANKPK_VIEW');
  return { own, ranks: vhotdata.map(rankOf) };
};
/** Challenges the next one above. */
function challenge(game: Game) {
  // The offered ranks are sorted but may have gaps, so the neighbour in the list can stand several
  // places higher than own - 1. The command works the list out again from the player's key and
  // place, and refuses a rank that isn't on it. A player in first place would have nobody to name
  // here.
  const { own, ranks } = view(game);
  return game.do('CMD_PK_SECT', { ipkrankid: ranks[ranks.indexOf(own) - 1] });
}

describe('the debate of the schools', () => {
  it('seats a newcomer at the end, with his team of the campaign to speak for him, and the best two in sight', () => {
    const game = debater();
    const { own, ranks } = view(game);
    expect([own, ranks.slice(0, 2), ranks.at(-1)]).toEqual([placesOf(game.gateway).length, [1, 2], own]);
    expect(Object.keys(game.player.login.mtypegeneralteam[LINEUP_GENERAL_TEAM_SECT].mgeneralteam)).not.toHaveLength(0);
    // The first is in sight but more than ten places away. That limit is tested before the list of
    // offered ranks, hence this code and not the one for a changed ranking.
    expect(game.send('CMD_PK_SECT', { ipkrankid: 1 }).code).toBe(codeOf('RET_INVALIDPARAM'));
  });

  it('gives the winner the place of whom he has beaten, pays for it, and for places never reached before', () => {
    const game = debater();
    const { own } = view(game);
    const reply = challenge(game);
    expect([reply.stpkreport!.shpkret, reply.icurrankid < own, reply.ibeginrankid, reply.iendrankid]).toEqual([
      ...[PK_RET_WIN, true, own, reply.icurrankid],
    ]);
    // A place reached for the first time brings 4 honour, and 1 jade if it lies between 51 and
    // 200: climbing from 150 to 145 would give 20 and 5. The 12 for the victory stay in a separate
    // list, because reach swaps player.awards while it pays.
    const climbed = own - reply.icurrankid;
    expect([reply.vawardlist, reply.vfisrtawardlist]).toMatchObject([
      [{ iawardid: ITEMID_HONOR, iawardnums: 12 }],
      [
        { iawardid: ITEMID_HONOR, iawardnums: 4 * climbed },
        { iawardid: ITEMID_SHELL_MONEY, iawardnums: climbed },
      ],
    ]);
    const [record] = game.do('CMD_READ_MSG', { nmsgtype: MSG_SECT, igetnum: 20, bnewonly: true }).vnewmsg;
    expect(record!.stmsgtitle).toMatchObject({ ntemplateid: 53, mparam: { rank_chg: String(own - reply.icurrankid) } });
  });

  it('leaves the loser where he is, and takes tickets once the free tries are gone', () => {
    const game = debater(false, { [ITEMID_SECTRANK]: 1 });
    const { own } = view(game);
    for (let i = 0; i < commonNumber(COMMCONF_SECT_RANK_MAX_PK_TIMES); i++) challenge(game);
    // Losing costs no place, but others go on debating between two views, so he may have slipped
    // down meanwhile.
    expect([view(game).own >= own, game.player.count(ITEMID_SECTRANK)]).toEqual([true, 1]);
    challenge(game);
    expect(game.player.count(ITEMID_SECTRANK)).toBe(0);
    const { ranks } = view(game);
    expect(game.send('CMD_PK_SECT', { ipkrankid: ranks[4] }).code).toBe(codeOf('RET_NOTENOUGHITEM'));
    game.wait(DAY);
    // The morning has set iplaytimes back to 0, so he can debate without the ticket he no longer
    // has.
    challenge(game);
  });

  it('pays for hours on the platform, for some of them after a long absence', () => {
    const game = debater();
    view(game);
    const paid = () => {
      const before = game.player.count(ITEMID_HONOR);
      game.do('CMD_GET_SECT_RANK_CD_AWARD');
      return game.player.count(ITEMID_HONOR) - before;
    };
    // The first claim, right after sitting down, already pays and becomes the measure: three hours
    // bring three times as much, and of the 120 hours in five days MOST_HOURS lets 8 count.
    const hour = paid();
    expect(game.send('CMD_GET_SECT_RANK_CD_AWARD', {}).code).toBe(codeOf('PAY_NOT_DUE'));
    game.wait(3 * HOUR);
    expect([hour > 0, paid()]).toEqual([true, 3 * hour]);
    game.wait(5 * DAY);
    expect(paid()).toBe(8 * hour);
  });

  it('writes the places down each night, and pays once on the day after: by hand, or by letter to who forgot it', () => {
    const game = debater();
    challenge(game);
    // The award's id follows from the place written down last night, so it has to be worked out
    // after the wait and not before.
    const row = () => {
      const { ilastdayrank } = game.player.profile.strankpkdb!;
      return ilastdayrank > 200 ? 7 : 6;
    };
    expect(game.send('CMD_GET_SECT_RANK_DAY_AWARD', { iawardid: 6 }).code).toBe(codeOf('RET_INVALIDPARAM'));
    game.wait(DAY);
    const { vawardlist } = game.do('CMD_GET_SECT_RANK_DAY_AWARD', { iawardid: row() });
    expect(vawardlist.length).toBeGreaterThan(1);
    expect(game.send('CMD_GET_SECT_RANK_DAY_AWARD', { iawardid: row() }).code).toBe(codeOf('ALREADY_TAKEN'));
    // From midnight on, the client would offer it again.
    game.wait(13 * HOUR);
    expect(game.player.profile.strankpkdb!.ilastdayrank).toBe(0);

    game.wait(11 * HOUR);
    view(game);
    const letters = () => lettersOf(game.player).filter(({ stmsgtitle }) => stmsgtitle!.ntemplateid === LETTER);
    expect(letters()).toHaveLength(0);
    game.wait(DAY);
    expect(letters()).toHaveLength(1);
    // Who stays away gets no more of them.
    game.wait(5 * DAY);
    expect(letters()).toHaveLength(1);
  });

  it('pays at four whoever has taken what was yesterday’s after midnight', () => {
    const game = debater();
    challenge(game);
    const take = () => {
      const iawardid = game.player.profile.strankpkdb!.ilastdayrank > 200 ? 7 : 6;
      return game.send('CMD_GET_SECT_RANK_DAY_AWARD', { iawardid }).code;
    };
    game.wait(DAY + 13 * HOUR);
    expect([take(), take()]).toEqual([0, codeOf('ALREADY_TAKEN')]);
    // From one to five at night the date stays the same, and isToday alone would refuse a second
    // claim. It succeeds only if the turn at four also resets the time of the last one.
    game.wait(4 * HOUR);
    expect([take(), take()]).toEqual([0, codeOf('ALREADY_TAKEN')]);
  });

  it('leaves players what the new day pays when midnight has failed and comes later', () => {
    const game = debater();
    challenge(game);
    game.wait(DAY);
    game.do('CMD_GET_SECT_RANK_DAY_AWARD', { iawardid: game.player.profile.strankpkdb!.ilastdayrank > 200 ? 7 : 6 });
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    const { gateway } = game;
    const { playerByKey } = gateway;
    // The date counted from midnight is ahead of the game's own day only between midnight and
    // four, so looking up a player fails in just those hours.
    gateway.playerByKey = (key) => {
      if (dayOf(gateway.now(), MIDNIGHT) > dayOf(gateway.now())) throw new Error('too dark');
      return playerByKey.call(gateway, key);
    };
    for (let i = 0; i < 18; i++) game.wait(HOUR);
    gateway.playerByKey = playerByKey;
    game.wait(HOUR);
    // Midnight's work clears the place of whoever has been paid. Done late, it must not wipe the
    // new place that was written down at four.
    expect([error.mock.calls.length > 0, game.player.profile.strankpkdb!.ilastdayrank > 0]).toEqual([true, true]);
    error.mockRestore();
  });

  it('goes on while nobody looks: who is badly spoken for is pushed down, and reads about it', () => {
    const game = debater();
    for (let i = 0; i < 10; i++) challenge(game);
    const { own } = view(game);
    // They are weakened only now, since the ten challenges before had to be won.
    for (const general of Object.values(game.player.login.mallgeneral)) Object.assign(general.stpkattr!, { ihp: 1, iattack: 1 });
    game.wait(10 * DAY);
    expect(view(game).own).toBeGreaterThan(own);
    const tales = game.do('CMD_READ_MSG', { nmsgtype: MSG_SECT, igetnum: 20, bnewonly: true }).vnewmsg;
    expect(tales.at(-1)!.stmsgtitle).toMatchObject({ ntemplateid: 52, mparam: { player_nick: expect.stringMatching(/./) } });
  });

  it('pays for the best place ever once, and only as far as it was reached', () => {
    const game = debater();
    view(game);
    expect(game.do('CMD_GET_SECT_RANK_HISTORY_AWARD', { iawardid: 1 }).vawardlist).not.toHaveLength(0);
    expect(game.send('CMD_GET_SECT_RANK_HISTORY_AWARD', { iawardid: 1 }).code).toBe(codeOf('ALREADY_TAKEN'));
    expect(game.send('CMD_GET_SECT_RANK_HISTORY_AWARD', { iawardid: 10 }).code).toBe(codeOf('RET_INVALIDPARAM'));
  });
});
