#pragma once

#include "game/store/screens/Countdown.h"
#include "game/store/screens/list/ProductPresentationArgs.h"
#include "game/store/screens/list/StoreConfirmationAttachment.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// The cell of a product in the list store. Its layout depends on the state of the product: locked, free, available for
// an advertisement, waiting for the next claim, priced or sold out. Derived classes show the rewards.
class StoreCellItemView : public Component {
public:
	Ref<StoreConfirmationAttachment> attachmentRoot;

	void SetCellData(ProductPresentationArgs args, std::function<void()> onBuy, std::function<void()> onUnlock);
	const ProductPresentationArgs& presentationArgs() const { return productArgs; }
	void UpdatePresentationArgs(ProductPresentationArgs newArgs);
	void LayoutCell();

	void List(Members& m) override;
	void OnUpdate() override;

protected:
	virtual void LayoutRewards() = 0;

private:
	void ResetLayout();
	void LayoutOffer(const StoreProductInstanceV2& product, DateTime now);
	void ShowPrice(const std::string& text, const Color& textColor, const Color& buttonColor, const Ref<Object>& mark);
	// Dims the cell, hides its button and shows the notice.
	void Cover(Object& notice);

	Ref<Image> frameImage;
	Ref<Label> priceLabel;
	Ref<Object> coinImage;
	Ref<Object> gemImage;
	Ref<Object> adsIcon;
	Ref<Image> buttonImage;
	Ref<Object> overlay;
	Ref<Object> purchasedLabel;
	Ref<Label> timerLabel;
	Ref<UiButton> buyButton;
	Ref<Object> lockPanel;
	Ref<Object> pip;
	Ref<UiButton> unlockButton;

	ProductPresentationArgs productArgs;
	std::optional<DateTime> countingDownTo;
	SecondTicker ticker;
};

} // namespace critters
