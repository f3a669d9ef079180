import { Component, type ReactElement } from 'react';
import { logFailure } from '@/foundation/log';

interface Props {
  /** The record that the row shows. */
  row: unknown;
  render: () => ReactElement | null;
}

interface State {
  readonly row?: unknown;
  readonly isBroken: boolean;
}

/** Draws the row within the guard, which does not notice its own failures. */
const Drawn = ({ render }: Pick<Props, 'render'>) => render();

/**
 * Leaves out a row that can't be drawn, so that people can read the others. It is tried again when its record changes.
 */
export class RowGuard extends Component<Props, State> {
  state: State = { isBroken: false };
  static getDerivedStateFromProps = ({ row }: Props, state: State) =>
    row === state.row ? null : { row, isBroken: false };
  static getDerivedStateFromError = () => ({ isBroken: true });
  componentDidCatch(error: unknown) {
    logFailure('row', error);
  }
  render() {
    return !this.state.isBroken && <Drawn render={this.props.render} />;
  }
}
