#pragma once

#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "game/wallet/ItemType.h"

namespace critters {

// The confirming button of a question, with an amount of coins. The caller adds the action.
inline OptionButton CoinOption(LocalizedString title, std::int64_t coins) {
	return {.title = std::move(title),
		.buttonStyle = UIButtonStyle::Action,
		.amountIcon = UIButtonIcon::Coin,
		.amountColor = ToColor(ItemType::SoftCurrency),
		.withAmount = true,
		.amount = coins};
}

} // namespace critters
