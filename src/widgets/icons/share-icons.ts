import { addIcons } from 'ionicons';
import { veltFacebook, veltMail, veltTwitter, veltWhatsapp } from './icons';

/** Registers the icons of the share sheets, which refer to them by name */
addIcons({ veltFacebook, veltMail, veltTwitter, veltWhatsapp });
