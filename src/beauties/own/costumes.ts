import { getBeautySkinAllCfg, getItemCF, getTips } from '../../data/configdata';
import { getItemCount, isSkinOwn } from '../../data/datamanager';
import { recipeOf } from '../../items/recipes';

/** A beauty's costume as her wardrobe shows it. */
export interface Costume {
  readonly beautyID: number;
  /** Its number among hers; 0 is the dress she came in. */
  readonly skin: number;
  /** Its name within her figure: "01" is her own dress. */
  readonly picture: string;
  readonly name: string;
  readonly theme: string;
  /** 0 for her own dress, which has no title. */
  readonly quality: number;
  /** Levels by which it raises the caps of her four charms. */
  readonly caps: readonly number[];
  readonly ofDates: boolean;
  readonly bhave: boolean;
}

const OF_DATES = 1;

/** A dress within her figure, by its number among hers. */
export const pictureOf = (skin: number): string => String(skin + 1).padStart(2, '0');
export const skinIdOf = (beauty: number, skin: number): number => 100 * beauty + skin;
/** What it is sewn from. */
export const chipOf = (beauty: number, skin: number): number => 6_000_000 + skinIdOf(beauty, skin);
/** Whether there is enough of that for a costume which isn't hers yet. */
export function canSew({ beautyID, skin, bhave }: Pick<Costume, 'beautyID' | 'skin' | 'bhave'>): boolean {
  const chip = getItemCF(chipOf(beautyID, skin));
  const need = chip && recipeOf(chip)?.need;
  return !bhave && need ? getItemCount(chip.iitemid) >= need : false;
}

/** Her own dress, then the finest. */
export function costumesOf(beautyID: number): Costume[] {
  const own = { beautyID, skin: 0, picture: '01', name: getTips('default'), theme: getTips('default'), quality: 0 };
  const others = getBeautySkinAllCfg(beautyID)
    .sort((a, b) => Number(b.sort_right) - Number(a.sort_right))
    .map((row): Costume => {
      const skin = Number(row.skin_id);
      return {
        beautyID,
        skin,
        picture: row.skin_url.padStart(2, '0'),
        name: row.skin_name,
        theme: row.theme_name,
        quality: Number(row.skin_quality) || 0,
        caps: row.attr.split(':').map(Number),
        ofDates: Number(row.get_type) === OF_DATES,
        bhave: isSkinOwn(skinIdOf(beautyID, skin)),
      };
    });
  return [{ ...own, caps: [0, 0, 0, 0], ofDates: false, bhave: true }, ...others];
}
