interface Framework {
  config?: { set(name: string, value: string): void };
}

/**
 * Sets the text of all back buttons. New ones read the framework's configuration, those on screen need an
 * update.
 */
export function setBackButtonText(text: string): void {
  (window as { Ionic?: Framework }).Ionic?.config?.set('backButtonText', text);
  for (const button of document.querySelectorAll('ion-back-button')) button.text = text;
}
