export { numeralSpark as default } from '../../equip/pieceglow';
