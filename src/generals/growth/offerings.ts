import { getGeneralDb } from '../../data/datamanager';
import { create, type TCostList, TCostListSchema, type TGeneralDb } from '../../proto';

/** A chosen general counts 1; souls, which share an item's id, count 100 and how many they are. */
const SOULS = 100;
export const isSouls = (value: number): boolean => value >= SOULS;
export const soulsIn = (value: number): number => (isSouls(value) ? value - SOULS : 0);
export const soulValue = (count: number): number => (count > 0 ? SOULS + count : 0);
const countOf = (value: number): number => (isSouls(value) ? value - SOULS : value);

/** What the material picker tells when it closes. */
export interface Offer {
  /** The place that it was opened for. */
  readonly index: number;
  readonly allorchipsign: number;
  /** Everybody who was listed, by his own number, and the souls by their item's id; 0 for those who stay. */
  readonly petsData: ReadonlyMap<number, number>;
  readonly paneltype: number;
}

/** Whom the player gives for each place of a recipe. */
export class offerings {
  private readonly places: Map<number, number>[] = [];

  clear(): void {
    this.places.length = 0;
  }
  take({ index, petsData }: Offer): void {
    for (let i = this.places.length; i <= index; i++) this.places.push(new Map());
    this.places[index] = new Map([...petsData].filter(([, value]) => value > 0));
  }

  ids(index: number): number[] {
    return [...(this.places[index]?.keys() ?? [])];
  }
  values(index: number): number[] {
    return [...(this.places[index]?.values() ?? [])];
  }
  count(index: number): number {
    return this.values(index).reduce((sum, value) => sum + countOf(value), 0);
  }
  /** The kinds of generals and souls there, each once. */
  kinds(index: number): number[] {
    return [...new Set(this.ids(index).map((id) => getGeneralDb(id)?.iid ?? id))];
  }
  /** The generals for all places from this one on. */
  peopleFrom(index: number): TGeneralDb[] {
    return this.places.flatMap((_, i) => (i < index ? [] : this.ids(i))).flatMap((id) => getGeneralDb(id) ?? []);
  }
  /** Who is promised for other places already. */
  elsewhere(index: number): number[] {
    return this.places.flatMap((_, i) => (i === index ? [] : this.ids(i)));
  }

  /** One list for each place up to the last filled one. `numberOf` turns a stored value into the count the server expects. */
  costs(numberOf: (value: number) => number): TCostList[] {
    return this.places.map((place) =>
      create(TCostListSchema, { vcostlist: [...place].map(([iid, value]) => ({ iid, inums: numberOf(value) })) }),
    );
  }
}
