/*
 * Gives the popup's controller its grid, tooltip and buttons, and turns the totals it computes
 * into text. The view does not count or add up anything itself, so both setters have to be called
 * after each change of the selection.
 */
#pragma once

#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/equipment/screens/inventory/grid/EquipmentGridView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/AmountText.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// Shows all equipment in the inventory, to select items for sale, with the number of selected items and their price.
class SellEquipmentPopupView final : public BaseAnimatedPopupView {
public:
	Ref<EquipmentGridView> grid;
	Ref<EquipmentDetailsTooltip> equipmentDetailsTooltip;
	Ref<UiButton> closeButton;
	Ref<UiButton> selectAllButton;
	Ref<UiButton> sellButton;
	Ref<UiButton> cancelButton;

	void SetRelicAmount(std::size_t count) {
		relicAmountText->SetText(std::to_string(count));
		// The style follows the count: 0 looks disabled, and 1 or more looks like an action.
		sellButton->SetButtonStyle(count > 0 ? UIButtonStyle::Action : UIButtonStyle::Disabled);
	}
	void SetTotalSellValue(std::int64_t total) { totalSellValueText->SetText(ToGroupedString(total)); }

	void List(Members& m) override {
		// The base class lists its own members, so this call has to stay.
		BaseAnimatedPopupView::List(m);
		m("grid", grid)("equipmentDetailsTooltip", equipmentDetailsTooltip)("closeButton", closeButton);
		m("selectAllButton", selectAllButton)("sellButton", sellButton)("cancelButton", cancelButton);
		m("relicAmountText", relicAmountText)("totalSellValueText", totalSellValueText);
	}

private:
	Ref<Label> relicAmountText;
	Ref<Label> totalSellValueText;
};

} // namespace critters
