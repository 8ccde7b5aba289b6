/** Splits a selector list at its commas, except those inside brackets and quotes */
const SELECTORS = /(?:"[^"]*"|\((?:[^()]|\([^()]*\))*\)|[^,])+/g;

/**
 * Limits a text's style sheet to the elements below `cssClass`, since rules for "h1" or "button" would change
 * every screen. The browser parses the sheet first: otherwise rules after a surplus bracket would escape.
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

/** Removes rules that always apply to the whole document: `@font-face`, `@property` */
function scope(owner: RuleOwner, cssClass: string): void {
  for (let index = owner.cssRules.length - 1; index >= 0; index--) {
    const rule = owner.cssRules[index]!;
    if (rule instanceof CSSStyleRule) {
      removeNestedRules(rule);
      const selectors = rule.selectorText.match(SELECTORS) ?? [];
      rule.selectorText = selectors.map((selector) => `.${cssClass} ${selector.trim()}`).join(', ');
    } else if (rule instanceof CSSGroupingRule) scope(rule, cssClass);
    else if (!(rule instanceof CSSKeyframesRule)) owner.deleteRule(index);
  }
}

/** Removes nested rules, which could reach elements outside the text: "body:has(&)" */
function removeNestedRules(rule: Partial<RuleOwner>): void {
  while (rule.cssRules?.length) rule.deleteRule?.(0);
}
