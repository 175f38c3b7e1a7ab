import { getBeautySortWeight, getCommConf, getNumberValue, getTips } from '../../data/configdata';
import { getBeautyDb, getBeautyName, getOwnBeauty } from '../../data/datamanager';
import { COMMCONF_BEAUTY_COURTYARD_TIPS, COMMCONF_CONFIDANTE_BEAUTY_LIST } from '../../proto';

const entries = (key: string): string[][] => {
  const text = getCommConf(key);
  return text ? text.split('|').map((entry) => entry.split(':')) : [];
};
const quality = (beauty: number) => getNumberValue('beautybase', beauty, 'quality');

/** Those who live here, in the order of their houses; whoever has no house order comes last, the finest first. */
export function residents(): number[] {
  const order = getBeautySortWeight();
  const place = (beauty: number) => order[beauty] ?? Number.MAX_SAFE_INTEGER;
  return Object.keys(getOwnBeauty() ?? {})
    .map(Number)
    .sort((a, b) => place(a) - place(b) || quality(b) - quality(a));
}

interface NextBeauty {
  readonly id: number;
  readonly name: string;
  /** What brings her. */
  readonly way: string;
}

/** Who will move in next: the first or the second after the last resident with a house order. */
export function getNextBeautyCfg(ahead: number): NextBeauty | null {
  const court = entries(COMMCONF_BEAUTY_COURTYARD_TIPS);
  const last = residents().reduce((found, beauty) => Math.max(found, getBeautySortWeight()[beauty] ?? -1), -1);
  const [id, chapter, level] = last < 0 ? [] : (court[last + ahead] ?? []);
  if (!id || getBeautyDb(id)) return null;
  const name = getBeautyName(id);
  const isConfidante = entries(COMMCONF_CONFIDANTE_BEAUTY_LIST).some(([beauty]) => beauty === id);
  const way = isConfidante
    ? getTips('passtaskcanlove', name)
    : getTips('passlvlcanlove', Number.parseInt(chapter ?? '', 10), Number.parseInt(level ?? '', 10));
  return { id: Number(id), name, way };
}
