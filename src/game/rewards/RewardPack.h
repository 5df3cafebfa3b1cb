#pragma once

#include "game/rewards/Reward.h"

#include <functional>

namespace critters {

class CharacterRepository;
class Economy;
struct FeatureFlags;

// A list of rewards that are given together. Service and backend each create the pack for a request; if their stable
// hash codes differ, the game restarts.
class RewardPack {
public:
	using Rewards = std::vector<std::shared_ptr<Reward>>;

	// Initially missing, which is different from an empty list.
	std::optional<Rewards> rewards;

	RewardPack() = default;
	explicit RewardPack(Rewards rewards) : rewards(std::move(rewards)) {}

	// The rewards; empty if there is no list.
	const Rewards& list() const;

	std::int32_t GetStableHashCode() const;
	// A deep copy without null rewards, which external data may contain.
	std::shared_ptr<RewardPack> Clone() const;

	// Return copies in which equipment above the limit of its set, or all dungeon tickets, are replaced by coins.
	std::shared_ptr<RewardPack> WithoutExceedingEquipment(
		const Economy& economy, const std::function<std::int32_t(EquipmentSet::SetEffect)>& ownedPieces) const;
	std::shared_ptr<RewardPack> WithoutDungeonTickets() const;
	// A hook for feature flags that change the content of boss chests. There are none.
	void AdjustRewards(const FeatureFlags&) {}

	// The value of the pack in coins. Throws for other currencies and for rewards without a price.
	std::int64_t GetDynamicPrice(
		const Economy& economy, const CharacterRepository& characters, ItemType currency) const;

	// Combines several packs. The new pack shares their rewards.
	static std::shared_ptr<RewardPack> Combine(const std::vector<std::shared_ptr<RewardPack>>& packs);

	void List(Members& m);
};

// A hash that is the same in every process, computed from UTF-16 code units.
std::int32_t StableTextHash(std::string_view text);

} // namespace critters
