import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { alert, type ShowAlert } from '@/platform/alerts';

interface Field {
  readonly isEmpty: () => boolean;
  readonly focus: () => void;
}

/** Those that are drawn, from the top to the bottom of each page. */
const fields = new Set<Field>();

/** Tells `refuse` of a field. One on a page that another page covers is left alone. */
export function useRefusable(isEmpty: boolean, focus: () => void) {
  const navigation = useContext(NavigationContext);
  const asksFor = useEffectEvent(() => isEmpty && (navigation?.isFocused() ?? true));
  const take = useEffectEvent(focus);
  useEffect(() => {
    const field: Field = { isEmpty: () => asksFor(), focus: () => take() };
    fields.add(field);
    return () => void fields.delete(field);
  }, []);
}

/** Puts the cursor where the form that was sent lacks something. */
export const goToFirstEmpty = () => [...fields].find((field) => field.isEmpty())?.focus();

/** Says what is wrong with a form. Afterwards the cursor stands in its first empty field. */
export const refuse: ShowAlert = (...words) => {
  // An alert gives the focus back to what had it.
  goToFirstEmpty();
  alert(...words);
};
