import { makeAutoObservable } from 'mobx';
import { Watchers } from './actions';

/** The grammar course. */
export class GrammarStore {
  readonly watchers = new Watchers();

  constructor() {
    makeAutoObservable(this, { watchers: false }, { autoBind: true, deep: false });
  }

  unSubscribeGrammarInUse() {
    this.watchers.releaseAll();
  }
}
