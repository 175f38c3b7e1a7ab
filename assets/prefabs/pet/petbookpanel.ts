/*
 * Builds a paper panel that holds a petlist in its collection form, without the filter of
 * professions, above a line of rich text. The list is handed to petbookpanel; the note gets its
 * text once, at building.
 */
import { getTips } from '../../../src/data/configdata';
import { RichText } from '../../../src/engine';
import { petlist } from '../../../src/generals/petlist';
import { group, paperPanel } from '../../../src/kit';
import { petbookpanel } from '../../../src/outings/array/petbookpanel';
import buildList from './petlist';

export default () => {
  const note = group({ name: 'note', y: -226 }).addComponent(RichText);
  note.node.color = '#3E2415';
  Object.assign(note, { size: 22, align: 'center', text: getTips('unlockaddlv') });
  const list = buildList({ y: 0, width: 448, height: 344, isCollection: true }).getComponent(petlist)!;
  return paperPanel('petbookpanel', { size: [560, 540], title: 'unlockbook', valance: 'fretwork' }, list, note).with(
    petbookpanel,
    { list },
  );
};
