import type { Draft } from '@/foundation/records';
import type { StudentStore } from './StudentStore';

/** Posts and messages that failed after their page was closed. They wait there when it opens again. */
export const unsent = {
  /** `to` is the key of the class or of the person. */
  keepUnsent(this: StudentStore, to: string, draft: Draft) {
    this.unsentDrafts = { ...this.unsentDrafts, [to]: draft };
  },

  takeUnsent(this: StudentStore, to = ''): Draft | undefined {
    const { [to]: draft, ...others } = this.unsentDrafts;
    if (draft) this.unsentDrafts = others;
    return draft;
  },
};
