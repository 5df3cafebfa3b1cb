#include "game/badges/BadgeDexEntry.h"

#include "game/badges/BadgeInformation.h"
#include "velmora/base/records/Members.h"

#include <algorithm>

namespace critters {

std::int32_t BadgeDexEntry::GetCurrentTierIndex(const BadgeInformation* badgeInfo) const {
	return badgeInfo ? badgeInfo->GetTierIndexForScore(currentScore) : -1;
}

bool BadgeDexEntry::IsTierAchieved(std::int32_t tierIndex, const BadgeInformation* badgeInfo) const {
	const BadgeTierInfo* tier = badgeInfo ? badgeInfo->GetTier(tierIndex) : nullptr;
	return tier && currentScore >= tier->scoreRequired;
}

bool BadgeDexEntry::IsTierRewardCollected(std::int32_t tierIndex) const {
	return std::ranges::find(collectedTiers, tierIndex) != collectedTiers.end();
}

std::int32_t BadgeDexEntry::GetNextUncollectedTier(const BadgeInformation* badgeInfo) const {
	const std::int32_t current = GetCurrentTierIndex(badgeInfo);
	for (std::int32_t index = 0; index <= current; ++index) {
		if (!IsTierRewardCollected(index)) return index;
	}
	return -1;
}

void BadgeDexEntry::CollectTierReward(std::int32_t tierIndex) {
	if (!IsTierRewardCollected(tierIndex)) collectedTiers.push_back(tierIndex);
	std::ranges::sort(collectedTiers);
}

float BadgeDexEntry::GetCurrentTierProgress(const BadgeInformation* badgeInfo) const {
	if (!badgeInfo || badgeInfo->tiers.empty()) return 0;
	const std::int32_t current = GetCurrentTierIndex(badgeInfo);
	const BadgeTierInfo* next = badgeInfo->GetTier(current + 1);
	const std::int32_t from = current < 0 ? 0 : badgeInfo->GetTier(current)->scoreRequired;
	if (!next || next->scoreRequired - from < 1) return 100;
	const float progress = static_cast<float>(currentScore - from) / static_cast<float>(next->scoreRequired - from);
	return std::clamp(progress, 0.0f, 1.0f) * 100;
}

bool BadgeDexEntry::AreAllTierRewardsCollected(const BadgeInformation* badgeInfo) const {
	return badgeInfo && collectedTiers.size() >= badgeInfo->tiers.size();
}

bool BadgeDexEntry::AreAllTiersAchieved(const BadgeInformation* badgeInfo) const {
	return badgeInfo && !badgeInfo->tiers.empty() && currentScore >= badgeInfo->maxScore();
}

void BadgeDexEntry::RecordTierAchievement(std::int32_t tierIndex, std::int64_t timestampUtc) {
	tierAchievedTimestamps.TryAdd(tierIndex, timestampUtc);
}

std::int64_t BadgeDexEntry::GetTierAchievedTimestamp(std::int32_t tierIndex) const {
	return tierAchievedTimestamps.ValueOr(tierIndex, 0);
}

std::optional<DateTime> BadgeDexEntry::GetTierAchievedDateTimeUtc(std::int32_t tierIndex) const {
	const std::int64_t timestamp = GetTierAchievedTimestamp(tierIndex);
	return timestamp == 0 ? std::nullopt : std::optional(DateTime::FromUnixSeconds(timestamp));
}

void BadgeDexEntry::List(Members& m) {
	m("BadgeId", badgeId).OmitEmpty()("CurrentScore", currentScore).OmitDefault();
	m("CollectedTiers", collectedTiers)("TierAchievedTimestamps", tierAchievedTimestamps);
}

} // namespace critters
