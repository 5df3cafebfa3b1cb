#pragma once

#include "game/critters/Gender.h"
#include "game/rules/RewardSource.h"

#include <memory>
#include <string>
#include <vector>

namespace critters {

class CharacterInstance;
class ICharacterInstance;

// Creates new saved critters. Throws ArgumentException for an unknown species.
class ICharacterFactory {
public:
	virtual ~ICharacterFactory() = default;
	// Draws random skills. The parents may be null.
	virtual std::shared_ptr<CharacterInstance> InstantiateCharacter(const std::string& characterId, RewardSource source,
		const ICharacterInstance* parentA, const ICharacterInstance* parentB) = 0;
	// Uses the given skills, one for each slot. An empty id is replaced by a random skill, also in the caller's list.
	virtual std::shared_ptr<CharacterInstance> InstantiateCharacterWithSkillsSet(const std::string& characterId,
		RewardSource source, std::vector<std::string>& skillIds, const std::string& uniqueId, Gender gender) = 0;
};

} // namespace critters
