#pragma once

#include "game/badges/IBadgeService.h"
#include "game/events/Signal.h"
#include "game/requests/BaseService.h"
#include "game/rules/CharacterAge.h"
#include "game/rules/IInitializableFeature.h"

namespace critters {

class AreasManager;
class BadgeRepository;
class CharacterRepository;
class Economy;
class ICharacterInstance;
class IDexClient;
class IDexWriter;
struct AreaIndex;
struct BadgeDexEntry;
struct BadgeInformation;
struct CritterEvolution;
struct DungeonVictory;

// Raised when the player reaches a tier of a badge.
struct BadgeAchievement {
	std::shared_ptr<const BadgeInformation> badge;
	std::int32_t tierIndex = 0;
};

// Runs the dex, the player's collection book. It records captured species, converts what the player does into badge
// scores, raises an event for each tier reached, and collects rewards. A returned reward pack has been paid into the
// save already; the caller presents it and applies it to the caches.
class DexService : public BaseService, public IInitializableFeature, public IBadgeService {
public:
	DexService(ServiceContext& context, IDexWriter& dexCache, IDexClient& dexClient, const Economy& economy,
		const CharacterRepository& characterRepository, const BadgeRepository& badgeRepository,
		const AreasManager& areasManager)
		: BaseService("DexService", context),
		  dexCache(dexCache),
		  dexClient(dexClient),
		  economy(economy),
		  characterRepository(characterRepository),
		  badgeRepository(badgeRepository),
		  areasManager(areasManager) {}

	void Initialize() override;
	void Dispose() override;

	// Both return whether the species was new at that age. An unknown species is not recorded. The age of a critter
	// follows from its rank.
	bool AddCritter(const std::string& id, CharacterAge age);
	bool AddCritter(const ICharacterInstance& critter);
	bool Captured(const std::string& infoId, CharacterAge age);
	std::shared_ptr<RewardPack> TryCollectReward(const std::string& critterId, CharacterAge age);

	Signal<BadgeAchievement>& onBadgeAchieved() { return badgeAchieved; }
	void AddBadgeScore(const std::string& badgeId, std::int32_t scoreToAdd) override;
	// A score can only rise. Setting a lower one restarts the game.
	void SetBadgeScore(const std::string& badgeId, std::int32_t score) override;
	bool CanUnlockBadge(const std::string& badgeId) const override;
	bool CanCollectBadge(const std::string& badgeId) const override;
	bool CanCollectBadgeTier(const std::string& badgeId, std::int32_t tierIndex) const override;
	// Both log and return null when the badge or tier does not exist. The second collects the lowest tier whose reward
	// has not been collected.
	std::shared_ptr<RewardPack> TryCollectBadgeTierReward(const std::string& badgeId, std::int32_t tierIndex);
	std::shared_ptr<RewardPack> TryCollectBadgeReward(const std::string& badgeId);

private:
	void LoadFoundAreas();
	void CheckCampaignBadges(const AreaIndex& stage);
	void CheckMobKillBadges();
	void CheckBreedBadges(const std::string& critterId);
	void CheckCritterEvolvedBadges(const CritterEvolution& evolution);
	void CheckDungeonVictoryBadges(const DungeonVictory& victory);
	// The score of a badge that counts occurrences stops at its last tier.
	void CountOccurrence(const BadgeInformation& badge);
	void AnnounceNewTiers(const std::shared_ptr<BadgeInformation>& badge, std::int32_t oldScore);

	// Unlike the cache's getters, these two never create an entry.
	std::shared_ptr<BadgeDexEntry> FindEntry(const std::string& badgeId) const;
	std::int32_t ScoreOf(const std::string& badgeId) const;

	IDexWriter& dexCache;
	IDexClient& dexClient;
	const Economy& economy;
	const CharacterRepository& characterRepository;
	const BadgeRepository& badgeRepository;
	const AreasManager& areasManager;
	Signal<BadgeAchievement> badgeAchieved;
};

} // namespace critters
