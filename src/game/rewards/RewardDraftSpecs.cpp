/*
 * Gives each field of the draft records a text name and passes both to Members. The small weight
 * records are the elements of the lists in the larger specs, which SimpleRewardDraftSpec gathers.
 * The names are separate from the C++ identifiers, so renaming a field does not change them.
 */
#include "game/rewards/RewardDraftSpecs.h"

#include "velmora/base/records/Members.h"

namespace critters {

void RankWeight::List(Members& m) { m("Rank", rank)("Weight", weight); }
void RarityWeight::List(Members& m) { m("Rarity", rarity)("Weight", weight); }
void EquipmentTypeWeight::List(Members& m) { m("EquipmentType", equipmentType)("Weight", weight); }
void EquipmentSetWeight::List(Members& m) { m("Weight", weight)("Set", set); }
void IdWeight::List(Members& m) { m("Id", id)("Weight", weight); }
void ItemTypeWeight::List(Members& m) { m("ItemType", itemType)("Weight", weight); }

void RewardSpec::List(Members& m) {
	m("Probability", probability)("RewardType", rewardType)("ItemType", itemType)("Amount", amount);
}

void EquipmentDraftSpecs::List(Members& m) {
	m("EquipmentSetWeights", equipmentSetWeights)("RankWeights", rankWeights)("RarityWeights", rarityWeights);
	m("EquipmentTypeWeights", equipmentTypeWeights);
}

void CharacterDraftSpecs::List(Members& m) {
	m("CharacterIdWeights", characterIdWeights)("RarityWeights", rarityWeights);
}

// OldName attaches a second name to the member just listed, so it has to follow that member
// directly in the chain.
void ItemTypeDraftSpecs::List(Members& m) { m("ItemTypeWeights", itemTypeWeights).OldName("CurrencyTypeWeights"); }

void SimpleRewardDraftSpec::List(Members& m) {
	m("Rewards", rewards)("EquipmentDraftSpecs", equipmentDraftSpecs)("CharacterDraftSpecs", characterDraftSpecs);
	m("ItemTypeDraftSpecs", itemTypeDraftSpecs);
}

} // namespace critters
