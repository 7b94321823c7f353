/** Settles when what has just changed is on the screen: for work that must not hold it up. */
export const painted = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
