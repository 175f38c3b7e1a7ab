/*
 * Brings the server's answers about generals, their skills, esoterica and lotteries into the data
 * that the client holds. The parsers bind commands to functions that first file the records of a
 * reply and then pass it on for its list of changes. Stores that can move the battle power run
 * inside withPowerChange, so what is to count has to happen within its callback. Much of the state
 * is shared through loginDataOut, whose absence the handlers here tolerate by skipping the store.
 */
import { getGeneralDb, getIsEsotericaSkill, getPetSkillInfo, getProfileDb } from '../data/datamanager';
import { getUserDb, setUserDb } from '../data/userdata';
import {
  handler,
  keepAwards,
  keeps,
  notifyAndAward,
  parseDataNotifyOnly,
  storeGeneral,
  take,
  withPowerChange,
} from '../net/reply';
import {
  ParamWrapper_SORP as cmd,
  ITEMID_FIVE_ELE_STONE,
  RET_NO_GENERAL,
  RET_OK,
  type TDataNotify,
  type TGeneralDb,
  type TLotteryDb,
} from '../proto';

/**
 * The part that the growth replies have in common, so that one function can serve several
 * commands.
 */
interface GeneralReply {
  readonly $typeName: string;
  stgeneraldb?: TGeneralDb;
  stdatanotify?: TDataNotify;
}

/**
 * Only the storing happens within withPowerChange; the list of changes is read after it.
 */
function trainGeneral(reply: GeneralReply): void {
  withPowerChange(() => storeGeneral(reply.stgeneraldb));
  parseDataNotifyOnly(reply);
}

export const parseResponseUpgradeLv = handler(cmd.CMD_UPGRADE_GENERAL_LVL, trainGeneral);
export const parseResponseUpgradeStar = handler(cmd.CMD_UPGRADE_GENERAL_STAR, trainGeneral);
export const parseResponseLockGeneral = handler(cmd.CMD_LOCK_GENERAL, trainGeneral);

export const parseResponseUpgradeClass = handler(cmd.CMD_UPGRADE_GENERAL_CLASS, (reply) => {
  trainGeneral(reply);
  keepAwards(reply);
});

export const parseResponseUpgradeGeneralQuality = handler(cmd.CMD_UPGRADE_GENERAL_QUALITY, (reply) => {
  trainGeneral(reply);
  keepAwards(reply);
});

export const parseResponseGeneralSamsara = handler(cmd.CMD_GENERAL_SAMSARA, (reply) => {
  trainGeneral(reply);
  keepAwards(reply);
});

/**
 * Here the list of changes is read inside withPowerChange too, so trainGeneral can't stand in for
 * this.
 */
export const parseResponseSetGeneralSkin = handler(cmd.CMD_SET_GENERAL_SKIN, (reply) =>
  withPowerChange(() => {
    storeGeneral(reply.stgeneraldb);
    parseDataNotifyOnly(reply);
  }),
);

export const parseResponseGeneralPulpWashing = handler(cmd.CMD_GENERAL_PULP_WASHING, (reply) => {
  const before = getGeneralDb(reply.stgeneraldb?.igeneralinsid ?? 0);
  // The former record has to be fetched and kept before storeGeneral brings in the new one.
  // Without a former one nothing is stored, and only the list of changes is read.
  if (before) {
    setUserDb('oldGeneralDB', before);
    withPowerChange(() => storeGeneral(reply.stgeneraldb));
  }
  parseDataNotifyOnly(reply);
});

/** The new general made of keepsakes arrives in the reply's list of changes. */
export const composeGeneral = handler(cmd.CMD_COMPOSE_GENERAL, parseDataNotifyOnly);

export const buyGrid = handler(cmd.CMD_GENERAL_GRID_BUY, (reply) => {
  take(getUserDb('loginDataOut'), reply, 'stgeneralgridinfo');
  parseDataNotifyOnly(reply);
});

/** The changed general waits beside the owned ones until the player accepts it. */
export const parseResponseGeneralDisplace = handler(cmd.CMD_GENERAL_DISPLACE, (reply) => {
  const login = getUserDb('loginDataOut');
  if (login && reply.stgeneraldb) login.mallcachegeneral[reply.stgeneraldb.igeneralinsid] = reply.stgeneraldb;
  parseDataNotifyOnly(reply);
});

export const parseResponseSetGeneralDisplace = handler(
  cmd.CMD_SET_GENERAL_DISPLACE,
  (reply, code) => {
    // The waiting generals are dropped whatever code arrives here, but only RET_OK goes on to
    // store the accepted one.
    const login = getUserDb('loginDataOut');
    if (login) login.mallcachegeneral = {};
    if (code !== RET_OK) return;
    storeGeneral(reply.stgeneraldb);
    parseDataNotifyOnly(reply);
  },
  [RET_NO_GENERAL],
);

export const parseResponsePutOnOffEsoterica = handler([cmd.CMD_SET_ESOTERICA, cmd.CMD_CANCEL_ESOTERICA], (reply) =>
  withPowerChange(() => {
    const esoterica = reply.stesotericadb;
    // The wearer is found by the reply's own id, since the esoterica's igeneralinsid isn't
    // positive once it has been taken off.
    const worn = getGeneralDb(reply.igeneralinsid)?.mesoterica;
    if (esoterica && worn) {
      // Putting on fills the place ipos. Taking off searches for the esoterica instead: with 7 and
      // 9 worn at places 1 and 2, removing 9 leaves 7 and 0.
      if (esoterica.igeneralinsid > 0) worn[esoterica.ipos] = esoterica.iesotericaid;
      else for (const place in worn) if (worn[place] === esoterica.iesotericaid) worn[place] = 0;
    }
    const login = getUserDb('loginDataOut');
    if (esoterica && login) login.mesotericadb[esoterica.iesotericaid] = esoterica;
    parseDataNotifyOnly(reply);
  }),
);

export const parseResponseUpLvlSkill = handler(cmd.CMD_UP_LVL_SKILL, (reply) =>
  withPowerChange(() => {
    const skill = reply.stesotericadb;
    if (skill) {
      // 0 means one of the general's own skills, which is filed by its place with him; others are
      // filed by their id among the player's esoterica.
      if (getIsEsotericaSkill(skill.iesotericaid) === 0) {
        const own = getPetSkillInfo(skill.igeneralinsid);
        if (own) own[skill.ipos] = skill;
      } else {
        const login = getUserDb('loginDataOut');
        if (login) login.mesotericadb[skill.iesotericaid] = skill;
      }
    }
    parseDataNotifyOnly(reply);
  }),
);

function storeLottery(lottery: TLotteryDb | undefined): void {
  const profile = getProfileDb();
  if (profile && lottery) profile.mlotterydb[lottery.itype] = lottery;
}

export const parseResponseLottery = handler(cmd.CMD_LOTTERY, (reply) => {
  storeLottery(reply.stlotterydb);
  // One test splits the awards, so each of them lands in exactly one of the two lists.
  const isStone = ({ iawardid }: { iawardid: number }) => iawardid === ITEMID_FIVE_ELE_STONE;
  setUserDb('pkSectFirstAwardList', reply.vawardlist.filter(isStone));
  setUserDb(
    'commawardList',
    reply.vawardlist.filter((award) => !isStone(award)),
  );
  parseDataNotifyOnly(reply);
});

export const parsePesponseGetPrivilegeMailLotteryAward = handler(cmd.CMD_GET_PRIVILEGE_MAIL_LOTTERY_AWARD, (reply) => {
  storeLottery(reply.stlotterydb);
  notifyAndAward(reply);
});

export const generalScores = handler(cmd.CMD_GET_GENERAL_SCORE, (reply) => {
  // Builds a new table each time, keyed by igeneralid, so scores from an earlier reply don't
  // linger.
  setUserDb('generalScoreDbList', Object.fromEntries(reply.vgeneralscore.map((score) => [score.igeneralid, score])));
  parseDataNotifyOnly(reply);
});

/**
 * All four commands name the same slot, commawardList, which the lottery parser fills as well.
 */
export const slots = [
  keeps(cmd.CMD_GENERAL_DISMISS_UI, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_GENERAL_DISMISS, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_GENERAL_REBORN_UI, { commawardList: 'vawardlist' }),
  keeps(cmd.CMD_GENERAL_REBORN, { commawardList: 'vawardlist' }),
];
