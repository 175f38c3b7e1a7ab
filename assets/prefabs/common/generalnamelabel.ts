/*
 * Lines up the marks of a general in one row and gives the component both the images and the sets
 * of pictures they can switch between. Grade, lock and the minus button start hidden.
 */
import { openLock, qualityGem, rarityWords } from '../../../src/art/cells';
import { elementDisc, lockPicture, sealPicture, signMedal } from '../../../src/art/kit';
import { generalnamelabel } from '../../../src/common/generalnamelabel';
import { image, label, pictureButton, row } from '../../../src/kit';

/** Everything about a general in a line: gem, name, element, rarity, grade and lock. */
export default () => {
  // The position in each of these lists is its meaning to the component: seven gems from 0 to 6,
  // four grades, and the closed lock before the open one. Reordering a list changes what is shown
  // without any error.
  const colorCircleFrames = [0, 1, 2, 3, 4, 5, 6].map((index) => qualityGem(index));
  const rarityArtwordFrames = rarityWords(26);
  const gradeFrames = ['凡', '珍', '绝', '神'].map((word) => sealPicture(word, 28));
  const lockIconFrames = [lockPicture(), openLock()];
  const colorCircle = image(colorCircleFrames[0], { name: 'colorCircle' });
  const lblName = label({ name: 'lblName', type: 'scenery', size: 25 });
  const attrIcon = image(elementDisc('wood', 28), { name: 'attrIcon', width: 28, height: 28 });
  const rarityArtword = image(rarityArtwordFrames[0], { name: 'rarityArtword' });
  rarityArtword.fits = true;
  const grade = image(gradeFrames[0], { name: 'grade', active: false });
  const lockicon = image(lockIconFrames[1], { name: 'lockicon', width: 44, height: 44, active: false });
  const btnDissolution = pictureButton('btnDissolution', signMedal('minus', 34, 'red'), { active: false }).node;
  // This order is also the order in the row, from left to right.
  const parts = [colorCircle, lblName, attrIcon, rarityArtword, grade, lockicon, btnDissolution];
  return row({ name: 'generalnamelabel', gap: 8, height: 46 }, ...parts).with(generalnamelabel, {
    colorCircle,
    lblName,
    attrIcon,
    rarityArtword,
    grade,
    lockicon,
    btnDissolution,
    colorCircleFrames,
    rarityArtwordFrames,
    gradeFrames,
    lockIconFrames,
  });
};
