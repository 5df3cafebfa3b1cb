#pragma once

#include "game/data/FeatureFlags.h"

namespace critters {

class BadgeRepository;
class CharacterRepository;
class StoreRepository;
struct CharacterSkillRepository;
struct CritterSkillSlotSystemRepository;
struct EconomyRepository;
struct EnemyRepository;
struct GameViewConfigs;
struct PackageConfigs;
struct QuestsRepository;

// The remote configuration of this run.
class IRemoteConfig {
public:
	virtual ~IRemoteConfig() = default;
	virtual const FeatureFlags& featureFlags() const = 0;
	virtual const GameViewConfigs& gameViewConfigs() const = 0;
	virtual CharacterRepository& characterRepository() const = 0;
	virtual CharacterSkillRepository& characterSkillRepository() const = 0;
	virtual BadgeRepository& badgeRepository() const = 0;
	virtual EconomyRepository& economyRepository() const = 0;
	virtual QuestsRepository& questRepository() const = 0;
	virtual EnemyRepository& enemyRepository() const = 0;
	virtual const PackageConfigs& packageConfigs() const = 0;
	virtual CritterSkillSlotSystemRepository& critterSkillSlotSystemRepository() const = 0;
	virtual StoreRepository& storeRepository() const = 0;
};

} // namespace critters
