import type { DefaultEventsMap, Socket } from 'socket.io';

/**
 * All that a connection says comes through here. Anybody can send anything: what can't be handled harms nobody but its
 * sender, who gets no answer.
 */
export function hear(
  socket: Pick<Socket<DefaultEventsMap>, 'onAny'>,
  answer: (message: string, ...values: unknown[]) => unknown,
): void {
  socket.onAny(async (message, ...values) => {
    try {
      await answer(message, ...values);
    } catch (error) {
      console.error('Sandbox :: Unable to answer', message, error);
    }
  });
}
