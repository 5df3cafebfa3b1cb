/*
 * Answers questions about equipment from the configured dictionary. Sets and slot names are found
 * by linear search, icon requests are passed on to the resources manager, and set bonuses are
 * computed from the number of pieces. A set that is not configured leads to null, the default
 * color or a bonus of 0.
 */
#include "game/equipment/EquipmentInfoManager.h"

#include "game/campaign/AreaIndex.h"
#include "game/critters/CharacterInstance.h"
#include "game/equipment/EquipmentDictionary.h"
#include "game/equipment/EquipmentResourcesManager.h"
#include "game/rules/Colors.h"
#include "velmora/base/random/RandomChoice.h"

#include <algorithm>

namespace critters {

// The cast relies on the order of EquipmentType: level 0 becomes 1, Weapon, and level 5 becomes 6,
// Boot. No slot has the number 7, so the upper bound of the range has to be exclusive.
EquipmentType EquipmentInfoManager::GetEquipmentTypeByLevel(const AreaIndex& stage) const {
	return static_cast<EquipmentType>(stage.level < AreaIndex::LastLevel ? stage.level + 1 : Random::Range(1, 7));
}

// The pointer leads into the dictionary's own array, so it must not outlive that array.
const EquipmentSet* EquipmentInfoManager::GetSetByEffect(EquipmentSet::SetEffect setEffect) const {
	const auto set = std::ranges::find(equipmentDictionary.sets, setEffect, &EquipmentSet::setEffect);
	return set == equipmentDictionary.sets.end() ? nullptr : &*set;
}

Color EquipmentInfoManager::GetSetColor(EquipmentSet::SetEffect setEffect) const {
	const EquipmentSet* set = GetSetByEffect(setEffect);
	return set ? set->setColor : Colors::DefaultFrameColor;
}

const EquipmentSet& EquipmentInfoManager::GetRandomSet() const { return Choose(equipmentDictionary.sets); }
const Array<EquipmentSet>& EquipmentInfoManager::GetAllSets() const { return equipmentDictionary.sets; }
const Array<EquipmentShapeData>& EquipmentInfoManager::GetAllShapes() const { return equipmentDictionary.shapeData; }

std::string EquipmentInfoManager::GetName(EquipmentType equipmentType) const {
	const auto shape = std::ranges::find(
		equipmentDictionary.shapeData, equipmentType, &EquipmentShapeData::equipmentType);
	return shape == equipmentDictionary.shapeData.end() ? "" : shape->name;
}

const AtlasSprite& EquipmentInfoManager::GetEquipmentDefaultIconAddress(EquipmentType equipmentType) const {
	return resourcesManager.GetEquipmentDefaultIconAddress(equipmentType);
}

std::optional<AtlasSprite> EquipmentInfoManager::GetEquipmentIconAddress(
	EquipmentType equipmentType, EquipmentSet::SetEffect setEffect) const {
	return resourcesManager.GetEquipmentIconAddress(equipmentType, setEffect);
}

const AtlasSprite& EquipmentInfoManager::GetSetIconAddress(EquipmentSet::SetEffect setEffect) const {
	return resourcesManager.GetEquipmentSetIconAddress(setEffect);
}

float EquipmentInfoManager::GetSetEffectValue(const EquipmentSet& set, std::int32_t setPieces) const {
	// The integer division comes first, so only complete sets count: with neededAmount 2 and
	// setValueChange 15, five pieces give 5 / 2 = 2 and a bonus of 30.
	return set.neededAmount == 0 ? 0 : static_cast<float>(setPieces / set.neededAmount * set.setValueChange);
}

std::int32_t EquipmentInfoManager::GetSetEffectIntensity(
	const std::vector<std::shared_ptr<CharacterEquipmentInstance>>& items, EquipmentSet::SetEffect setEffect) const {
	const EquipmentSet* set = GetSetByEffect(setEffect);
	if (!set || set->neededAmount == 0) return 0;
	const auto pieces = std::ranges::count_if(
		items, [setEffect](const auto& item) { return item && item->set() == setEffect; });
	// Rounds down: three pieces of a set that needs four give 0, eight give 2.
	return static_cast<std::int32_t>(pieces) / set->neededAmount;
}

std::int32_t EquipmentInfoManager::GetSetEffectValueFromEquipments(
	const std::vector<std::shared_ptr<CharacterEquipmentInstance>>& items, EquipmentSet::SetEffect setEffect) const {
	const EquipmentSet* set = GetSetByEffect(setEffect);
	return set ? GetSetEffectIntensity(items, setEffect) * set->setValueChange : 0;
}

// Each limit is the first level of the next step: level 3 still has 100, level 4 has 75, and from
// level 12 on the chance stays at 25.
std::int32_t EquipmentInfoManager::GetUpgradeSuccessChance(const ICharacterEquipmentInstance& equipment) const {
	const std::uint8_t level = equipment.level();
	if (level < 4) return 100;
	if (level < 8) return 75;
	return level < 12 ? 50 : 25;
}

} // namespace critters
