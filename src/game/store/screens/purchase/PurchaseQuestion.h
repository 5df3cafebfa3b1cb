#pragma once

#include "game/ui/popups/options/OptionsSelectionSetup.h"

// The store's "Take it?" with a button that declines, followed by the given one.
OptionsSelectionSetup PurchaseQuestion(OptionButton buyButton, PopupCurrencies::Set currencies);
// The button that pays for a locked slot. What it does is left to the caller.
OptionButton UnlockSlotButton(std::int64_t gems);
