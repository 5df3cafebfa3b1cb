/*
 * Turns currencies, critters and equipment into rewards and collects them in call order until
 * BuildPack hands them over. Instances are written as an id plus text metadata: the set or species
 * is the reward id, and details such as unique id, rank or skills become metadata entries.
 */
#include "game/rewards/RewardPackBuilder.h"

#include "game/critters/ICharacterInstance.h"
#include "velmora/base/text/Format.h"

#include <utility>

namespace critters {

RewardPackBuilder& RewardPackBuilder::WithCurrency(ItemType currencyType, std::int64_t amount) {
	AddReward(std::make_shared<Reward>(currencyType, amount));
	return *this;
}

RewardPackBuilder& RewardPackBuilder::WithCharacter(const ICharacterInstance& characterInstance) {
	AddReward(BuildCharacterReward(characterInstance));
	return *this;
}

RewardPackBuilder& RewardPackBuilder::WithEquipment(const ICharacterEquipmentInstance& equipmentInstance) {
	auto reward = std::make_shared<Reward>(RewardType::Equipment, NameOf(equipmentInstance.set()), 1);
	reward->AddMetadata(RewardMetadataKey::UniqueId, equipmentInstance.uniqueId());
	reward->AddMetadata(RewardMetadataKey::Rank, ToText(equipmentInstance.rank()));
	reward->AddMetadata(RewardMetadataKey::EquipmentSlot, NameOf(equipmentInstance.equipmentType()));
	reward->AddMetadata(RewardMetadataKey::Rarity, NameOf(equipmentInstance.rarity()));
	reward->AddMetadata(RewardMetadataKey::MainEffect, NameOf(equipmentInstance.mainEffect()));
	std::size_t slot = 0;
	for (const auto& effect : equipmentInstance.secondaryEffects()) {
		if (effect) reward->AddMetadata(SecondaryEffectKey(slot), NameOf(effect->effect()));
		// Advances for missing effects too, so the key keeps the position: if only the first and
		// third effects exist, they use slots 0 and 2.
		++slot;
	}
	AddReward(std::move(reward));
	return *this;
}

std::shared_ptr<RewardPack> RewardPackBuilder::BuildPack() {
	// The exchange moves the list out and leaves an empty one, so the next pack cannot contain
	// these rewards.
	return std::make_shared<RewardPack>(std::exchange(rewardsList, {}));
}

std::shared_ptr<Reward> RewardPackBuilder::BuildCharacterReward(const ICharacterInstance& characterInstance) {
	auto reward = std::make_shared<Reward>(RewardType::Character, characterInstance.informationId(), 1);
	reward->AddMetadata(RewardMetadataKey::UniqueId, characterInstance.uniqueId());
	reward->AddMetadata(RewardMetadataKey::Gender, NameOf(characterInstance.gender()));
	std::size_t slot = 0;
	for (const auto& skill : characterInstance.characterSkills()) {
		if (skill) reward->AddMetadata(SkillKey(slot), skill->skillId());
		// Counted for missing skills as well, so that each skill keeps its slot.
		++slot;
	}
	return reward;
}

} // namespace critters
