#pragma once

#include "base/events/BindableEvent.h"

#include <cstdint>
#include <memory>
#include <vector>

class ICharacterEquipmentInstance;

// What the party has gathered while the player was away (AFK), until it is collected.
class IAfkRewardsReader {
public:
	virtual ~IAfkRewardsReader() = default;

	virtual std::int64_t accumulatedSoftCurrency() const = 0;
	virtual std::int64_t accumulatedXp() const = 0;
	virtual std::vector<std::shared_ptr<ICharacterEquipmentInstance>> GetEquipmentRewards() const = 0;
	// Set to true again whenever the amounts have grown.
	virtual IEventBinder<bool>& hasAfkRewards() const = 0;
};
