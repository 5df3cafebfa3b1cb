#include "game/badges/BadgeNotificationData.h"

#include <algorithm>

namespace critters {

BadgeNotificationData::BadgeNotificationData(std::shared_ptr<const BadgeInformation> badgeInfo, BadgeTier tier)
	: badgeInfo_(std::move(badgeInfo)), tier_(tier) {
	const auto found = std::ranges::find(badgeInfo_->tiers, tier, &BadgeTierInfo::tier);
	if (tier != BadgeTier::None && found != badgeInfo_->tiers.end()) {
		tierIndex_ = static_cast<std::int32_t>(found - badgeInfo_->tiers.begin());
	}
}

std::shared_ptr<RewardPack> BadgeNotificationData::rewardPack() const {
	const BadgeTierInfo* info = badgeInfo_->GetTier(tierIndex_);
	return info ? info->rewardPack : nullptr;
}

} // namespace critters
