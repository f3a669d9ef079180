import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { alert, type ShowAlert } from '@/platform/alerts';

interface Field {
  readonly isEmpty: () => boolean;
  readonly focus: () => void;
}

/** The fields that are drawn now, on each page from top to bottom. */
const fields = new Set<Field>();

/** Registers a field for `refuse`. It is ignored while another page covers its own. */
export function useRequiredField(isEmpty: boolean, focus: () => void) {
  const navigation = useContext(NavigationContext);
  const asksFor = useEffectEvent(() => isEmpty && (navigation?.isFocused() ?? true));
  const take = useEffectEvent(focus);
  useEffect(() => {
    const field: Field = { isEmpty: () => asksFor(), focus: () => take() };
    fields.add(field);
    return () => void fields.delete(field);
  }, []);
}

/** Focuses the first field that has to be filled in. */
export const goToFirstEmpty = () => [...fields].find((field) => field.isEmpty())?.focus();

/** Says what is wrong with a form, and then focuses its first empty field. */
export const refuse: ShowAlert = (...words) => {
  // Before the alert, since that returns the focus to the field that had it.
  goToFirstEmpty();
  alert(...words);
};
