import { mkdtemp, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { AppConfig } from '../../src/app/config/app_config';
import { checkGivenFiles, projectFiles } from './files';

test.each(['google-services.json', 'GoogleService-Info.plist'])(
  '%s is taken for this app alone',
  async (name) => {
    const folder = await mkdtemp(join(tmpdir(), 'given-'));
    const file = join(folder, name);
    const { text = '' } = projectFiles.find((file) => file.name === name)!;
    await writeFile(file, text);
    await checkGivenFiles(folder);
    await writeFile(file, text.replaceAll(AppConfig.id, 'com.other.app'));
    await expect(checkGivenFiles(folder)).rejects.toThrow(
      `is for com.other.app. Fetch it anew from Firebase's console, for the app ${AppConfig.id}.`,
    );
    await writeFile(file, text.slice(0, 40));
    await expect(checkGivenFiles(folder)).rejects.toThrow("can't be read");
  },
);
