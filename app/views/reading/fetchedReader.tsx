import { type ComponentType, useEffect, useState } from 'react';
import { ReadingPlaceholder } from './ReadingPlaceholder';

/**
 * A reader whose code is loaded when it is first opened. Several pages use it, so it would otherwise be part of the
 * first script.
 */
export function fetchedReader<Props extends { goBack: () => unknown }>(
  load: () => Promise<{ default: ComponentType<Props> }>,
) {
  let Fetched: ComponentType<Props> | undefined;

  return function Reader(props: Props) {
    const [state, setState] = useState<'loading' | 'ready' | 'missing'>(Fetched ? 'ready' : 'loading');
    useEffect(() => {
      if (state !== 'loading') return;
      load().then(
        (reader) => {
          Fetched = reader.default;
          setState('ready');
        },
        () => setState('missing'),
      );
    }, [state]);
    if (state === 'ready' && Fetched) return <Fetched {...props} />;
    const problem = state === 'missing' ? state : undefined;
    return <ReadingPlaceholder problem={problem} onRetry={() => setState('loading')} goBack={props.goBack} />;
  };
}
