import { careerclassdesc } from '../../../src/career/careerclassdesc';
import { paperPanel, scrollList } from '../../../src/kit';
import buildRow from './careerclassdescitem';

/** Paper with a line for every class that allows something. */
export default () => {
  const list = scrollList({ name: 'privileges', width: 504, height: 410, y: -14, gap: 6, cell: buildRow });
  return paperPanel('careerclassdesc', { size: [600, 500], title: 'privilege' }, list).with(careerclassdesc, { list });
};
