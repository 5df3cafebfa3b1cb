/*
 * Implements the dex writer interface on top of two entry storages and a few observable values.
 * Readers get live references and shared entries rather than copies, so changing a badge entry
 * obtained here bypasses the reward checks, which run only inside this class's own methods. The
 * storages are newly constructed ones until SetCache and SetBadgeCache replace them.
 */
#pragma once

#include "game/dex/IDexWriter.h"
#include "game/requests/BaseCache.h"

namespace critters {

class BadgeRepository;

// The cache of the dex, the player's collection book. It works on its own copies of the saved entries, and checks after
// each change whether a reward can be collected.
class DexCache : public BaseCache, public IDexWriter {
public:
	explicit DexCache(const BadgeRepository& badgeRepository);

	IEventBinder<std::int64_t>& score() const override { return score_; }
	IEventBinder<bool>& hasAnyRewardToCollect() const override { return anyRewardWaits; }
	IEventBinder<bool>& hasAnyCritterRewardToCollect() const override { return critterRewardWaits; }
	IEventBinder<bool>& hasAnyBadgeRewardToCollect() const override { return badgeRewardWaits; }
	const CritterEntries& cacheData() const override;
	bool IsCaught(const std::string& id, CharacterAge age) const override;
	bool IsRewardCollected(const std::string& id, CharacterAge age) const override;
	std::shared_ptr<const AreaData> GetCharacterFoundArea(const std::string& critterId) const override;
	const BadgeEntries& badgeCacheData() const override;
	std::shared_ptr<BadgeDexEntry> GetBadgeEntry(const std::string& badgeId) const override;
	bool IsBadgeUnlocked(const std::string& badgeId) const override;
	bool IsBadgeRewardCollected(const std::string& badgeId) const override;

	void SetCache(const Economy& economy, const CharacterRepository& characterRepository,
		const CritterDexStorage& dexStorage) override;
	bool AddCritter(const std::string& id, CharacterAge age, Rarity characterRarity, const Economy& economy) override;
	void AddCritters(const std::vector<std::string>& ids, CharacterAge age, const CharacterRepository& repository,
		const Economy& economy) override;
	void CollectReward(const std::string& id, CharacterAge age) override;
	void SetBadgeCache(const BadgeDexStorage& badgeDexStorage) override;
	void AddBadgeScore(const std::string& badgeId, std::int32_t scoreToAdd) override;
	void SetBadgeScore(const std::string& badgeId, std::int32_t score) override;
	void CollectBadgeReward(const std::string& badgeId, std::int32_t tierIndex) override;
	void CollectBadgeReward(const std::string& badgeId) override;
	void SetCharacterFoundInArea(const std::string& characterId, std::shared_ptr<const AreaData> areaData) override;
	// The fallback for species that have no registered area; it stays null until this is called.
	void SetDefaultArea(std::shared_ptr<const AreaData> area) override { defaultAreaData = std::move(area); }

	bool Captured(const std::string& characterId, CharacterAge age) override { return IsCaught(characterId, age); }
	bool IsDiscovered(const std::string& id) const;
	// Marks the species as seen without capturing it, and leaves the score and the reward flags
	// alone.
	void Discover(const std::string& id);

private:
	void EvaluateCritterRewards();
	void EvaluateBadgeRewards();

	// Held by reference, so the repository must outlive the cache.
	const BadgeRepository& badgeRepository;
	// Replaced as a whole when the cache is set; entries handed out earlier then belong to the old
	// storage.
	std::shared_ptr<CritterDexStorage> critters;
	std::shared_ptr<BadgeDexStorage> badges;
	std::shared_ptr<const AreaData> defaultAreaData;
	// Holds the first area registered for each species.
	OrderedMap<std::string, std::shared_ptr<const AreaData>> characterToAreaDataMap;
	// Mutable because the const getters hand out binders that are not const.
	mutable BindableEvent<std::int64_t> score_;
	mutable BindableEvent<bool> anyRewardWaits;
	mutable BindableEvent<bool> critterRewardWaits;
	mutable BindableEvent<bool> badgeRewardWaits;
};

} // namespace critters
