/** Selectors of a list, each with the commas inside its brackets and quotes */
const SELECTORS = /(?:"[^"]*"|\((?:[^()]|\([^()]*\))*\)|[^,])+/g;

/**
 * A style sheet for the elements below one class alone: without it "h1" or "button" would change every screen. The
 * browser reads the sheet first, so that a bracket too many doesn't set the rest of it free.
 */
export function scopedStyle(css: string, cssClass: string): string {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(css);
  scope(sheet, cssClass);
  return [...sheet.cssRules].map((rule) => rule.cssText).join('\n');
}

interface RuleOwner {
  readonly cssRules: CSSRuleList;
  deleteRule(index: number): void;
}

/** What holds for the whole document can't be kept to one text and goes: fonts, and the form of variables */
function scope(owner: RuleOwner, cssClass: string): void {
  for (let index = owner.cssRules.length - 1; index >= 0; index--) {
    const rule = owner.cssRules[index]!;
    if (rule instanceof CSSStyleRule) {
      clear(rule);
      const selectors = rule.selectorText.match(SELECTORS) ?? [];
      rule.selectorText = selectors.map((selector) => `.${cssClass} ${selector.trim()}`).join(', ');
    } else if (rule instanceof CSSGroupingRule) scope(rule, cssClass);
    else if (!(rule instanceof CSSKeyframesRule)) owner.deleteRule(index);
  }
}

/** A rule within a rule reaches what is around its elements: "body:has(&)". Older web views don't know them. */
function clear(rule: Partial<RuleOwner>): void {
  while (rule.cssRules?.length) rule.deleteRule?.(0);
}
