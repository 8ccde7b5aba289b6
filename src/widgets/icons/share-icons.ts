import { addIcons } from 'ionicons';
import { veltFacebook, veltMail, veltTwitter, veltWhatsapp } from './icons';

/** The ways to share, for sheets that name their icons */
addIcons({ veltFacebook, veltMail, veltTwitter, veltWhatsapp });
