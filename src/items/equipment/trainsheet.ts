/*
 * Shows one piece in training from a finished Plan: it draws values, bar, attribute lines and
 * costs but decides no progress and spends nothing. The entry method derives a single flag from
 * the plan, whether the piece stands at its highest step, and hands it to the parts that need it,
 * so that notes, bar and lines agree. Two things outlast a call: which piece and training were
 * shown last, which lets the bar move, and the heights of the attribute rows, which are read once
 * and then reused.
 */
import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { EQUIP_TRANS_TYPE } from '../../data/constants';
import { getColorByLv, getColorTipsByLv, getEquipName, getItemCount, getItemSpriteFrame } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { ITEMID_LVL_EXP_EQUIPMENT, ITEMID_MONEY, type TEquipmentDb } from '../../proto';
import { formatLongNum } from '../../shell/numbers';
import { resmanager } from '../../shell/resmanager';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { equipattitem } from '../equipattitem';
import { getEquipTrainAtt, getEquipTrainSideAtt, linesOf, type Training, trainingOf, written } from './attributes';
import { equipmentOf } from './equiplist';
import { drawStars } from './stars';
import { type Plan, whyNoLevel } from './trainplan';

const { LEVEL, STAR, CLASS } = EQUIP_TRANS_TYPE;
const [ENOUGH, LACKING] = ['#FFF8E6', '#FF8A6C'];
const [SAME, MORE] = ['#FFFFFF', '#D4FFF4'];

/**
 * withItem brings up the second price, isChosen opens the costs of a level training, and isFree
 * does nothing but show the tip for taking the piece out.
 */
interface Choice {
  readonly withItem: boolean;
  readonly isChosen: boolean;
  readonly isFree: boolean;
}

/** The piece that is trained: what it is, what it becomes with the chosen material, and what that costs. */
export class trainsheet extends Component {
  cell!: item;
  lblName!: Label;
  profession!: Sprite;
  /** Tells that a tap takes the piece out. */
  takeouttip!: Node;
  lblDescription!: Label;
  /** Level or class, now and then. */
  valuenode!: Node;
  curvalue!: Label;
  nextvalue!: Label;
  stararea!: Node;
  curstars!: Node;
  nextstars!: Node;
  /** An empty star, and a filled one. */
  starFrames: readonly Picture[] = [];
  lblNote!: Label;
  bar!: progressbar;
  /** Up to two main attributes, then what the classes have opened. */
  mainlines!: equipattitem[];
  sidelines!: equipattitem[];
  costnode!: Node;
  coinicon!: Sprite;
  coinlab!: Label;
  secondcost!: Node;
  secondicon!: Sprite;
  secondlab!: Label;
  trainlab!: Label;
  /** Heights of the lines. */
  private places: readonly number[] = [];
  /** The same piece in the same training lets its bar move. */
  private shown = { piece: 0, type: 0 };

  show(piece: TEquipmentDb, kind: number, plan: Plan, choice: Choice): void {
    // Compared before the next line overwrites the memory; the other way round each call would
    // look like a repeat and the bar would move between different pieces.
    const isSame = this.shown.piece === piece.iuniqid && this.shown.type === kind;
    this.shown = { piece: piece.iuniqid, type: kind };
    this.cell.setequipuid(piece.iuniqid);
    this.cell.setItem(piece.iequipmentid);
    this.lblName.text = getEquipName(piece.iequipmentid);
    this.lblName.node.color = getColorByLv(piece.iclasslvl);
    this.profession.picture = resmanager.picture('smallicon', `skillcareer${equipmentOf(piece, 'pri_profession_type')}`);
    this.takeouttip.active = choice.isFree;
    this.lblDescription.text = getTips(`equiptraindesc${kind}`);
    this.trainlab.text = getTips(`equiptrain${kind}`);
    const isFull = plan.at >= plan.most;
    this.showValues(piece, kind, plan, isFull);
    this.showBar(kind, plan, isFull, isSame);
    this.showLines(piece, kind, plan, isFull);
    this.showCosts(kind, plan, choice);
  }

  private showValues(piece: TEquipmentDb, kind: number, { at, to }: Plan, isFull: boolean): void {
    const isStar = kind === STAR;
    this.valuenode.active = !isStar && !isFull;
    this.stararea.active = isStar && !isFull;
    // A star that can still rise gets the class text here too, but it is never seen, as the next
    // line hides the note in that case.
    this.lblNote.text = getTips(isFull ? fullNote(kind, piece) : kind === LEVEL ? 'equiplvtips' : 'equipclasstips');
    this.lblNote.node.active = isFull || !isStar;
    if (isStar) {
      drawStars(this.curstars, this.starFrames, at);
      drawStars(this.nextstars, this.starFrames, to);
      return;
    }
    const write = (value: number) => (kind === CLASS ? getColorTipsByLv(value) : String(value));
    this.curvalue.text = write(at);
    this.nextvalue.text = write(to);
    this.curvalue.node.color = kind === CLASS ? getColorByLv(at) : SAME;
    this.nextvalue.node.color = kind === CLASS ? getColorByLv(to) : to > at ? MORE : SAME;
  }

  /**
   * Stars have no experience, so their bar is hidden and left as it was. With 30 stored, 50 added
   * and 200 needed the bar stands at 0.15, its front at 0.4, and the text reads 80/200. Both
   * shares stop at 1, while the text may run past the need, as in 250/200. A need of 0 gives two
   * empty bars in place of a division by zero.
   */
  private showBar(kind: number, { stored, added, needed }: Plan, isFull: boolean, animate: boolean): void {
    this.bar.node.active = kind !== STAR;
    if (kind === STAR) return;
    this.bar.setPercent(isFull ? 1 : needed ? Math.min(1, stored / needed) : 0, animate);
    this.bar.setFrontPercent(isFull || !needed ? 0 : Math.min(1, (stored + added) / needed), animate);
    this.bar.setLabString(isFull ? getTips('fulllv') : `${stored + added}/${needed}`);
  }

  /** Every attribute as it is, and beside it what it becomes. */
  private showLines(piece: TEquipmentDb, kind: number, { to, enough }: Plan, isFull: boolean): void {
    const now = trainingOf(piece);
    // A copy in which just the trained value is replaced; the other two stay as they are, so the
    // difference in the lines comes from this training alone.
    const then: Training = { ...now, [kind === STAR ? 'star' : kind === CLASS ? 'grade' : 'level']: to };
    // A star's gain is shown as a preview even while material or coins are lacking; level and
    // class show theirs only when the material reaches the next step.
    const grows = !isFull && (kind === STAR || enough);
    const { main, sides } = linesOf(piece);
    for (const [i, row] of this.mainlines.entries()) {
      const line = main[i];
      row.node.active = Boolean(line);
      if (!line) continue;
      row.setData(line.itype, line.ivalue);
      const value = getEquipTrainAtt(piece.iequipmentid, piece.irandattridx, then, i > 0) ?? 0;
      row.showAddValue(grows, written(line.itype, value));
    }
    for (const [i, row] of this.sidelines.entries()) {
      const line = sides[i];
      row.node.active = Boolean(line);
      if (!line) continue;
      row.setData(line.itype, line.ivalue);
      const side = piece.vclassattr[i];
      // A side line without an entry, or with entry 0, has nothing to look up; it gets 0 here and
      // the test below keeps its gain hidden. Levels don't show a gain on side lines either.
      const value = side ? getEquipTrainSideAtt(side, piece.iequipmentid, then) : 0;
      row.showAddValue(grows && kind !== LEVEL && side > 0, written(line.itype, value));
    }
    // They stand close, however many there are.
    const rows = [...this.mainlines, ...this.sidelines].map(({ node }) => node);
    // Read on the first call, before a row has been moved; later the rows stand elsewhere and
    // their own heights would be lost. If the second main line is hidden, the first side line
    // takes the place with index 1.
    this.places = this.places.length ? this.places : rows.map(({ y }) => y);
    for (const [i, row] of rows.filter(({ active }) => active).entries()) row.y = this.places[i];
  }

  private showCosts(kind: number, plan: Plan, { withItem, isChosen }: Choice): void {
    const isStar = kind === STAR;
    // Star and class show their price until the top is reached, a level only once something is
    // chosen.
    this.costnode.active = plan.at < plan.most && (isChosen || kind !== LEVEL);
    this.coinicon.picture = getItemSpriteFrame(ITEMID_MONEY);
    this.coinlab.text = formatLongNum(plan.coins);
    this.coinlab.node.color = getItemCount(ITEMID_MONEY) < plan.coins ? LACKING : ENOUGH;
    this.secondcost.active = withItem || isStar;
    if (!this.secondcost.active) return;
    this.secondicon.picture = isStar ? this.starFrames[1] : getItemSpriteFrame(ITEMID_LVL_EXP_EQUIPMENT);
    // The count is rounded down for display only: 2.5 of 3 reads 2/3 and still counts as lacking.
    this.secondlab.text = isStar ? `${Math.floor(plan.count)}/${plan.wanted}` : String(plan.wanted);
    // For the item, the count is experience, not pieces, so it is held against the missing
    // experience. With 500 needed, 120 stored and 100 for each item, 380 are missing and 4 items
    // are wanted; 3 held items make 300, which is lacking.
    const isLacking = isStar ? plan.count < plan.wanted : plan.count < plan.needed - plan.stored;
    this.secondlab.node.color = isLacking ? LACKING : ENOUGH;
  }
}

function fullNote(kind: number, piece: TEquipmentDb): string {
  if (kind === STAR) return 'fulllequipstartip';
  if (kind === CLASS) return 'fulllequipclasstip';
  // Only the cap of the class has its own text. Everything else reads as the highest level, also a
  // piece whose table of steps ends before its cap, for which whyNoLevel returns null.
  return whyNoLevel(piece) === 'fullequiptips' ? 'fullequiptips' : 'fulllv';
}
