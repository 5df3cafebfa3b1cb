#pragma once

#include <cstdint>
#include <string>

namespace velmora {
class Members;
}

namespace critters {

class ICharacterInstance;
enum class Rarity : std::uint8_t;

// The summary of a critter in analytics events. Ranks and levels start at 1.
struct SimpleCharacter {
	std::string characterId;
	std::int32_t level = 0;
	std::int32_t rank = 0;
	std::uint16_t breedCount = 0;
	std::string rarity;
	std::string gender;
	bool isNew = false;
	std::int32_t unlockedSkillCount = 0;
	std::int32_t equipmentCount = 0;
	std::int32_t totalPowerScore = 0;

	SimpleCharacter(const ICharacterInstance& character, Rarity rarity, bool isNew, float powerScore);

	void List(Members& m);
};

} // namespace critters
