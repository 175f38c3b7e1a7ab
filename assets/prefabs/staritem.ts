/*
 * Offers the component three ways to show a rank: a row to fill with stars, one high star, or a
 * star with a number on it. The last two start inactive.
 */
import { rankStar } from '../../src/art/cells';
import { staritem } from '../../src/generals/staritem';
import { add, group, image, label, row } from '../../src/kit';

export default () => {
  // The negative gap lets neighbours overlap by 3.
  const starnode = row({ name: 'starnode', gap: -3, height: 18 });
  const higheststar = image(rankStar('high'), { name: 'higheststar', active: false }).node;
  const whitenumstarlab = label({ name: 'whitenumstarlab', type: 'number', size: 15, color: '#5A2A08', y: -1 });
  const whitestar = add(image(rankStar('high'), { name: 'whitestar', active: false }), whitenumstarlab).node;
  return group({ name: 'staritem', width: 90, height: 20 }, starnode, higheststar, whitestar).with(staritem, {
    starnode,
    higheststar,
    whitestar,
    whitenumstarlab,
  });
};
