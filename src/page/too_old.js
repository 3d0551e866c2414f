// The game doesn't start where styles lack this selector. Old web views read this file too: it holds nothing they don't know.
if (!CSS.supports('selector(:has(a))')) {
  document.write(
    '<p class="empty" style="padding-top: 30vh"><b>The game needs a newer system</b>' +
      'On Android, update Android System WebView and Chrome in the Play Store. ' +
      'On other devices, update the system in the settings.</p>' +
      // Whatever follows is plain text from here on, so none of it runs.
      '<plaintext hidden>',
  );
}
