/** Version 2, which the chat server speaks, brings no types. */
declare module 'socket.io-client' {
  export interface Socket {
    readonly connected: boolean;
    readonly disconnected: boolean;
    // biome-ignore lint/suspicious/noExplicitAny: each event carries values of its own
    on(event: string, handler: (...values: any[]) => void): this;
    off(event?: string, handler?: (...values: never[]) => void): this;
    emit(event: string, ...values: unknown[]): this;
    close(): this;
  }
  export interface ConnectOptions {
    transports?: string[];
    forceNew?: boolean;
    reconnection?: boolean;
  }
  export default function connect(address: string, options?: ConnectOptions): Socket;
}
