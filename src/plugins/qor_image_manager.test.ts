import { expect, test, vi } from 'vitest';
import type { Target } from '../framework/types';
import { QorImageManager } from './qor_image_manager';
import { testBed } from './service_test_bed';

const config = {
  'framework.local_img_dir': 'images',
  'framework.cdn_url': 'https://content.test/mv/',
  config_images: { logo: 'ui/logo.png', boss: 'bosses/boss.png' },
};

vi.stubGlobal('location', new URL('app://localhost/index.html'));

async function start(target: Target) {
  const bed = testBed(target, config);
  const qReadDirectory = vi.fn(async () => [
    { name: 'logo.png', isFile: true, toURL: () => 'file:///app/images/logo.png' },
    { name: 'old', isFile: false, toURL: () => 'file:///app/images/old' },
  ]);
  Object.assign(bed.framework, {
    qReadDirectory,
    getApplicationRootPath: (folder: string) => `app/${folder}`,
  });
  const images = new QorImageManager();
  await images.qInit(bed.framework);
  return { images, qReadDirectory, framework: bed.framework };
}

const SHIPPED = 'file:///app/images/logo.png';

test.each<[Target, string, string]>([
  ['android', 'logo.png', SHIPPED],
  ['android', 'logo', SHIPPED],
  ['ios', 'logo', 'app://localhost/images/logo.png'],
  ['web', 'logo', 'https://content.test/mv/ui/logo.png'],
  ['android', 'boss', 'https://content.test/mv/bosses/boss.png'],
  ['android', 'old', ''],
  ['android', 'unknown', ''],
])('on %s the image %s stands at %s', async (target, key, address) => {
  const { images } = await start(target);
  expect(images.getImagePath(key)).toBe(address);
});

test('an address in quotes still finds the shipped copy', async () => {
  const { images } = await start('android');
  expect(images.getImagePathFromUrl("'https://elsewhere.test/logo.png'")).toBe(SHIPPED);
  expect(images.getImagePathFromUrl('https://elsewhere.test/x.png')).toBe('https://elsewhere.test/x.png');
});

test('the shipped images are listed once an install', async () => {
  const { framework, qReadDirectory } = await start('android');
  const next = new QorImageManager();
  await next.qInit(framework);
  expect(next.getImagePath('logo')).toBe(SHIPPED);
  expect(qReadDirectory).toHaveBeenCalledOnce();
});
