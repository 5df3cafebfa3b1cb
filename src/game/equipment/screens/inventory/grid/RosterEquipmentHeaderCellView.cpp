/*
 * Fills a recyclable header cell with one set's icon, name and colour, and turns taps on the
 * trigger into onPress. OnCreated wires the trigger, while SetData writes both layouts, the icon,
 * the tints and the name, so a reused cell shows nothing of its previous set.
 */
#include "game/equipment/screens/inventory/grid/RosterEquipmentHeaderCellView.h"

#include "game/events/SoundEvents.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/LongPressEventTrigger.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void RosterEquipmentHeaderCellView::List(Members& m) {
	m("setIcon", setIcon)("coloredItems", coloredItems)("setNameText", setNameText);
	m("collapsedLayout", collapsedLayout)("expandedLayout", expandedLayout)("pressEventTrigger", pressEventTrigger);
}

void RosterEquipmentHeaderCellView::OnCreated() {
	setIcon->DisableFade();
	pressEventTrigger->onTap().Bind(this, [this] {
		// Without a handler the tap stays silent, so no click sounds when nothing would happen.
		if (onPress.handlerCount() == 0) return;
		PlayUISoundEvent::Trigger(UiSound::Click);
		onPress.Trigger();
	});
}

void RosterEquipmentHeaderCellView::SetData(std::shared_ptr<IAsyncSpriteProvider> setIconProvider,
	const Color& setColor, std::string_view setName, bool expanded) {
	collapsedLayout->SetActive(!expanded);
	expandedLayout->SetActive(expanded);
	setIcon->SetProvider(std::move(setIconProvider));
	for (const auto& graphic : coloredItems) graphic->SetTint(setColor);
	setNameText->SetText(setName);
}

} // namespace critters
