/*
 * Builds one record of the rebate log: three captions, each with its value to the right. The
 * captions are fixed, so only the three values go to the component.
 */
import { rowPicture } from '../../../src/art/kit';
import { group, image, label, left } from '../../../src/kit';
import { chargereturnlogitem } from '../../../src/offers/rebates/chargereturnlogitem';

export const RECORD = { width: 640, height: 66 };

export default () => {
  const caption = (tip: string, x: number) => label({ ...left, size: 18, color: '#7A5A38', tip, x, width: 90 });
  // The node name is also the field name in `with`; keep the two alike.
  const value = (name: string, x: number) => label({ ...left, name, type: 'number', size: 20, color: '#B8200F', x, width: 120 });
  const [lblcount, lblpercentage, lblreturn] = [value('lblcount', -214), value('lblpercentage', -14), value('lblreturn', 196)];
  return group(
    { name: 'chargereturnlogitem', ...RECORD },
    image(rowPicture(false, RECORD.width, RECORD.height), RECORD),
    caption('chargetotal', -300),
    caption('monthcard_3', -62),
    caption('get', 110),
    lblcount,
    lblpercentage,
    lblreturn,
  ).with(chargereturnlogitem, { lblcount, lblpercentage, lblreturn });
};
