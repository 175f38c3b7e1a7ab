/*
 * Looks up a general's grade and puts the matching crest over his cell, or hides it at the normal
 * grade.
 */
import { getNumberValue } from '../data/configdata';
import { Component, type Picture, reporter, type Sprite } from '../engine';
import { GENERAL_GRADE_EPIC, GENERAL_GRADE_NORMAL } from '../proto';

/** The crest over the cell of a rare general. */
export class itempeteffect extends Component {
  sprTopFrame!: Sprite;
  /** From the lowest grade. */
  gradeFrames: readonly Picture[] = [];

  setGrade(generalId: number): void {
    // No grade, or 0, counts as normal and so hides the crest.
    const grade = getNumberValue('petbase', generalId, 'grade') || GENERAL_GRADE_NORMAL;
    this.sprTopFrame.node.active = grade > GENERAL_GRADE_NORMAL;
    if (grade <= GENERAL_GRADE_NORMAL) return;
    // Grade g takes entry g - 1; grades above epic share epic's entry.
    const picture = this.gradeFrames[Math.min(grade, GENERAL_GRADE_EPIC) - 1];
    if (picture) this.sprTopFrame.picture = picture;
    else reporter.error('gradeFrames worng index');
  }
  showGradeFrame(): void {
    this.sprTopFrame.node.active = false;
  }
}
