/**
 * The start of a range in a chapter, as an EPUB CFI. There elements have even numbers and the texts between them odd
 * ones.
 */
export function placeOf(chapter: number, { startContainer, startOffset }: Range): string {
  const steps: number[] = [];
  for (let node = startContainer; node.parentNode; node = node.parentNode) {
    const siblings = Array.from(node.parentNode.childNodes);
    const before = siblings.slice(0, siblings.indexOf(node as ChildNode));
    const elements = before.filter(({ nodeType }) => nodeType === Node.ELEMENT_NODE).length;
    steps.unshift(2 * elements + (node.nodeType === Node.ELEMENT_NODE ? 2 : 1));
  }
  // The first step is the chapter's root element, which a CFI leaves out.
  return `epubcfi(/6/${2 * (chapter + 1)}!/${steps.slice(1).join('/')}:${startOffset})`;
}
