#pragma once

#include "engine/scene/Ref.h"

#include <span>
#include <string>

class EquipmentBalanceManager;
class ICharacterEquipmentInstance;
class SubStatView;
struct EquipmentSet;

// What the screens that describe a piece of equipment have in common.
namespace EquipmentTexts {

std::string SetBonus(const EquipmentSet& set);
// Lines beyond the item's effects show a lock.
void ShowSecondaryEffects(std::span<const Ref<SubStatView>> lines, const ICharacterEquipmentInstance& item,
	const EquipmentBalanceManager& balance);

} // namespace EquipmentTexts
