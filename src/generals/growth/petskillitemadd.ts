import { Component } from '../../engine';
import type { petskill } from './petskill';

/** The row of an empty place for a book. */
export class petskillitemadd extends Component {
  skillcell!: petskill;

  setPetIDandPos(general: number, place: number): void {
    this.skillcell.setPetInfo(general);
    this.skillcell.setSkillPos(place);
    this.skillcell.showClass(false);
  }
}
