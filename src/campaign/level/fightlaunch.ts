import { getCommConf, getCommConfInt, getRowObject, getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import {
  checkLevelOpen,
  getBeautyDb,
  getCurrentLv,
  getPveCurrentLevelData,
  mirror,
  recordPvePass,
  setPveStepValue,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { getUserDb, setUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { Component } from '../../engine';
import { ask } from '../../net/ask';
import {
  AO_BEAUTY,
  AO_GENERAL,
  COMMCONF_PVE_QUICK_SKIP_COMM_RAND,
  COMMCONF_PVE_QUICK_SKIP_RAND,
  COMMCONF_PVE_QUICK_SKIP_RAND_OPEN_MAP,
  ParamWrapper_SORP as cmd,
  DIRECT_OTHER,
  DIRECT_SELF,
  PK_RET_WIN,
  PVE_NORMAL,
  RET_INVALIDPARAM,
  type TPKReport,
} from '../../proto';
import { showFight } from '../../shell/fights';
import { showScene } from '../../shell/navigation';
import { checkRandom } from '../../shell/numbers';
import { showToast } from '../../shell/toasts';
import { setOut, settle } from '../tidings';

/** Who launches fights: the campaign's map, on which a fight that nobody needs to watch ends at once, or a lost battle. */
export interface FightHost extends Component {
  bSkipFight?: boolean;
}

export const LevelKind = { Common: 1, Boss: 2, Beauty: 3 } as const;
const MAP = 'PveMainScene';
/** The first two fights explain themselves as they go. */
const GUIDED = { chapter: 1, levels: 2 };
/** Here a story is played out with dice. */
const PLOT_LEVEL = 6003;
/** Kinds of stories before and after a fight. */
const PlotKind = { Before: 1, Both: 4 } as const;
const CERTAIN = 10_000;
/** Own blows within which a duel counts as quick, and how many such duels make a quick win. */
const QUICK = { blows: 3, duels: 2 };
const RETRY = 1;
const RESULT = 0.8;

const numbers = (text = '', divider = '|'): number[] => text.split(divider).map((part) => Number.parseInt(part, 10) || 0);

/** The stories that belong to a level without a plot of its own. */
function plotsOf(row: Readonly<Record<string, string>>, won: boolean) {
  if (Number.parseInt(row.plot, 10)) return {};
  const [kind, before] = numbers(row.plot_type);
  const ends = (row.plot_end ?? '').includes('|') ? numbers(row.plot_end) : [];
  const plots: Record<string, number> = {};
  if (kind) plots.plottype = kind;
  if (kind && before !== undefined) plots.plotpreid = before;
  if (!ends.length || kind === PlotKind.Before) return plots;
  plots.plotendid = kind === PlotKind.Both || won ? ends[0] : ends[1];
  if (kind === PlotKind.Both) plots.plotendid1 = ends[1];
  return plots;
}

/** The foe never had a chance: two of the first duels were over after a few blows. */
function isPKRoundsSeckill({ vpasgenerals, vonerounddata }: TPKReport): boolean {
  const own = ({ shinitype, shiniside, shpasside }: TPKReport['vonerounddata'][0]['vpksingle'][0]['vattack'][0]) =>
    (shinitype === AO_GENERAL || shinitype === AO_BEAUTY) && shiniside === DIRECT_SELF && shpasside === DIRECT_OTHER;
  const quick = vonerounddata
    .slice(0, vpasgenerals.length)
    .filter(({ vpksingle }) => vpksingle.flatMap(({ vattack }) => vattack.filter(own)).length <= QUICK.blows);
  return quick.length >= QUICK.duels;
}

/** Whether a boss who was beaten needn't be watched falling. */
function skips(report: TPKReport, key: number): boolean {
  const [chapter, level] = numbers(getCommConf(COMMCONF_PVE_QUICK_SKIP_RAND_OPEN_MAP), ':');
  if (report.shpkret !== PK_RET_WIN || level === undefined || key < 1000 * chapter + level) return false;
  const rates = new Map(
    getCommConf(COMMCONF_PVE_QUICK_SKIP_RAND)
      .split('|')
      .map((entry) => {
        const [level, rate = 0] = numbers(entry, ':');
        return [level, rate] as const;
      }),
  );
  const rate = rates.get(key) ?? getCommConfInt(COMMCONF_PVE_QUICK_SKIP_COMM_RAND);
  return rate >= CERTAIN || (checkRandom(rate) && isPKRoundsSeckill(report));
}

/** Fights the level that comes next, or enters the scene in which it is played otherwise. */
export function reqFight(map: FightHost): void {
  const { chapter, level } = getPveCurrentLevelData();
  const key = 1000 * chapter + level;
  const row = getRowObject('pvelevel', key);
  if (!row) return;
  const pass = checkLevelOpen(PVE_NORMAL, chapter, level);
  const needed = Number(row.open_lv) || 0;
  if (!pass && needed > getCurrentLv()) return showToast(needed + getTips('levelopentips'));
  setOut();
  setUserDb('reviewStoryMode', false);

  const place = { mapid: chapter, levelid: level, fighttype: FightType.Pve, plotid: Number.parseInt(row.plot, 10) || 0 };
  const enter = (scene: string, data: object) => showScene(scene, { fromscene: MAP, type: 0, result: chapter, data }, true);
  const kind = Number(row.lvl_type);
  if (kind === LevelKind.Beauty) return enter('FightBeautyScene', { ...place, pass });
  if (key === PLOT_LEVEL) return enter('FightPlotScene', { ...place, plottype: row.plot_type });

  const beauty = Number(row.beauty) || 0;
  const isNew = beauty > 0 && !getBeautyDb(beauty);
  const onOk = () => {
    const report = getUserDb('pkReport');
    const won = report?.shpkret === PK_RET_WIN;
    setPveStepValue(key);
    if (won) recordPvePass(chapter, level);
    if (chapter === GUIDED.chapter && level <= GUIDED.levels)
      enter('FightScene', { ...place, pass: false, isfightguide: true, hideSkip: true });
    else if (map.bSkipFight !== undefined && report && kind === LevelKind.Boss && skips(report, key)) endAtOnce(map);
    else {
      // Where the campaign is a list, she would have presented herself before the fight, and the curtain has come between.
      if (won && isNew) mirror.beautyGotId = beauty;
      enter('FightScene', { ...place, pass, hideSkip: false, ...plotsOf(row, won) });
    }
  };
  mirror.pvetype = PVE_NORMAL;
  ask(cmd.CMD_PK_PVE_LVL, { imaptype: PVE_NORMAL, imapid: chapter, ilvl: level }, onOk, {
    onFail({ shresultid }) {
      settle();
      if (shresultid !== RET_INVALIDPARAM) return;
      // The server is at another level than the client: the map is entered anew with what it has told.
      setPveStepValue(key);
      map.scheduleOnce(() => showScene(MAP, null, true), RETRY);
    },
  });
}

/** The result stands on the map; everybody prepares as for a battle that is left again at once. */
function endAtOnce(map: FightHost): void {
  map.bSkipFight = true;
  postEvent(userEvent.changescene, { sceneName: 'FightScene', stays: true });
  showToast(getTips('victorytips'));
  map.scheduleOnce(() => {
    showFight({ fromscene: MAP, data: { fighttype: FightType.Pve } }, { on: map, result: PK_RET_WIN, hidePlayAgain: true });
  }, RESULT);
}
