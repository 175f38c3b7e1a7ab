/*
 * Builds a lacquered row for one beauty, with a place for her head, a ribbon, her name, hearts, a
 * glamour figure, two skills and a button to put her on or off. Skill cells come from a builder
 * shared with the pet prefabs, and their components are pulled out of the placed nodes for the
 * row's component. The captions are not handed over, so their wording is settled when the row is
 * built.
 */
import { heartPicture } from '../../../src/art/cells';
import { ribbonPicture } from '../../../src/art/kit';
import { lacquerWell, rowSheen } from '../../../src/art/limelight';
import { beautylistitem } from '../../../src/beauties/beautylistitem';
import { getTips } from '../../../src/data/configdata';
import { Label } from '../../../src/engine';
import { upgradeskill } from '../../../src/generals/growth/upgradeskill';
import { add, button, group, image, label, put } from '../../../src/kit';
import buildSkill from '../pet/upgradeskill';

const [WIDTH, HEIGHT] = [520, 136];
const HEARTS = 3;
const SKILLS = 2;

export default () => {
  const headnode = group({ name: 'headnode', x: -196, y: 2 });
  const fetternode = add(
    image(ribbonPicture(84, 30), { name: 'fetternode', x: -196, y: -46 }),
    label({ type: 'board', tip: 'twiceadd', size: 21, width: 80, outline: true }),
  ).node;
  const namelab = label({ name: 'namelab', type: 'heading', size: 28, x: -130, y: 38, anchor: [0, 0.5], outline: true });
  const hearts = Array.from(
    { length: HEARTS },
    (_, i) => image(heartPicture(), { x: 28 + i * 28, y: 38, width: 26, height: 26 }).node,
  );
  // The wording is read through getTips here rather than passed as a tip, because a full-width
  // colon has to be added to it.
  const caption = (tip: string, x: number) =>
    label({ text: `${getTips(tip)}：`, size: 21, color: '#E8C890', x, y: 38, anchor: [0, 0.5] });
  // Despite its name, this number stands behind the glamourvalue caption at x 108; the favortip
  // caption at -52 is followed by the hearts.
  const favorlab = label({ name: 'favorlab', type: 'number', size: 24, color: '#FFD98A', x: 174, y: 38, anchor: [0, 0.5] });
  // Two cells at x -94 and -10, shrunk to 0.84 to fit the row.
  const skills = Array.from({ length: SKILLS }, (_, i) => put(buildSkill(), { x: -94 + i * 84, y: -24, scale: 0.84 }));
  const call = { x: 174, y: -24, width: 130, height: 58, size: 24 };
  // Kept whole instead of reduced to its node like btnPutOff, since its text is needed below for
  // putOnLabel. Both buttons share one rectangle.
  const btnPutOn = button('btnPutOn', { ...call, tip: 'putonline' });
  const btnPutOff = button('btnPutOff', { ...call, kind: 'wood', tip: 'putoffline' }).node;
  return group(
    { name: 'beautylistitem', width: WIDTH, height: HEIGHT },
    image(lacquerWell(WIDTH, HEIGHT - 4)),
    image(rowSheen(WIDTH - 12, HEIGHT - 16)),
    headnode,
    fetternode,
    namelab,
    ...hearts,
    caption('favortip', -52),
    caption('glamourvalue', 108),
    favorlab,
    ...skills,
    btnPutOn,
    btnPutOff,
  ).with(beautylistitem, {
    headnode,
    fetternode,
    namelab,
    favorlab,
    hearts,
    skills: skills.map((node) => node.getComponent(upgradeskill)!),
    btnPutOn: btnPutOn.node,
    btnPutOff,
    putOnLabel: btnPutOn.text!.node.getComponent(Label)!,
  });
};
