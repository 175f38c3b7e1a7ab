import { expect, test } from 'vitest';
import { play } from '../../../tests/game';
import { getAllEmbattleData, getAuraDbMap, getOnLineList, getTeamGeneralAuraID } from '../../data/datamanager';
import { LINEUP_GENERAL_TEAM_PVE } from '../../proto';
import { panelOf } from '../../shell/openpanel';
import type { embattlepanel } from './embattlepanel';
import type { embattleselectbookpanel } from './embattleselectbookpanel';
import type { pvelinepanel } from './pvelinepanel';

const TYPE = LINEUP_GENERAL_TEAM_PVE;
const saved = () => Object.values(getOnLineList(TYPE) ?? {}).map(({ iid }) => iid);
const generals = { 20001: 1, 20002: 1, 20003: 1 };
/** Teaches the first formation. */
const BOOK = 3001;

test('a general is tapped into the line-up and out again, and the server keeps what is confirmed', async () => {
  const game = await play({ level: 30, chapter: 4, items: generals });
  const panel = (await game.open('pve/pvelinepanel', TYPE)) as pvelinepanel;
  const before = saved();
  expect(panel.slots.filter((slot) => slot.getPetId()).length).toBe(before.length);
  // The first place is emptied, and taken by somebody who wasn't in the line.
  panel.slots[0].onClickEvent();
  const fresh = [0, 1, 2, 3, 4, 5, 6]
    .map((i) => panel.generals.getGeneral(i))
    .find((general) => general && !before.includes(general.igeneralinsid))!;
  game.tap('okbtn');
  await game.run(1);
  expect(saved()).toEqual(before.slice(1));
  const again = (await game.open('pve/pvelinepanel', TYPE)) as pvelinepanel;
  const cell = again.generals.getListItem([0, 1, 2, 3, 4, 5, 6].find((i) => again.generals.getGeneral(i) === fresh)!)!;
  cell.onClickEvent();
  await game.tap('okbtn');
  await game.run(1);
  expect(saved()).toContain(fresh.igeneralinsid);
  expect(again.isReqSuccess).toBe(true);
});

test('a formation is learned from its book, used, and raised with more of them', async () => {
  const game = await play({ level: 30, chapter: 4, items: { ...generals, [BOOK]: 9 } });
  const panel = (await game.open('common/embattlepanel', TYPE)) as embattlepanel;
  const choice = getAllEmbattleData(TYPE)!.find(({ itemCF }) => itemCF?.iitemid === BOOK)!;
  const formation = Number(choice.aura_id);
  panel.selectEmbattlePanelItem(choice);
  await game.tap('btnPromote');
  await game.run(1);
  expect([getAuraDbMap()?.[formation]?.shlvl, game.item(BOOK)]).toEqual([1, 8]);

  panel.selectEmbattlePanelItem(getAllEmbattleData(TYPE)!.find(({ aura_id }) => aura_id === choice.aura_id)!);
  await game.tap('btnPromote');
  const books = panelOf<embattleselectbookpanel>(panel, 'common/embattleselectbookpanel')!;
  await game.tap('embattleselectbookpanelitem');
  expect(books.caculateAddValue()).toBeGreaterThan(0);
  await game.tap('btnUse');
  await game.run(1);
  expect(getAuraDbMap()?.[formation]?.shlvl).toBeGreaterThan(1);
  expect(game.item(BOOK)).toBeLessThan(8);
  books.hide();
  await game.run(1);

  await game.tap('btnSaveEmbattle');
  await game.run(1);
  expect(getTeamGeneralAuraID(TYPE)).toBe(formation);
});
