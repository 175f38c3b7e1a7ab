/*
 * Fills a panel from one event row and the player's upgrade record, lets the player mark one
 * priced extra award, and sends the choice to the server. `show` stores the event and clears the
 * earlier choice, then `loadInfo` redraws everything. Within `loadInfo` the title comes before the
 * awards, because it stores the level that the awards need. `chosen` ties the rest together: the
 * toggles change it, the fee and the visible button follow from it, and the request carries it as
 * an offset.
 */
import type { characterfullbody } from '../../common/characterfullbody';
import type { generalnamelabel } from '../../common/generalnamelabel';
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import type { RowObject } from '../../data/config/rows';
import { getCommConf, getNumberValue } from '../../data/configdata';
import {
  extractIDnum,
  getBountyHunterUpgradeDb,
  getCollectPetMaxAttValue,
  getPetBaseSkill,
  getTravelGridEvent,
  grown,
} from '../../data/datamanager';
import type { Label, Node, ProgressBar } from '../../engine';
import type { drawskill } from '../../generals/draws/drawskill';
import { ask } from '../../net/ask';
import {
  TRAVEL_GRID_EVENT_BOUNTY_HUNTER_BASE_DISPOSE as BASE,
  COMMCONF_TRAVEL_GRID_BOUNTY_HUNTER_UPGRADE,
  ParamWrapper_SORP as cmd,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { showCommAwardPanel } from '../../shell/factories';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { bountyhunterupgradepanel } from './bountyhunterupgradepanel';
import { getRealItemId } from './hunterequipment';

const HELP = 33;
/** How much life, attack, both defences and speed make of somebody's power. */
const weights = [0.67, 1, 0.85, 0.85, 1.6];

/** An extra award that may be taken for a price. */
interface Extra {
  readonly node: Node;
  readonly cells: item[];
  readonly lblCost: Label;
}

/** Somebody with a price on his head: who he is, what he brings, and one of up to three extra awards for those who pay. */
export class pveeventpanel6 extends panelbase {
  stage!: Node;
  nameLabel!: generalnamelabel;
  lblPower!: Label;
  skills!: drawskill[];
  /** The hunter's level, and how far the next one is. */
  stars!: Node[];
  bar!: ProgressBar;
  lblExp!: Label;
  awards!: item[];
  extras!: Extra[];
  freebtn!: Node;
  feebtn!: Node;
  lblFee!: Label;

  private eventIdx = 0;
  /**
   * Set when the server has answered and cleared by the next `show`, so that one panel can serve
   * several events in turn.
   */
  private isCaught = false;
  private data: RowObject = {};
  private lv = 0;
  /** The extra award that was chosen, from 1; 0 for none. */
  private chosen = 0;

  override show(father: PanelOwner | null, eventIdx = 0, data: RowObject = {}): void {
    super.show(father);
    // Has to come before `loadInfo`, which reads the row, the index and the choice from these
    // fields.
    Object.assign(this, { eventIdx, data, chosen: 0, isCaught: false });
    this.loadInfo();
  }
  /**
   * Runs again after an upgrade; it leaves `chosen` alone, so a marked extra stays marked.
   */
  loadInfo(): void {
    this.setTitleInfo();
    this.setBossInfo();
    this.setAwardInfo();
    this.showChoice();
  }

  private setTitleInfo(): void {
    // Without a record the player counts as level 0 with no progress.
    const { ilvl = 0, icurval = 0 } = getBountyHunterUpgradeDb() ?? {};
    this.lv = ilvl;
    for (const [i, star] of this.stars.entries()) star.active = i < ilvl;
    // The setting is a list parted by '|', and the current level is the index of what the next
    // level needs. With '10|30' at level 1 that is 30; an index past the end gives NaN, which ends
    // the method below.
    const needed = Number(getCommConf(COMMCONF_TRAVEL_GRID_BOUNTY_HUNTER_UPGRADE).split('|')[ilvl]);
    // Beyond the last level the bar stays as it was.
    if (!needed) return;
    // The bar stops at full while the label shows the raw numbers: 15 of 30 fills half, 40 of 30
    // fills it all and still reads 40/30.
    this.bar.progress = Math.min(1, icurval / needed);
    this.lblExp.text = `${icurval}/${needed}`;
  }
  private setBossInfo(): void {
    const general = Number(this.data.id);
    this.stage.getComponent<characterfullbody>('characterfullbody')!.setCharacterID(general, this.stage);
    this.nameLabel.setGeneralData(general);
    // Ids of 0 or less are dropped first, so the remaining skills move up and leave no gap between
    // cells.
    const known = getPetBaseSkill(general).petbaseskillArr.filter((skill) => skill > 0);
    for (const [i, cell] of this.skills.entries()) cell.setItem(known[i] ?? 0);
    const best = getCollectPetMaxAttValue(general, getNumberValue('petbase', general, 'quality'), 1);
    // Values and weights are matched by position, so `best` may have at most five entries; a sixth
    // would turn the sum into NaN. Values 100, 50, 20, 20, 10 give 67 + 50 + 17 + 17 + 16 = 167.
    this.lblPower.text = String(Math.floor(best.reduce((sum, value, i) => sum + value * weights[i], 0)));
  }

  // ---- awards

  /** Price and gift of each extra award that the tables know. */
  private get prices(): [cost: number, gift: number][] {
    // Splitting an empty text yields one empty entry; the filter removes it, so a row without
    // extras has no prices.
    const entries = (this.data.bounty_hunter_extra ?? '').split('|').filter(Boolean);
    // '50:7|80:9' becomes [[50, 7], [80, 9]].
    return entries.map((entry) => entry.split(':').map(Number) as [number, number]);
  }
  private setAwardInfo(): void {
    const [award, count] = [Number(this.data.award_id), Number(this.data.award_num)];
    fillCells(this.awards, extractIDnum(award, grown(award, count)));
    const offered = getTravelGridEvent(this.eventIdx)?.ihunterrandgrade ?? 0;
    const { prices } = this;
    for (const [i, { node, cells, lblCost }] of this.extras.entries()) {
      // An extra shows only if the event offers it and the row prices it. Two offered with three
      // prices hide the third; three offered with one price show just the first.
      const price = i < offered ? prices[i] : undefined;
      node.active = price !== undefined;
      if (!price) continue;
      lblCost.text = String(price[0] || 0);
      // The gift is exchanged according to its position and the player's level; where
      // `getRealItemId` yields nothing, the id from the row stays.
      fillCells(
        cells,
        extractIDnum(price[1], 1).map(({ id, num }) => ({ id: getRealItemId(id, i, this.lv) || id, num })),
      );
    }
  }

  /** One at most; another tap gives it back. */
  onClickToggleEvent(name: string): void {
    // The number is the last character of the node's name, 'toggle2' giving 2, so the names have
    // to end in one digit that counts from 1.
    const extra = Number(name.at(-1));
    this.chosen = this.chosen === extra ? 0 : extra;
    this.showChoice();
  }
  private showChoice(): void {
    const { chosen } = this;
    for (const [i, { node }] of this.extras.entries()) {
      // `chosen` counts from 1 and `i` from 0, hence the + 1. With nothing chosen no extra is
      // darkened.
      node.getChild('blacklayer')!.active = chosen > 0 && chosen !== i + 1;
      node.getChild('light')!.active = chosen === i + 1;
    }
    // With nothing chosen the index is -1, which finds no price and makes the fee 0.
    const fee = this.prices[chosen - 1]?.[0] || 0;
    this.lblFee.text = String(fee);
    // Just one of the two buttons shows. Both send the same request; an extra that costs 0 keeps
    // the free one.
    this.freebtn.active = fee <= 0;
    this.feebtn.active = fee > 0;
  }

  // ---- taps

  protected override readonly taps: Taps = {
    closebtn: () => this.hide(),
    uplvbtn: () => this.reqUpLv(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
    toggle1: ({ target }) => this.onClickToggleEvent(target.name),
    toggle2: ({ target }) => this.onClickToggleEvent(target.name),
    toggle3: ({ target }) => this.onClickToggleEvent(target.name),
    freebtn: () => this.reqTravelGridEvent(),
    feebtn: () => this.reqTravelGridEvent(),
  };
  /** The map closes the panel after the awards; until then he has been caught already. */
  private reqTravelGridEvent(): void {
    if (this.isCaught) return;
    // The choice travels inside the type: `BASE` alone means no extra, `BASE + 2` the second one.
    ask(cmd.CMD_TRAVEL_GRID_EVENT, { idisposeidx: this.eventIdx, idisposetype: BASE + this.chosen }, ({ vawardlist }) => {
      this.isCaught = true;
      showCommAwardPanel(vawardlist);
    });
  }
  private reqUpLv(): void {
    ask(cmd.CMD_BOUNTY_HUNTER_UPGRADE, {}, () => {
      // Reloads first, because `this.lv` must hold the new level before it is handed to the next
      // panel.
      this.loadInfo();
      void openPanel<bountyhunterupgradepanel>(this, 'pve/bountyhunterupgradepanel', this.lv, this.data);
    });
  }
}
