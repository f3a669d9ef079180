/**
 * A comment, an element that is not shown, or a tag. Each alternative may also end with the text, so that broken HTML
 * is read in one go. A ">" inside a quoted attribute ends nothing.
 */
const MARKUP = new RegExp(
  [
    /<!--[\s\S]*?(?:-->|$)/,
    /<[!?][^>]*(?:>|$)/,
    /<(?:script|style|title)\b[\s\S]*?(?:<\/(?:script|style|title)\s*>|$)/,
    /<(\/?)([a-z][^\s/>]*)((?:[^"'>]+|"[^"]*(?:"|$)|'[^']*(?:'|$))*)(?:>|$)/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gi',
);

export interface Tag {
  readonly name: string;
  readonly closes: boolean;
  readonly attributes: string;
}

/** Other programs of the school write records too, so a stored text may be a number or anything else. */
export const asText = (stored: unknown): string =>
  stored === null || stored === undefined || typeof stored === 'object' ? '' : String(stored);

/** The texts and tags of a piece of HTML, one after the other. */
export function* partsOf(html: string): Generator<string | Tag> {
  let end = 0;
  for (const match of html.matchAll(MARKUP)) {
    const [whole, slash, name, attributes = ''] = match;
    if (match.index > end) yield html.slice(end, match.index);
    if (name) yield { name: name.toLowerCase(), closes: slash === '/', attributes };
    end = match.index + whole.length;
  }
  if (end < html.length) yield html.slice(end);
}

const BLOCK =
  /^(address|article|aside|blockquote|body|dd|div|dl|dt|fieldset|figcaption|figure|footer|form|h[1-6]|header|hr|li|main|nav|ol|p|pre|section|table|tr|ul)$/;

/** Whether the element starts on a new line. */
export const isBlock = (name: string) => BLOCK.test(name);

const LATIN_1 =
  'nbsp iexcl cent pound curren yen brvbar sect uml copy ordf laquo not shy reg macr deg plusmn sup2 sup3 acute micro para middot cedil sup1 ordm raquo frac14 frac12 frac34 iquest Agrave Aacute Acirc Atilde Auml Aring AElig Ccedil Egrave Eacute Ecirc Euml Igrave Iacute Icirc Iuml ETH Ntilde Ograve Oacute Ocirc Otilde Ouml times Oslash Ugrave Uacute Ucirc Uuml Yacute THORN szlig agrave aacute acirc atilde auml aring aelig ccedil egrave eacute ecirc euml igrave iacute icirc iuml eth ntilde ograve oacute ocirc otilde ouml divide oslash ugrave uacute ucirc uuml yacute thorn yuml';
/** All other names of HTML 4, and the characters that they stand for, in the same order. */
const OTHERS =
  'quot amp lt gt OElig oelig Scaron scaron Yuml fnof circ tilde Alpha Beta Gamma Delta Epsilon Zeta Eta Theta Iota Kappa Lambda Mu Nu Xi Omicron Pi Rho Sigma Tau Upsilon Phi Chi Psi Omega alpha beta gamma delta epsilon zeta eta theta iota kappa lambda mu nu xi omicron pi rho sigmaf sigma tau upsilon phi chi psi omega thetasym upsih piv ensp emsp thinsp zwnj zwj lrm rlm ndash mdash lsquo rsquo sbquo ldquo rdquo bdquo dagger Dagger bull hellip permil prime Prime lsaquo rsaquo oline frasl euro image weierp real trade alefsym larr uarr rarr darr harr crarr lArr uArr rArr dArr hArr forall part exist empty nabla isin notin ni prod sum minus lowast radic prop infin ang and or cap cup int there4 sim cong asymp ne equiv le ge sub sup nsub sube supe oplus otimes perp sdot lceil rceil lfloor rfloor lang rang loz spades clubs hearts diams apos';
const SIGNS =
  '"&<>ŒœŠšŸƒˆ˜ΑΒΓΔΕΖΗΘΙΚΛΜΝΞΟΠΡΣΤΥΦΧΨΩαβγδεζηθικλμνξοπρςστυφχψωϑϒϖ\u2002\u2003\u2009\u200c\u200d\u200e\u200f–—‘’‚“”„†‡•…‰′″‹›‾⁄€ℑ℘ℜ™ℵ←↑→↓↔↵⇐⇑⇒⇓⇔∀∂∃∅∇∈∉∋∏∑−∗√∝∞∠∧∨∩∪∫∴∼≅≈≠≡≤≥⊂⊃⊄⊆⊇⊕⊗⊥⋅⌈⌉⌊⌋⟨⟩◊♠♣♥♦\'';
const ENTITIES: ReadonlyMap<string, string> = new Map([
  ...LATIN_1.split(' ').map((name, index) => [name, String.fromCharCode(160 + index)] as const),
  ...OTHERS.split(' ').map((name, index) => [name, SIGNS.charAt(index)] as const),
]);

function character(entity: string, name: string): string {
  if (!name.startsWith('#')) return ENTITIES.get(name) ?? entity;
  const code = /^#x/i.test(name) ? parseInt(name.slice(2), 16) : Number(name.slice(1));
  return code <= 0x10ffff ? String.fromCodePoint(code) : '';
}

/** A text with the characters that its entities stand for. */
export const decodeEntities = (text: string): string => text.replace(/&(#\d+|#x[\da-f]+|[a-z][a-z\d]*);/gi, character);
