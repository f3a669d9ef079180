import type { ComponentType } from 'react';
import { ComingPage } from '@/ui/ComingPage';
import { lateCode } from '@/ui/lateCode';

/**
 * A reader whose code is loaded when it is first opened. Several pages use it, so it would otherwise be part of the
 * first script.
 */
export function fetchedReader<Props extends { goBack: () => unknown }>(
  load: () => Promise<{ default: ComponentType<Props> }>,
) {
  const { useCode } = lateCode(load);

  return function Reader(props: Props) {
    const { code, ...reading } = useCode();
    return code ? <code.default {...props} /> : <ComingPage {...reading} goBack={props.goBack} />;
  };
}
