#pragma once

#include "game/icons/AtlasSprite.h"
#include "game/rules/RewardSource.h"
#include "velmora/engine/assets/AssetKey.h"

#include <memory>
#include <optional>

namespace critters {

class RewardPack;

ENUM(NotificationType, Badge, Quest, LeftRewards);

// An achievement that the battle screen announces with a banner.
class INotificationData {
public:
	virtual ~INotificationData() = default;
	virtual std::string id() const = 0;
	virtual std::string nameKey() const = 0;
	virtual std::string descriptionKey() const = 0; // may be empty
	virtual AssetKey icon() const = 0; // may be empty
	virtual std::optional<AtlasSprite> badgeTierIcon() const = 0;
	virtual std::shared_ptr<RewardPack> rewardPack() const = 0;
	virtual NotificationType type() const = 0;
	virtual RewardSource source() const = 0;
};

} // namespace critters
