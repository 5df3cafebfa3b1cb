/*
 * Writes what it is given straight into the button's widgets and keeps no copy, so the caller
 * reports later changes: Set takes the icon and colour, and the two handlers take the count and
 * the badge state.
 */
#include "game/equipment/screens/inventory/pages/SetButton.h"

#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void SetButton::List(Members& m) {
	m("button", button)("icon", icon)("background", background)("countText", countText)("badge", badge);
}

void SetButton::Set(std::shared_ptr<IAsyncSpriteProvider> iconProvider, const Color& backgroundColor) {
	icon->SetProvider(std::move(iconProvider));
	background->SetTint(backgroundColor);
}

void SetButton::OnItemCountChange(std::int32_t count) { countText->SetText(std::to_string(count)); }

void SetButton::OnNewItemsChange(bool hasNewItems) { badge->SetActive(hasNewItems); }

} // namespace critters
