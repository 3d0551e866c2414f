import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

interface GradleConfig {
  GRADLE_VERSION: string;
  PACKAGE_NAMESPACE: string;
}

const gradleConfig = async (project: string): Promise<GradleConfig> =>
  JSON.parse(await readFile(join(project, 'cdv-gradle-config.json'), 'utf8'));

/** Without this file, Android Studio builds the project with a Gradle of its own choice. */
export async function nameGradle(project: string): Promise<void> {
  const { GRADLE_VERSION } = await gradleConfig(project);
  const folder = join(project, 'gradle/wrapper');
  await mkdir(folder, { recursive: true });
  const address = `https\\://services.gradle.org/distributions/gradle-${GRADLE_VERSION}-bin.zip`;
  await writeFile(join(folder, 'gradle-wrapper.properties'), `distributionUrl=${address}\n`);
}

/** The shell's own opens a second game for many a link. */
export async function writeMainActivity(project: string): Promise<void> {
  const { PACKAGE_NAMESPACE } = await gradleConfig(project);
  const activity = await readFile(join(import.meta.dirname, 'MainActivity.java'), 'utf8');
  const folder = join(project, 'app/src/main/java', ...PACKAGE_NAMESPACE.split('.'));
  await writeFile(join(folder, 'MainActivity.java'), activity.replace('the.game', PACKAGE_NAMESPACE));
}
