#pragma once

#include "game/badges/IBadgeService.h"
#include "game/events/Signal.h"
#include "game/requests/BaseService.h"
#include "game/rules/CharacterAge.h"
#include "game/rules/IInitializableFeature.h"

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

// A tier of a badge that was just reached.
struct BadgeAchievement {
	std::shared_ptr<const BadgeInformation> badge;
	std::int32_t tierIndex = 0;
};

// The rules of the collection book. It records captured species, turns what the player does into badge score, announces
// the tiers reached, and collects rewards. A reward is in the save when its pack comes back; the screen gives the pack
// to the rewarder when it wants it to be seen.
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

	// Says whether the species was not yet captured at that age. An unknown species is not recorded. The age of a
	// critter follows from its rank.
	bool AddCritter(const std::string& id, CharacterAge age);
	bool AddCritter(const ICharacterInstance& critter);
	bool Captured(const std::string& infoId, CharacterAge age);
	std::shared_ptr<RewardPack> TryCollectReward(const std::string& critterId, CharacterAge age);

	Signal<BadgeAchievement>& onBadgeAchieved() { return badgeAchieved; }
	void AddBadgeScore(const std::string& badgeId, std::int32_t scoreToAdd) override;
	// Scores only rise: a lower one restarts the game.
	void SetBadgeScore(const std::string& badgeId, std::int32_t score) override;
	bool CanUnlockBadge(const std::string& badgeId) const override;
	bool CanCollectBadge(const std::string& badgeId) const override;
	bool CanCollectBadgeTier(const std::string& badgeId, std::int32_t tierIndex) const override;
	// Null, with a line in the log, when there is no such badge or tier. The second takes the lowest tier that waits.
	std::shared_ptr<RewardPack> TryCollectBadgeTierReward(const std::string& badgeId, std::int32_t tierIndex);
	std::shared_ptr<RewardPack> TryCollectBadgeReward(const std::string& badgeId);

private:
	void LoadFoundAreas();
	void CheckCampaignBadges(const AreaIndex& stage);
	void CheckMobKillBadges();
	void CheckBreedBadges(const std::string& critterId);
	void CheckCritterEvolvedBadges(const CritterEvolution& evolution);
	void CheckDungeonVictoryBadges(const DungeonVictory& victory);
	// A badge that counts occurrences stops at its last tier.
	void CountOccurrence(const BadgeInformation& badge);
	void AnnounceNewTiers(const std::shared_ptr<BadgeInformation>& badge, std::int32_t oldScore);

	// These two add no entry.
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
