// In a browser no shell announces the device. A phone's build puts its own plug-in bridge in this file's place.
addEventListener('load', () => document.dispatchEvent(new Event('deviceready')));
