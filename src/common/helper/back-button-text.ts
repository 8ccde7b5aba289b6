interface Framework {
  config?: { set(name: string, value: string): void };
}

/** The framework's back buttons take their text from its settings; those on screen have to be told */
export function setBackButtonText(text: string): void {
  (window as { Ionic?: Framework }).Ionic?.config?.set('backButtonText', text);
  for (const button of document.querySelectorAll('ion-back-button')) button.text = text;
}
