/*
 * Sets a scrolling text page over an agree and a disagree button on a paper panel. The button pair
 * is exported because the web view panel uses the same one, so a change to it shows in both.
 */
import { commonprivateviewpanel } from '../../../src/common/commonprivateviewpanel';
import { Label } from '../../../src/engine';
import { button, paperPanel } from '../../../src/kit';
import { textPage } from './commonhelppanel';

/** Agree, or not. */
export const consentButtons = (y: number) => {
  const [ok, cancel] = [
    button('okbtn', { kind: 'red', tip: 'agree', width: 180, x: -130, y }),
    button('cancelbtn', { kind: 'wood', tip: 'disagree', width: 180, x: 130, y }),
  ];
  return {
    ok,
    cancel,
    okLabel: ok.node.getComponentInChildren(Label)!,
    cancelLabel: cancel.node.getComponentInChildren(Label)!,
  };
};

export default () => {
  // The rest pattern leaves okLabel and cancelLabel in labels, and these keys reach the component
  // unchanged.
  const { ok, cancel, ...labels } = consentButtons(-226);
  const { text, scroller } = textPage('contentlab', 720, 400, 17);
  scroller.node.y = 14;
  return paperPanel('commonprivateviewpanel', { size: [840, 560], title: 'privacy' }, scroller, ok, cancel).with(
    commonprivateviewpanel,
    { ...labels, contentlab: text, scroller },
  );
};
