// Has the modules for itself.
import { expect, test, vi } from 'vitest';
import classes from '/assets/csv/t_general_class.csv?raw';

async function versionWith(text: string): Promise<number> {
  // Modules already loaded would keep the table they were built with, so the cache is emptied and
  // the mock set before the import below.
  vi.resetModules();
  vi.doMock('/assets/csv/t_general_class.csv?raw', () => ({ default: text }));
  const { Configuration } = await import('./index');
  return new Configuration(0).version;
}

test('players are asked to restart after a change of any table, and not because of its line ends', async () => {
  const version = await versionWith(classes);
  expect(await versionWith(classes.replaceAll('\n', '\r\n'))).toBe(version);
  // Replaces only the first match, so one changed cell must be enough.
  expect(await versionWith(classes.replace(',20,', ',21,'))).not.toBe(version);
});
