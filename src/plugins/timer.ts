export class Timer {}
