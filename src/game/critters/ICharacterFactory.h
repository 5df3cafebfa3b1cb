#pragma once

#include "game/critters/Gender.h"
#include "game/rules/RewardSource.h"

#include <memory>
#include <string>
#include <vector>

class CharacterInstance;
class ICharacterInstance;

// Makes new saved critters. A species that does not exist throws ArgumentException.
class ICharacterFactory {
public:
	virtual ~ICharacterFactory() = default;
	// With freshly drawn skills. The parents may be null.
	virtual std::shared_ptr<CharacterInstance> InstantiateCharacter(const std::string& characterId, RewardSource source,
		const ICharacterInstance* parentA, const ICharacterInstance* parentB) = 0;
	// With these skills, one for each slot. For an empty id one is drawn and put into the list.
	virtual std::shared_ptr<CharacterInstance> InstantiateCharacterWithSkillsSet(const std::string& characterId,
		RewardSource source, std::vector<std::string>& skillIds, const std::string& uniqueId, Gender gender) = 0;
};
