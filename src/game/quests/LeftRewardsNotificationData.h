#pragma once

#include "game/events/INotificationData.h"

namespace critters {

// The notification that the rewards of expired quests, which the player had not collected, have been applied.
class LeftRewardsNotificationData : public INotificationData {
public:
	explicit LeftRewardsNotificationData(std::shared_ptr<RewardPack> rewards) : rewards(std::move(rewards)) {}

	std::string id() const override { return "left_rewards"; }
	std::string nameKey() const override { return "left_rewards_title"; }
	std::string descriptionKey() const override { return {}; } // the rewards need its place
	AssetKey icon() const override { return {}; }
	std::optional<AtlasSprite> badgeTierIcon() const override { return std::nullopt; }
	std::shared_ptr<RewardPack> rewardPack() const override { return rewards; }
	NotificationType type() const override { return NotificationType::LeftRewards; }
	RewardSource source() const override { return RewardSource::DailyQuest; }

private:
	std::shared_ptr<RewardPack> rewards;
};

} // namespace critters
