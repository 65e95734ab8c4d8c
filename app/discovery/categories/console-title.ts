/*
 * Tells a console from things sold for it with two tests on the title: it must open with a
 * console's name and hold no accessory word anywhere.
 */
import { openingWords, wordList } from '../words/word-list'

/**
 * Model and 'console' may stand apart, as in 'Sony PlayStation 5 Slim Digital Edition Console'.
 * Since the name must open the title, 'Game for Steam Deck' fails.
 */
const consoles = openingWords(`
  PlayStation 5 Console
  (Sony )PlayStation·[4|5] {65} console(s)
  [PS4|PS5] {65} console(s)
  PlayStation Portal Remote Player
  (Nintendo )Switch 2 Console
  Nintendo Switch [Console|OLED|Lite Handheld Console]
  (Microsoft )Xbox [Series X|Series S|One] Console
  (Valve )Steam Deck, ASUS ROG Ally, Lenovo Legion Go, MSI Claw, Evercade EXP
  [R36S|RG35XX|RG40XX] (Retro )Handheld
  Trimui Smart Pro Handheld, Retroid Pocket, Anbernic RG#
`)

/**
 * 'console edition' is listed because 'Xbox Series X Console Edition' opens just like a real
 * console.
 */
const accessories = wordList(`
  case(s), cover(s), skin(s), screen·protector(s), replacement·[part(s)|screen(s)|battery|batteries]
  spare·part(s), charging·dock(s), adapter(s), cable(s), shell(s), housing, stand(s), storage·bag(s)
  cooling·fan(s), disc·drive(s), power·button, console edition
`)

/** The console itself, not something for it. */
export const isConsoleTitle = (title: string) => consoles.test(title.trim()) && !accessories.test(title)
