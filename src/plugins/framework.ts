import type { Framework } from '../framework/types';

/**
 * The booted framework, for code that no view owns. A view uses its own `framework` field.
 * The view manager hands it over when it starts, before any screen can run.
 */
export let framework: Framework;

export function adoptFramework(booted: Framework): void {
  framework = booted;
}
