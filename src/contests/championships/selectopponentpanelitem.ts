/*
 * Shows one opponent of the list and passes the choice of him back to the panel. `updateItem`
 * keeps the offer, fills in what the kind of opponent provides, then sets what depends on the
 * place in the list. On a tap the panel finds this component on the button's parent and calls
 * `fight`, which hands the kept opponent to the callback; whether the player can pay is decided
 * there, not here.
 */
import type { playerhead } from '../../common/playerhead';
import { getCaveSpringDB, getItemSpriteFrame } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import {
  HOT_DATA_CHAMPIONSHIPS_DEFEND_SCORE,
  HOT_DATA_NICK,
  ITEMID_CAVE_SPRING_PK,
  ITEMID_CHAMPIONSHIPS_PK,
  type TCaveSpringMatchInfo,
  type TChampionShipsMatchInfo,
} from '../../proto';

/** Whom the battlefield or the championships offer. */
export type Opponent = TCaveSpringMatchInfo | TChampionShipsMatchInfo;

export interface Offer {
  readonly opponent: Opponent;
  readonly isLast: boolean;
  readonly choose: (opponent: Opponent) => void;
}

/**
 * The panel relies on this guard too, to pick the ticket, the free fights and the line-up.
 */
export const isChampion = (opponent: Opponent): opponent is TChampionShipsMatchInfo =>
  opponent.$typeName === 'Google.SORP.TChampionShipsMatchInfo';

/** Somebody to fight against: head, power, what beating him brings, and what the fight costs. */
export class selectopponentpanelitem extends Component {
  head!: playerhead;
  sprRank!: Sprite;
  silkBannerFrames!: readonly Picture[];
  lantern!: Node;
  lblRank!: Label;
  lblNickname!: Label;
  lblPower!: Label;
  lblScore!: Label;
  costicon!: Sprite;
  lblItemCost!: Label;
  splitLineDown!: Node;
  private offer: Offer | null = null;

  updateItem(index: number, offer: Offer): void {
    this.offer = offer;
    if (isChampion(offer.opponent)) this.showChampion(offer.opponent);
    else this.showFighter(offer.opponent);
    // Undefined once the index runs past the banners: with three of them, index 3 shows the
    // lantern and the number 4 instead.
    const banner = this.silkBannerFrames[index];
    this.sprRank.node.active = banner !== undefined;
    if (banner) this.sprRank.picture = banner;
    this.lantern.active = this.lblRank.node.active = !banner;
    this.lblRank.text = String(index + 1);
    this.splitLineDown.active = !offer.isLast;
  }
  private showChampion({ stpashotdatainfo: card, iscore }: TChampionShipsMatchInfo): void {
    this.head.createByHotData(card?.mhotdata ?? {});
    this.head.setPlayer(card?.izoneid, card?.suin);
    this.lblNickname.text = card?.mhotdata[HOT_DATA_NICK] ?? '';
    this.lblPower.text = card?.mhotdata[HOT_DATA_CHAMPIONSHIPS_DEFEND_SCORE] ?? '0';
    this.lblScore.text = `+${iscore}`;
    this.showCost(getUserDb('championShipsRoleDb')?.ifreetimes, ITEMID_CHAMPIONSHIPS_PK);
  }
  private showFighter(fighter: TCaveSpringMatchInfo): void {
    this.head.createByServerData(fighter);
    this.head.setPlayer(fighter.izoneid, fighter.suin);
    this.lblNickname.text = fighter.snick;
    this.lblPower.text = String(fighter.ipkscore);
    this.lblScore.text = String(fighter.iscore);
    this.showCost(getCaveSpringDB()?.ifreepknums, ITEMID_CAVE_SPRING_PK);
  }
  /**
   * Data that has not arrived leaves `free` undefined, which counts as 0 and shows a price of 1.
   */
  private showCost(free = 0, item: number): void {
    this.lblItemCost.text = free > 0 ? '0' : '1';
    this.costicon.picture = getItemSpriteFrame(item);
  }

  /** The button beside him. */
  fight(): void {
    this.offer?.choose(this.offer.opponent);
  }
}
