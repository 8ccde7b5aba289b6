import { Directive } from '@angular/core';

/** Keeps the clipboard away from an input: `<input type="password" appBlockCopyPaste>` */
@Directive({
  selector: '[appBlockCopyPaste]',
  host: {
    '(paste)': '$event.preventDefault()',
    '(copy)': '$event.preventDefault()',
    '(cut)': '$event.preventDefault()',
  },
})
export class BlockCopyPasteDirective {}
