#pragma once

#include "game/equipment/EquipmentSet.h"
#include "velmora/base/Owned.h"
#include "velmora/base/collections/Array.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace critters {

class CharacterEquipmentInstance;
class EquipmentDictionary;
class EquipmentResourcesManager;
class ICharacterEquipmentInstance;
struct AreaIndex;

// Information about equipment for the screens: sets, names, icons, and the chance of an upgrade.
class EquipmentInfoManager final : public Owned {
public:
	EquipmentInfoManager(
		const EquipmentResourcesManager& resourcesManager, const EquipmentDictionary& equipmentDictionary)
		: resourcesManager(resourcesManager), equipmentDictionary(equipmentDictionary) {}

	// The slot of the equipment that drops at a stage: a fixed one for each of the first six levels, a random one in
	// the last.
	EquipmentType GetEquipmentTypeByLevel(const AreaIndex& stage) const;

	// Null when there is no such set.
	const EquipmentSet* GetSetByEffect(EquipmentSet::SetEffect setEffect) const;
	Color GetSetColor(EquipmentSet::SetEffect setEffect) const;
	const EquipmentSet& GetRandomSet() const;
	const Array<EquipmentSet>& GetAllSets() const;
	const Array<EquipmentShapeData>& GetAllShapes() const;
	// Empty when the slot has no name.
	std::string GetName(EquipmentType equipmentType) const;

	const AtlasSprite& GetEquipmentDefaultIconAddress(EquipmentType equipmentType) const;
	std::optional<AtlasSprite> GetEquipmentIconAddress(
		EquipmentType equipmentType, EquipmentSet::SetEffect setEffect) const;
	const AtlasSprite& GetSetIconAddress(EquipmentSet::SetEffect setEffect) const;

	// The bonus for wearing this many pieces of a set.
	float GetSetEffectValue(const EquipmentSet& set, std::int32_t setPieces) const;
	// How many times the items complete the set, and the resulting bonus. Null items are ignored.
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

} // namespace critters
