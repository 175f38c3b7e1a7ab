/*
 * Describes the league's confirmation dialogs as data: what each one asks, what it costs, and
 * which request follows when the player agrees. Whoever opens a dialog passes an object with one
 * flag and the values that question needs, and `questionOf` finds the entry by that flag. The
 * dialog's `done` travels into `agree`, which hands it to the request, so it runs after the
 * server's answer and not at the tap. Dissolving waits longer, until the league's record has been
 * fetched again.
 */
import { getCommConf, getCommConfInt, getTips } from '../data/configdata';
import { getLeagueSelfDataDB } from '../data/datamanager';
import { dateToString, HOUR } from '../data/times';
import { userEvent } from '../data/userevent';
import { ask, whenOvertaken } from '../net/ask';
import { reqLeagueMine } from '../net/requestprotocol';
import {
  COMMCONF_LEAGUE_KICK_KING_MONEY,
  COMMCONF_LEAGUE_OVERLORD_OPEN_INFO,
  COMMCONF_LEAGUE_QUIP_LIMIT_REMOVE_MONEY,
  COMMCONF_LEAGUE_QUIP_LIMIT_TIME,
  COMMCONF_LEAGUE_SKILL_RESET_MONEY,
  ParamWrapper_SORP as cmd,
  LEAGUE_NOTICE_INNER,
  LEAGUE_NOTICE_OUT,
} from '../proto';
import { showScene } from '../shell/navigation';
import { showToast } from '../shell/toasts';

/** What a league asks before it changes something. */

export interface Member {
  readonly zoneid: number;
  readonly uin: string;
  readonly namestr: string;
}
interface King {
  readonly kingZoneid: number;
  readonly kingUin: string;
}
interface Reset {
  /** Counted from 1. */
  readonly professionType: number;
}

/** The league ends, or lives on after all. Until when it lasts stands in its own record. */
export const dissolve = (bagree: boolean, done: () => void): void =>
  ask(cmd.CMD_DISSOLUTION_LEAGUE, { bagree }, () => reqLeagueMine(undefined, { onDone: done, waiting: false }));

interface Question<Matter> {
  readonly title: string;
  readonly text?: (matter: Matter) => string;
  /** A second line below it. */
  readonly more?: () => string;
  /** In shell money. */
  readonly price?: (matter: Matter) => number;
  /** The price stands on the only button. */
  readonly pays?: boolean;
  /** The league's notice that the player edits here. */
  readonly notice?: 'sdeclaration' | 'sannouncement';
  /** The event that is posted after the change. */
  readonly event?: string;
  /**
   * `words` is the text of an edited notice; questions without one ignore it. `done` belongs to
   * the answer and must not be called before it.
   */
  readonly agree: (matter: Matter, done: () => void, words: string) => void;
}
/**
 * Returns its argument unchanged. It fixes the type of `Matter` for each entry, from which
 * `LeagueMatter` is later put together.
 */
const question = <Matter = object>(asked: Question<Matter>) => asked;

/**
 * Both notices share one command and differ in `itype`; an `event` left out means that nothing is
 * posted afterwards.
 */
const notice = (title: string, which: 'sdeclaration' | 'sannouncement', itype: number, event?: string) =>
  question({
    title,
    notice: which,
    event,
    agree: (_matter, done, scontent) => ask(cmd.CMD_ANNOUNCEMENT_LEAGUE, { itype, scontent }, done),
  });

/** By the flag that whoever opens the dialog sets. */
const questions = {
  isDeclaration: notice('leaguedeclarationtitle', 'sdeclaration', LEAGUE_NOTICE_OUT),
  isAnnouncement: notice('leagueannouncementtitle', 'sannouncement', LEAGUE_NOTICE_INNER, userEvent.leaguememberupdate),
  isLeagueDissolution: question({
    title: 'dissolution',
    text: () => getTips('leaguedissolutiontip'),
    event: userEvent.leaguedismiss,
    agree: (_matter, done) => dissolve(true, done),
  }),
  isLeagueCancel: question({
    title: 'leaguecancel',
    text: () => getTips('leaguecanceltip'),
    // Whole hours, rounded down: a limit of two and a half hours is told as 2.
    more: () => getTips('exitleaguetip', Math.floor(getCommConfInt(COMMCONF_LEAGUE_QUIP_LIMIT_TIME) / HOUR)),
    // Leaves for the city instead of calling `done`, since the league's scene has nothing left to
    // show.
    agree: () => ask(cmd.CMD_CANCEL_LEAGUE, {}, () => showScene('MainScene')),
  }),
  isLeagueUnlock: question({
    title: 'littletip',
    text: () => getTips('joinleaguetip', dateToString(getLeagueSelfDataDB()?.ilastquittime ?? 0)),
    // The same setting as in `price`, so the text and the button name one sum.
    more: () => getTips('unlockjoinleaguetip', getCommConfInt(COMMCONF_LEAGUE_QUIP_LIMIT_REMOVE_MONEY)),
    price: () => getCommConfInt(COMMCONF_LEAGUE_QUIP_LIMIT_REMOVE_MONEY),
    pays: true,
    agree: (_matter, done) =>
      ask(cmd.CMD_REMOVE_APPLY_LEAGUE_LIMIT, {}, () => {
        showToast(getTips('unlockjoinleaguesuccesstip'));
        done();
      }),
  }),
  isLeagueImpeach: question<King>({
    title: 'impeachtitle',
    text: () => getTips('impeachtip', getCommConfInt(COMMCONF_LEAGUE_KICK_KING_MONEY)),
    event: userEvent.leaguememberupdate,
    // Someone else may have acted first; `done` is therefore also given to `whenOvertaken`, so
    // that the view catches up in that case too.
    agree: ({ kingZoneid, kingUin }, done) =>
      ask(cmd.CMD_IMPEACH_KING, { ikingzoneid: kingZoneid, skinguin: kingUin }, done, whenOvertaken(done)),
  }),
  isLeagueKick: question<Member>({
    title: 'leaguekicktitle',
    text: ({ namestr }) => getTips('leaguekicktip', namestr),
    event: userEvent.leaguememberupdate,
    agree: ({ zoneid, uin }, done) =>
      ask(cmd.CMD_KICKPLAYER_LEAGUE, { ikickzoneid: zoneid, skickuin: uin }, done, whenOvertaken(done)),
  }),
  isLeagueResetSkill: question<Reset>({
    title: 'confirmationreset',
    text: () => getTips('whetherresetthisskilllevel'),
    // The number of resets so far picks the price of the next one; without a record it counts as
    // 0.
    price: () => priceOfReset(getLeagueSelfDataDB()?.iretskilllifenums ?? 0),
    event: userEvent.leagueskillreset,
    agree: ({ professionType }, done) => ask(cmd.CMD_RESET_LEAGUE_SKILL_LV, { iprofessiontype: professionType }, done),
  }),
  isSummonOverload: question({
    title: 'summonoverload',
    text: () => getCommConf(COMMCONF_LEAGUE_OVERLORD_OPEN_INFO),
    event: userEvent.leagueOverlordPpen,
    agree: (_matter, done) => ask(cmd.CMD_LEAGUE_OVERLORD_OPEN, {}, done, whenOvertaken(done)),
  }),
};

type Questions = typeof questions;
/** A flag, and what belongs to it. */
export type LeagueMatter = {
  /**
   * Joins each flag with the values its question takes: `isLeagueKick` must come with the three
   * fields of `Member`, while `isLeagueDissolution` needs nothing more. A new entry in `questions`
   * thereby extends this type by itself.
   */
  [F in keyof Questions]: { readonly [_ in F]: true } & (Questions[F] extends Question<infer Matter> ? Matter : never);
}[keyof Questions];

export function questionOf(matter: LeagueMatter): Question<LeagueMatter> {
  // Tests that the flag is present, not its value; with several flags the first in the order of
  // `questions` would win. The type demands one, hence the `!`.
  const flag = (Object.keys(questions) as (keyof Questions)[]).find((each) => each in matter)!;
  // The way through `never` is needed because each entry accepts just its own matter; the flag
  // found above ensures that entry and matter belong together.
  return questions[flag] as Question<never> as Question<LeagueMatter>;
}

/** Price of the next reset of skills; beyond the last one that is named it stays at that. */
function priceOfReset(resets: number): number {
  const prices = getCommConf(COMMCONF_LEAGUE_SKILL_RESET_MONEY).split('|').map(Number);
  // With prices 10|20|50, no reset yet costs 10, two cost 50, and so do seven. An entry that is no
  // number counts as 0.
  return prices[Math.min(resets, prices.length - 1)] || 0;
}
