#pragma once

#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

// An equipment card that loads its own view, for screens that list rewards. Load the view before calling anything else.
class EquipmentCardViewController final : public ViewController<EquipmentCard> {
public:
	explicit EquipmentCardViewController(ViewControllerContext& context) : ViewController(context) {}

	// Creates an EquipmentHandler for a saved item, and owns it until the card is disposed.
	void Setup(EquipmentCard::Instance equipmentInstance);
	void Setup(EquipmentCard::Handler handler) { view->Setup(std::move(handler)); }
	void HideNewBadge() { view->HideNewBadge(); }
	void HideFrame() { view->HideFrame(); }
	void PresentDetailsOnPress();

	std::string viewAddress() const override { return "EquipmentCardView"; }
};

} // namespace critters
