import { makeAutoObservable } from 'mobx';
import { Watchers } from './actions';
import type { Stores } from './registry';

/** The grammar course. */
export class GrammarStore {
  readonly watchers = new Watchers();

  constructor(readonly stores: Stores) {
    makeAutoObservable(this, { stores: false, watchers: false }, { autoBind: true, deep: false });
  }

  unSubscribeGrammarInUse() {
    this.watchers.releaseAll();
  }
}
