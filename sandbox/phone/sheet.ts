export interface Question {
  title: string;
  /** Button labels by the answer that each gives. */
  choices: Record<string, string>;
  /** With this there is a field for a name, and the first button gives what stands in it. */
  name?: string;
}

const style = new CSSStyleSheet();
style.replaceSync(`
  dialog { box-sizing: border-box; width: 100%; max-width: 430px; margin: auto auto 0; padding: 20px; border: 0;
    border-radius: 14px 14px 0 0; background: #f4f4f6; color: #111; font: 15px/1.4 system-ui; }
  dialog::backdrop { background: #0009; }
  p { margin: 0 0 14px; font-weight: 600; overflow-wrap: anywhere; }
  form { display: grid; gap: 8px; }
  input, button { min-height: 44px; padding: 0 12px; border: 1px solid #bbb; border-radius: 8px; font: inherit; }
  button { background: #fff; }
  button:first-of-type { background: #1a56db; border-color: #1a56db; color: #fff; }
`);

/** Asks on the phone's screen, above the game, as a phone's own dialogs do. Escape cancels. */
export function ask({ title, choices, name }: Question): Promise<string> {
  const host = document.createElement('pretended-phone');
  const root = host.attachShadow({ mode: 'open' });
  root.adoptedStyleSheets = [style];

  const heading = document.createElement('p');
  heading.textContent = title;
  const form = document.createElement('form');
  form.method = 'dialog';
  const field = document.createElement('input');
  field.value = name ?? '';
  field.ariaLabel = 'Name';
  if (name !== undefined) form.append(field);
  const buttons = Object.entries(choices).map(([answer, label]) => {
    const button = document.createElement('button');
    button.value = answer;
    button.textContent = label;
    return button;
  });
  form.append(...buttons);
  const dialog = document.createElement('dialog');
  dialog.ariaLabel = title;
  dialog.append(heading, form);
  root.append(dialog);
  document.documentElement.append(host);
  dialog.showModal();

  return new Promise((resolve) => {
    dialog.onclose = () => {
      host.remove();
      const answer = dialog.returnValue || 'cancel';
      resolve(name !== undefined && answer === buttons[0]?.value ? field.value : answer);
    };
  });
}
