import { Service, inject } from '@angular/core';
import { AppTheme } from '../../common/enums.ts';
import { AppVariables } from '../../utility/app-variables.ts';

const themeFolders: Record<number, string> = {
  [AppTheme.GreenTheme]: 'green-theme',
  [AppTheme.RedTheme]: 'red-theme',
  [AppTheme.YellowTheme]: 'yellow-theme',
  [AppTheme.PwaTheme]: 'pwa-theme',
};

const pictureFiles: Partial<Record<string, string>> = {
  'sign-in': 'Login-bro.png',
  'sign-up': 'register-bro.png',
  'forgot-password': 'Forgot password-img.png',
  'location-detection': 'location-selection.png',
  'verified-bro': 'Verified-bro.png',
  'change-password': 'change-password.png',
};

@Service()
export class ThemeService {
  private readonly values = inject(AppVariables);

  private get folder(): string | undefined {
    return themeFolders[this.values.themeNumber ?? 0];
  }

  setThemeGreen(): void {
    this.apply(AppTheme.GreenTheme);
  }

  setThemeRed(): void {
    this.apply(AppTheme.RedTheme);
  }

  setThemeYellow(): void {
    this.apply(AppTheme.YellowTheme);
  }

  setPwaYellow(): void {
    this.apply(AppTheme.PwaTheme);
  }

  private apply(theme: AppTheme): void {
    const { classList } = document.body;
    classList.remove(...Object.values(themeFolders));
    classList.add(themeFolders[theme]);
  }

  GetImage(pageKey: string): string | undefined {
    const file = pictureFiles[pageKey];
    return file && this.folder && `../assets/img/${this.folder}/${file}`;
  }
}
