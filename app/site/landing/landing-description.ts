/**
 * The landing page puts this text into its structured data.
 */
export const LANDING_DESCRIPTION =
  'Tovera is a UK gift planner for Christmas and birthdays. Organise presents by person, track gift budgets, save ideas and see what is bought or wrapped.'
