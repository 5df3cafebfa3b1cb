#pragma once

#include "game/ui/popups/options/OptionsSelectionSetup.h"

namespace critters {

class Economy;
class EquipmentHandler;
class PopupFactory;

// The confirmation popups before equipment is swapped, removed or sold. The caller performs the action. A Payment is a
// function that performs a paid action and returns false when the player holds too few coins.
class EquipmentDialogs {
public:
	using Equipment = std::shared_ptr<EquipmentHandler>;
	using Payment = std::function<bool()>;
	using Action = std::function<void()>;

	EquipmentDialogs(PopupFactory& popupFactory, const Economy& economy)
		: popupFactory(popupFactory), economy(economy) {}

	void AskToSwap(const Equipment& worn, const Equipment& replacement, Payment swap) const;
	void AskToRemove(const Equipment& worn, Payment remove, Action destroy) const;
	// Calls the function at once if the player has chosen not to be asked again.
	void AskToSell(const Equipment& stored, Action sell) const;

private:
	OptionButton RemovalOption(const char* titleKey, const EquipmentHandler& worn, Payment payment) const;

	PopupFactory& popupFactory;
	const Economy& economy;
};

} // namespace critters
