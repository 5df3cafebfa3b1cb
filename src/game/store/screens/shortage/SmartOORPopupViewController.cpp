/*
 * Offers a pack of products for gems to a player who has too little of an item. GetSmartPack picks
 * the products, and GetSmartOptions adds them up into one buy button. Accepting leads to
 * ExecutePurchase, and dismissing the view leads to Decline. Both close the popup;
 * purchaseIncomplete reports a decline or an expired product, and purchaseComplete follows the
 * call that buys the pack.
 */
#include "game/store/screens/shortage/SmartOORPopupViewController.h"

#include "game/logging/AppLogger.h"
#include "game/requests/IBrokerReader.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/IToastFactory.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreRepository.h"
#include "game/store/StoreService.h"
#include "game/store/screens/shortage/ShortageNotice.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/wallet/AmountText.h"
#include "game/wallet/ConsumeSource.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

SmartOORPopupViewController::SmartOORPopupViewController(
	ItemType itemType, std::int64_t requiredAmount, ViewControllerContext& context)
	: AnimatedPopupViewController(context),
	  storeRepository(Inject()),
	  storeCache(Inject()),
	  broker(Inject()),
	  storeService(Inject()),
	  itemType(itemType),
	  requiredAmount(requiredAmount) {
	disposables.AddPart(purchaseComplete);
	disposables.AddPart(purchaseIncomplete);
}

Task<> SmartOORPopupViewController::OnLoadComplete(CancellationToken) {
	// Dismissing the popup is an answer too, so it goes through Decline and not directly to Close.
	disposables.Add(view->onClosePressed().Bind(this, &SmartOORPopupViewController::Decline));
	view->Setup(GetOptions());
	co_return;
}

OptionsSelectionSetup SmartOORPopupViewController::GetOptions() {
	// Covers both the choice of the pack and the building of the offer. If either throws, the
	// popup still opens, with a plain notice and no buy button.
	try {
		return GetSmartOptions(GetSmartPack());
	} catch (const std::exception&) {
		AppLogger::Exception(Exception("Failed to find Dungeon Keys smart pack", std::current_exception()));
		return ShortageNotice(itemType);
	}
}

SmartPack SmartOORPopupViewController::GetSmartPack() const {
	// The same list type first holds all candidates and then, as the result, the chosen pack.
	SmartPack catalogue;
	for (const auto& data : storeRepository.products) {
		// A product that has no instance in the cache is left out.
		if (const auto product = storeCache.GetProductInstance(data->productId)) catalogue.push_back(product);
	}
	return ChooseSmartPack(std::move(catalogue), itemType, requiredAmount, AppDateTime::UtcNow());
}

// The wallet is asked in a callback and not here, so the offer appears even when gems are short. A
// failed check then opens the gems popup for the whole cost. The accept action keeps its own copy
// of the pack, since the reference may not last until the tap.
OptionsSelectionSetup SmartOORPopupViewController::GetSmartOptions(const SmartPack& smartPack) {
	// For a pack of 100 coins at 5 gems and 250 coins at 10 gems, the cost is 15 and the amount
	// 350. The sum is charged against gems, so the pack must hold only products priced in gems.
	std::int64_t totalCost = 0;
	std::int64_t totalAmount = 0;
	for (const auto& product : smartPack) {
		totalCost += product->value();
		totalAmount += AmountIn(*product, itemType);
	}

	OptionsSelectionSetup setup = ShortageNotice(itemType, "out_of_currency_text_purchase");
	setup.attachment = &MakeAttachment(totalAmount);
	// When the view asks to close, the player has declined, so a purchase has to close the popup itself.
	setup.optionButtons = {{.title = Localizer::Localize("buy_label"),
		.buttonStyle = UIButtonStyle::Gems,
		.amountIcon = UIButtonIcon::Gem,
		.amountColor = ToColor(ItemType::HardCurrency),
		.withAmount = true,
		.amount = totalCost,
		.validation = [&wallet = broker, totalCost] { return wallet.Has(ItemType::HardCurrency, totalCost); },
		.onAccept = WhileAlive(this, [this, smartPack] { ExecutePurchase(smartPack); }),
		.onValidationFail = WhileAlive(this, [this, totalCost] { popupFactory.CreateSmartGemsPurchase(totalCost); }),
		.closePopupOnAccept = false}};
	return setup;
}

Object& SmartOORPopupViewController::MakeAttachment(std::int64_t totalAmount) {
	Object& attachment = TemplateRef(AssetKey("AdvancedImageCellAttachment")).Instantiate(&view->object());
	// The icon is chosen by the required amount, while the text shows what the pack contains, so
	// the two can differ.
	attachment.FindInChildren<AdvancedImageCell>(true)->Setup(
		AdvancedImageCellData{.spriteProvider = iconCacheProvider().GetItemIcon(itemType, requiredAmount),
			.bottomRightText = ToCurrencyString(totalAmount)});
	return attachment;
}

void SmartOORPopupViewController::ExecutePurchase(const SmartPack& smartPack) {
	// Closes the popup on both returns and also if buying throws. It runs at the end of the scope,
	// so the events below are triggered before the popup closes.
	const ScopeExit close([this] { Close(); });
	// A product may have expired while the popup was open.
	const DateTime now = AppDateTime::UtcNow();
	// The pack is bought whole or not at all: if one of three products has expired, the other two
	// are not bought either.
	if (!std::ranges::all_of(smartPack, [now](const auto& product) { return product->AvailableInStore(now); })) {
		resolver.Reference<IToastFactory>().ShowToast("store_error_purchase_toast", ToastLayer::Popup);
		return purchaseIncomplete.Trigger();
	}
	storeService.BuyManyProducts(smartPack, ConsumeSource::ContextualOutOfResourcesPurchase);
	purchaseComplete.Trigger();
}

// Closes first and reports afterwards, so listeners run after Close has been called, unlike in
// ExecutePurchase.
void SmartOORPopupViewController::Decline() {
	Close();
	purchaseIncomplete.Trigger();
}

} // namespace critters
