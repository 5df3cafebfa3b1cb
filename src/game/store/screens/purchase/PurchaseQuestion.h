#pragma once

#include "game/ui/popups/options/OptionsSelectionSetup.h"

namespace critters {

// The setup of the store's confirmation popup, with a button to decline followed by the given one.
OptionsSelectionSetup PurchaseQuestion(OptionButton buyButton, PopupCurrencies::Set currencies);
// The button that unlocks a slot for gems. The caller sets its action.
OptionButton UnlockSlotButton(std::int64_t gems);

} // namespace critters
