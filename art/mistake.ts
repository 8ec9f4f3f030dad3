/** What the maker of a prefab has to mend. Whoever reads the prefab adds file and line. */
export class Mistake extends Error {}
