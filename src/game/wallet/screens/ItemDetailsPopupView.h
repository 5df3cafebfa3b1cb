/*
 * Declares the popup's view, which passes its data on to an image cell and a label.
 */
#pragma once

#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/popups/DetailsPopupView.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

// Shows a wallet item and explains what it is used for.
class ItemDetailsPopupView final : public DetailsPopupView {
public:
	// Uses both members at once, so they must be in place before the call.
	void Setup(const AdvancedImageCellData& cellData, const LocalizedString& description) {
		imageCell->Setup(cellData);
		Localizer::ApplyLocalization(descriptionText, description);
	}
	IEventBinder<Ref<AdvancedImageCell>>& onPress() { return imageCell->onPress(); }

	void List(Members& m) override {
		// Keeps the base class's members in the list beside the two added here.
		DetailsPopupView::List(m);
		m("imageCell", imageCell)("descriptionText", descriptionText);
	}

private:
	Ref<AdvancedImageCell> imageCell;
	Ref<Label> descriptionText;
};

} // namespace critters
