/*
 * Fills the three labels of a tooltip, shows exactly one of its two icons and then leaves the
 * presentation to the base class.
 */
#include "game/ui/tooltips/EquipmentSlotWarningTooltip.h"

namespace critters {

void EquipmentSlotWarningTooltip::List(Members& m) {
	BaseTooltip::List(m);
	m("setEffectLabel", setEffectLabel)("slotsTextLabel", slotsTextLabel);
	m("warningIcon", warningIcon)("errorIcon", errorIcon);
}

void EquipmentSlotWarningTooltip::Present(std::string_view titleText, std::string_view setEffectText,
	std::string_view slotsText, Vector2 position, bool isWarning) {
	title->SetText(titleText);
	setEffectLabel->SetText(setEffectText);
	slotsTextLabel->SetText(slotsText);
	warningIcon->SetActive(isWarning);
	errorIcon->SetActive(!isWarning);
	// Comes last, so that the tooltip is presented with its new content.
	BaseTooltip::Present(position);
}

} // namespace critters
