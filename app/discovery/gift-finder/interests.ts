/**
 * Holds the interest labels for adults and for children, and sorts them into titled groups. Each
 * list is written as text and split at its commas once, when the module loads; trimming removes
 * the line breaks, so the text can wrap freely. A label can't contain a comma itself, and a comma
 * at the end would add an empty label.
 */
const list = (interests: string) => interests.split(',').map((interest) => interest.trim())

export const ADULT_INTERESTS = list(`
  Gaming, Technology, Sports & Fitness, Football, Music, Books & Reading, Arts & Crafts, Beauty & Skincare,
  Fashion & Accessories, Food & Cooking, Baking, Gardening, DIY, Cars & Motoring, Travel,
  Outdoors & Adventure, Animals & Pets, Photography, Films & TV, Collecting, Home & Interiors,
  Wellness & Relaxation
`)

export const KIDS_INTERESTS = list(`
  Toys, LEGO & Building, Dolls & Role Play, Vehicles, Dinosaurs, Animals, Science & Experiments,
  Games & Puzzles, Creative & Craft, Outdoor Play, Gaming, Books, Characters & Fandoms, Educational,
  Sensory Play
`)

/**
 * A label added for adults must be added here by hand as well, while the children's group follows
 * its list. Gaming is in both lists, so it is left out of the last group to stand under one title
 * only.
 */
export const INTEREST_GROUPS = [
  { title: 'Entertainment & tech', interests: list('Gaming, Technology, Music, Films & TV') },
  { title: 'Sport & outdoors', interests: list('Sports & Fitness, Football, Outdoors & Adventure, Travel') },
  { title: 'Creative & hobbies', interests: list('Books & Reading, Arts & Crafts, Photography, Collecting') },
  { title: 'Food & home', interests: list('Food & Cooking, Baking, Gardening, DIY, Home & Interiors') },
  {
    title: 'Style & wellbeing',
    interests: list('Beauty & Skincare, Fashion & Accessories, Wellness & Relaxation'),
  },
  { title: 'Special interests', interests: list('Cars & Motoring, Animals & Pets') },
  { title: 'Kids & play', interests: KIDS_INTERESTS.filter((interest) => interest !== 'Gaming') },
]
