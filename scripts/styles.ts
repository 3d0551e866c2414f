import { join, relative } from 'node:path';
import { build as bundle } from 'esbuild';
import { iconStyles } from './icons';
import { oldest } from './oldest';
import { filesBelow } from './tree';

interface StyleFile {
  path: string;
  contents: string | Uint8Array;
}

/** The game's style sheet, and the fonts' own sheet with its files. Paths are those of the shipped folder. */
export async function styles(root: string): Promise<StyleFile[]> {
  const src = join(root, 'src');
  const screens = (await filesBelow(join(src, 'views'), '.css')).map((file) => `@import "${file}";`);
  const icons = await iconStyles(src);
  const [game] = await css(`@import "./src/styles/index.css";\n${screens.join('\n')}\n${icons}`);
  // Fonts are files beside the page; the game's style sheet may come from the data folder, which has none.
  const fonts = await css('@import "./src/styles/fonts.css";');
  return [
    { path: 'styles/all.min.css', contents: game!.text },
    ...fonts.map((file) =>
      file.path.endsWith('.css')
        ? { path: 'styles/fonts.css', contents: file.text }
        : { path: relative(root, file.path), contents: file.contents },
    ),
  ];

  async function css(contents: string) {
    const { outputFiles } = await bundle({
      stdin: { contents, loader: 'css', resolveDir: root },
      outdir: join(root, 'styles'),
      bundle: true,
      minify: true,
      loader: { '.svg': 'dataurl', '.woff2': 'file' },
      assetNames: '../fonts/[name]',
      target: [`ios${oldest.ios}`, `chrome${oldest.webView}`],
      write: false,
      logLevel: 'warning',
    });
    return outputFiles;
  }
}
