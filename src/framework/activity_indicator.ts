/** The panel that covers the page while the framework starts. Without texts it goes. */
export function setActivityIndicator(text: string | false = false, detail: string | false = false): void {
  const line = (id: string) => document.getElementById(id)!;
  if (text) line('framework_loading_text').textContent = text;
  if (text || detail) line('framework_loading_text_detail').textContent = detail || '';
  line('framework_loading_panel').hidden = !text && !detail;
}
