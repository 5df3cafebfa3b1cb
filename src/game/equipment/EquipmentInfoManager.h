#pragma once

#include "base/Owned.h"
#include "base/collections/Array.h"
#include "game/equipment/EquipmentSet.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class CharacterEquipmentInstance;
class EquipmentDictionary;
class EquipmentResourcesManager;
class ICharacterEquipmentInstance;
struct AreaIndex;

// What the screens ask about equipment: sets, names, icons, and the chance of an upgrade.
class EquipmentInfoManager final : public Owned {
public:
	EquipmentInfoManager(
		const EquipmentResourcesManager& resourcesManager, const EquipmentDictionary& equipmentDictionary)
		: resourcesManager(resourcesManager), equipmentDictionary(equipmentDictionary) {}

	// The slot of what is found at a stage: one for each of the first six levels, any in the last.
	EquipmentType GetEquipmentTypeByLevel(const AreaIndex& stage) const;

	// Null when no set has the effect.
	const EquipmentSet* GetSetByEffect(EquipmentSet::SetEffect setEffect) const;
	Color GetSetColor(EquipmentSet::SetEffect setEffect) const;
	const EquipmentSet& GetRandomSet() const;
	const Array<EquipmentSet>& GetAllSets() const;
	const Array<EquipmentShapeData>& GetAllShapes() const;
	// Empty for a slot that has none.
	std::string GetName(EquipmentType equipmentType) const;

	const AtlasSprite& GetEquipmentDefaultIconAddress(EquipmentType equipmentType) const;
	std::optional<AtlasSprite> GetEquipmentIconAddress(
		EquipmentType equipmentType, EquipmentSet::SetEffect setEffect) const;
	const AtlasSprite& GetSetIconAddress(EquipmentSet::SetEffect setEffect) const;

	// The bonus of so many pieces of a set.
	float GetSetEffectValue(const EquipmentSet& set, std::int32_t setPieces) const;
	// How many times these items complete a set, and the bonus that follows. Missing items do not count.
	std::int32_t GetSetEffectIntensity(
		const std::vector<std::shared_ptr<CharacterEquipmentInstance>>& items, EquipmentSet::SetEffect setEffect) const;
	std::int32_t GetSetEffectValueFromEquipments(
		const std::vector<std::shared_ptr<CharacterEquipmentInstance>>& items, EquipmentSet::SetEffect setEffect) const;

	// In percent.
	std::int32_t GetUpgradeSuccessChance(const ICharacterEquipmentInstance& equipment) const;

private:
	const EquipmentResourcesManager& resourcesManager;
	const EquipmentDictionary& equipmentDictionary;
};
