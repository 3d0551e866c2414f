import { framework } from '../../plugins/framework';
import { removeById } from '../../ui/dom';
import { standingView } from '../../ui/registered';

export const hasFooterButton = (context: string): boolean =>
  context in (framework.config<object>('context.footer_icon_contexts') || {});

/** Header and footer give a screen the room that it wants. */
export function frameScreen(context: string): void {
  const header = standingView('header');
  if (header) header.makeRoomFor(context);
  const footer = standingView('footer');
  if (!footer) return;
  const hidden = framework.config<string[]>('context.footer_hidden_contexts') || [];
  if (hidden.includes(context)) {
    footer.setHidden();
  } else {
    footer.setVisible();
    footer.updateHighlight();
  }
}

/** Developers may have the context's name on the page. */
export function labelContext(context: string): void {
  removeById('context_label');
  if (framework.config('env') !== 'dev' || framework.config('show_context') !== 'true') return;
  const label = document.createElement('div');
  label.id = 'context_label';
  label.textContent = context;
  label.style.cssText = 'position:fixed;top:0;right:0;z-index:9999;font-size:10px;pointer-events:none';
  document.body.append(label);
}
