import { Component, type Label, type Node, type Picture, type Sprite } from '../engine';

/** Heads and great kinds stand flush, small kinds are set back below theirs. */
export type TypeLayout = 'head' | 'great' | 'small';

export interface CareerType {
  readonly layout: TypeLayout;
  readonly id: number;
  readonly name: string;
  /** How many of how many, or why it is closed. */
  readonly num?: string;
  readonly icon?: Picture | null;
  readonly locked?: boolean;
  readonly chosen: boolean;
  readonly due: boolean;
}

export interface TypeLook {
  readonly height: number;
  readonly width: number;
  readonly nameX: number;
  readonly size: number;
  readonly fronts: readonly [closed: Picture, open: Picture];
}

const [CHOSEN, OTHER] = ['#C3F9FC', '#D8D6C7'];
const FADED = 120;

/** A drawer of the registry: what is in it, and how much of it is done. */
export class careertypeitem extends Component {
  index = -1;
  front!: Sprite;
  namelab!: Label;
  numlab!: Label;
  sprIcon!: Sprite;
  icon_lock!: Node;
  redtip!: Node;
  looks!: Readonly<Record<TypeLayout, TypeLook>>;
  entry!: CareerType;

  updateItem(_index: number, entry: CareerType): void {
    this.entry = entry;
    const { name, num = '', icon, locked = false, chosen, due } = entry;
    const { width, height, nameX, size, fronts } = this.looks[entry.layout];
    this.node.height = height;
    this.node.name = `type_${entry.layout}_${entry.id}`;
    this.front.picture = fronts[chosen ? 1 : 0];
    this.front.node.setSize(width, height);
    const right = this.node.width / 2;
    this.front.node.x = right - width / 2;
    this.namelab.text = name;
    this.namelab.setStyle({ size });
    this.namelab.node.x = nameX;
    this.namelab.node.color = this.numlab.node.color = chosen ? CHOSEN : OTHER;
    this.numlab.text = num;
    this.sprIcon.node.active = Boolean(icon);
    this.sprIcon.picture = icon ?? null;
    for (const { node } of [this.namelab, this.numlab, this.sprIcon]) node.opacity = locked ? FADED : 255;
    this.icon_lock.active = locked;
    this.redtip.active = due;
    this.redtip.setPosition(right - 8, height / 2 - 8);
  }
}
