#pragma once

#include "game/critters/screens/details/CharacterDetailsPopupView.h"
#include "game/equipment/screens/cards/EquipmentDetailsPopupView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/screens/ItemDetailsPopupView.h"

namespace critters {

// The details popup of a reward with buttons to buy and to cancel. The embedded details view plays the opening
// animation.
template<class TDetails>
class PurchaseConfirmationPopupView : public BaseAnimatedPopupView {
public:
	using Details = TDetails;

	Ref<TDetails> contentView;
	Ref<UiButton> confirmButton;
	Ref<UiButton> cancelButton;

	IEventBinder<>& onClose() { return contentView->onClose(); }
	void Close() {
		if (contentView) contentView->Close();
	}

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("contentView", contentView)("confirmButton", confirmButton)("cancelButton", cancelButton);
	}
	void OnCreated() override { cancelButton->clicked().Bind(this, &PurchaseConfirmationPopupView::Close); }
	void OnUpdate() override {
		if (contentView && contentView->isOpen() && !std::exchange(hasOpened, true)) OpenAnimationFinished();
	}

private:
	bool hasOpened = false;
};

// Separate classes, since a popup's template is found by the name of its view class.
class CharacterPurchaseConfirmationPopupView final : public PurchaseConfirmationPopupView<CharacterDetailsPopupView> {};
class EquipmentPurchaseConfirmationPopupView final : public PurchaseConfirmationPopupView<EquipmentDetailsPopupView> {};
class ItemPurchaseConfirmationPopupView final : public PurchaseConfirmationPopupView<ItemDetailsPopupView> {};

} // namespace critters
