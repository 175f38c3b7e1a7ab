/*
 * Raises a general by one class or quality step: finds what the step costs, gathers the generals
 * or items to be used up, and sends the matching command through `act`. `raise` fills the places
 * of the cost one by one, and `make` calls `raise` again for a general one quality lower, so the
 * two recurse. They share one `taken` set, which keeps anything from being offered twice. Generals
 * called or made on the way stay with the player even if a later place can't be filled.
 */
import { KEEPSAKE } from '../gateway/conf/items';
import { isFree } from '../gateway/player/duties';
import type { Player } from '../gateway/player/player';
import { byKey, fields, num, type Row, rows } from '../gateway/store/tables';
import * as proto from '../src/proto';
import type { Try } from './fair';

type Step = 'class' | 'quality';
interface Wanted {
  readonly element: number;
  readonly quality: number;
  /** The id of one certain general, or 0. */
  readonly id: number;
}

/** Keepsakes of a general that are kept for his own stars. */
export const KEPT = 20;

/**
 * Raises the generals of the player whom `balance` plays. If generals to be used up for it are missing, they are called by
 * their keepsakes, or made of others.
 */
export class Promotion {
  constructor(
    private readonly player: Player,
    private readonly act: Try,
    private readonly team: readonly number[],
  ) {}

  /**
   * `taken` starts with the general himself, so that he isn't found as a spare for his own step.
   */
  raise(number: number, step: Step, taken = new Set([number])): boolean {
    const general = this.player.login.mallgeneral[number];
    const next = (step === 'class' ? general.shclasslvl : general.shqualitylvl) + 1;
    // Both key columns are packed into one number: general 12 on his way to level 3 is looked up
    // as 12003.
    const row = byKey(`t_general_${step}`, 'general_id', `${step}_lvl`).get(1000 * general.iid + next);
    if (!row || fields(row.cost_item).some(([id, count]) => this.player.count(num(id)) < num(count))) return false;
    // Up to the first star, the general himself is one of those that are merged.
    const isOneOfThem = step === 'quality' && next <= proto.GENERAL_GOLD_ADD_ONE_LVL;
    const vspecost: { vcostlist: { iid: number; inums: number }[] }[] = [];
    for (const [i, text] of fields(row.spe_cost_item).entries()) {
      const [element = 0, quality = 0, , , id = 0, count = 0] = text.map(num);
      // He fills the first place of the first list himself, so a count of 2 leaves one to find.
      const vcostlist = isOneOfThem && !i ? [{ iid: number, inums: 1 }] : [];
      while (vcostlist.length < count) {
        const wanted = { element, quality, id };
        // What is at hand comes first; `call` spends keepsakes and `make` uses up further
        // generals, so they come last.
        const iid = this.spare(wanted, taken) ?? this.soul(wanted, taken) ?? this.call(wanted) ?? this.make(wanted, taken);
        if (!iid) return false;
        taken.add(iid);
        vcostlist.push({ iid, inums: 1 });
      }
      vspecost.push({ vcostlist });
    }
    if (step === 'class') return this.act('CMD_UPGRADE_GENERAL_CLASS', { igeneralinsid: number, vspecost });
    if (!isOneOfThem) return this.act('CMD_UPGRADE_GENERAL_QUALITY', { igeneralinsid: number, vspecost });
    // This command gets the general's kind and the quality to reach; his own number is already in
    // `vspecost`.
    return this.act('CMD_GENERAL_SAMSARA', { igeneralid: general.iid, iquality: next, vspecost });
  }

  /** The general with the lowest level among those who fit and aren't needed. */
  private spare({ element, quality, id }: Wanted, taken: ReadonlySet<number>): number | undefined {
    // A quality or element of 0 fits any, and a certain id makes the element irrelevant.
    const free = Object.values(this.player.login.mallgeneral).filter(
      (one) =>
        (!quality || one.shqualitylvl === quality) &&
        (id ? one.iid === id : !element || elementOf(one.iid) === element) &&
        !taken.has(one.igeneralinsid) &&
        !this.team.includes(one.igeneralinsid) &&
        isFree(this.player, one),
    );
    return free.sort((a, b) => a.shlvl - b.shlvl)[0]?.igeneralinsid;
  }

  private soul({ quality, id }: Wanted, taken: ReadonlySet<number>): number | undefined {
    // Souls are numbered by quality: the first belongs to the first gold star, the next to the one
    // above. They stand in for any element, but not for one certain general.
    const soul = proto.ITEMID_SOUL_FIRST + quality - proto.GENERAL_GOLD_ADD_ONE_LVL;
    const isOne = quality >= proto.GENERAL_GOLD_ADD_ONE_LVL && soul <= proto.ITEMID_SOUL_FOUR && !id;
    return isOne && this.player.count(soul) && !taken.has(soul) ? soul : undefined;
  }

  private call({ element, quality, id }: Wanted): number | undefined {
    const own = new Set(this.team.map((number) => this.player.login.mallgeneral[number].iid));
    const isThere = (row: Row) => {
      const general = num(row.general_id);
      // If the team has this general, his reserve stays untouched: with 50 needed for calling, 70
      // must be there.
      const needed = num(row.chip_need) + (own.has(general) ? KEPT : 0);
      const isWanted = id ? general === id : !element || elementOf(general) === element;
      return isWanted && num(row.quality) === quality && num(row.chip_need) && this.player.count(general + KEEPSAKE) >= needed;
    };
    const igeneralid = num(rows('t_general_base').find(isThere)?.general_id);
    if (!igeneralid || !this.act('CMD_COMPOSE_GENERAL', { igeneralid, icomposenums: 1 })) return undefined;
    // The new general is taken to be the one with the highest number.
    return Math.max(...Object.keys(this.player.login.mallgeneral).map(Number));
  }

  private make(wanted: Wanted, taken: Set<number>): number | undefined {
    // Ends the recursion: two qualities above purple is made from one above, and that from a
    // purple one.
    if (wanted.quality <= proto.GENERAL_PURPLE_LVL) return undefined;
    const below = { ...wanted, quality: wanted.quality - 1 };
    const number = this.spare(below, taken) ?? this.call(below) ?? this.make(below, taken);
    if (!number) return undefined;
    // Reserved before the raise, or he could be used up as material for himself.
    taken.add(number);
    return this.raise(number, 'quality', taken) ? number : undefined;
  }
}

const elementOf = (general: number): number => num(byKey('t_general_base').get(general)?.attr_category);
