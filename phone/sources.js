// Reads from the packages' own Android and iOS sources which modules, methods and views a phone has, so that the fake
// phone has those and no others.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Goes straight into the pattern in `parse`. The word boundaries there make the order free: Prop
 * doesn't match the start of Property.
 */
const KINDS =
  'Name|Events|Constants|Constant|Property|AsyncFunction|Function|StaticFunction|StaticAsyncFunction|Class|View|Prop|Constructor';

/**
 * Yields nothing for a missing folder, so a package without sources for one system is no error.
 */
function* filesIn(folder, ext) {
  if (!existsSync(folder)) return;
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const path = join(folder, entry.name);
    if (entry.isDirectory() && !/^(test|androidTest|Tests|build|node_modules)$/.test(entry.name))
      yield* filesIn(path, ext);
    else if (entry.name.endsWith(ext)) yield path;
  }
}

/** The index behind the bracket that closes the one at `from`. */
function closing(text, from) {
  // `from` must stand on an opening bracket, or this throws. Just that kind is counted: for
  // '{a{b}c}' from 0 the result is 7.
  const [open, close] = { '{': '{}', '(': '()', '[': '[]' }[text[from]];
  let depth = 0;
  for (let i = from; i < text.length; i++) {
    // Brackets inside strings don't count. A plain string ends at its quote or at the line's end,
    // and a backslash skips the next character.
    if (text[i] === '"') {
      if (text.startsWith('"""', i)) i = text.indexOf('"""', i + 3) + 2;
      else while (text[++i] !== '"' && text[i] !== '\n') if (text[i] === '\\') i++;
    } else if (text[i] === open) depth++;
    else if (text[i] === close && !--depth) return i + 1;
  }
  return text.length;
}

/**
 * Cuts at commas outside all brackets: 'a: Map<String, Int>, b: Int' gives two parts. The > of an
 * arrow -> closes nothing, or the depth would go wrong.
 */
const split = (text) => {
  const parts = [];
  let depth = 0,
    last = 0;
  for (let i = 0; i <= text.length; i++) {
    if ('<({['.includes(text[i] ?? ' ')) depth++;
    else if (')}]'.includes(text[i] ?? ' ') || (text[i] === '>' && text[i - 1] !== '-')) depth--;
    else if (i === text.length || (text[i] === ',' && !depth)) {
      parts.push(text.slice(last, i).trim());
      last = i + 1;
    }
  }
  return parts.filter(Boolean);
};

/** Some views share a part of their definition, which stands in a function of its own. */
let whole = '';
/**
 * If a block holds nothing but a call like `name<Type>()`, the body of that function is returned,
 * looked up in `whole`; otherwise the block itself.
 */
function shared(inner) {
  const name = /^\s*(\w+)<\w+>\(\)\s*$/.exec(inner)?.[1];
  const at = name ? whole.search(new RegExp(`\\.${name}\\(\\)\\s*\\{`)) : -1;
  if (at < 0) return inner;
  const from = whole.indexOf('{', at);
  return whole.slice(from + 1, closing(whole, from) - 1);
}

/** What a block of a module's definition names, on its own level. */
function parse(body, strings, isSwift) {
  const found = [];
  // The sticky flag makes the pattern match exactly at `lastIndex`, so the loop decides which
  // positions are tried.
  const word = new RegExp(`\\b(${KINDS})\\b\\s*(<[^({\\n]*>)?\\s*(?=[({])`, 'y');
  for (let i = 0; i < body.length; i++) {
    // A block that belongs to no known word is jumped over, which keeps the search on its own
    // level.
    if (body[i] === '{') {
      i = closing(body, i) - 1;
      continue;
    }
    if (body[i] === '"') {
      while (body[++i] !== '"' && body[i] !== '\n');
      continue;
    }
    // Skips the middle of a longer name and calls on an object, such as `foo.Name(`.
    if (i && /[\w.]/.test(body[i - 1])) continue;
    word.lastIndex = i;
    const match = word.exec(body);
    if (!match) continue;
    let at = word.lastIndex,
      args = '';
    if (body[at] === '(') {
      const end = closing(body, at);
      args = body.slice(at + 1, end - 1);
      at = end;
    }
    const rest = /^\s*(Coroutine\s*)?\{/.exec(body.slice(at));
    let inner = '';
    if (rest) {
      const from = at + rest[0].length - 1,
        end = closing(body, from);
      inner = body.slice(from + 1, end - 1);
      at = end;
    }
    // A bare word counts only if `strings` knows its value: with EVENT = "a", the arguments
    // (EVENT, "b") give a and b.
    const names = [...args.matchAll(/"([^"]+)"|\.?\b([a-zA-Z_]\w*)\b/g)].flatMap(
      ([, text, name]) => text ?? strings[name] ?? [],
    );
    const type = /([\w.]+)(::class|\.self)/.exec(args)?.[1] ?? /<([\w.]+)>/.exec(match[2] ?? '')?.[1];
    // The block's parameter list: up to `in` in Swift, sought in the first 12 lines, and up to
    // `->` in Kotlin, where arrows inside a parameter's type are passed over.
    const head = isSwift
      ? /^\s*(?:\[[^\]]*\]\s*)?\(?((?:[^{}()]|\([^()]*\))*?)\)?\s*(?:async\s*)?(?:throws\s*)?(?:->\s*[^\n]+?)?\s+in\b/.exec(
          inner.split('\n').slice(0, 12).join('\n'),
        )
      : /^((?:[^{}"=;]|->(?=\s*\w*\s*[,)]))*?)->/.exec(inner);
    // The promise isn't an argument of the caller: 'url: String, promise: Promise' leaves one
    // parameter.
    const params = split(head?.[1] ?? '').filter((p) => !/:\s*Promise\b/.test(p));
    found.push({
      kind: match[1],
      name: names[0],
      names,
      type,
      params,
      hasHead: !!head,
      async: /Async/.test(match[1]),
      inner: /^(Class|View)$/.test(match[1]) ? parse(shared(inner, body), strings, isSwift) : [],
    });
    // Goes on right behind the call and its block; the loop adds the 1 again.
    i = at - 1;
  }
  return found;
}

/** All Expo modules in the packages: name, functions, events, views and classes. */
export function expoModules(packages, system = 'android') {
  const isSwift = system === 'ios';
  const folders = [...readdirSync(packages).filter((name) => /^expo/.test(name)), '@expo/dom-webview'];
  const modules = new Map();
  for (const folder of folders) {
    for (const file of filesIn(join(packages, folder, system), isSwift ? '.swift' : '.kt')) {
      const text = readFileSync(file, 'utf8')
        .replace(/\/\*[\s\S]*?\*\//g, '')
        .replace(/(^|\s)\/\/[^\n]*/g, '$1');
      const begin = isSwift
        ? /func definition\(\)\s*->\s*ModuleDefinition\s*\{/.exec(text)
        : /\bModuleDefinition\s*\{/.exec(text);
      if (!begin || /expo-modules-core/.test(file)) continue;
      // Names may be constants from another file of the package, so all its sources are searched.
      const all = [...filesIn(join(packages, folder, system), isSwift ? '.swift' : '.kt')]
        .map((other) => readFileSync(other, 'utf8'))
        .join('\n');
      const strings = {};
      // The first value found for a name stays, even if another file gives it a different one.
      for (const [, name, value] of [...all.matchAll(/\b(\w+)(?::\s*String)?\s*=\s*"([^"\n]*)"/g)])
        strings[name] ??= value;
      const lists = {};
      for (const [, name, list] of all.matchAll(
        isSwift ? /\blet (\w+)\s*=\s*\[([^\]]*)\]/g : /\b(\w+)\s*=\s*(?:arrayOf|listOf)\(([^)]*)\)/g,
      ))
        lists[name] = [...list.matchAll(/"([^"]+)"/g)].map(([, v]) => v);
      // `shared` reads this during `parse`, so it must be set before.
      whole = text;
      const from = begin.index + begin[0].length - 1;
      const parts = parse(text.slice(from + 1, closing(text, from) - 1), strings, isSwift);
      // A definition without a Name goes by its class. A later module of the same name replaces
      // the earlier one in the map.
      const name = parts.find(({ kind }) => kind === 'Name')?.name ?? /class (\w+)/.exec(text)?.[1];
      const events = (kinds, raw) =>
        kinds
          .filter(({ kind }) => kind === 'Events')
          .flatMap(({ names }) => names)
          .concat(raw ?? []);
      // `parse` can't resolve a list passed as `Events(list)`, so if the file has such a call, its
      // views get the strings of all lists in the package.
      const views = parts
        .filter(({ kind }) => kind === 'View')
        .map((view) => ({
          name: view.inner.find(({ kind }) => kind === 'Name')?.name ?? view.type,
          props: view.inner.filter(({ kind }) => kind === 'Prop').map(({ name }) => name),
          events: events(view.inner, /Events\((\w+)\)/.test(text) ? Object.values(lists).flat() : []),
          functions: view.inner.filter(({ kind }) => /Function$/.test(kind)),
        }));
      modules.set(name, { name, file, parts, events: events(parts), views });
    }
  }
  return modules;
}
