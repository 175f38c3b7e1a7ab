/*
 * Lets the player pick one stake from the places on a table and hands the choice back to whoever
 * opened the panel. show turns each table entry into a piece for the list, a click event from the
 * list leads to choose, and the confirm button passes the disposal type and the price to the
 * callback. Closing in another way calls nobody, so the caller must not wait for an answer.
 */
import { getCommConf, getNumberValue, getSpecialStringValue, getTips } from '../../data/configdata';
import { PET_HEAD_TYPE } from '../../data/constants';
import type { BusEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, ClickEvent } from '../../engine';
import type { PetHeadData, PetInfo } from '../../generals/pethead';
import { COMMCONF_TRAVEL_GRID_BET_POS_MONEY, TRAVEL_GRID_EVENT_BET_FRIST_DISPOSE } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';

/** Who asks, and what happens with the stake that was chosen. */
interface StakeQuestion {
  /** Places on the table. */
  readonly stakes: readonly number[];
  readonly target: unknown;
  readonly callback: (disposetype: number, price: string | number) => void;
}

const NONE = -1;

/** A place on the table may name a general together with his quality. */
export function stakeOf(entry: number): { id: number; quality: number } {
  // Longer numbers carry the quality in their last digits. 200894 divides by 10 into id 20089 and
  // quality 4; 2008912 divides by 100 into id 20089 and quality 12. The bounds themselves are
  // excluded, and any other number is a plain id whose quality comes from the petbase table.
  const base = entry > 200_000 && entry < 300_000 ? 10 : entry > 2_000_000 && entry < 3_000_000 ? 100 : 0;
  if (base) return { id: Math.floor(entry / base), quality: entry % base };
  return { id: entry, quality: getNumberValue('petbase', entry, 'quality') };
}

/** Whose keepsakes are staked: the player picks one, and sees what it costs. */
export class selectitempanel extends panelbase {
  override bHideClickOut = true;
  list!: listview;
  confirmbtn!: Button;
  private question: StakeQuestion | null = null;
  private stakes: PetHeadData[] = [];
  private choice = NONE;
  private price: string | number = 0;

  override onLoad(): void {
    super.onLoad();
    this.list.node.listen(userEvent.clickpeice, ({ data }: BusEvent<PetInfo | null>) => {
      // Compared with undefined because 0 is a valid index, the first place on the table.
      if (data?.petindex !== undefined) this.choose(data.petindex);
    });
  }
  override show(father: PanelOwner | null, question: StakeQuestion | null = null): void {
    super.show(father);
    this.question = question;
    this.stakes = (question?.stakes ?? []).map((entry) => {
      const { id, quality } = stakeOf(entry);
      const looks = { ispiece: true, iscompose: true, isenable: true, hideLevel: true };
      return { type: PET_HEAD_TYPE.PET_LIST, petid: id, qualitylv: quality, ...looks };
    });
    this.choose(NONE);
  }
  private choose(index: number): void {
    for (const [i, stake] of this.stakes.entries()) stake.isclicked = i === index;
    this.list.show(this.stakes);
    // The disposal types follow one another in the order of the places, so index 2 becomes the
    // first type plus 2. The list must therefore keep the order of the stakes.
    this.choice = index < 0 ? NONE : TRAVEL_GRID_EVENT_BET_FRIST_DISPOSE + index;
    this.price = (index >= 0 && getSpecialStringValue(getCommConf(COMMCONF_TRAVEL_GRID_BET_POS_MONEY), index, 0)) || 0;
    setButtonString(this.confirmbtn, `x${this.price}`);
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target !== this.confirmbtn.node) return this.hide(true);
    // Nothing is chosen yet, so the panel stays open with a hint.
    if (this.choice <= 0) return showToast(getTips('selectbetpettips'));
    // Closes first, because the callback may bring up a panel of its own.
    this.hide(true);
    this.question?.callback.call(this.question.target, this.choice, this.price);
  }
}
