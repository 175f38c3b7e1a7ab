/*
 * Gathers the souls and generals that fit one place of a recipe, lets the player tick them and
 * posts the result as an offer. `show` empties the list, so `setData` has to come after it to fill
 * in the entries. A tap passes the refusals in `clickPetCallBack` and ends in `toggle`, which
 * keeps the entry's tick, the number chosen and the amounts to be posted in step. The panel type
 * and the place's index decide whether the chosen generals count as leaving, and with that their
 * order and marks.
 */
import { getCommConfInt, getNotHavePetSortWeight, getNumberValue, getTips } from '../../data/configdata';
import { CHOOSE_PET_PANEL_TYPE } from '../../data/constants';
import { getGeneralDb, getItemCount, mirror, ownGenerals } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Label } from '../../engine';
import {
  COMMCONF_GENERAL_CLASS_UP_RETURN_RATE,
  GENERAL_CLASS_UP_NEED_ALL_GENERAL,
  GENERAL_GOLD_ADD_ONE_LVL,
  GENERAL_LOCK_OP,
  GENERAL_LOCK_SEND_SECT,
  ITEMID_SOUL_FIRST,
  ITEMID_SOUL_FOUR,
  type TGeneralDb,
} from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import { inKeptLines } from '../dues';
import { callAway, hearOfTravellers, reasonsToStay, whereabouts } from '../locks';
import { type Offer, soulsIn, soulValue } from './offerings';
import { fits, type Need } from './steps';
import type { Candidate, upgradeitem } from './upgradeitem';

/** Whom a place takes, and who lies there already. */
export interface PickerQuery extends Need {
  /** A range of qualities, used instead of a single one. */
  readonly qualitymin?: number;
  readonly qualitymax?: number;
  readonly allorchipsign?: number;
  /** Which place of the recipe is being filled; returned together with the choice. */
  readonly index: number;
  readonly petid: number;
  /**
   * Own numbers of the generals already lying in this place; they start ticked.
   */
  readonly costpetList?: readonly number[];
  /**
   * A value that holds souls counts as that many, any other as one: two generals and a value for
   * three souls make five chosen.
   */
  readonly costlistNum?: readonly number[];
  /**
   * Generals lying in the recipe's other places; they are left out of the list, so nobody is given
   * twice.
   */
  readonly othercostpetlist: readonly number[];
  /** "transformation" for the order by elements. */
  readonly sortPettype?: string;
  readonly paneltype?: number;
}

const { PANEL_TYPE_CONVERT, PANEL_TYPE_COMMON, PANEL_TYPE_COMPOSE, PANEL_TYPE_8CONVERT } = CHOOSE_PET_PANEL_TYPE;

/**
 * Most characters in one line of a toast.
 */
const LINE = 20;
const NO_WEIGHT = 999;

const elementOf = ({ iid }: TGeneralDb): number => getNumberValue('petbase', iid, 'attr_category') || 0;
type Order = (a: TGeneralDb, b: TGeneralDb) => number;
const weigh = (): ((general: TGeneralDb) => number) => {
  const weights = getNotHavePetSortWeight();
  return ({ iid }) => weights[iid] ?? NO_WEIGHT;
};
/** The best first. */
export const byWorth = (): Order => {
  // The weights are fetched once for an order, not at each comparison.
  const weight = weigh();
  return (a, b) => weight(a) - weight(b) || b.shqualitylvl - a.shqualitylvl || b.shlvl - a.shlvl;
};
/** Whom the player would miss least: others of whom he has several, then the rest from the last to the best. */
const bySpare = (): Order => {
  const worth = byWorth();
  // Counted over everybody the player owns, not just those who fit: of ids 7, 7 and 9 only the 9
  // is in the set and sorts last. Membership goes by the record object itself, not by its number.
  const only = new Set(ownGenerals().filter(({ iid }, _, all) => all.filter((other) => other.iid === iid).length === 1));
  return (a, b) => Number(only.has(a)) - Number(only.has(b)) || worth(b, a);
};
const byElement = (): Order => {
  const weight = weigh();
  // Within an element and quality the lower level comes first, the reverse of `byWorth`.
  return (a, b) => elementOf(a) - elementOf(b) || b.shqualitylvl - a.shqualitylvl || a.shlvl - b.shlvl || weight(a) - weight(b);
};

/** Everybody who can be given away for a place of a recipe; a tick chooses. */
export class upgradechoosepetpanel extends panelbase {
  list!: listview;
  returntip!: Label;
  emptytip!: Label;

  private query: PickerQuery | null = null;
  /**
   * In the order of the list's rows, since a tapped cell finds its entry by its index.
   */
  private entries: Candidate[] = [];
  /**
   * How many are ticked, held against the query's `neednum`.
   */
  private chosen = 0;
  /**
   * What the offer will carry: 1 or 0 under a general's own number, an encoded amount under a
   * soul's item id.
   */
  private petsData = new Map<number, number>();

  override show(father: PanelOwner | null): void {
    super.show(father, false);
    hearOfTravellers(() => this.showMarks());
    this.list.show([]);
  }

  setData(query: PickerQuery): void {
    this.query = query;
    const { costpetList = [], costlistNum } = query;
    // Without counts each of them is one.
    this.chosen = costlistNum?.length ? costlistNum.reduce((sum, value) => sum + (soulsIn(value) || 1), 0) : costpetList.length;
    // Has to be renewed before the next line, because `souls` and `generals` write into it while
    // they build their entries.
    this.petsData = new Map();
    this.entries = [...this.souls(query), ...this.generals(query)];
    this.list.show(this.entries, { at: 0 });
    this.showTexts();
  }
  private get paneltype(): number {
    return this.query?.paneltype ?? PANEL_TYPE_COMMON;
  }
  /** Whether any general may be chosen: only for the first place when a general is made of others. */
  private get isFree(): boolean {
    return this.query?.index === 0 && this.paneltype === PANEL_TYPE_COMPOSE;
  }
  /** Whoever becomes somebody else stays where he is needed. */
  private get isLeaving(): boolean {
    return !this.isFree && this.paneltype !== PANEL_TYPE_CONVERT && this.paneltype !== PANEL_TYPE_8CONVERT;
  }

  // ---- who is there

  /** Souls stand for generals of the four qualities above gold. */
  private souls({ quality, costlistNum = [] }: PickerQuery): Candidate[] {
    // Soul ids run in step with the qualities: the first quality above gold gives the first soul,
    // two qualities further the id two higher. Whatever falls outside the range has no souls.
    const id = ITEMID_SOUL_FIRST + quality - GENERAL_GOLD_ADD_ONE_LVL;
    if (!(id >= ITEMID_SOUL_FIRST && id <= ITEMID_SOUL_FOUR)) return [];
    const ticked = costlistNum.reduce((sum, value) => sum + soulsIn(value), 0);
    if (ticked) this.petsData.set(id, soulValue(ticked));
    // One entry for each soul owned. They all share an id, so the first `ticked` of them start
    // ticked and the amount is kept once for all.
    return Array.from({ length: getItemCount(id) }, (_, i) => this.entryOf({ id, place: {}, checked: i < ticked }));
  }
  private generals(query: PickerQuery): Candidate[] {
    const kept = inKeptLines();
    const { costpetList = [], othercostpetlist, sortPettype } = query;
    const { isLeaving } = this;
    // The sort by mark at the end is stable, so this order still holds within the unmarked and
    // within the marked.
    const order = sortPettype === 'transformation' ? byElement() : isLeaving ? bySpare() : byWorth();
    // `filter` makes a new array, so sorting doesn't disturb the one that `ownGenerals` returned.
    const candidates = ownGenerals()
      .filter(({ igeneralinsid: id }) => id !== mirror.petmainpetuid && !othercostpetlist.includes(id))
      .filter((general) => fits(general, query))
      .sort(order)
      .map((general) => {
        const { iid: id, igeneralinsid: petuid, shlvl: level, shqualitylvl: quality, shclasslvl: classlv } = general;
        const checked = costpetList.includes(petuid);
        // Those who aren't ticked are entered too, with 0.
        this.petsData.set(petuid, Number(checked));
        const marked = this.isMarked(general, kept);
        return this.entryOf({ id, petuid, level, marked, checked, place: { quality, classlv, attribute: elementOf(general) } });
      });
    // Who is needed elsewhere comes after all who aren't.
    return isLeaving ? candidates.sort((a, b) => Number(a.marked) - Number(b.marked)) : candidates;
  }
  private isMarked(general: TGeneralDb, kept: ReadonlySet<number>): boolean {
    // Either of the two locks is enough; other bits of the flag don't mark anybody.
    const isLocked = (general.ilockflag & (GENERAL_LOCK_OP | GENERAL_LOCK_SEND_SECT)) !== 0;
    return !this.isFree && (isLocked || kept.has(general.igeneralinsid) || whereabouts(general) !== '');
  }
  /** Somebody may have come home while the player chooses already. */
  private showMarks(): void {
    const kept = inKeptLines();
    // The entries are changed in place; building them anew from the query would lose what the
    // player has ticked since.
    for (const entry of this.entries) {
      const general = getGeneralDb(entry.petuid ?? 0);
      if (general) Object.assign(entry, { marked: this.isMarked(general, kept) });
    }
    this.list.show(this.entries);
  }
  private entryOf(entry: Omit<Candidate, 'callback'>): Candidate {
    return { ...entry, callback: (cell) => this.clickPetCallBack(cell) };
  }

  private showTexts(): void {
    // Types without a tip of their own get the one that names the return rate.
    const tips: Readonly<Record<number, string>> = {
      [PANEL_TYPE_CONVERT]: getTips('converttip1'),
      [PANEL_TYPE_8CONVERT]: getTips('petconvertcanceltip_8'),
    };
    this.returntip.text =
      tips[this.paneltype] ?? getTips('returnfmaterialtip', getCommConfInt(COMMCONF_GENERAL_CLASS_UP_RETURN_RATE));
    this.emptytip.node.active = !this.entries.length;
    this.emptytip.text = getTips('noenoughpet');
  }

  // ---- choosing

  clickPetCallBack(cell: upgradeitem): void {
    const entry = this.entries[cell.index];
    if (!entry || this.isKept(entry.petuid ?? 0)) return;
    // A full place refuses only new ticks; with 2 of 2 chosen one can still be taken off.
    if (!entry.checked && this.chosen >= (this.query?.neednum ?? 0)) return;
    // Only a general who is to leave and isn't ticked yet may have to be called away; taking off a
    // tick needs nothing of the kind. For him the tick waits until `callAway` calls back, and his
    // mark goes with it.
    const general = this.isLeaving && !entry.checked ? getGeneralDb(entry.petuid ?? 0) : null;
    if (general && inKeptLines().has(general.igeneralinsid))
      callAway(this, general, () => this.toggle(Object.assign(entry, { marked: false })));
    else this.toggle(entry);
  }
  private toggle(entry: Candidate): void {
    entry.checked = !entry.checked;
    this.chosen += entry.checked ? 1 : -1;
    // A general is simply in or out. For souls the amount is decoded, moved by one and encoded
    // again, so two souls and one more tick become the value for three.
    if (entry.petuid) this.petsData.set(entry.petuid, Number(entry.checked));
    else this.petsData.set(entry.id, soulValue(soulsIn(this.petsData.get(entry.id) ?? 0) + (entry.checked ? 1 : -1)));
    // The light goes to the row touched last, whether it was ticked or cleared.
    for (const each of this.entries) each.lit = each === entry;
    this.list.show(this.entries);
  }
  /** Tells why somebody can't leave. */
  private isKept(petuid: number): boolean {
    // A free place looks nobody up, so neither whereabouts nor locks hold anyone back there.
    const general = this.isFree ? null : getGeneralDb(petuid);
    const place = general && whereabouts(general);
    // Whereabouts are told before locks: one toast for each tap, and the flags aren't looked at.
    if (place) {
      showToast(place);
      return true;
    }
    const reasons = reasonsToStay(general?.ilockflag ?? 0);
    if (!reasons) return false;
    // Cuts the reasons into lines: 45 characters become 20, 20 and 5. The `s` flag lets the dot
    // take line breaks, which would otherwise drop out.
    const lines = reasons.match(new RegExp(`.{1,${LINE}}`, 'gs')) ?? [];
    showToast(getTips('teamonlinetips', lines.join('\n')));
    return true;
  }

  // ---- telling

  override hide(): void {
    super.hide(true);
    // Before `setData` there is no place to answer for, so nothing is posted.
    if (!this.query) return;
    const { index, allorchipsign = GENERAL_CLASS_UP_NEED_ALL_GENERAL } = this.query;
    // The map is copied, so the receiver's offer stays as it was when the panel is used again.
    const offer: Offer = { index, allorchipsign, petsData: new Map(this.petsData), paneltype: this.paneltype };
    postEvent(userEvent.upgradechoosepet, offer);
  }
  /**
   * Only `comfirmbtn` goes through this class's own `hide` and so posts an offer; `btnclose` calls
   * the parent's.
   */
  protected override readonly taps: Taps = {
    comfirmbtn: () => this.hide(),
    // What was chosen before stays.
    btnclose: () => super.hide(true),
  };
}
