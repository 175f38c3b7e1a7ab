/*
 * Draws one side of a fight, either the player's own or the opponent's. showMyself and showFoe
 * gather general, beauty and name from different sources, the first from the player's records, the
 * second from the opponent's card, and both pass through show. It sets isMine and the places
 * first, because createPet and createBeauty read isMine to decide which way the figures face. The
 * general's figure is rebuilt for each new show, while the beauty is kept and given new data.
 */
import { type beauty as Beauty, beauty } from '../../beauties/beauty';
import { getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import {
  getBeautyCharacter,
  getGeneralDb,
  getPetAttrType,
  getPetCharacter,
  getPetName,
  getProfileDb,
  getZoneID,
} from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { pet } from '../../generals/pet';
import { HOT_DATA_BEAUTY_HEAD_PIC, HOT_DATA_LVL, HOT_DATA_NICK, type THotDataInfo } from '../../proto';
import { generalOf } from '../people';
import { idIn, SHADED } from './famestand';

/** Feet of who stands in front and of who stands behind; the opponent's side is the mirror. */
const FRONT = { x: 94, y: -242 };
const BEHIND = { x: -75, y: -259 };
const LIGHT = 35;

/**
 * What both sides have in common. A general or beauty of 0 means nobody; skin is given only for
 * the player's own general.
 */
interface Pair {
  readonly general: number;
  readonly skin?: number;
  readonly beauty: number;
}

/** One side of a fight: the champion in the light, the beauty behind, and whose they are. */
export class nightpeaklineup extends Component {
  petnode!: Node;
  beautynode!: Node;
  generalselectboard!: Node;
  /** Signs of the elements by their numbers. */
  elements!: Readonly<Record<number, Node>>;
  petname!: Label;
  playername!: Label;
  private figure: Node | null = null;
  private lady: Beauty | null = null;
  private isMine = true;

  showMyself(id: number): void {
    const general = getGeneralDb(id);
    const profile = getProfileDb();
    // If no record is found, the number itself is used as the general, without a skin or a beauty.
    this.show(true, { general: general?.igeneralinsid ?? id, skin: general?.shshape, beauty: general?.ibeautyid ?? 0 });
    this.playername.text = this.nameOf(profile?.shlvl ?? 1, profile?.snick ?? '', getZoneID());
  }
  showFoe(card: THotDataInfo | undefined): void {
    // Without a card the whole side is hidden; the calls below then run with zeros and an empty
    // name.
    this.node.active = card !== undefined;
    const general = card ? generalOf(card) : 0;
    this.show(false, { general, beauty: card ? idIn(card, HOT_DATA_BEAUTY_HEAD_PIC) : 0 });
    // Level and nick are picked from the card's data by their numeric keys; a missing entry
    // becomes an empty text.
    const { [HOT_DATA_LVL]: level = '', [HOT_DATA_NICK]: nick = '' } = card?.mhotdata ?? {};
    this.playername.text = card ? this.nameOf(level, nick, card.izoneid) : '';
  }
  private nameOf(level: number | string, nick: string, zone: number): string {
    return `Lv.${level}  ${nick}（${zone}${getTips('purezone')}）`;
  }

  private show(isMine: boolean, { general, skin, beauty: lady }: Pair): void {
    this.isMine = isMine;
    // The opponent's side swaps the two places: his general stands at x -75 and his beauty at x
    // 94.
    const [front, behind] = isMine ? [FRONT, BEHIND] : [BEHIND, FRONT];
    this.petnode.setPosition(front.x, front.y);
    this.beautynode.setPosition(behind.x, behind.y);
    this.generalselectboard.x = isMine ? LIGHT : -LIGHT;
    this.createPet(general, skin);
    this.createBeauty(lady);
  }
  private createPet(id: number, form = 0): void {
    // With nobody to show, the former figure, name and signs are left untouched.
    if (!id) return;
    // The old figure has to go first, or two generals would stand in the same place.
    this.figure?.destroy();
    this.figure = getPetCharacter(id, petType.petBody);
    const hero = this.figure?.getComponent(pet);
    if (!this.figure || !hero) return;
    this.petnode.addChild(this.figure);
    // A scale of -1 turns the opponent's figure round to face the other way.
    this.figure.scaleX = this.isMine ? 1 : -1;
    hero.initHero(id);
    // A form of 0 or none keeps the look given by initHero.
    if (form) hero.resetSkinByMode(id, form);
    // The player's own general is known by its own number, and its record leads to the iid that
    // name and element are looked up by. A number without a record is taken as that id itself.
    const base = getGeneralDb(id)?.iid ?? id;
    this.petname.text = getPetName(base);
    // Keys of an object are texts, so each is made a number before comparing. Signs that don't
    // match are switched off, which clears the one of the previous general.
    for (const [element, sign] of Object.entries(this.elements)) sign.active = Number(element) === getPetAttrType(base);
  }
  private createBeauty(id: number): void {
    this.beautynode.active = id > 0;
    if (!id) return;
    // Built on first need and reused afterwards; a later beauty only changes its data.
    if (!this.lady) {
      const node = getBeautyCharacter(id, petType.petBody);
      this.lady = node?.getComponent(beauty) ?? null;
      if (node) this.beautynode.addChild(node);
    }
    if (!this.lady) return;
    this.lady.node.scaleX = this.isMine ? 1 : -1;
    // Skips the reload when the same beauty is shown again; facing and shade are set each time
    // regardless.
    if (this.lady.beautyid !== id) this.lady.setData(id);
    this.lady.setNodeColor(SHADED, true);
  }
}
