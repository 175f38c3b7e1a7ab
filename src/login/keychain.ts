import { Component, type EditBox } from '../engine';

/** An unseen log-in in the page: browsers fill in and keep what stands in a real form only. */
function lay(account = '', password = '') {
  const form = document.createElement('form');
  form.style.cssText = 'position:fixed;opacity:0;pointer-events:none';
  form.innerHTML =
    '<input name="username" autocomplete="username" tabindex="-1"><input name="password" type="password" autocomplete="current-password" tabindex="-1">';
  // Nothing is sent.
  form.addEventListener('submit', (event) => event.preventDefault());
  const [name, secret] = form.querySelectorAll('input');
  name.value = account;
  secret.value = password;
  document.body.append(form);
  return { form, name, secret };
}

// The keyboard's field for a password belongs to a form that stays, with the name: where it merely vanishes, Chromium takes a
// wrong password for one that was accepted, and Firefox fills in anybody's.
const typed = lay();
typed.secret.remove();
typed.form.id = 'typed';
document.addEventListener('focusin', ({ target }) => {
  if (target instanceof HTMLInputElement && target.type === 'password' && !target.form)
    target.setAttribute('form', typed.form.id);
});

/** Brings the password that the browser keeps for the name into its box, now or at the first touch. The game stores none. */
export class keychain extends Component {
  account!: EditBox;
  password!: EditBox;
  private kept?: ReturnType<typeof lay>;

  override onEnable(): void {
    this.account.onChanged = () => this.recall();
    // Who chooses among the browser's accounts at the password means the name, too.
    typed.name.oninput = () => this.account.input(typed.name.value);
    this.recall();
  }
  override onDisable(): void {
    // Who comes back may bring another name, with a password of its own that happens to be the same.
    this.forget();
    typed.name.oninput = null;
    typed.name.value = '';
  }

  /** What the browser has brought belongs to the name that stood there. */
  private forget(): void {
    const { password, kept } = this;
    if (kept?.secret.value && kept.secret.value === password.text) password.text = '';
    kept?.form.remove();
    this.kept = undefined;
  }
  private recall(): void {
    const { account, password } = this;
    this.forget();
    typed.name.value = account.text;
    const { secret } = (this.kept = lay(account.text));
    secret.addEventListener('input', () => {
      if (!password.text) password.text = secret.value;
    });
  }
}

/** Offers the password to the browser, which asks the player. */
export function offerPassword(account: string, password: string): void {
  const { form } = lay(account, password);
  form.requestSubmit();
  form.remove();
  const Entry = (globalThis as { PasswordCredential?: new (entry: object) => Credential }).PasswordCredential;
  if (Entry) navigator.credentials.store(new Entry({ id: account, password })).catch(() => {});
}
