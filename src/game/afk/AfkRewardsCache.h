#pragma once

#include "game/afk/IAfkRewardsWriter.h"
#include "game/critters/ICharacterInstance.h"
#include "game/requests/BaseCache.h"
#include "game/save/storages/InventoryStorage.h"
#include "velmora/base/events/BindableEvent.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace critters {

// The cache of the idle rewards: what the party has earned while the player was away and has not collected yet.
class AfkRewardsCache : public BaseCache, public IAfkRewardsWriter {
public:
	AfkRewardsCache() { DisposeWithCache(hasAfkRewards_); }

	std::int64_t accumulatedSoftCurrency() const override { return softCurrency; }
	std::int64_t accumulatedXp() const override { return xp; }
	std::vector<std::shared_ptr<ICharacterEquipmentInstance>> GetEquipmentRewards() const override {
		return equipmentRewards;
	}
	IEventBinder<bool>& hasAfkRewards() const override { return hasAfkRewards_; }

	void SetCache(const InventoryStorage& storage) override;
	void SetRewardsCollected() override;

private:
	std::int64_t softCurrency = 0;
	std::int64_t xp = 0;
	std::vector<std::shared_ptr<ICharacterEquipmentInstance>> equipmentRewards;
	mutable BindableEvent<bool> hasAfkRewards_{true};
};

} // namespace critters
