/*
 * Answers questions about the phone from the plugins on the shared phone object, which is read at
 * each call, so an absent plugin gives false instead of an error. The scale and the framework's id
 * are kept on the framework object itself, not here. The time and timezone calls pass through
 * settled, which turns a missing or failing service into false.
 */
import { phone } from '../phone';
import type { Framework, LocalTime, LocalTimezone } from './types';

export class Device {
  constructor(private readonly framework: Framework) {}

  setDeviceScale(scale: number): void {
    this.framework.log(`Framework :: Setting the device scale to ${scale}`);
    this.framework.window_scale = scale;
  }

  getDeviceScale(): number {
    const { window_scale } = this.framework;
    this.framework.log(`Framework :: Fetching the device scale ${window_scale}`);
    return window_scale;
  }

  setFrameworkID(id: string): void {
    this.framework.framework_id = id;
  }

  getDeviceModel(): string | false {
    return phone.device?.model ?? false;
  }

  getDeviceVersion(): string | false {
    return phone.device?.version ?? false;
  }

  getDeviceOSAndVersion(): string | false {
    return phone.device ? `${phone.device.platform} ${phone.device.version}` : false;
  }

  async qGetLocalTime(): Promise<LocalTime | false> {
    const text = await settled(phone.globalization?.time());
    if (!text) return false;
    // Newer systems write a narrow blank before the period of the day.
    const [time = '', period] = text.split(/\s/);
    // The hour isn't converted: '3:45 PM' gives hour 3 with period 'PM', and '15:05' gives 15
    // without a period.
    const [hour, minute] = time.split(':').map((part) => Number.parseInt(part, 10));
    return { time, hour: hour!, minute: minute!, period };
  }

  async qGetLocalTimezone(): Promise<LocalTimezone | false> {
    return settled(phone.globalization?.datePattern());
  }

  generateUUID(): string {
    let time = Date.now();
    return 'xxxxxxxx-xxxx-Vxxx-yxxx-xxxxxxxxxxxx'.replace(/[Vxy]/g, (place) => {
      if (place === 'V') return String(1 + Math.floor(Math.random() * 5));
      // Mixes a random number with the lowest hexadecimal digit of the clock, which then moves on
      // by one digit. A y place keeps within 8 to b: digit 13 gives 8 + 1 = 9.
      const digit = Math.floor((time + Math.random() * 16) % 16);
      time = Math.floor(time / 16);
      return (place === 'x' ? digit : 8 + (digit % 4)).toString(16);
    });
  }
}

/** A service that is missing or fails answers false. */
const settled = async <T>(answer: Promise<T> | undefined): Promise<T | false> => {
  try {
    return (await answer) ?? false;
  } catch {
    return false;
  }
};
