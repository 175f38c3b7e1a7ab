/*
 * Fills a panel with the attributes the tournament lends the player and the awards for the bride
 * price. Opening it draws both; collecting an award from the list leads back into the same
 * drawing, and then has the owner update its own attributes.
 */
import { getTips } from '../../data/configdata';
import type { Label } from '../../engine';
import { SCORE_RANK_BRIDE_PRICE } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { ScoreAwardEntry } from './dowrygiftrewarditem';
import { type marryattinfoitem, showAttributes } from './marryattinfoitem';
import { ownTournament } from './phases';
import { collect, scoreAwardsOf } from './scoreawards';

/** The bride's room, which shows the player's attributes, too. */
interface AttributeOwner extends PanelOwner {
  manageAttInfo(): void;
}

/** All that the bride gives back, and what it lends the player by now. */
export class dowrygiftrewardpanel extends panelbase<AttributeOwner> {
  override bHideClickOut = true;
  lab!: Label;
  attributes!: readonly marryattinfoitem[];
  giftrewardlist!: listview;

  override show(father: AttributeOwner): void {
    super.show(father, true, true);
    this.setData();
  }
  private setData(): void {
    const attributes = ownTournament()?.vattr ?? [];
    showAttributes(this.attributes, attributes);
    // With an empty attribute list the 'none' tip follows the heading, so the panel doesn't show a
    // bare title.
    this.lab.text = getTips('currentattributeaddition') + (attributes.length ? '' : getTips('none'));
    this.giftrewardlist.show(
      scoreAwardsOf(SCORE_RANK_BRIDE_PRICE).map((award): ScoreAwardEntry => ({ award, collect: this.collect })),
    );
  }
  /**
   * An arrow field, because the entries call it detached from the panel. It reads `father`, so
   * `show` must have run before.
   */
  private readonly collect: ScoreAwardEntry['collect'] = (award) =>
    collect(award, () => {
      this.setData();
      this.father!.manageAttInfo();
    });
}
