/*
 * Plays through Ionic's view events: entering starts two timers and turns the side menu off,
 * leaving stops the timers and turns the menu on again. The continue button is hidden until the
 * second timer fires, and pressing it hands over to StartUp.
 */
import { Component, inject, signal } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { IONIC } from '../../../components/kit.ts';
import { hideSplash } from '../../../platform/device.ts';
import { StartUp } from '../../../services/start/start-up.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';

/** The introduction: a video, with a button to continue that appears after some seconds. */
@Component({
  selector: 'app-on-boarding-screen',
  templateUrl: './on-boarding-screen.page.html',
  styleUrl: './on-boarding-screen.page.css',
  imports: [IONIC],
})
export class OnBoardingScreenPage {
  private readonly menu = inject(MenuController);
  private readonly startUp = inject(StartUp);
  protected readonly values = inject(AppVariables);

  protected readonly showsContinueButton = signal(false);
  private timers: ReturnType<typeof setTimeout>[] = [];

  ionViewWillEnter(): void {
    // Starts a fresh array, so this has to run before ionViewDidEnter adds its timer to it.
    this.timers = [setTimeout(() => void hideSplash(), 1000)];
  }

  ionViewDidEnter(): void {
    void this.menu.enable(false, 'main-content');
    this.timers.push(setTimeout(() => this.showsContinueButton.set(true), 12_000));
  }

  ionViewWillLeave(): void {
    // Leaving after 5 seconds cancels the button's timer. Clearing one that has already fired does
    // nothing.
    this.timers.forEach(clearTimeout);
    void this.menu.enable(true, 'main-content');
  }

  ionViewDidLeave(): void {
    // Ionic can keep a page alive after it is left, so the button is hidden again for the next
    // visit.
    this.showsContinueButton.set(false);
  }

  protected continue(): void {
    void this.startUp.openFirstScreen();
  }
}
