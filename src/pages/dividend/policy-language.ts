/** The user's language if the company has its dividend policy in it, else English, else the company's first */
export function policyLanguage(languages: string | undefined, chosen: string): string {
  const offered = languages?.toLowerCase();
  if (!offered) return 'en-gb';
  return [chosen, 'en-gb'].find((one) => offered.includes(one)) ?? offered.split(',')[0]!;
}
