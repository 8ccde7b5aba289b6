import { Injectable, inject } from '@angular/core';
import { GlobalVars } from '../common/global-vars';
import { explainRefusal } from '../common/helper/explain-refusal';
import { getPhrase } from '../common/helper/phrases';
import { pushTags } from '../common/helper/push-tags';
import { KeyValueStore } from '../data/key-value-store';
import { cacheKeys } from '../data/stored-keys';
import { Device, type PushEvents } from '../device/device';
import { AppConfigService } from './app-config-service';
import { PushManagerService } from './push-manager-service';
import { PushMessages } from './push-messages';
import { askAgain } from './recovery';

const report = (error: unknown) => console.error('Push messages:', error);

/**
 * Registers the device for the company's messages. The phone returns a handle, and the data service an id for
 * it. Under this id the service stores the topics that the user has chosen. A failed registration is repeated
 * later, also after the user has allowed messages in the phone's settings.
 */
@Injectable({ providedIn: 'root' })
export class PushRegistration {
  private readonly globals = inject(GlobalVars);
  private readonly device = inject(Device);
  private readonly config = inject(AppConfigService);
  private readonly store = inject(KeyValueStore);
  private readonly service = inject(PushManagerService);
  private readonly messages = inject(PushMessages);
  private latest?: symbol;
  /** Latest registration that the data service hasn't confirmed yet */
  private due?: symbol;

  constructor() {
    askAgain(
      () => this.due !== undefined,
      () => this.registerIfPermitted(),
    );
  }

  /** Registers on every channel of the platform */
  callregisterPushNotificationsFunction(): void {
    this.registerPluginPush();
    this.registerBaiduPush();
    if (this.globals.generalSettings.firstRegisterNotification) return;
    this.globals.generalSettings.firstRegisterNotification = true;
    this.config.setGeneralSettingsData();
  }

  /**
   * Registers if the user has allowed messages, and the first time in any case, so that the phone asks for
   * permission. Later calls lead to the phone's settings instead, unless `onlyIfEnabled`.
   */
  async checkPushPermission(onlyIfEnabled = false): Promise<void> {
    const { configData, generalSettings } = this.globals;
    if (!configData?.common?.pushmodules?.length) return;
    const isFirst = !onlyIfEnabled && !generalSettings.firstRegisterNotification;
    if (isFirst) this.callregisterPushNotificationsFunction();
    else if (!(await this.registerIfPermitted()) && !onlyIfEnabled) this.askForPermission();
  }

  private async registerIfPermitted(): Promise<boolean> {
    const isPermitted = await this.device.push.isPermitted().catch(() => false);
    // An iPhone restored from a backup has the former phone's settings, but must ask for permission again
    const mayRegister = isPermitted ?? this.wantsMessages;
    if (mayRegister) this.callregisterPushNotificationsFunction();
    else this.due ??= Symbol('permission');
    return mayRegister;
  }

  private get wantsMessages(): boolean {
    return Object.values(this.globals.generalSettings.pushNotifications).some(Boolean);
  }

  registerPluginPush(): void {
    this.due = Symbol('registration');
    const { gcmsenderid = '', headercolor = '' } = this.globals.baseData ?? {};
    const options = { senderId: gcmsenderid, icon: 'push_icon', iconColor: headercolor };
    this.device.push
      .register(
        options,
        this.events((handle) => this.registerPushByService(handle)),
      )
      .catch(report);
  }

  /** The second push service, for Android phones that can't use the first */
  registerBaiduPush(): void {
    const key = this.globals.baseData?.baiduapikey;
    if (this.globals.isIOS || !key) return;
    this.device.push
      .registerSecondChannel(
        key,
        this.events(() => this.registerBaiduTags()),
      )
      .catch(report);
  }

  async getPushTags(): Promise<string[]> {
    return pushTags(this.globals, await this.device.info.uniqueId());
  }

  private events(registered: (handle: string) => Promise<void>): PushEvents {
    return {
      registered: (handle) => void registered(handle).catch(report),
      received: (message) => void this.messages.received(message).catch(report),
      failed: report,
    };
  }

  private async registerPushByService(handle: string): Promise<void> {
    const { apiKey, companyCode, isIOS } = this.globals;
    const registration = (this.latest = Symbol(handle));
    const { due } = this;
    void this.store.set(cacheKeys.pushHandle, handle);
    const device = { ApiKey: apiKey, CompanyCode: companyCode, Handle: handle };
    const id = await this.service.getRegisterId(device);
    const tags = await this.getPushTags();
    // A slow registration would restore the topics of the former language
    if (registration !== this.latest) return;

    void this.store.set(cacheKeys.pushRegistration, id);
    this.globals.registrationId = id;
    const taking = this.service.registionPushBySevice({
      ...device,
      RegistrationId: id,
      Platform: isIOS ? 'apns' : 'gcm',
      Tags: tags,
    });
    void taking.then(({ outcome }) => {
      // A newer registration may have begun meanwhile
      if (outcome === 'ok' && this.due === due) this.due = undefined;
    });
    await this.service.refreshInbox();
  }

  private async registerBaiduTags(): Promise<void> {
    await this.device.push.setSecondChannelTags(await this.getPushTags());
  }

  private askForPermission(): void {
    void explainRefusal(this.globals, this.device, {
      title: getPhrase(this.globals, 'NotifyAlertPermissionHeader', 'Settings'),
      text: getPhrase(this.globals, 'NotifyAlertPermission', 'Settings'),
    });
  }
}
