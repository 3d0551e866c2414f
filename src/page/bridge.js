// What a browser needs in place of a phone's shell. A phone's build puts its own plug-in bridge in this file's place.
addEventListener('DOMContentLoaded', () => document.dispatchEvent(new Event('deviceready')));

// The game asks for these once its scripts have run. A phone has them on its disk.
for (const href of ['templates/all.min.html', 'language/en.json']) {
  document.head.append(
    Object.assign(document.createElement('link'), { rel: 'preload', as: 'fetch', crossOrigin: '', href }),
  );
}
