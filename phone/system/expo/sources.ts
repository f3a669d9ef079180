import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** The parameters of a native function, such as 'uri: Uri' and 'options: PickerOptions?'. */
type Parameters = readonly string[];

interface NativeFunction {
  readonly isAsync: boolean;
  /** Undefined if they stand elsewhere in the source. */
  readonly parameters?: Parameters;
}

const FUNCTION =
  /^( +)(Async)?Function(?:<[^\n(]*>)?\("(\w+)"(?:\)\s*(?:Coroutine\s*)?\{(?:([^{}="]*?)(?:->(?! \w+\??\s+in\b)|\sin\b))?)?/gm;

/** What a function takes in Kotlin, `a: Int, b: String? ->`, or in Swift, `(a: Int, b: String?) in`. */
function parametersIn(head: string): Parameters {
  const all = head.replace(/^[\s(]+|[)\s]+$/g, '').split(/,\s*(?=\w+: )/);
  return all.filter((one) => one.includes(': ') && !one.includes(': Promise'));
}

/** The functions of each Expo module, as the packages define them in their own Kotlin or Swift for this system. */
export function expoFunctions(system: 'android' | 'ios') {
  const modules = new Map<string, Map<string, NativeFunction>>();
  const packages = readdirSync('node_modules').filter((name) => name.startsWith('expo'));
  for (const folder of [...packages, '@expo/dom-webview'].map((name) => join('node_modules', name, system))) {
    const files = existsSync(folder) ? readdirSync(folder, { recursive: true, encoding: 'utf8' }) : [];
    const sources = files
      .filter((name) => /\.(kt|swift)$/.test(name))
      .map((name) => readFileSync(join(folder, name), 'utf8'));
    for (const source of sources) {
      const [, level, quoted, constant] = /^( +)Name\((?:"(\w+)"|(\w+))\)/m.exec(source) ?? [];
      const name = quoted ?? new RegExp(`${constant} = "(\\w+)"`).exec(sources.join('\n'))?.[1];
      if (!name || !source.includes('ModuleDefinition')) continue;
      const functions = new Map<string, NativeFunction>();
      for (const [text, indent, async, title = '', head = ''] of source.matchAll(FUNCTION)) {
        // Deeper ones belong to a class or a view of the module.
        const parameters = text.includes('{') ? parametersIn(head) : undefined;
        if (indent === level) functions.set(title, { isAsync: !!async, parameters });
      }
      modules.set(name, functions);
    }
  }
  return modules;
}
