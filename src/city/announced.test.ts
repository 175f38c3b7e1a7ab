import { afterEach, expect, test } from 'vitest';
import { rows } from '../../gateway/store/tables';
import { play } from '../../tests/game';
import { openingAt } from '../common/openings';
import { getProfileDb } from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { stage as world } from '../engine';
import { PVE_NORMAL, TASK_TYPE_MAIN } from '../proto';
import { entrance } from './entrance';
import { isClosed } from './entrances';

const { env } = evnconf;
afterEach(() => {
  evnconf.env = env;
});

/** Where each feature is entered, in the city or on the campaign's map: its own door, or the house that it is in. */
const doors: Readonly<Record<string, string>> = {
  ...{ 撕榜: 'randompetbtn', 装备: 'equipbtn', 奇遇: 'btnRemainEvent', 群芳阁: 'beautybtn', 密信: 'infobtn', 商城: 'shopbtn' },
  ...{ 速战速决: 'quickkillbtn', 走马灯: 'btnLuckDial', 悬赏板: 'rewardsysbtn', 鬼谷禁地: 'btnGhostvalley', 联盟: 'leaguebtn' },
  ...{ 雕影秘境: 'secretbtn', 弃偶城: 'challengebtn', 诸子百家: 'schoolbtn', 请高手: 'btn_slayergod', 生涯: 'btnCareer' },
  ...{ 好友: 'pai_2', 排行榜: 'pai_1', 升星: 'petbtn', 天赋: 'petbtn', 装备升品: 'equipbtn', 神秘集市: 'mysterymarketbtn' },
  ...{ 暗夜战场: 'btnDarkNightBattleField', 浮灯洲: 'btnFairyland', 占卜: 'btnDivination', 星座: 'beautybtn' },
  ...{ 聚灯阵: 'mysteryshopbtn', 花信招亲: 'btn_marrypvpbtn', 王者之巅: 'pai_4', 夜幕之巅: 'btnNightPeak' },
  ...{
    七国会演: 'btn_championships',
    纸鸢坪: 'flygledebtn',
    锁影塔: 'flygledebtn',
    六烛祠: 'flygledebtn',
    云梯榜: 'flygledebtn',
  },
};
/** The strip of the confidantes is no door, and comes by itself. */
const STRIP = '七国知己';
/** Whoever collects his income has risen before he has come further than this. */
const EARLY = [2, 2] as const;

/** The level that somebody has who has done nothing but win his fights up to there. */
function lowestAt(chapter: number, won: number): number {
  const isWon = ({ map_id, lvl_id }: Record<string, string>) => 1000 * Number(map_id) + Number(lvl_id) <= 1000 * chapter + won;
  const levels = rows('t_pve_lvl').filter(isWon);
  let exp = levels.reduce((sum, { user_exp }) => sum + Number(user_exp), 0);
  const level = 1 + rows('t_user_level').findIndex((row) => (exp -= Number(row.exp)) < 0);
  return Math.max(level, ...levels.map(({ open_lv }) => Number(open_lv)));
}

interface News {
  readonly name: string;
  readonly level: number;
  readonly chapter: number;
  /** The next one to be fought. */
  readonly stage: number;
}
const afterWin = (name: string, chapter: number, won: number): News => ({
  ...{ name, chapter, stage: won + 1 },
  level: lowestAt(chapter, won),
});
const byRoad = rows('t_sys_open')
  .filter(({ sys_name, open_map }) => open_map !== '0' && sys_name !== STRIP)
  .map(({ sys_name, open_map }) => afterWin(sys_name, ...(open_map.split('|').map(Number) as [number, number])));

const MAIN = String(TASK_TYPE_MAIN);
const LEVELS_WON = '280';
const CAMPAIGN = '1';
/** The main task sends the player to one place after the other. */
function byTask(): News[] {
  let won = 1001;
  const line = rows('t_task').filter(({ type }) => type === MAIN);
  line.sort((a, b) => Number(b.isortweight) - Number(a.isortweight));
  return line.flatMap(({ icategory, icount, iguidescene }) => {
    if (icategory === LEVELS_WON) won = Number(icount);
    const name = rows('t_sys_open').find(({ guideScene }) => guideScene === iguidescene)?.sys_name ?? '';
    return name in doors && iguidescene !== CAMPAIGN ? [afterWin(name, Math.floor(won / 1000), won % 1000)] : [];
  });
}

test.each(['android_ok', 'android_nalo'])('in %s whatever is announced has an open door at that moment', async (edition) => {
  const game = await play({ level: 40, chapter: 12 });
  evnconf.env = edition;
  const [chapter, stage] = EARLY;
  const byLevel = rows('t_user_level').flatMap((_, i): News[] => {
    const name = openingAt(i + 1);
    return name ? [{ name, level: i + 1, chapter, stage }] : [];
  });
  const profile = getProfileDb()!;
  const road = profile.mstpvestatdb[PVE_NORMAL];
  const lands = road.mpvemapdb;
  const closed = new Set([...byRoad, ...byLevel, ...byTask()]);
  for (const scene of ['MainScene', 'PveMainScene']) {
    road.mpvemapdb = lands;
    profile.shlvl = 40;
    await game.go(scene);
    const ways = world.scene!.getComponentsInChildren(entrance);
    for (const news of [...closed]) {
      profile.shlvl = news.level;
      road.mpvemapdb = Object.fromEntries(Object.entries(lands).filter(([land]) => Number(land) <= news.chapter));
      road.mpvemapdb[news.chapter] = { ...lands[news.chapter], imaxlvl: news.stage };
      for (const door of ways.filter(({ node }) => node.name === doors[news.name])) {
        door.refresh();
        if ((door.sign ?? door.node).active && !isClosed(door.ways[door.node.name])) closed.delete(news);
      }
    }
  }
  expect([...closed]).toEqual([]);
});
