/*
 * Handles the way into the game: signing in to an account, fetching configuration, and entering
 * with a player. Signing in hands out a token and the account's roles. Entering first brings the
 * player up to date, then counts the log-in, and only then answers with his record. Configuration
 * is sent by comparing the client's module versions with the gateway's, both before and on
 * entering.
 */
import { doorCommands } from '../commands';
import type { Account } from '../doors/accounts';
import { countOnline } from '../doors/online';
import type { Gateway } from '../gateway';
import { passTime } from '../player/daily';
import { leaveWon } from '../player/progress';
import { countAnew } from '../player/roster';
import { isToday } from '../store/clock';
import { cardOf, randomNames } from '../world/people';
import { drinks } from './drinking';

const NAMES = 10;

/** What a log-in tells about the account: the zones played last, and a card for each role. Who only looked in has none there. */
function roles(gateway: Gateway, { uin, zones }: Account) {
  // Zones without a player vanish through the empty array, and players without a name are filtered
  // out after that.
  const players = zones.flatMap((zone) => gateway.player(zone, uin) ?? []).filter(({ profile }) => profile.snick);
  return { suin: uin, stglobalprofiledb: { vlastzones: players.map(({ zone }) => zone) }, vhotdata: players.map(cardOf) };
}

/**
 * Shared by registering and logging in with a password; the platform log-in carries its token in
 * stoken instead.
 */
const signedIn = (gateway: Gateway, account: Account) => ({
  ...roles(gateway, account),
  mlogindata: { token: gateway.accounts.giveToken(account) },
});

doorCommands({
  CMD_DO_REGISTRY({ gateway }, { suid, spwd, spwdconfirm }) {
    return signedIn(gateway, gateway.accounts.register(suid, spwd, spwdconfirm));
  },

  CMD_DO_LOGIN({ gateway }, { suid, spwd }) {
    return signedIn(gateway, gateway.accounts.logIn(suid, spwd));
  },

  CMD_DO_PLATFORM_LOGIN({ gateway }, { suid, iplatformid, saccesstoken, stokensecret }) {
    // The secret is used only when the access token is empty.
    const account = gateway.accounts.channelLogIn(iplatformid, suid, saccesstoken || stokensecret);
    return { ...roles(gateway, account), stoken: gateway.accounts.giveToken(account) };
  },

  CMD_GET_MODULE_CONF({ gateway, account }, { mmoduleinfo }) {
    // Asked of the account, because no player has been entered at this point.
    const perYuan = gateway.accounts.perYuan(account().uin);
    const { versions, block } = gateway.configuration.newerThan(mmoduleinfo, gateway.now(), perYuan);
    return { sconfdata: block, iservertime: gateway.now(), mnewmoduleversion: versions };
  },

  CMD_ENTER_GAME({ gateway, enter }, { mmoduleinfo }) {
    // The steps that follow change the player's record, so they have to run before it is put into
    // the answer.
    const player = enter();
    leaveWon(player);
    passTime(player);
    countAnew(player);
    // The client takes the cups that it is told of here for those of today.
    drinks(player);
    const { profile, now } = player;
    // True once a day, and also for a player who has never been counted.
    if (!isToday(profile.ilastlogintime, now) || !profile.itotallogin) {
      // If the last log-in plus one day falls on today, it was yesterday: a run of 4 becomes 5.
      // After a missed day the run starts again at 1.
      profile.icontinuelogin = isToday(profile.ilastlogintime + 86_400, now) ? profile.icontinuelogin + 1 : 1;
      profile.itotallogin++;
    }
    // Has to come after the comparison, which needs the previous time. A second log-in on the same
    // day moves the time but not the counts.
    profile.ilastlogintime = now;
    countOnline(player);
    const { versions, block } = gateway.configuration.newerThan(mmoduleinfo, now, player.perYuan);
    return {
      stlogindataout: player.login,
      sconfdata: block,
      iservertime: now,
      vrandomnamelist: randomNames(NAMES, now, (name) => gateway.isTaken(player.zone, name)),
      mnewmoduleversion: versions,
    };
  },
});
