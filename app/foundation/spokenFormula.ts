import { texOf } from './questionContent';
import { translator } from './translator';

type Said = readonly [en: string, kh: string];

/** How signs and commands of TeX are said. All others are said as they are written, for example `\pi`. */
const SIGNS: Readonly<Record<string, Said>> = {
  '+': ['plus', 'បូក'],
  '-': ['minus', 'ដក'],
  '=': ['equals', 'ស្មើ'],
  '<': ['is less than', 'តូចជាង'],
  '>': ['is greater than', 'ធំជាង'],
  '\\cdot': ['times', 'គុណ'],
  '\\times': ['times', 'គុណ'],
  '\\div': ['divided by', 'ចែកនឹង'],
  '\\pm': ['plus or minus', 'បូកឬដក'],
  '\\le': ['is at most', 'តូចជាងឬស្មើ'],
  '\\leq': ['is at most', 'តូចជាងឬស្មើ'],
  '\\ge': ['is at least', 'ធំជាងឬស្មើ'],
  '\\geq': ['is at least', 'ធំជាងឬស្មើ'],
  '\\ne': ['is not', 'មិនស្មើ'],
  '\\neq': ['is not', 'មិនស្មើ'],
  '\\approx': ['is about', 'ប្រហែល'],
  '\\circ': ['degrees', 'ដឺក្រេ'],
  '\\infty': ['infinity', 'អនន្ត'],
};
const and: Said = ['and', 'និង'];
const over: Said = ['over', 'លើ'];
const root = (degree = ''): Said => (degree ? [`root ${degree} of`, `ឫសទី ${degree} នៃ`] : ['root of', 'ឫសការ៉េនៃ']);
const power: Said = ['to the power of', 'ស្វ័យគុណ'];
const index: Said = ['index', 'សន្ទស្សន៍'];

const say = (said: Said) => said[translator.locale === 'en' ? 0 : 1];

const TOKENS = /\\text\{[^}]*\}|\\[a-z]+|\\.|\d+(?:[.,]\d+)*|[a-z]+|\S/gi;
const SILENT = /^(?:\\(?:left|right|q?quad|displaystyle|begin|end|[^a-z])|[{}&])$/i;
/** Nobody writes a longer formula, and brackets without an end would exhaust the memory for calls. */
const MOST = 1000;
const isNumber = (text = '') => /^\d/.test(text);

/** Reads the words of a formula from its tokens. */
class Reader {
  private at = 0;
  private readonly tokens: readonly string[];

  constructor(tex: string) {
    this.tokens = tex.match(TOKENS)?.slice(0, MOST) ?? [];
  }

  /** Everything up to this bracket, or the end. */
  read(end?: string): string {
    const words: string[] = [];
    while (this.at < this.tokens.length && this.tokens[this.at] !== end) words.push(this.next());
    this.at++;
    return words
      .filter(Boolean)
      .join(' ')
      .replace(/ ([,.?!:;]|$)/g, '$1');
  }

  /** A part of a fraction, a root or a power. After several words comes a pause, since nobody hears brackets. */
  private part(): string {
    const text = this.tokens[this.at] === '{' ? (this.at++, this.read('}')) : this.next();
    return text.includes(' ') ? `${text},` : text;
  }

  private next(): string {
    const token = this.tokens[this.at++] ?? '';
    if (token === '{') return this.read('}');
    if (token === '^') return this.tokens[this.at] === '\\circ' ? '' : `${say(power)} ${this.part()}`;
    if (token === '_') return `${say(index)} ${this.part()}`;
    if (token === '\\frac') return this.fraction();
    if (token === '\\sqrt') {
      const degree = this.tokens[this.at] === '[' ? (this.at++, this.read(']')) : undefined;
      return `${say(root(degree))} ${this.part()}`;
    }
    if (token.startsWith('\\text{')) return token.slice(6, -1).trim();
    if (SILENT.test(token)) return '';
    const sign = SIGNS[token];
    return sign ? say(sign) : token.replace('\\', '');
  }

  /** "7 and 2 over 3" for a number with a fraction. */
  private fraction() {
    const isMixed = isNumber(this.tokens[this.at - 2]) && isNumber(this.tokens[this.at + 1]);
    return `${isMixed ? `${say(and)} ` : ''}${this.part()} ${say(over)} ${this.part()}`;
  }
}

/** A stored formula as people say it, for screen readers: "3 over 4", "x to the power of 2". */
export const spokenFormula = (stored: string) => new Reader(texOf(stored)).read().replace(/,$/, '');
