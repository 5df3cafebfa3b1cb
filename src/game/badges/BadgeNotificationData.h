#pragma once

#include "game/badges/BadgeInformation.h"
#include "game/events/INotificationData.h"

namespace critters {

// The notification for a badge tier that was just achieved.
class BadgeNotificationData : public INotificationData {
public:
	BadgeNotificationData(std::shared_ptr<const BadgeInformation> badgeInfo, BadgeTier tier);

	const std::shared_ptr<const BadgeInformation>& badgeInfo() const { return badgeInfo_; }
	BadgeTier tier() const { return tier_; }
	std::int32_t tierIndex() const { return tierIndex_; } // -1 if the badge has no such tier

	std::string id() const override { return badgeInfo_->id; }
	std::string nameKey() const override { return badgeInfo_->nameKey; }
	std::string descriptionKey() const override { return badgeInfo_->descriptionKey; }
	AssetKey icon() const override { return badgeInfo_->icon; }
	std::optional<AtlasSprite> badgeTierIcon() const override { return GetSprite(tier_); }
	std::shared_ptr<RewardPack> rewardPack() const override;
	NotificationType type() const override { return NotificationType::Badge; }
	RewardSource source() const override { return RewardSource::BadgeReward; }

private:
	const std::shared_ptr<const BadgeInformation> badgeInfo_;
	const BadgeTier tier_;
	std::int32_t tierIndex_ = -1;
};

} // namespace critters
