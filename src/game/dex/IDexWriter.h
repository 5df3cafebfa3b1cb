#pragma once

#include "game/dex/IDexReader.h"
#include "game/save/storages/IDex.h"

#include <vector>

namespace critters {

class BadgeDexStorage;
class CharacterRepository;
class CritterDexStorage;
class Economy;
enum class Rarity : std::uint8_t;

// Changes the dex that the screens show. An undefined age throws ArgumentException.
class IDexWriter : public IDexReader, public IDex {
public:
	virtual void SetCache(const Economy& economy, const CharacterRepository& characterRepository,
		const CritterDexStorage& dexStorage) = 0;
	// Returns whether the species was new at that age.
	virtual bool AddCritter(
		const std::string& id, CharacterAge age, Rarity characterRarity, const Economy& economy) = 0;
	// Skips species that do not exist.
	virtual void AddCritters(const std::vector<std::string>& critters, CharacterAge age,
		const CharacterRepository& repository, const Economy& economy) = 0;
	virtual void CollectReward(const std::string& id, CharacterAge age) = 0;

	virtual void SetBadgeCache(const BadgeDexStorage& badgeDexStorage) = 0;
	virtual void AddBadgeScore(const std::string& badgeId, std::int32_t scoreToAdd) = 0;
	virtual void SetBadgeScore(const std::string& badgeId, std::int32_t score) = 0;
	virtual void CollectBadgeReward(const std::string& badgeId, std::int32_t tierIndex) = 0;
	// Collects the lowest tier whose reward has not been collected.
	virtual void CollectBadgeReward(const std::string& badgeId) = 0;

	// Only the first area that is set for a species counts.
	virtual void SetCharacterFoundInArea(const std::string& characterId, std::shared_ptr<const AreaData> areaData) = 0;
	virtual void SetDefaultArea(std::shared_ptr<const AreaData> defaultAreaData) = 0;
};

} // namespace critters
