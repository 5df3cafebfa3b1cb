#pragma once

#include "velmora/base/events/BindableEvent.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace critters {

class ICharacterEquipmentInstance;

// Read access to the idle rewards: what the party has earned while the player was away (AFK) and has not collected yet.
class IAfkRewardsReader {
public:
	virtual ~IAfkRewardsReader() = default;

	virtual std::int64_t accumulatedSoftCurrency() const = 0;
	virtual std::int64_t accumulatedXp() const = 0;
	virtual std::vector<std::shared_ptr<ICharacterEquipmentInstance>> GetEquipmentRewards() const = 0;
	// Raised with true whenever the rewards have grown.
	virtual IEventBinder<bool>& hasAfkRewards() const = 0;
};

} // namespace critters
