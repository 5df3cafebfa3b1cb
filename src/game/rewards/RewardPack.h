#pragma once

#include "game/rewards/Reward.h"

#include <functional>

class CharacterRepository;
class Economy;
struct FeatureFlags;

// Everything that the player is given at once, in order. The client and the backend each build the pack of a request;
// the game goes on only when both have the same stable hash.
class RewardPack {
public:
	using Rewards = std::vector<std::shared_ptr<Reward>>;

	// A new pack has no list yet, which is not the same as an empty one.
	std::optional<Rewards> rewards;

	RewardPack() = default;
	explicit RewardPack(Rewards rewards) : rewards(std::move(rewards)) {}

	// The rewards, none while there is no list.
	const Rewards& list() const;

	std::int32_t GetStableHashCode() const;
	// Shares no reward with this pack. Absent rewards, which data from outside may hold, are left out.
	std::shared_ptr<RewardPack> Clone() const;

	// Copies of this pack: pieces beyond the limit of their set, or all dungeon tickets, are replaced by coins.
	std::shared_ptr<RewardPack> WithoutExceedingEquipment(
		const Economy& economy, const std::function<std::int32_t(EquipmentSet::SetEffect)>& ownedPieces) const;
	std::shared_ptr<RewardPack> WithoutDungeonTickets() const;
	// Boss chests pass here last, for switches that change what they hold. At present none does.
	void AdjustRewards(const FeatureFlags&) {}

	// What the pack is worth in coins; other currencies and contents without a price throw.
	std::int64_t GetDynamicPrice(
		const Economy& economy, const CharacterRepository& characters, ItemType currency) const;

	// One pack with the very rewards of all.
	static std::shared_ptr<RewardPack> Combine(const std::vector<std::shared_ptr<RewardPack>>& packs);

	void List(Members& m);
};

// The same in every process: it runs over UTF-16 units.
std::int32_t StableTextHash(std::string_view text);
