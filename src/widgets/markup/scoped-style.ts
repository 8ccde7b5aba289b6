/** Selectors of a list, each with the commas inside its brackets and quotes */
const SELECTORS = /(?:"[^"]*"|\((?:[^()]|\([^()]*\))*\)|[^,])+/g;

/**
 * A style sheet for the elements below one class alone: without it "h1" or "button" would change every screen. The
 * browser reads the sheet first, so that a bracket too many doesn't set the rest of it free.
 */
export function scopedStyle(css: string, cssClass: string): string {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(css);
  scope(sheet.cssRules, cssClass);
  return [...sheet.cssRules].map((rule) => rule.cssText).join('\n');
}

function scope(rules: CSSRuleList, cssClass: string): void {
  for (const rule of rules) {
    if (rule instanceof CSSStyleRule) {
      const selectors = rule.selectorText.match(SELECTORS) ?? [];
      rule.selectorText = selectors.map((selector) => `.${cssClass} ${selector.trim()}`).join(', ');
    } else if (rule instanceof CSSGroupingRule) scope(rule.cssRules, cssClass);
  }
}
