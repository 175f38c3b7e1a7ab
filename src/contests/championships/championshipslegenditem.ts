import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getItemSpriteFrame } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { type Button, Component, type Label, type Node, type Sprite } from '../../engine';
import { ITEMID_CHAMPIONSHIPS_PK, type TScoreRankPlayer } from '../../proto';

export interface LegendEntry {
  readonly player: TScoreRankPlayer;
  /** The place of the first one on the list, and the player's own. */
  readonly startrank: number;
  readonly myrank: number;
  readonly challenge: (place: number, player: TScoreRankPlayer) => void;
}

/** How many places above his own the player can challenge, and how many more are shown in the fog. */
const [REACH, FOGGED] = [10, 2];
const [LIT, DIM] = ['#ffffff', '#797979'];

export const nameWithZone = ({ izoneid, snick }: TScoreRankPlayer): string => `${izoneid}${getTips('purezone')} ${snick}`;

/** Somebody among the legends on his playbill; the player's own one is lit. */
export class championshipslegenditem extends Component {
  bg!: Sprite;
  head!: playerhead;
  lblPlace!: Label;
  lblName!: Label;
  lblPower!: Label;
  fog!: Node;
  challengebtn!: Button;
  cost!: Node;
  costicon!: Sprite;
  lblItemCost!: Label;
  private entry: LegendEntry | null = null;
  private place = 0;

  override onLoad(): void {
    this.costicon.picture = getItemSpriteFrame(ITEMID_CHAMPIONSHIPS_PK);
  }
  updateItem(index: number, entry: LegendEntry): void {
    const { player, startrank, myrank } = entry;
    const place = startrank + index;
    Object.assign(this, { entry, place });
    this.bg.node.color = place === myrank ? LIT : DIM;
    this.head.createByServerData(player);
    this.head.setPlayer(player.izoneid, player.suid);
    this.lblPlace.text = getTips('rankno', place);
    this.lblName.text = nameWithZone(player);
    this.lblPower.text = String(player.ipkscore);
    const isFogged = index < Math.min(FOGGED, myrank - REACH - 1);
    const canBeReached = place < myrank && !isFogged;
    this.fog.active = isFogged;
    this.challengebtn.node.active = this.cost.active = canBeReached;
    this.lblItemCost.text = (getUserDb('championShipsRoleDb')?.ifreetimes ?? 0) > 0 ? '0' : '1';
  }
  onBtnClick(): void {
    this.entry?.challenge(this.place, this.entry.player);
  }
}
