/*
 * Presents a completed quest as a notification, reading its texts and reward from the shared quest
 * definition whenever they are asked for.
 */
#pragma once

#include "game/events/INotificationData.h"
#include "game/quests/QuestData.h"

namespace critters {

// The notification of a completed quest.
class QuestNotificationData : public INotificationData {
public:
	// The quest must not be null, as the getters dereference it unchecked.
	explicit QuestNotificationData(std::shared_ptr<const QuestData> quest) : quest(std::move(quest)) {}

	std::string id() const override { return quest->id().ToText(); }
	std::string nameKey() const override { return quest->description; }
	std::string descriptionKey() const override { return quest->description; }
	AssetKey icon() const override { return {}; }
	std::optional<AtlasSprite> badgeTierIcon() const override { return std::nullopt; }
	// This is the definition's own pack, not a copy such as RewardOf makes, so changing it would
	// change the quest itself.
	std::shared_ptr<RewardPack> rewardPack() const override { return quest->rewardPack; }
	NotificationType type() const override { return NotificationType::Quest; }
	RewardSource source() const override { return RewardSource::DailyQuest; }

private:
	std::shared_ptr<const QuestData> quest;
};

} // namespace critters
