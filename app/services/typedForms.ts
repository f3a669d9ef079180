import { fromText, toText } from '@/platform/cloud/text';
import { session } from '@/platform/session';

// What is typed in forms outlasts a reload of the page. Whoever leaves a form gives it up.

const FORMS = 'FORMS';
type Forms = Readonly<Record<string, object | undefined>>;

const typedForms = () => fromText(session.get(FORMS) ?? '{}') as Forms;

export const typedIn = (form: string) => typedForms()[form];

export const keepTyped = (form: string, values?: object) =>
  session.set(FORMS, toText({ ...typedForms(), [form]: values }));

/** For a sign-out. */
export const forgetForms = () => session.remove(FORMS);
