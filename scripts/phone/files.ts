import { existsSync } from 'node:fs';
import { copyFile, mkdir, readdir, readFile, writeFile } from 'node:fs/promises';
import { join, relative } from 'node:path';
import { AppConfig } from '../../src/app/config/app_config';
import deployment from '../../src/app/config/deployment.json' with { type: 'json' };
import { root } from '../build';
import { Mistake } from '../mistake';
import type { PhoneName } from './plugins';

/** What only the owner of an app gets from Google and Amazon lies in this folder. Git leaves it alone. */
export const givenFolder = join(root, 'phone-files');

interface ProjectFile {
  name: string;
  phones: PhoneName[];
  /** Its place in the project. */
  target: string;
  /** What stands in it unless the owner gives one. */
  text?: string;
  /** What is missing until it's given. */
  until?: string;
  /** Which apps a given one is for, as it says itself. */
  apps?(text: string): string[];
}

interface GoogleServices {
  client: { client_info: { android_client_info: { package_name: string } } }[];
}

/** Firebase ends the app if its key doesn't look like one: 39 letters, the first of them an A. */
const apiKey = 'A-stand-in-for-the-key-of-Firebase-apps';
const project = { number: '000000000000', id: 'stand-in' };

const googleServices = {
  project_info: { project_number: project.number, project_id: project.id },
  client: [
    {
      client_info: {
        mobilesdk_app_id: `1:${project.number}:android:0000000000000000`,
        android_client_info: { package_name: AppConfig.id },
      },
      api_key: [{ current_key: apiKey }],
    },
  ],
  configuration_version: '1',
};

const googleServiceInfo = {
  API_KEY: apiKey,
  GCM_SENDER_ID: project.number,
  PLIST_VERSION: '1',
  BUNDLE_ID: AppConfig.id,
  PROJECT_ID: project.id,
  GOOGLE_APP_ID: `1:${project.number}:ios:0000000000000000`,
};

const propertyList = (values: Record<string, string>): string => `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">
<dict>
${Object.entries(values)
  .map(([key, value]) => `\t<key>${key}</key>\n\t<string>${value}</string>`)
  .join('\n')}
</dict>
</plist>
`;

export const projectFiles: ProjectFile[] = [
  {
    name: 'google-services.json',
    phones: ['android', 'amazon'],
    target: 'app/google-services.json',
    text: JSON.stringify(googleServices, null, 2),
    until: 'no guests, push messages and statistics',
    apps: (text) =>
      (JSON.parse(text) as GoogleServices).client.map(
        ({ client_info }) => client_info.android_client_info.package_name,
      ),
  },
  {
    name: 'GoogleService-Info.plist',
    phones: ['ios'],
    target: 'GoogleService-Info.plist',
    text: propertyList(googleServiceInfo),
    until: 'no push messages and statistics',
    apps: (text) => [/<key>BUNDLE_ID<\/key>\s*<string>(.*?)</.exec(text)![1]!],
  },
  {
    name: 'login-with-amazon-sdk.jar',
    phones: ['amazon'],
    target: 'app/libs/login-with-amazon-sdk.jar',
    until: 'the project does not compile',
  },
  {
    name: 'api_key.txt',
    phones: ['amazon'],
    target: 'app/src/main/assets/api_key.txt',
    text: deployment.amazon_api_key,
  },
];

export const isGiven = (name: string): boolean => existsSync(join(givenFolder, name));

/** An app with the files of another one wouldn't compile, or would end as it starts. */
export async function checkGivenFiles(folder = givenFolder): Promise<void> {
  const given = existsSync(folder) ? await readdir(folder) : [];
  for (const { name, apps } of projectFiles) {
    if (!apps || !given.includes(name)) continue;
    const file = join(folder, name);
    const known = readApps(await readFile(file, 'utf8'), apps);
    if (known.includes(AppConfig.id)) continue;
    const why = known.length > 0 ? `is for ${known.join(', ')}` : "can't be read";
    throw new Mistake(
      `${relative('', file)} ${why}. Fetch it anew from Firebase's console, for the app ${AppConfig.id}.`,
    );
  }
}

function readApps(text: string, apps: (text: string) => string[]): string[] {
  try {
    return apps(text);
  } catch {
    return [];
  }
}

/** Puts a phone's files into a folder, and tells where each belongs. */
export async function gatherFiles(
  phone: PhoneName,
  folder: string,
): Promise<{ source: string; target: string }[]> {
  await mkdir(folder, { recursive: true });
  const gathered = projectFiles
    .filter(({ phones }) => phones.includes(phone))
    .map(async ({ name, target, text }) => {
      const source = join(folder, name);
      if (isGiven(name)) await copyFile(join(givenFolder, name), source);
      else if (text !== undefined) await writeFile(source, text);
      else return [];
      return [{ source, target }];
    });
  return (await Promise.all(gathered)).flat();
}
