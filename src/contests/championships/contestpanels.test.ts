/*
 * Drives a simulated game to the two panels that the contests share, and checks what the player
 * sees and what the scene is asked to do. The first test plants opponents in the profile, taps the
 * fight button with and without the skip toggle, and watches mocked methods of the scene. The
 * second builds a single record row for each case, lays it on the scene without going through the
 * panel's list, and looks for words in its text.
 */
import { expect, it, vi } from 'vitest';
import { cardOfNeighbour, neighbours } from '../../../gateway/world/people';
import { play } from '../../../tests/game';
import { getProfileDb, getServerTime } from '../../data/datamanager';
import { stage } from '../../engine';
import * as proto from '../../proto';
import { create } from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import { darknightbattlefieldrecordpanelitem, type FightRecord } from './darknightbattlefieldrecordpanelitem';
import type { selectopponentpanel } from './selectopponentpanel';
import { selectopponentpanelitem } from './selectopponentpanelitem';

it('the battlefield’s opponents are fought at once, or by a team that the player chooses', async () => {
  const game = await play({ level: 60, chapter: 10, items: { [proto.ITEMID_CAVE_SPRING_PK]: 1 } });
  // Four opponents, because three rows wear a banner and the fourth has to fall back to a plain
  // number. The scores 100 to 103 tell the rows apart.
  const vplayer = neighbours(1)
    .slice(0, 4)
    .map(({ uin, nick }, i) => create(proto.TCaveSpringMatchInfoSchema, { izoneid: 1, suin: uin, snick: nick, iscore: 100 + i }));
  const panel = (await game.open('championships/selectopponentpanel')) as selectopponentpanel;
  const hooks = { showPanel_PveLine: vi.fn(), showPanel_CommonBuy: vi.fn(), reqCaveSpringPK: vi.fn() };
  // The panel reaches these through its father, so they have to be replaced before the first tap.
  Object.assign(getCurrentSceneScript()!, hooks);
  // With no free fight left, the one ticket given at the start is what keeps the choice from
  // ending in the purchase panel.
  const role = create(proto.TCaveSpringDbSchema, { ifreepknums: 0, vplayer });
  getProfileDb()!.stcavespringdb = role;
  panel.refreshOpponents();
  await game.run(0.1);
  const rows = stage.scene!.getComponentsInChildren(selectopponentpanelitem);
  expect(rows.map(({ lblRank, sprRank, lblScore }) => [lblRank.node.active, sprRank.node.active, lblScore.text])).toEqual([
    [false, true, '100'],
    [false, true, '101'],
    [false, true, '102'],
    [true, false, '103'],
  ]);
  expect(rows.map(({ splitLineDown }) => splitLineDown.active)).toEqual([true, true, true, false]);

  // Of the four buttons with this name the tap reaches the third row's, hence `vplayer[2]` below.
  await game.tap('btnBattle');
  expect(hooks.showPanel_PveLine).toHaveBeenLastCalledWith(proto.LINEUP_GENERAL_TEAM_CAVE_SPRING_ATTACK);
  expect([panel.currentMatchInfo, panel.pkType]).toEqual([vplayer[2], proto.CAVE_SPRING_NO_SKIP_PK]);
  // A skipped fight needs no line-up: the request goes out at once with zone and uin, and the
  // count of line-up calls stays at one.
  panel.toggleSkip.checked = true;
  await game.tap('btnBattle');
  expect(hooks.reqCaveSpringPK).toHaveBeenLastCalledWith(proto.CAVE_SPRING_SKIP_PK, 1, vplayer[2].suin);
  expect(hooks.showPanel_PveLine).toHaveBeenCalledTimes(1);
  expect(hooks.showPanel_CommonBuy).not.toHaveBeenCalled();
});

const foe = neighbours(1)[3];
const stpashotdatainfo = cardOfNeighbour(foe, 0);
/**
 * These records are always won and those of the ladder always lost; a battlefield record has no
 * such field, and its outcome follows from `itype`.
 */
const champion = (ichgtype: number, ichgscore: number, igradelvlold: number, igradelvlnew: number) =>
  create(proto.TChampionShipsInfoSchema, {
    ...{ stpashotdatainfo, ichgtype, ichgscore, igradelvlold, igradelvlnew, shpkret: proto.PK_RET_WIN },
  });
const climber = (ichgrank: number) =>
  create(proto.TCrossLadderInfoSchema, { stpashotdatainfo, ichgrank, shpkret: proto.PK_RET_FAIL });
const fighter = (itype: number, iscore: number) => create(proto.TCaveSpringInfoSchema, { snick: foe.nick, itype, iscore });

it.each<[name: string, record: FightRecord, says: readonly string[], not: string]>([
  ['a score', champion(proto.CHAMPION_CHG_TYPE_SCORE_CHG, -15, 5, 5), ['胜', '积分', '-15'], '庙会'],
  ['a rise', champion(proto.CHAMPION_CHG_TYPE_SCORE_CHG, 30, 5, 7), ['30', '庙会 II', '府班 III'], '↑'],
  ['a place', champion(proto.CHAMPION_CHG_TYPE_RANK_CHG, 8, 14, 14), ['排名', '↑8'], '压轴'],
  ['no place', champion(proto.CHAMPION_CHG_TYPE_RANK_CHG, 0, 14, 14), ['--'], '压轴'],
  ['a fall on the ladder', climber(-3), ['负', '排名', '↓-3'], '战斗'],
  ['a victory in the dark', fighter(proto.CAVE_SPRING_PK_RECORD, -5), ['胜', '-5'], '战斗'],
  ['a foe in the dark', fighter(proto.CAVE_SPRING_ENEMY_RECORD, 5), ['负', '5', '战斗'], '胜'],
])('records tell of %s', async (_name, record, says, not) => {
  const game = await play({ level: 60, chapter: 10 });
  // Something has to be open for the row to lie on.
  await game.open('championships/darknightbattlefieldrecordpanel');
  // Set here and not in the table, which is built before any game runs. 7200 seconds are the two
  // hours that the text must name.
  Object.assign(record, { itime: getServerTime() - 7200 });
  const { default: build } = await import('../../../assets/prefabs/championships/darknightbattlefieldrecordpanelitem');
  const row = build();
  stage.scene!.addChild(row);
  row.getComponent(darknightbattlefieldrecordpanelitem)!.updateItem(0, { record, isLast: true, revenge: () => {} });
  await game.run(0.1);
  const text = game.node('darknightbattlefieldrecordpanelitem')!.text;
  // Keeps the parts that are missing, so that a failure names them.
  expect([foe.nick, '2小时前', ...says].filter((part) => !text.includes(part))).toEqual([]);
  expect(text).not.toContain(not);
});
