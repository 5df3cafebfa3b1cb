#pragma once

#include "velmora/engine/scene/Ref.h"

#include <span>
#include <string>

namespace critters {

class EquipmentBalanceManager;
class ICharacterEquipmentInstance;
class SubStatView;
struct EquipmentSet;

// Texts that are shared by the screens that describe a piece of equipment.
namespace EquipmentTexts {

std::string SetBonus(const EquipmentSet& set);
// Lines without an effect show a lock.
void ShowSecondaryEffects(std::span<const Ref<SubStatView>> lines, const ICharacterEquipmentInstance& item,
	const EquipmentBalanceManager& balance);

} // namespace EquipmentTexts

} // namespace critters
