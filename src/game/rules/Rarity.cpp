#include "game/rules/Rarity.h"

#include "game/rules/CharacterAge.h"

#include <array>

namespace critters {

namespace {

struct RarityFacts {
	const char* nameKey = "Undefined";
	Color color;
	Color light;
	Color dark;
	std::int32_t skills = 0;
	std::uint8_t startingRank = 0;
};

constexpr std::array<RarityFacts, 7> Rarities{{
	{},
	{"common_rarity", Color::Of(0xE1D5BB), Color::Of(0xFFF4E6), Color::Of(0xBFAC9A), 1, 0},
	{"uncommon_rarity", Color::Of(0x76D656), Color::Of(0xC6E5BC), Color::Of(0x70A75E), 2, 1},
	{"rare_rarity", Color::Of(0x30B0F5), Color::Of(0xBCDBE5), Color::Of(0x578D9E), 3, 2},
	{"epic_rarity", Color::Of(0xB456D6), Color::Of(0xCEBCE5), Color::Of(0x88409F), 4, 3},
	{"legendary_rarity", Color::Of(0xEC9749), Color::Of(0xE5D0BC), Color::Of(0xA86A3C), 5, 4},
	{"mythic_rarity", Color::Of(0xED4F91), Color::Of(0xE5BCC8), Color::Of(0x9C5869), 0, 0},
}};

const RarityFacts& Facts(Rarity rarity) {
	const auto index = static_cast<std::size_t>(rarity);
	return Rarities[index < Rarities.size() ? index : 0];
}

} // namespace

std::string ToLocalizationKey(Rarity rarity) { return Facts(rarity).nameKey; }
Color ToColor(Rarity rarity) { return Facts(rarity).color; }
Color ToLightColor(Rarity rarity) { return Facts(rarity).light; }
Color ToDarkColor(Rarity rarity) { return Facts(rarity).dark; }
std::int32_t SkillsCount(Rarity rarity) { return Facts(rarity).skills; }
std::int32_t MaxRank(Rarity) { return 5; }
std::uint8_t StartingRank(Rarity rarity) { return Facts(rarity).startingRank; }

CharacterAge AgeByRank(Rarity rarity, std::int32_t rank) {
	return rank > StartingRank(rarity) ? CharacterAge::Adult : CharacterAge::Baby;
}

} // namespace critters
