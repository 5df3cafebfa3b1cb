#pragma once

#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "game/wallet/ItemType.h"

namespace critters {

// A popup setup without buttons that shows "Out of gems" and a text. The text gets the plural name of the item as an
// argument.
OptionsSelectionSetup ShortageNotice(ItemType itemType, const std::string& textKey = "out_of_currency_text_short");

} // namespace critters
