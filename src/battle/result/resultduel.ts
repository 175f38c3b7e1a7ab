/*
 * Shows a duel's outcome with a head and a nick on each block and, for a dark battle, the scores.
 * `show` first puts the blocks back where `onLoad` found them, then fills block 0 and takes the
 * ordinary or the dark path for block 1. The dark path reads the opponent and both scores from one
 * record, and `wasAttacked` decides which half belongs to whom. Block 0 keeps its content even
 * when the two blocks trade places, so an index here doesn't tell where something stands.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getNick, isOwnZoneIdUin } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { Component, type Label, type Node, type RichText } from '../../engine';
import { HOT_DATA_NICK } from '../../proto';
import { createPlayerHead } from '../../shell/factories';

type Texts = Record<number, string>;
interface Score {
  readonly current: number;
  readonly change: number;
  readonly gained: boolean;
}

/** Whether the player was attacked on the dark battlefield. Zones are compared, too, since numbers repeat in them. */
export function wasAttacked(): boolean {
  const defender = getUserDb('caveSpringPkInfo')?.stpashotdatainfo;
  return defender !== undefined && isOwnZoneIdUin(defender.izoneid, defender.suin);
}

/** The two players of a fight, with what it has changed between them. */
export class resultduel extends Component {
  /** Left and right. */
  blocks!: Node[];
  names!: Label[];
  scores!: RichText[];
  private readonly heads: (playerhead | null)[] = [null, null];
  private places: number[] = [];

  override onLoad(): void {
    this.places = this.blocks.map(({ x }) => x);
  }

  /**
   * Creates the head on first use and keeps it, so that showing another result refills it instead
   * of stacking a second one on the block.
   */
  private headAt(side: number): playerhead {
    let head = this.heads[side];
    if (!head) {
      head = createPlayerHead(this.blocks[side]);
      head.node.scale = 0.7;
      this.heads[side] = head;
    }
    return head;
  }
  private showCard(side: number, texts: Texts | null | undefined): void {
    this.blocks[side].active = Boolean(texts);
    if (!texts) return;
    this.headAt(side).createByHotData(texts);
    this.names[side].text = texts[HOT_DATA_NICK] ?? '';
  }

  /** `own`: the left one is the player himself. */
  show({ own, dark, won }: { own: boolean; dark: boolean; won: boolean }): void {
    // An earlier dark battle may have left the blocks exchanged, so each result starts from the
    // places kept at loading.
    this.blocks.forEach((block, i) => {
      block.x = this.places[i];
    });
    for (const score of this.scores) score.node.active = dark;
    if (own) {
      this.blocks[0].active = true;
      this.headAt(0).createMyself();
      this.names[0].text = getNick();
    } else this.showCard(0, getUserDb('iniPlayerHotDataMap'));
    if (dark) this.showDarkBattle(won);
    else this.showCard(1, getUserDb('pkingPlayerHotDataMap'));
  }

  /** Scores change hands; whoever attacked stands on the left. */
  private showDarkBattle(won: boolean): void {
    const info = getUserDb('caveSpringPkInfo');
    if (!info) return;
    const swapped = wasAttacked();
    this.showCard(1, (swapped ? info.stinihotdatainfo : info.stpashotdatainfo)?.mhotdata);
    // `won` is seen from the player's side, hence the comparison with `swapped`. If he was
    // attacked and won, both are true: the attacker gets a minus and the defender a plus.
    const attacker = { current: info.iinicurscore, change: info.iiniscore, gained: won !== swapped };
    const defender = { current: info.ipascurscore, change: info.ipasscore, gained: won === swapped };
    this.writeScore(0, swapped ? defender : attacker);
    this.writeScore(1, swapped ? attacker : defender);
    if (swapped) [this.blocks[0].x, this.blocks[1].x] = [this.places[1], this.places[0]];
  }
  private writeScore(side: number, { current, change, gained }: Score): void {
    // The sign comes from `gained` alone, so the amount drops its own: -15 with `gained` false
    // reads -15, not --15.
    const text = change ? `${gained ? '+' : '-'}${Math.abs(change)}` : '0';
    this.scores[side].text =
      `${getTips('getscoretip')} <color=#ffffff> ${current} </color><color=${side ? '#f6726d' : '#80f56c'}>(${text})</color>`;
  }
}
