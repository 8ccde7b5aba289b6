import { Directive } from '@angular/core';

/** Blocks copy and paste in an input: `<input type="password" appBlockCopyPaste>` */
@Directive({
  selector: '[appBlockCopyPaste]',
  host: {
    '(paste)': '$event.preventDefault()',
    '(copy)': '$event.preventDefault()',
    '(cut)': '$event.preventDefault()',
  },
})
export class BlockCopyPasteDirective {}
