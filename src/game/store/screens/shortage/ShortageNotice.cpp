/*
 * Builds the title and text that the shortage popups share, both with the item's localized plural
 * name.
 */
#include "game/store/screens/shortage/ShortageNotice.h"

#include "velmora/platform/localization/Localizer.h"

namespace critters {

OptionsSelectionSetup ShortageNotice(ItemType itemType, const std::string& textKey) {
	const std::string itemName = Localizer::Localize(ToPluralNameKey(itemType));
	// Title case is applied after the name is inserted, so it covers the name too.
	return {.title = Localizer::Localize("out_of_currency_title", itemName).ToTitleCase(),
		.text = Localizer::Localize(textKey, itemName)};
}

} // namespace critters
