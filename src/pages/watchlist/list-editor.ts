import { Directive, inject, type DoCheck } from '@angular/core';
import { AuthService } from '../../providers/auth-service';
import { ProfileService } from '../../providers/profile-service';
import { ListScreen } from './list-screen';

/**
 * Base of the screens that change a list. They request the list if it isn't loaded, and are disabled until
 * then. Edits begun by one user are never applied to another user's list.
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

  /**
   * Whether the same user is still signed in. To be checked after each pause, for example when a modal has
   * closed.
   */
  protected isForOwner(): boolean {
    const isSame = this.owner === this.globals.user;
    this.owner = this.globals.user;
    if (!isSame) this.dropEdits();
    return isSame;
  }

  protected dropEdits(): void {
    // By default there are no unsaved edits
  }

  /** Why the list can't be edited yet */
  protected get obstacle(): 'reading' | 'failed' | undefined {
    if (this.profile.canEdit) return undefined;
    // The session has ended, and the user has come back here without signing in again
    if (!this.auth.hasLoggedIn()) return 'failed';
    return this.profile.isReading || !this.hasAsked ? 'reading' : 'failed';
  }

  /** Error text: an expired session needs another sign-in, other failures a better connection */
  protected get failure(): string {
    const mustSignIn = this.profile.mustSignIn || !this.auth.hasLoggedIn();
    return this.text(mustSignIn ? 'TokenExpiredDesc' : 'sslCertificateNotSecure');
  }
}
