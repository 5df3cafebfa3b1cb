#include "game/equipment/EquipmentFactory.h"

#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "velmora/base/Exception.h"
#include "velmora/base/random/RandomChoice.h"

#include <array>

namespace critters {

namespace {

using enum CharacterItemEffect;
using Effects = std::vector<CharacterItemEffect>;

constexpr std::size_t SecondaryEffectCount = 4;

// The effects that are possible for each slot. Equipment of the first three slots always has the same main effect.
struct SlotEffects {
	Effects main;
	Effects secondary;
};

const SlotEffects& EffectsOf(EquipmentType equipmentType) {
	static const Effects common{FlatHealth, HealthPercentage, FlatAttack, AttackPercentage, FlatDefense,
		DefensePercentage, FlatCriticalChance, FlatCriticalDamage, FlatResistance, FlatAccuracy, FlatSpeed};
	static const std::array<SlotEffects, 6> slots{{
		{{FlatAttack},
			{FlatHealth, HealthPercentage, FlatCriticalChance, FlatCriticalDamage, FlatResistance, FlatAccuracy,
				FlatSpeed}},
		{{FlatHealth},
			{FlatAttack, AttackPercentage, HealthPercentage, FlatDefense, DefensePercentage, FlatCriticalChance,
				FlatCriticalDamage, FlatResistance, FlatAccuracy, FlatSpeed}},
		{{FlatDefense},
			{FlatHealth, HealthPercentage, DefensePercentage, FlatCriticalChance, FlatCriticalDamage, FlatResistance,
				FlatAccuracy, FlatSpeed}},
		{{FlatCriticalChance, FlatCriticalDamage, FlatHealth, HealthPercentage, FlatAttack, AttackPercentage,
			 FlatDefense, DefensePercentage},
			common},
		{{FlatAccuracy, FlatResistance, FlatHealth, HealthPercentage, FlatAttack, AttackPercentage, FlatDefense,
			 DefensePercentage},
			common},
		{{FlatSpeed, FlatHealth, HealthPercentage, FlatAttack, AttackPercentage, FlatDefense, DefensePercentage},
			common},
	}};
	const auto index = static_cast<std::size_t>(equipmentType) - 1;
	if (index >= slots.size()) throw ArgumentException("equipmentType: " + NameOf(equipmentType) + " has no effects");
	return slots[index];
}

} // namespace

std::shared_ptr<CharacterEquipmentInstance> EquipmentFactory::CreateEquipmentInstanceForArea(
	const AreaIndex& stage, RewardSource source) const {
	const EquipmentType type = infoManager.GetEquipmentTypeByLevel(stage);
	const std::uint8_t rank = difficultyManager.GetEquipmentRank(stage);
	const Rarity rarity = difficultyManager.GetEquipmentRarity(stage);
	return std::make_shared<CharacterEquipmentInstance>(
		areasManager.GetAreaData(stage).gearType, rank, rarity, type, source);
}

CharacterItemEffect EquipmentFactory::GetRandomMainEffect(EquipmentType equipmentType) {
	const Effects& effects = EffectsOf(equipmentType).main;
	return effects.size() == 1 ? effects.front() : Choose(effects);
}

CharacterItemEffect EquipmentFactory::GetRandomSecondaryEffect(
	EquipmentType equipmentType, const OrderedSet<CharacterItemEffect>& selectedEffects) {
	Effects left = EffectsOf(equipmentType).secondary;
	std::erase_if(left, [&selectedEffects](CharacterItemEffect effect) { return selectedEffects.Contains(effect); });
	return Choose(left);
}

Array<CharacterItemEffectInstance> EquipmentFactory::GenerateSecondaryEffects(
	EquipmentType equipmentType, Rarity rarity, CharacterItemEffect mainEffect) {
	const bool hasUnlocked = rarity >= Rarity::Common && rarity <= Rarity::Legendary;
	const std::size_t unlocked = hasUnlocked ? static_cast<std::size_t>(rarity) - 1 : 0;
	OrderedSet<CharacterItemEffect> selected{mainEffect};
	Array<CharacterItemEffectInstance> effects;
	for (std::size_t slot = 0; slot < SecondaryEffectCount; ++slot) {
		const CharacterItemEffect effect = GetRandomSecondaryEffect(equipmentType, selected);
		effects.emplace_back(effect, 0, slot < unlocked);
		selected.Add(effect);
	}
	return effects;
}

} // namespace critters
