/** Four numbers that phones can count with, written as everybody else would write them. */
export const isVersion = (text: string): boolean => /^(0|[1-9]\d{0,8})(\.(0|[1-9]\d{0,8})){3}$/.test(text);
