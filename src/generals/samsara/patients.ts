import { getTips } from '../../data/configdata';
import { PET_HEAD_TYPE } from '../../data/constants';
import { getGeneralDb, getItemCount, getOwnPet } from '../../data/datamanager';
import { Component, type Label } from '../../engine';
import { ask } from '../../net/ask';
import type { ParamWrapper_SORP as cmd, TCommAward, TGeneralDb } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { CommSortPet } from '../../shell/gamerules';
import { numbertoChange } from '../../shell/numbers';
import { openPanel } from '../../shell/openpanel';
import { showToast } from '../../shell/toasts';
import { inKeptLines } from '../dues';
import { callAway, whereabouts } from '../locks';
import type { PetHeadData } from '../pethead';
import type { petdismissitem } from './petdismissitem';
import { Purpose, type petdismissprivilegepanel } from './petdismissprivilegepanel';
import type { petsamsarascene } from './petsamsarascene';

interface Cure {
  /** The cure's tab in the scene. */
  readonly mode: number;
  readonly preview: typeof cmd.CMD_GENERAL_DISMISS_UI | typeof cmd.CMD_GENERAL_REBORN_UI;
  readonly request: typeof cmd.CMD_GENERAL_DISMISS | typeof cmd.CMD_GENERAL_REBORN;
  /** Texts: nobody has been brought yet, and what it has given back. */
  readonly nobody: string;
  readonly given: string;
  /** What is paid with. */
  readonly currency: number;
}

export const LACKS = '#FF8383';
export const PAID = '#FFF0CC';

/** Generals whom the player has brought for a cure: a place for each, the price, and what they would get back. */
export abstract class patients extends Component {
  places!: petdismissitem[];
  lblConsume!: Label;

  protected abstract readonly cure: Cure;
  protected get clinic(): petsamsarascene {
    return this.node.parent!.getComponent<petsamsarascene>('petsamsarascene')!;
  }
  /** By place; 0 for nobody. */
  private brought: number[] = [];

  /** Whether he is listed at all. */
  protected accepts(_general: TGeneralDb): boolean {
    return true;
  }
  /** Something to think about before he takes a place; true when the player is asked. */
  protected hesitates(_general: TGeneralDb, _goOn: () => void): boolean {
    return false;
  }
  protected abstract priceOf(generals: readonly TGeneralDb[]): number;
  /** What is listed besides the things that come back. */
  protected withHimself(awards: readonly TCommAward[]): readonly TCommAward[] {
    return awards;
  }

  override onLoad(): void {
    for (const place of this.places) place.setCallBack(this, this.takeOut);
  }

  // ---- who is there

  get chosen(): number[] {
    return this.brought.filter((id) => id > 0);
  }
  protected get generals(): TGeneralDb[] {
    return this.chosen.flatMap((id) => getGeneralDb(id) ?? []);
  }
  /** Everybody who can be brought; those whom the player would miss least first. */
  get listed(): TGeneralDb[] {
    const ids = Object.keys(getOwnPet() ?? {}).map(Number);
    return CommSortPet(ids, true)
      .reverse()
      .map((id) => getGeneralDb(id)!)
      .filter((general) => this.accepts(general));
  }
  entries(): PetHeadData[] {
    const kept = inKeptLines();
    return this.listed.map((data) => {
      const isHere = this.brought.includes(data.igeneralinsid);
      const showLocked = data.ilockflag !== 0 || kept.has(data.igeneralinsid);
      return {
        type: PET_HEAD_TYPE.PET_LIST,
        isenable: !isHere,
        ishui: isHere || showLocked,
        showLocked,
        isdismiss: true,
        selecttype: this.cure.mode,
        data,
        isEmpty: false,
      };
    });
  }
  clear(): void {
    this.brought = this.places.map(() => 0);
  }
  refresh(): void {
    for (const [i, place] of this.places.entries()) place.setData(i, this.brought[i] ?? 0);
    const price = this.chosen.length ? this.priceOf(this.generals) : 0;
    this.lblConsume.text = this.chosen.length ? numbertoChange(price) : ' ';
    this.lblConsume.node.color = getItemCount(this.cure.currency) < price ? LACKS : PAID;
    this.lblConsume.node.parent!.active = this.chosen.length > 0;
  }

  // ---- coming and going

  onTapped(general: TGeneralDb): void {
    const id = general.igeneralinsid;
    const bring = () => this.bring(id);
    const place = whereabouts(general);
    if (place) return showToast(place);
    if (general.ilockflag || inKeptLines().has(id)) callAway(this.clinic, general, () => this.isValid && bring());
    else if (!this.hesitates(general, bring)) bring();
  }
  /** Takes the first free place; false when there is none. */
  protected place(id: number): boolean {
    const free = this.brought.indexOf(0);
    if (free >= 0 && !this.brought.includes(id)) this.brought[free] = id;
    return free >= 0;
  }
  protected bring(id: number): void {
    if (!this.place(id)) return;
    this.refresh();
    this.clinic.refreshList();
  }
  private takeOut(cell: petdismissitem): void {
    const at = this.brought.indexOf(cell.getPetId());
    if (at < 0 || !cell.getPetId()) return;
    this.brought[at] = 0;
    this.refresh();
    this.clinic.refreshList();
  }
  // ---- the cure

  /** Shows what would come back; `Purpose.Act` lets the player go through with it. */
  consult(purpose: number): void {
    const { mode, preview, nobody, currency } = this.cure;
    if (!this.chosen.length) return purpose === Purpose.Act ? showToast(getTips(nobody)) : undefined;
    const show = ({ vawardlist }: { readonly vawardlist: readonly TCommAward[] }) => {
      const awards = this.withHimself(vawardlist);
      if (!awards.length) return;
      const amount = this.priceOf(this.generals);
      const cost = { itemID: currency, amount, isLack: getItemCount(currency) < amount };
      void openPanel<petdismissprivilegepanel>(this.clinic, 'pet/petdismissprivilegepanel', awards, purpose, mode, cost);
    };
    ask(preview, { vgeneralinsid: this.chosen }, show, { waiting: false });
  }
  perform(): void {
    if (!this.chosen.length) return;
    ask(this.cure.request, { vgeneralinsid: this.chosen }, ({ vawardlist }) => {
      if (!this.isValid) return;
      const title = getTips(this.cure.given);
      void commpanelmanager.showPveTrophyPanel(this.clinic, this.withHimself(vawardlist), { title });
      this.clinic.init();
    });
  }
}
