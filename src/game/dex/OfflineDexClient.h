/*
 * Declares a dex client that keeps its storages in memory from start to end and changes them in
 * place. StartAsync fills the storage pointers, the public requests use them, and the private
 * helpers hold the steps that several requests share.
 */
#pragma once

#include "game/dex/IDexClient.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

class BadgeDexStorage;
class BadgeRepository;
class CritterDexStorage;
class DataPersistenceService;
class Economy;
class InventoryStorage;
class Refusal;
class RewardApplier;
struct BadgeInformation;

// Runs the dex on this device, against the save. It counts badge scores and pays each reward once.
class OfflineDexClient : public Owned, public IDexClient, public IAsyncStartHook {
public:
	OfflineDexClient(DataPersistenceService& dataService, const Economy& economy,
		const BadgeRepository& badgeRepository, RewardApplier& rewardApplier)
		: dataService(dataService), economy(economy), badgeRepository(badgeRepository), rewardApplier(rewardApplier) {}

	Task<> StartAsync(CancellationToken cancellation) override;

	// The flag picks one of the two rewards of a species. Each can be collected once.
	Task<RewardResponse> CollectReward(
		const std::string& critterId, bool baby, CancellationToken cancellation) override;
	Task<RewardResponse> CollectBadgeReward(
		const std::string& badgeId, std::int32_t tierIndex, CancellationToken cancellation) override;
	// Finds the tier itself and is refused when none is left.
	Task<RewardResponse> CollectBadgeReward(const std::string& badgeId, CancellationToken cancellation) override;
	Task<BaseResponse<>> AddBadgeScore(
		const std::string& badgeId, std::int32_t scoreToAdd, CancellationToken cancellation) override;
	// Skips invalid entries instead of refusing them all. Only an empty map is refused.
	Task<BaseResponse<>> AddBadgeScores(
		const OrderedMap<std::string, std::int32_t>& badgeScores, CancellationToken cancellation) override;

private:
	// Returns null after logging why the request is refused.
	std::shared_ptr<BadgeInformation> FindBadge(const std::string& badgeId, const Refusal& refuse);
	// Expects a badge that FindBadge has returned, and saves by itself.
	void PayTier(const BadgeInformation& badge, std::int32_t tierIndex, RewardResponse& answer, const Refusal& refuse);
	// Returns the tiers that the score has reached.
	std::vector<std::int32_t> AddScore(const BadgeInformation& badge, std::int32_t score);
	// Leaves saving to the caller.
	bool TryAddBatchScore(const std::string& badgeId, std::int32_t score);

	// The four references are not owned and must outlive this client.
	DataPersistenceService& dataService;
	const Economy& economy;
	const BadgeRepository& badgeRepository;
	RewardApplier& rewardApplier;
	// The three storages are null until StartAsync has loaded them.
	std::shared_ptr<CritterDexStorage> dexStorage;
	std::shared_ptr<BadgeDexStorage> badgeDexStorage;
	std::shared_ptr<InventoryStorage> wallet;
};

} // namespace critters
