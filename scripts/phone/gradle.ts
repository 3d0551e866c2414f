import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

/** Without this file, Android Studio builds the project with a Gradle of its own choice. */
export async function nameGradle(project: string): Promise<void> {
  const config = await readFile(join(project, 'cdv-gradle-config.json'), 'utf8');
  const { GRADLE_VERSION } = JSON.parse(config) as { GRADLE_VERSION: string };
  const folder = join(project, 'gradle/wrapper');
  await mkdir(folder, { recursive: true });
  const address = `https\\://services.gradle.org/distributions/gradle-${GRADLE_VERSION}-bin.zip`;
  await writeFile(join(folder, 'gradle-wrapper.properties'), `distributionUrl=${address}\n`);
}
