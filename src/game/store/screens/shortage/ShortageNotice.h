#pragma once

#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "game/wallet/ItemType.h"

// A notice without buttons: "Out of gems", and the text of the key, which is given the plural name of the item.
OptionsSelectionSetup ShortageNotice(ItemType itemType, const std::string& textKey = "out_of_currency_text_short");
