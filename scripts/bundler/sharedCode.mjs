import { createHash } from 'node:crypto';
import { readFile, rm, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { filesIn } from '../compress.mjs';

/**
 * The pages that people open first, and the sets of icons. What each group needs of the shared code is a part of its
 * own, so that nobody waits for the code of exams or placement tests on the way to a class.
 */
const GROUPS = [
  ['AccountTypeChooser', 'StudentClassroom', 'ParentAccountTab', 'MoreTab'],
  ['Fontisto', 'Ionicons'],
  ['ClassTabScreen', 'ClassworkScreen', 'ChildDashboard', 'LibraryScreen', 'BookDetailScreen'],
  ['ExamHomeworkScreen', 'ExamHomeworkNewScreen'],
  ['LecturerClassroom', 'LecturerClassScreen'],
];

/** Each module of a bundle stands on a line of its own, which ends with its number and those of its imports. */
const modulesOf = (bundle) =>
  bundle.split('\n').flatMap((text) => {
    if (!text.startsWith('__d(')) return [];
    const [, id, imports] = /,(\d+),(\[[\d,]*\]|\{"0":[^()]*\})\);?$/.exec(text) ?? [];
    if (!id) throw new Error(`A module of the build ends in an unknown way: ${text.slice(-99)}`);
    return { id, text, imports: imports.match(/\d+(?=[,\]}])/g) ?? [] };
  });

/** Finds the shared modules that some others need. */
function neededBy(modules, shared) {
  const needed = new Set();
  const add = ({ imports }) => {
    for (const module of imports.flatMap((id) => shared.get(id) ?? [])) {
      if (needed.has(module)) continue;
      needed.add(module);
      add(module);
    }
  };
  modules.forEach(add);
  return needed;
}

/** Gives each shared module the number of its part. What no group needs is the last one. */
function divide(shared, pages) {
  const partOf = new Map();
  GROUPS.forEach((names, part) => {
    for (const name of names) {
      const page = pages.find(({ file }) => file.startsWith(`${name}-`));
      if (!page) throw new Error(`The build has no page ${name}, which scripts/bundler/sharedCode.mjs names.`);
      for (const module of page.needed) if (!partOf.has(module)) partOf.set(module, part);
    }
  });
  for (const module of shared.values()) if (!partOf.has(module)) partOf.set(module, GROUPS.length);
  return partOf;
}

/**
 * Metro puts all code that two later pages share into one file, which it loads with the first page. This cuts the file
 * into parts and takes them out of the first page. Only a list of them stays there, with the pages that need each:
 * `bundler/import.js` loads them.
 */
export async function cutSharedCode(folder) {
  const start = join(folder, 'index.html');
  const html = await readFile(start, 'utf8');
  const [script, address] = /<script src="([^"]*__common-[^"]*)" defer><\/script>/.exec(html) ?? [];
  if (!script) return;
  const common = join(folder, address);
  const shared = new Map(modulesOf(await readFile(common, 'utf8')).map((module) => [module.id, module]));
  const scripts = (await filesIn(dirname(common))).filter((file) => file.endsWith('.js'));
  const texts = new Map(await Promise.all(scripts.map(async (file) => [basename(file), await readFile(file, 'utf8')])));
  // Wherever a page is imported, its number stands beside its address.
  const numbers = new Map(
    [...texts.values()].flatMap((text) =>
      [...text.matchAll(/"(\d+)":"[^"]*\/([^"/]+\.js)"/g)].map(([, id, file]) => [file, id]),
    ),
  );
  const pages = [...numbers].map(([file, id]) => ({ file, id, needed: neededBy(modulesOf(texts.get(file)), shared) }));
  const partOf = divide(shared, pages);

  const parts = [];
  for (let part = 0; part <= GROUPS.length; part++) {
    const text = [...shared.values()].flatMap((module) => (partOf.get(module) === part ? module.text : [])).join('\n');
    const hash = createHash('md5').update(text).digest('hex');
    parts.push(join(dirname(address), `shared${part}-${hash}.js`));
    await writeFile(join(folder, parts[part]), text);
  }
  await rm(common);

  const pagesBy = {};
  for (const { id, needed } of pages) {
    const numbersOfParts = [...new Set([...needed].map((module) => partOf.get(module)))].sort().join('');
    if (numbersOfParts) (pagesBy[numbersOfParts] ??= []).push(Number(id));
  }
  const list = `<script type="application/json" id="shared-code">${JSON.stringify({ parts, pagesBy })}</script></head>`;
  await writeFile(start, html.replace(script, '').replace('</head>', list));
}
