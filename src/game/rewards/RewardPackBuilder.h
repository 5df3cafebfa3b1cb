/*
 * Declares a builder that gathers rewards through chained calls and turns them into a pack,
 * keeping the order of the calls.
 */
#pragma once

#include "game/rewards/RewardPack.h"

namespace critters {

class ICharacterEquipmentInstance;
class ICharacterInstance;

// Builder for reward packs:
//     RewardPackBuilder().WithSoftCurrency(100).WithXp(20).BuildPack()
class RewardPackBuilder {
public:
	// Stores the pointer without a null check or a copy. It returns nothing, so it cannot be part
	// of a chain.
	void AddReward(std::shared_ptr<Reward> reward) { rewardsList.push_back(std::move(reward)); }
	RewardPackBuilder& WithSoftCurrency(std::int64_t amount) { return WithCurrency(ItemType::SoftCurrency, amount); }
	RewardPackBuilder& WithHardCurrency(std::int64_t amount) { return WithCurrency(ItemType::HardCurrency, amount); }
	RewardPackBuilder& WithXp(std::int64_t amount) { return WithCurrency(ItemType::Xp, amount); }
	RewardPackBuilder& WithCurrency(ItemType currencyType, std::int64_t amount);
	RewardPackBuilder& WithCharacter(const ICharacterInstance& characterInstance);
	RewardPackBuilder& WithEquipment(const ICharacterEquipmentInstance& equipmentInstance);

	// Also resets the builder for the next pack.
	std::shared_ptr<RewardPack> BuildPack();

	// Static because it does not touch the collected rewards; WithCharacter uses it and then adds
	// the result.
	static std::shared_ptr<Reward> BuildCharacterReward(const ICharacterInstance& characterInstance);

private:
	RewardPack::Rewards rewardsList;
};

} // namespace critters
