/*
 * Derives a display name and an avatar from an account id without storing either. Both functions
 * hash the id with NameHash and reduce the result by the size of a list, so an id keeps its name
 * and avatar as long as that list keeps its size and order. A blank id is not hashed and takes the
 * first entry.
 */
#include "game/profiles/DefaultProfile.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Text.h"

#include <bit>
#include <iterator>

namespace critters {

namespace {

// Names are indices into these lists. Adding or moving a word therefore changes the names of existing players.
constexpr std::string_view Adjectives[] = {
	// clang-format off
	"Bold", "Calm", "Cool", "Fair", "Fine", "Kind", "Keen", "Neat", "Nice", "Pure", "Fast", "Hard", "Soft", "Tame",
	"Wild", "Wise", "Wily", "Sly", "Firm", "True", "Epic", "Grim", "Lush", "Rich", "Rare", "Rude", "Just", "Mere",
	"Holy", "Good", "Evil", "Loud", "Mild", "Icy", "Hot", "Warm", "Cold", "Dank", "Dull", "Glad", "Sad", "Blue",
	"Rosy", "Gold", "Iron", "Onyx", "Jade", "Ruby", "Zany", "Cute", "Able", "Avid", "Apt", "Sage", "Sane", "Shy",
	"Busy", "Tiny", "Huge", "Mega", "Mini", "Nano", "Giga", "Tidy", "Iced", "Aged", "New", "Old", "Afar", "Near",
	"Vast", "Lean", "Mean", "Hale", "Trim", "Dire", "Foul", "Sour", "Ripe", "Rash", "Numb", "Mute", "Moot", "Damp",
	"Dry", "Wiry", "Buff", "Prim", "Pert", "Plum", "Posh", "Rad",
	// clang-format on
};

// Eel, Ray, Owl and Bee occur twice. Removing a repeat would shift the later words and change the
// divisor, and so rename existing players.
constexpr std::string_view Nouns[] = {
	// clang-format off
	"Eel", "Ray", "Owl", "Bee", "Yak", "Gnu", "Ox", "Ant", "Bat", "Koi", "Elf", "Orc", "Axe", "Air", "Ash", "Ore",
	"Sun", "Mud", "Oak", "Wolf", "Lynx", "Bear", "Hawk", "Lion", "Puma", "Goat", "Boar", "Stag", "Mole", "Hare",
	"Toad", "Frog", "Eel", "Ray", "Seal", "Tuna", "Mako", "Crab", "Swan", "Duck", "Gull", "Kite", "Owl", "Moth",
	"Wasp", "Bee", "Slug", "Vole", "Ibex", "Bull", "Deer", "Dodo", "Newt", "Pony", "Lich", "Yeti", "Bard", "Mace",
	"Club", "Fire", "Snow", "Dust", "Rock", "Seed", "Root", "Leaf", "Vine", "Bark", "Sand", "Foam", "Salt", "Iron",
	"Gold", "Opal", "Ruby", "Jade", "Onyx", "Gale", "Wave", "Tide", "Moon", "Star", "Coal", "Gems", "Rune", "Ward",
	"Boon", "Bane",
	// clang-format on
};

} // namespace

std::string RandomName::EvaluateNameFrom(std::string_view playerId) {
	// Ids that are blank share the fixed name "Bold Tamer".
	if (IsBlank(playerId)) return std::string(Adjectives[0]) + " Tamer";
	const std::uint32_t hash = NameHash(playerId);
	std::string name(Adjectives[hash % std::size(Adjectives)]);
	// Rotating by 16 bits swaps the halves of the hash, so that the noun does not simply follow
	// from the adjective's number. The hash 0x00010002 is 65538, and 65538 % 92 = 34 gives "Hot";
	// swapped it is 131073, and 131073 % 88 = 41 gives "Kite". The name is "HotKite".
	return name.append(Nouns[std::rotl(hash, 16) % std::size(Nouns)]);
}

std::string RandomAvatar::EvaluateAvatarFrom(
	std::string_view playerId, const std::vector<std::string>& startingCritters) {
	// Must come before the modulo below, which would otherwise divide by zero.
	if (startingCritters.empty()) return {};
	return startingCritters[IsBlank(playerId) ? 0 : NameHash(playerId) % startingCritters.size()];
}

} // namespace critters
