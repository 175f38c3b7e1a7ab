/*
 * Draws one row in the list of shared milestones: the level, the bonus, and colours that tell
 * whether it is reached, next or far. It relies on the order that `inOrder` gives, where the next
 * milestone, if there is one, comes at index 0.
 */
import { getTips } from '../../data/configdata';
import { getAttName } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { PK_ATTRTYPE_ATTACK_ADD, PK_ATTRTYPE_MDEFENCE_ADD } from '../../proto';
import { rateText } from './beautycharmpreviewpanel';

export interface Milestone {
  /** The sum of all charm levels that it takes. */
  readonly lvl: number;
  readonly kind: number;
  readonly value: number;
  /** The player's own sum. */
  readonly glamourlv: number;
}

/**
 * The first colour of each pair is for the level, the second for the bonus.
 */
const REACHED = ['#FADEA0', '#83C34A'] as const;
const NEXT = ['#E7E4C0', '#E7E4C0'] as const;
const FAR = ['#A0A0A0', '#A0A0A0'] as const;

const isRate = (kind: number) => kind >= PK_ATTRTYPE_ATTACK_ADD && kind <= PK_ATTRTYPE_MDEFENCE_ADD;

/** A level that all charms together can reach, and what everybody gets for it. */
export class beautycharmpreviewitem extends Component {
  bg!: Node;
  charmleveltip!: Label;
  levelbl!: Label;
  extralbl!: Label;

  updateItem(index: number, entry: Milestone | null): void {
    if (!entry) return;
    const { lvl, kind, value, glamourlv } = entry;
    this.bg.active = index % 2 === 0;
    this.levelbl.text = getTips('lvtips', lvl) + (index === 0 ? `(${glamourlv}/${lvl})` : '');
    this.extralbl.text = `${getAttName(kind)}+${isRate(kind) ? rateText(value) : value}`;
    // With a sum of 120, level 100 counts as reached, 150 in the first row as next, and 200
    // further down as far.
    const [text, gain] = lvl <= glamourlv ? REACHED : index === 0 ? NEXT : FAR;
    this.charmleveltip.node.color = this.levelbl.node.color = text;
    this.extralbl.node.color = gain;
  }
}
