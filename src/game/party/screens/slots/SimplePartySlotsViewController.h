#pragma once

#include "game/party/screens/slots/PartySlotsViewController.h"

namespace critters {

// A party that can only be looked at, as during a dungeon run.
class SimplePartySlotsViewController final : public PartySlotsViewController {
public:
	using PartySlotsViewController::PartySlotsViewController;

	std::string viewAddress() const override { return "SimplePartySlotsView"; }

private:
	void OnPartyChanged() override {
		PartySlotsViewController::OnPartyChanged();
		view->HidePartyButton();
		view->HideEmptySlots();
		view->DisableInteractions();
		view->HideSelectionFrame();
		view->HideNotifications();
	}
};

} // namespace critters
