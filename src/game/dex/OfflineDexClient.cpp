/*
 * Answers dex requests from storages on this device. StartAsync must load them before a request
 * comes in, because the requests read those shared pointers directly. A request checks its input
 * first and refuses with a logged reason, then changes the storage, saves and reports success.
 * Both ways of collecting a badge reward end in PayTier, and both ways of adding score end in
 * AddScore, which also records newly reached tiers.
 */
#include "game/dex/OfflineDexClient.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeRepository.h"
#include "game/badges/BadgeRules.h"
#include "game/data/Economy.h"
#include "game/dex/CritterDexEntry.h"
#include "game/requests/Answer.h"
#include "game/requests/Refusal.h"
#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewardPack.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/BadgeDexStorage.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"

namespace critters {

using RewardResponse = IDexClient::RewardResponse;

namespace {

// Counts only rewards of type Item. A pack with items of 50 and 20 and a reward of another type
// gives 70, and a pack without items gives 0.
std::int64_t SumOfItems(const RewardPack& pack) {
	std::int64_t sum = 0;
	for (const auto& reward : pack.list()) {
		if (reward->rewardType == RewardType::Item) sum += reward->rewardAmount;
	}
	return sum;
}

} // namespace

Task<> OfflineDexClient::StartAsync(CancellationToken cancellation) {
	// The storages may be loaded only once the data service is ready. Until these three
	// assignments have run, the pointers are null and no request can be served.
	co_await dataService.UntilReady(cancellation);
	dexStorage = dataService.Load<CritterDexStorage>();
	badgeDexStorage = dataService.Load<BadgeDexStorage>();
	wallet = dataService.Load<InventoryStorage>();
}

Task<RewardResponse> OfflineDexClient::CollectReward(const std::string& critterId, bool baby, CancellationToken) {
	const Refusal refuse;
	return Answer<RewardResponse>([&](auto& answer) {
		if (IsBlank(critterId)) return refuse.Named("Critter ID is null or empty: " + critterId);
		const auto entry = dexStorage->GetEntry(critterId);
		// This is a reference into the entry, so setting it below changes the stored flag itself.
		// The two ages are separate: collecting with baby set to true leaves the adult reward
		// collectable.
		bool& isCollected = baby ? entry->babyRewardCollected : entry->adultRewardCollected;
		if (isCollected) {
			return refuse.Named(Format(
				"Reward already collected for critter: {0}, isBaby: {1}, babyCollected: {2}, adultCollected: {3}",
				critterId, baby, entry->babyRewardCollected, entry->adultRewardCollected));
		}
		// The flag and the currency change before the one Save, so both are saved together. A
		// repeated request finds the flag set and is refused above, before anything is paid.
		isCollected = true;
		wallet->AddCurrency(ItemType::HardCurrency, economy.CritterDexReward());
		dataService.Save();
		answer.Succeed(economy.CritterDexReward());
	});
}

Task<RewardResponse> OfflineDexClient::CollectBadgeReward(
	const std::string& badgeId, std::int32_t tierIndex, CancellationToken) {
	const Refusal refuse;
	return Answer<RewardResponse>([&](auto& answer) {
		// When the badge is null, FindBadge has already given the refusal, so nothing more is said
		// here.
		if (const auto badge = FindBadge(badgeId, refuse)) PayTier(*badge, tierIndex, answer, refuse);
	});
}

Task<RewardResponse> OfflineDexClient::CollectBadgeReward(const std::string& badgeId, CancellationToken) {
	const Refusal refuse;
	return Answer<RewardResponse>([&](auto& answer) {
		const auto badge = FindBadge(badgeId, refuse);
		if (!badge) return;
		// Tier indexes start at 0, so a negative result means that no tier is left to collect. A
		// tier that is found still passes through the checks in PayTier, which refuses it if the
		// score has not reached it.
		const std::int32_t tierIndex = badgeDexStorage->GetEntry(badgeId)->GetNextUncollectedTier(badge.get());
		if (tierIndex < 0) return refuse.Named("No uncollected tier available for badge: " + badgeId);
		PayTier(*badge, tierIndex, answer, refuse);
	});
}

std::shared_ptr<BadgeInformation> OfflineDexClient::FindBadge(const std::string& badgeId, const Refusal& refuse) {
	// The blank check comes first, so neither the storage nor the repository is asked for a blank
	// ID.
	if (IsBlank(badgeId)) {
		refuse.Named("Badge ID is null or empty: " + badgeId);
		return nullptr;
	}
	badgeDexStorage->GetEntry(badgeId);
	const auto badge = badgeRepository.Find(badgeId);
	if (!badge) refuse.Named("Badge not found in repository: " + badgeId);
	return badge;
}

// Checks in this order that the tier exists, is achieved and is not yet collected. Each refusal
// returns before anything is changed, so a refused request needs no undoing and no save.
void OfflineDexClient::PayTier(
	const BadgeInformation& badge, std::int32_t tierIndex, RewardResponse& answer, const Refusal& refuse) {
	const BadgeTierInfo* tier = badge.GetTier(tierIndex);
	if (!tier) {
		return refuse.Named(
			Format("Invalid tier index {0} for badge {1} (has {2} tiers)", tierIndex, badge.id, badge.tierCount()));
	}
	const auto entry = badgeDexStorage->GetEntry(badge.id);
	if (!entry->IsTierAchieved(tierIndex, &badge)) {
		return refuse.Named(Format(
			"Tier {0} is not achieved for badge: {1} (current score: {2})", tierIndex, badge.id, entry->currentScore));
	}
	if (entry->IsTierRewardCollected(tierIndex)) {
		return refuse.Named(Format("Tier {0} reward already collected for badge: {1}", tierIndex, badge.id));
	}
	// The tier is marked before the reward is applied, and Save comes after both, so the saved
	// entry and the saved reward belong together.
	entry->CollectTierReward(tierIndex);
	const auto pack = BadgeRules::RewardOf(*tier, economy);
	rewardApplier.ApplyRewards(*pack, RewardSource::BadgeReward);
	dataService.Save();
	// The whole pack has been applied, but the answer reports only its items. A pack without items
	// therefore still succeeds, with an amount of 0.
	answer.Succeed(SumOfItems(*pack));
}

Task<BaseResponse<>> OfflineDexClient::AddBadgeScore(
	const std::string& badgeId, std::int32_t scoreToAdd, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<>>([&](auto& answer) {
		// A blank ID is let through here so that FindBadge refuses it with its own message. A
		// score of 0 for a named badge is refused here, while a score of 0 for a blank ID is
		// reported as a blank ID.
		if (!IsBlank(badgeId) && scoreToAdd < 1) {
			return refuse.Named(Format("Score to add must be positive: {0}", scoreToAdd));
		}
		const auto badge = FindBadge(badgeId, refuse);
		if (!badge) return;
		AddScore(*badge, scoreToAdd);
		dataService.Save();
		answer.Succeed();
	});
}

// Unlike AddBadgeScore, a bad entry does not fail the request. With scores of 10, 0 and 5 for
// three known badges, the first and third are added, the second is skipped with a warning, and one
// save covers both. The answer is a success even if every entry was skipped.
Task<BaseResponse<>> OfflineDexClient::AddBadgeScores(
	const OrderedMap<std::string, std::int32_t>& badgeScores, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<>>([&](auto& answer) {
		if (badgeScores.empty()) return refuse.Named("Badge scores dictionary is null or empty");
		bool isChanged = false;
		// The operator |= calls the function for every entry. A short-circuiting || with isChanged
		// on its left would stop adding scores after the first success.
		for (const auto& [badgeId, score] : badgeScores) isChanged |= TryAddBatchScore(badgeId, score);
		if (isChanged) dataService.Save();
		answer.Succeed();
	});
}

// Returns true only if the score was added. It does not save, so the caller has to do that once
// the batch is through.
bool OfflineDexClient::TryAddBatchScore(const std::string& badgeId, std::int32_t score) {
	constexpr const char* operation = "AddBadgeScores";
	const auto skip = [](const std::string& reason) {
		AppLogger::Warn("AddBadgeScores: " + reason, operation);
		return false;
	};
	if (IsBlank(badgeId)) return skip("Skipping null or empty badge ID");
	if (score < 1) return skip(Format("Skipping non-positive score {0} for badge {1}", score, badgeId));
	const auto entry = badgeDexStorage->GetEntry(badgeId);
	const auto badge = badgeRepository.Find(badgeId);
	if (!badge) return skip("Badge not found in repository: " + badgeId);

	for (const std::int32_t tier : AddScore(*badge, score)) {
		AppLogger::Debug(
			Format("AddBadgeScores: Recorded tier {0} achievement for badge {1}", tier, badgeId), operation);
	}
	AppLogger::Debug(
		Format("AddBadgeScores: Added {0} score to badge {1}, new total: {2}", score, badgeId, entry->currentScore),
		operation);
	return true;
}

std::vector<std::int32_t> OfflineDexClient::AddScore(const BadgeInformation& badge, std::int32_t score) {
	const auto entry = badgeDexStorage->GetEntry(badge.id);
	// The exchange stores the new score and hands back the old one. With 90 stored and 20 added,
	// the entry holds 110 and oldScore is 90, so RecordNewTiers gets both ends of the step.
	const std::int32_t oldScore = std::exchange(entry->currentScore, entry->currentScore + score);
	return BadgeRules::RecordNewTiers(badge, *entry, oldScore);
}

} // namespace critters
