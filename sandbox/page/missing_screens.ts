const LOG_LINE = /(\w+?)(?:_view|_modal)? (?:isn't part of|in) this build/;

let asked = false;
let overheard: unknown;

/** Buttons and links whose screen isn't built yet do nothing. Whoever uses one is told so. */
export function tellMissingScreens(): void {
  // A link that was tapped outside brings the app back first.
  for (const event of ['click', 'resume']) document.addEventListener(event, listen, true);
}

function listen(): void {
  asked = true;
  setTimeout(() => {
    asked = false;
  });
  const app = globalThis._framework;
  if (!app || app === overheard) return;
  overheard = app;
  const { log } = app;
  app.log = (message, extra) => {
    const missing = asked && LOG_LINE.exec(String(message))?.[1];
    if (missing) show(`Not built yet: ${missing.replaceAll('_', ' ')}`);
    log(message, extra);
  };
}

const note = document.createElement('sandbox-note');
note.attachShadow({ mode: 'open' }).innerHTML = `<style>
  :host { position: fixed; z-index: 99999; bottom: 76px; left: 50%; translate: -50%; padding: 7px 14px;
    border-radius: 16px; background: #000d; color: #fff; font: 13px/1.3 system-ui; white-space: nowrap;
    pointer-events: none; }
</style><slot></slot>`;
let hiding = 0;

function show(words: string): void {
  note.textContent = words;
  document.documentElement.append(note);
  clearTimeout(hiding);
  hiding = window.setTimeout(() => note.remove(), 1800);
}
