declare module '*.svg' {
  const markup: string;
  export default markup;
}

/** Set by the page shell: the time of the build as 13 digits */
declare const buildVersion: string;
