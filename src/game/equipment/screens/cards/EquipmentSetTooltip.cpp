/*
 * Writes two ready-made texts into a tooltip and then shows it at the given position; its own
 * close event hides it.
 */
#include "game/equipment/screens/cards/EquipmentSetTooltip.h"

#include "velmora/engine/text/Label.h"

namespace critters {

void EquipmentSetTooltip::List(Members& m) {
	BaseTooltip::List(m);
	m("setEffectText", setEffectText);
}

void EquipmentSetTooltip::OnCreated() {
	BaseTooltip::OnCreated();
	onClose().Bind(this, &EquipmentSetTooltip::Hide);
}

void EquipmentSetTooltip::Setup(std::string_view setName, std::string_view effectDescription, Vector2 position) {
	title->SetText(setName);
	setEffectText->SetText(effectDescription);
	// Comes last, so that the tooltip appears with its new texts.
	Present(position);
}

} // namespace critters
