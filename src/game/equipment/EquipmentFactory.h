#pragma once

#include "base/Owned.h"
#include "base/collections/OrderedSet.h"
#include "game/critters/CharacterInstance.h"

class AreasManager;
class DifficultyManager;
class EquipmentInfoManager;
struct AreaIndex;

// The only maker of new equipment and its effects. A slot that does not exist throws ArgumentException.
class EquipmentFactory final : public Owned {
public:
	EquipmentFactory(const AreasManager& areasManager, const EquipmentInfoManager& infoManager,
		const DifficultyManager& difficultyManager)
		: areasManager(areasManager), infoManager(infoManager), difficultyManager(difficultyManager) {}

	// What is found at a stage: of the area's set, with the rank and rarity that the difficulty gives.
	std::shared_ptr<CharacterEquipmentInstance> CreateEquipmentInstanceForArea(
		const AreaIndex& stage, RewardSource source) const;

	static CharacterItemEffect GetRandomMainEffect(EquipmentType equipmentType);
	static CharacterItemEffect GetRandomSecondaryEffect(
		EquipmentType equipmentType, const OrderedSet<CharacterItemEffect>& selectedEffects);
	// Four effects that differ from each other and from the main one. The rarer the piece, the more of them are
	// unlocked.
	static Array<CharacterItemEffectInstance> GenerateSecondaryEffects(
		EquipmentType equipmentType, Rarity rarity, CharacterItemEffect mainEffect);

private:
	const AreasManager& areasManager;
	const EquipmentInfoManager& infoManager;
	const DifficultyManager& difficultyManager;
};
