import { LoginView } from './login/login_view';

export const accountClasses = { LoginView };
export const accountViews = { login_view: 'LoginView' } as const;
