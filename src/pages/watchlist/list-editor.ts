import { Directive, inject, type DoCheck } from '@angular/core';
import { AuthService } from '../../providers/auth-service';
import { ProfileService } from '../../providers/profile-service';
import { ListScreen } from './list-screen';

/**
 * A screen that changes a list. It asks for lists that were not read yet, and is off until they are there. What was
 * begun for one user is never done to another's list.
 */
@Directive()
export abstract class ListEditor extends ListScreen implements DoCheck {
  protected readonly auth = inject(AuthService);
  protected readonly profile = inject(ProfileService);
  private hasAsked = false;
  private owner = this.globals.user;

  async ionViewWillEnter(): Promise<void> {
    if (!this.auth.hasLoggedIn()) return;
    await this.profile.renew();
    this.hasAsked = true;
  }

  ngDoCheck(): void {
    this.isForOwner();
  }

  /** To be asked once more after whatever the user takes time for */
  protected isForOwner(): boolean {
    const isSame = this.owner === this.globals.user;
    this.owner = this.globals.user;
    if (!isSame) this.dropEdits();
    return isSame;
  }

  protected dropEdits(): void {
    // Most have none that wait
  }

  /** Why a user can change nothing yet */
  protected get obstacle(): 'reading' | 'failed' | undefined {
    if (this.profile.canEdit || !this.auth.hasLoggedIn()) return undefined;
    return this.profile.isReading || !this.hasAsked ? 'reading' : 'failed';
  }

  /** Error text: an ended session takes another sign-in, not a better connection */
  protected get failure(): string {
    return this.text(this.profile.mustSignIn ? 'TokenExpiredDesc' : 'sslCertificateNotSecure');
  }
}
