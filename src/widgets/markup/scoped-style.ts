/** An escaped letter, a text in quotes, or any other letter of a selector as the browser writes it */
const TOKENS = /\\.|"(?:\\.|[^"\\])*"|./gs;

/** Puts the class before each selector of a list. Commas inside brackets don't separate selectors. */
function scopedSelectors(list: string, cssClass: string): string {
  let depth = 0;
  const scoped = list.replace(TOKENS, (token) => {
    if (token === '(') depth++;
    if (token === ')') depth--;
    return token === ',' && depth === 0 ? `, .${cssClass} ` : token;
  });
  return `.${cssClass} ${scoped}`;
}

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
  insertRule(rule: string, index: number): number;
  deleteRule(index: number): void;
}

/** Removes rules that always apply to the whole document: `@font-face`, `@property` */
function scope(owner: RuleOwner, cssClass: string): void {
  for (let index = owner.cssRules.length - 1; index >= 0; index--) {
    const rule = owner.cssRules[index]!;
    if (rule instanceof CSSStyleRule) {
      removeNestedRules(rule);
      const former = rule.selectorText;
      rule.selectorText = scopedSelectors(former, cssClass);
      // A browser that can't take the longer selectors keeps the former ones
      if (rule.selectorText === former) owner.deleteRule(index);
    }
    // Selectors in "@scope" may begin with "+", and so reach what follows the text
    else if (rule instanceof CSSGroupingRule && !rule.cssText.startsWith('@scope')) scope(rule, cssClass);
    // Browsers refuse to delete a namespace. It applies to this sheet alone.
    else if (!(rule instanceof CSSNamespaceRule)) {
      owner.deleteRule(index);
      // The names of animations are global. Of two with one name, that outside a layer wins: the application's.
      if (rule instanceof CSSKeyframesRule) owner.insertRule(`@layer { ${rule.cssText} }`, index);
    }
  }
}

/** Removes nested rules, which could reach elements outside the text: "body:has(&)" */
function removeNestedRules(rule: Partial<RuleOwner>): void {
  while (rule.cssRules?.length) rule.deleteRule?.(0);
}
