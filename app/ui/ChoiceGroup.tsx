import { type ComponentType, type KeyboardEvent, useLayoutEffect, useRef } from 'react';
import { Platform, View, type ViewProps } from 'react-native';
import { take } from './pageFocus';

/**
 * Stands around tabs, or around answers of which one can be picked. In browsers the arrow keys lead from one to the next
 * and pick nothing. The tab key leads to the one that is picked, and from each of them out of the group.
 */
export const ChoiceGroup: ComponentType<ViewProps> = Platform.OS === 'web' ? KeyedGroup : View;

const isFree = (choice: HTMLElement) => !choice.matches('[aria-disabled=true]');
const isPicked = (choice: HTMLElement) => choice.matches('[aria-checked=true], [aria-selected=true]');

/** The other choices in the order in which this key looks for the next one. */
function wayOf(key: string, choices: readonly HTMLElement[], from: number) {
  const onward = [...choices.slice(from + 1), ...choices.slice(0, from)];
  if (key === 'ArrowRight' || key === 'ArrowDown') return onward;
  if (key === 'ArrowLeft' || key === 'ArrowUp') return onward.reverse();
  if (key === 'Home') return choices;
  if (key === 'End') return [...choices].reverse();
}

function KeyedGroup(props: ViewProps) {
  const group = useRef<View>(null);
  const choicesIn = () => [
    ...(group.current as unknown as HTMLElement).querySelectorAll<HTMLElement>('[role=tab], [role=radio]'),
  ];

  /** Lets the tab key reach a single one. */
  function settle() {
    const choices = choicesIn();
    const free = choices.filter(isFree);
    const stop = choices.find((choice) => choice === document.activeElement) ?? free.find(isPicked) ?? free[0];
    for (const choice of choices) choice.tabIndex = choice === stop ? 0 : -1;
  }
  useLayoutEffect(settle);

  function press(event: KeyboardEvent<HTMLElement>) {
    const choices = choicesIn();
    const from = choices.indexOf(event.target as HTMLElement);
    if (from < 0 || event.altKey || event.ctrlKey || event.metaKey || event.defaultPrevented) return;
    const way = wayOf(event.key, choices, from);
    if (!way && event.key !== ' ') return;
    // Otherwise the page would scroll too.
    event.preventDefault();
    if (way) way.filter(isFree).find(take)?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    // The tabs of the navigation library don't know the space bar.
    else choices[from]?.click();
  }

  const keys: object = { onKeyDown: press };
  return <View {...props} {...keys} ref={group} onFocus={settle} onBlur={settle} />;
}
