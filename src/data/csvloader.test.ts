/*
 * Checks that tables survive failed fetches and foreign line ends; the mocked file fails twice,
 * and `lost` counts the requests.
 */
import { expect, test, vi } from 'vitest';
import { reporter, stage } from '../engine';
import { csvLoaded, loadCsv, parseCsv } from './csvloader';

/**
 * The mock is moved above the imports, so its counter has to be hoisted too.
 */
const lost = vi.hoisted(() => ({ times: 0 }));
vi.mock('../../assets/csv/t_faq.csv?raw', () => {
  if (lost.times++ < 2) throw new Error('the line is gone');
  return { default: 'id,text\n7,灯' };
});

test('a table that gets lost on the way is asked for until it comes', async () => {
  vi.spyOn(reporter, 'error').mockReturnValue();
  const table = loadCsv('t_faq');
  // Frames run by hand, so waits counted in stage time pass quickly.
  const clock = setInterval(() => stage.frame(0.5), 1);
  await csvLoaded();
  clearInterval(clock);
  expect([lost.times, table.size, table.tabledata[7]]).toEqual([3, 1, ['7', '灯']]);
});

test('a line break within a text is one for every reader', () => {
  expect(parseCsv('id,text\n7,灯\\n影', 'row').tabledata[7]).toEqual(['7', '灯\n影']);
});

test('a table reads the same when an editor on Windows has saved it', () => {
  // A byte order mark left in place would become part of the column name `id`.
  const { tablekey, tabledata } = parseCsv('\uFEFFid,text\r\n7,灯\r\n', 'row');
  expect([tablekey, tabledata]).toEqual([{ id: 0, text: 1 }, { 7: ['7', '灯'] }]);
});
