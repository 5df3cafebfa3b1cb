#pragma once

#include "game/ui/popups/options/OptionsSelectionSetup.h"

class Economy;
class EquipmentHandler;
class PopupFactory;

// The questions that come before a piece of equipment is swapped, taken off or sold. What follows is the caller's: a
// Payment does the paid thing and says whether the coins sufficed.
class EquipmentDialogs {
public:
	using Equipment = std::shared_ptr<EquipmentHandler>;
	using Payment = std::function<bool()>;
	using Action = std::function<void()>;

	EquipmentDialogs(PopupFactory& popupFactory, const Economy& economy)
		: popupFactory(popupFactory), economy(economy) {}

	void AskToSwap(const Equipment& worn, const Equipment& replacement, Payment swap) const;
	void AskToRemove(const Equipment& worn, Payment remove, Action destroy) const;
	// The player may have asked not to be asked again; it sells at once then.
	void AskToSell(const Equipment& stored, Action sell) const;

private:
	OptionButton RemovalOption(const char* titleKey, const EquipmentHandler& worn, Payment payment) const;

	PopupFactory& popupFactory;
	const Economy& economy;
};
