/*
 * Wraps the shared house parts for the main house, without store rows, and passes their widgets on
 * unchanged.
 */
import { paperPanel } from '../../../src/kit';
import { fairylandmainpanel } from '../../../src/outings/fairyland/fairylandmainpanel';
import { housePieces, SIZE } from './house';

export default () => {
  const { parts, widgets } = housePieces(true);
  return paperPanel('fairylandmainpanel', { size: SIZE, title: 'fairylandname1', valance: 'water' }, ...parts).with(
    fairylandmainpanel,
    widgets,
  );
};
