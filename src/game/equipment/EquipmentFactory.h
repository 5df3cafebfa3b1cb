#pragma once

#include "game/critters/CharacterInstance.h"
#include "velmora/base/Owned.h"
#include "velmora/base/collections/OrderedSet.h"

namespace critters {

class AreasManager;
class DifficultyManager;
class EquipmentInfoManager;
struct AreaIndex;

// Creates all new equipment and its effects. Throws ArgumentException for an invalid slot.
class EquipmentFactory final : public Owned {
public:
	EquipmentFactory(const AreasManager& areasManager, const EquipmentInfoManager& infoManager,
		const DifficultyManager& difficultyManager)
		: areasManager(areasManager), infoManager(infoManager), difficultyManager(difficultyManager) {}

	// Creates equipment that drops at a stage, of the area's set and with the rank and rarity of the stage's
	// difficulty.
	std::shared_ptr<CharacterEquipmentInstance> CreateEquipmentInstanceForArea(
		const AreaIndex& stage, RewardSource source) const;

	static CharacterItemEffect GetRandomMainEffect(EquipmentType equipmentType);
	static CharacterItemEffect GetRandomSecondaryEffect(
		EquipmentType equipmentType, const OrderedSet<CharacterItemEffect>& selectedEffects);
	// Four different effects, none of which is the main one. The higher the rarity, the more of them are unlocked.
	static Array<CharacterItemEffectInstance> GenerateSecondaryEffects(
		EquipmentType equipmentType, Rarity rarity, CharacterItemEffect mainEffect);

private:
	const AreasManager& areasManager;
	const EquipmentInfoManager& infoManager;
	const DifficultyManager& difficultyManager;
};

} // namespace critters
