/** The bubble as a part of a screen, placed and hidden by whoever explains something. */
export { default } from './commontipdialogpanel';
