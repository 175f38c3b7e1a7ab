import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import type { Rolldown } from 'vite';
import { battleIcons, battlePrefabs, earlyPrefabs, latePrefabs, loginPrefabs } from '../src/shell/resourcetables.ts';

type Group = Rolldown.CodeSplittingGroup;

/** The page, and what it goes on with by itself. */
export const beginnings = ['index.html', ...['Preload', 'Logo', 'Login'].map((name) => `assets/scenes/${name}Scene.ts`)];
/** What all of these need together. */
const EARLY: Partial<Group> = { tags: ['$initial'] };

const TABLES = readFileSync('src/data/config/tables.ts', 'utf8');
/** The game's tables, without those that only its server reads, and without the texts that the log-in needs before. */
function isTable(file: string): boolean {
  const name = basename(file).split('.csv')[0];
  return file.includes('/assets/csv/') && !/^(string|errorCodeString)$/.test(name) && TABLES.includes(`'${name}'`);
}

/** Takes only what it names. */
const only = (name: string, test: Group['test'], more?: Partial<Group>): Group => ({
  name,
  test,
  includeDependenciesRecursively: false,
  ...more,
});

/** Takes along whatever its files need. */
const whole = (name: string, files: string, ...looks: readonly object[]): Group => {
  const paths = looks.flatMap((list) => Object.values(list).flat());
  return { name, test: new RegExp(`/(${files}|prefabs/(${paths.join('|')}))\\.ts$`) };
};

/**
 * What is needed at the same time travels together, and not in hundreds of small scripts: on a poor line each costs as much as
 * 10 kB. They stand in the order in which a player needs them, and a file goes into the first one that wants it: so no group
 * needs one that needs it, or the game would start in the wrong order.
 */
export const groups: Group[] = [
  only('tables', isTable),
  only(
    'stage',
    /letters\/opening|preload-helper|\/src\/(engine\/|art\/(brush|fonts|kit\/(base|buttons|marks|panels|sheets|surface)|shell\/|scenery\/(building|stage|interior|nature|front))|proto\/(fields|param))/,
  ),
  only('common', /\/src\/(data|net|shell)\//, { minShareCount: 400 }),
  // The page itself, apart from the log-in: older browsers are given what they lack before that runs.
  only('start', /node_modules|vite\/|\/src\/(browser|channels|render|resources)\b/, EARLY),
  only('login', /\/(src|assets)\/(?!main\.ts)/, EARLY),
  only('painters', /\/src\/art\//, { minShareCount: 4 }),
  whole(
    'way',
    'login/keychain|net/exchange|scenes/SelectZoneScene|shell/(effectprefab|pictures)|src/laterprefabs|prefabs/(common/loading|waitprogress)',
    ...[earlyPrefabs, latePrefabs, loginPrefabs],
  ),
  whole('city', 'scenes/MainScene|shell/dotrules'),
  whole('fight', 'scenes/(CreateRole|Fight)Scene|prefabs/login/selectbeautypanel', battlePrefabs, { battleIcons }),
];
