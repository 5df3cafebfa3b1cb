#pragma once

#include "game/equipment/EquipmentSet.h"
#include "game/rewards/Reward.h"
#include "game/rules/Rarity.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/Array.h"

#include <optional>

namespace critters {

// Random rewards in the game's data. Each list is a weighted random choice: an entry's probability is its weight
// divided by the sum of all weights.

struct RankWeight {
	std::uint8_t rank = 0;
	std::int32_t weight = 0;

	void List(Members& m);
};

struct RarityWeight {
	Rarity rarity{};
	std::int32_t weight = 0;

	void List(Members& m);
};

struct EquipmentTypeWeight {
	EquipmentType equipmentType{};
	std::int32_t weight = 0;

	void List(Members& m);
};

struct EquipmentSetWeight {
	std::int32_t weight = 0;
	EquipmentSet::SetEffect set{};

	void List(Members& m);
};

struct IdWeight {
	std::string id;
	std::int32_t weight = 0;

	void List(Members& m);
};

struct ItemTypeWeight {
	ItemType itemType{};
	std::int32_t weight = 0;

	void List(Members& m);
};

struct RewardSpec {
	std::int32_t probability = 0; // per mille
	RewardType rewardType{};
	ItemType itemType{};          // Undefined selects a random item
	std::int32_t amount = 1;

	void List(Members& m);
};

struct EquipmentDraftSpecs {
	Array<EquipmentSetWeight> equipmentSetWeights;
	Array<RankWeight> rankWeights;
	Array<RarityWeight> rarityWeights;
	Array<EquipmentTypeWeight> equipmentTypeWeights;

	void List(Members& m);
};

struct CharacterDraftSpecs {
	Array<IdWeight> characterIdWeights;
	Array<RarityWeight> rarityWeights;

	void List(Members& m);
};

struct ItemTypeDraftSpecs {
	Array<ItemTypeWeight> itemTypeWeights;

	void List(Members& m);
};

struct SimpleRewardDraftSpec {
	Array<RewardSpec> rewards;
	std::optional<EquipmentDraftSpecs> equipmentDraftSpecs;
	std::optional<CharacterDraftSpecs> characterDraftSpecs;
	std::optional<ItemTypeDraftSpecs> itemTypeDraftSpecs;

	void List(Members& m);
};

} // namespace critters
