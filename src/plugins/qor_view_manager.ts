import type { Framework } from '../framework/types';
import { adoptFramework } from './framework';

class ViewManager {
  init(booted: Framework): void {
    adoptFramework(booted);
  }
}

export const QorViewManager = new ViewManager();
