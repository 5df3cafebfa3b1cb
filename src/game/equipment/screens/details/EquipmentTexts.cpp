/*
 * Builds the localised sentence for a set bonus and spreads an item's secondary effects over a
 * fixed number of lines.
 */
#include "game/equipment/screens/details/EquipmentTexts.h"

#include "game/critters/ICharacterInstance.h"
#include "game/equipment/EquipmentSet.h"
#include "game/equipment/screens/cards/EquipmentDetailsPopupView.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

std::string EquipmentTexts::SetBonus(const EquipmentSet& set) {
	const std::string bonus = Localizer::Localize(ToLocalizationDescriptionKey(set.setEffect));
	// The phrase receives the signed value, the bonus description and the needed amount, in that
	// order; a value of 15 is passed as "+ 15".
	return Localizer::Localize("bonus_effect_phrase", Format("+ {0}", set.setValueChange), bonus, set.neededAmount);
}

void EquipmentTexts::ShowSecondaryEffects(std::span<const Ref<SubStatView>> lines,
	const ICharacterEquipmentInstance& item, const EquipmentBalanceManager& balance) {
	const auto effects = item.secondaryEffects();
	// Loops over the lines, not the effects: with four lines and two effects, the last two lines
	// receive null. Effects beyond the last line are not shown.
	for (std::size_t i = 0; i < lines.size(); ++i)
		lines[i]->Show(i < effects.size() ? effects[i] : nullptr, item.rank(), balance);
}

} // namespace critters
