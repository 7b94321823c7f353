/** The blue of the 柚商 pages, in place of the theme red. */
export const brandPalette = { '--theme': '#2c59fe', '--theme-light': '#5b8cff', '--theme-tint': '#edf2ff' }
