/*
 * Implements packs of rewards: hashing, copying, replacing rewards by coins, pricing and merging.
 * Most methods read through list(), which hides whether the list is missing, while
 * GetStableHashCode and Clone keep that difference. The two methods that replace rewards work on a
 * clone, so the original pack stays as it was and null rewards are already gone. The order of
 * rewards is part of the hash, so changing the order in which a method emits them changes the hash
 * code too.
 */
#include "game/rewards/RewardPack.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/rules/Defines.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

namespace critters {

namespace {

constexpr std::int64_t CoinsPerDungeonTicket = 250;

// A hash that does not depend on the platform. Overflows wrap around at 32 bits.
class StableHash {
public:
	// From the start value 17, mixing in 5 gives 17 * 31 + 5 = 532. The unsigned type is what
	// makes the wraparound well defined.
	void Mix(std::int32_t value) { hash = hash * 31 + static_cast<std::uint32_t>(value); }
	// Folds both halves into 32 bits. Small positive numbers stay the same, while -5 becomes 4
	// because its upper half is all ones.
	void Mix(std::int64_t value) { Mix(static_cast<std::int32_t>(value ^ (value >> 32))); }
	// Empty texts count as missing.
	void Mix(std::string_view text) { Mix(text.empty() ? 0 : StableTextHash(text)); }
	std::int32_t value() const { return static_cast<std::int32_t>(hash); }

private:
	std::uint32_t hash = 17;
};

// Only upgrade consumables have a price here. Any other item throws, so that a pack is never
// priced too low without notice.
std::int64_t PriceOfItem(const Economy& economy, ItemType item) {
	if (IsCharacterUpgradeConsumable(item)) return economy.ConsumablePrice(item);
	if (item == ItemType::Xp) throw ArgumentException("XP rewards are not considered for dynamic pricing");
	if (item == ItemType::Undefined) throw ArgumentException("itemType: Undefined has no price");
	throw InvalidOperationException("Dynamic pricing for " + NameOf(item) + " not implemented");
}

} // namespace

// Code units go to the two lanes in turn, and a zero unit ends the text. For "a", lane 0 becomes
// (5381 * 33) ^ 97 = 177604 and lane 1 stays 5381. An empty text does not hash to 0, which is why
// StableHash handles that case itself.
std::int32_t StableTextHash(std::string_view text) {
	std::uint32_t lanes[2] = {5381, 5381};
	std::size_t next = 0;
	for (const char16_t unit : ToUtf16(text)) {
		if (unit == 0) break;
		lanes[next] = (lanes[next] * 33) ^ unit;
		next = 1 - next;
	}
	return static_cast<std::int32_t>(lanes[0] + lanes[1] * 1566083941u);
}

const RewardPack::Rewards& RewardPack::list() const {
	// Shared by all packs without a list, so the returned reference stays valid.
	static const Rewards none;
	return rewards ? *rewards : none;
}

// A missing list gives 0, an empty one gives the start value 17. Null rewards are left out, so
// they do not affect the result.
std::int32_t RewardPack::GetStableHashCode() const {
	if (!rewards) return 0;
	StableHash hash;
	for (const std::shared_ptr<Reward>& reward : *rewards) {
		if (!reward) continue;
		hash.Mix(static_cast<std::int32_t>(reward->rewardType));
		hash.Mix(reward->rewardId);
		hash.Mix(reward->rewardAmount);
		for (const RewardMetadata& entry : reward->metadata) {
			hash.Mix(static_cast<std::int32_t>(entry.key));
			hash.Mix(entry.value);
		}
	}
	return hash.value();
}

std::shared_ptr<RewardPack> RewardPack::Clone() const {
	auto clone = std::make_shared<RewardPack>();
	if (!rewards) return clone;
	// Creates the list even if nothing is copied into it, so an empty list does not turn into a
	// missing one.
	clone->rewards.emplace();
	for (const std::shared_ptr<Reward>& reward : *rewards) {
		if (reward) clone->rewards->push_back(reward->Clone());
	}
	return clone;
}

std::shared_ptr<RewardPack> RewardPack::WithoutExceedingEquipment(
	const Economy& economy, const std::function<std::int32_t(EquipmentSet::SetEffect)>& ownedPieces) const {
	OrderedMap<EquipmentSet::SetEffect, std::int32_t> pieces;
	Rewards kept;
	Rewards coins;
	const std::shared_ptr<RewardPack> clone = Clone();
	for (const std::shared_ptr<Reward>& reward : clone->list()) {
		if (reward->rewardType != RewardType::Equipment) {
			kept.push_back(reward);
			continue;
		}
		const auto set = Parse<EquipmentSet::SetEffect>(reward->rewardId);
		// The owned count is the starting value of a set, and each kept piece raises it. With one
		// place left and two pieces of the set in the pack, the first is kept and the second
		// becomes coins.
		pieces.TryAdd(set, ownedPieces(set));
		if (pieces.At(set) < Defines::MaxEquipmentsPerSet) {
			++pieces.At(set);
			kept.push_back(reward);
		} else {
			coins.push_back(
				std::make_shared<Reward>(ItemType::SoftCurrency, economy.EquipmentSellPrice(reward->GetRank())));
		}
	}
	// Coins follow all kept rewards instead of taking the place of the pieces they replace. The
	// result has a list even if this pack had none.
	kept.insert(kept.end(), coins.begin(), coins.end());
	return std::make_shared<RewardPack>(std::move(kept));
}

std::shared_ptr<RewardPack> RewardPack::WithoutDungeonTickets() const {
	std::int64_t tickets = 0;
	Rewards kept;
	const std::shared_ptr<RewardPack> clone = Clone();
	for (const std::shared_ptr<Reward>& reward : clone->list()) {
		if (reward->rewardType == RewardType::Item && IsDungeonTicket(reward->ParseAsItemType()))
			tickets += reward->rewardAmount;
		else
			kept.push_back(reward);
	}
	// Three tickets become 750 coins in one reward at the end. Without tickets the reward is still
	// added, with an amount of 0.
	kept.push_back(std::make_shared<Reward>(ItemType::SoftCurrency, tickets * CoinsPerDungeonTicket));
	return std::make_shared<RewardPack>(std::move(kept));
}

// Sums unit price times amount, so 3 consumables at 40 coins add 120. Null rewards add nothing.
std::int64_t RewardPack::GetDynamicPrice(
	const Economy& economy, const CharacterRepository& characters, ItemType currency) const {
	if (currency != ItemType::SoftCurrency) {
		throw InvalidOperationException(
			"Dynamic pricing is only supported for soft currency, if you need hard currency, implement it here");
	}
	std::int64_t price = 0;
	for (const std::shared_ptr<Reward>& reward : list()) {
		if (!reward) continue;
		switch (reward->rewardType) {
		case RewardType::Item: price += PriceOfItem(economy, reward->ParseAsItemType()) * reward->rewardAmount; break;
		case RewardType::Equipment:
			price += economy.ShopEquipmentPrice(reward->GetRarity(), reward->GetRank()) * reward->rewardAmount;
			break;
		case RewardType::Character:
			price += economy.CritterBuyPrice(characters.Item(reward->rewardId).rarity) * reward->rewardAmount;
			break;
		default: throw ArgumentException("rewardType: " + NameOf(reward->rewardType) + " has no price");
		}
	}
	return price;
}

// Null packs and packs without a list add nothing, and the result has a list in either case.
// Because the rewards are shared, changing one through the new pack also changes it in the old
// one.
std::shared_ptr<RewardPack> RewardPack::Combine(const std::vector<std::shared_ptr<RewardPack>>& packs) {
	Rewards all;
	for (const std::shared_ptr<RewardPack>& pack : packs) {
		if (pack) all.insert(all.end(), pack->list().begin(), pack->list().end());
	}
	return std::make_shared<RewardPack>(std::move(all));
}

void RewardPack::List(Members& m) { m("Rewards", rewards); }

} // namespace critters
