/*
 * Takes a purchase from the tap on a product to the answer whether it was granted. Buy checks
 * availability, roster room and wallet in that order, stops at the first failure, and then runs
 * Purchase behind the load overlay. Purchase learns the result from the purchase event of the
 * store cache, not from the service call. BuyRotation goes straight to the service and reports its
 * own failures.
 */
#include "game/store/screens/purchase/Checkout.h"

#include "game/logging/AppLogger.h"
#include "game/requests/IBrokerReader.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/screens/RosterSizeExpansionHandler.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/IToastFactory.h"
#include "game/shell/LoadOverlayViewController.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreService.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double DoubleTapSeconds = 0.5;

} // namespace

std::shared_ptr<IPopup> Checkout::Request(const Product& product, TimeSpan claimTimeout) {
	// An output of the factory call below, which decides whether the product is claimed without a
	// question.
	bool autoClaim = false;
	auto confirmation = popupFactory.CreatePurchaseConfirmation(product, autoClaim);
	if (autoClaim) Buy(product, claimTimeout).Forget();
	return confirmation;
}

// Takes the product by value, because the coroutine can outlive the caller's reference, as it does
// when Request forgets the task.
Task<bool> Checkout::Buy(Product product, TimeSpan timeout) {
	if (!product->AvailableInStore(AppDateTime::UtcNow())) {
		toastFactory.ShowToast("store_error_purchase_toast", ToastLayer::Popup);
		co_return false;
	}
	// The wallet is not checked when the roster is full, so the player gets one explanation at a
	// time.
	if (!CheckRosterRoom(*product) || !CheckWallet(*product)) co_return false;

	// Removes the overlay on every way out: granted, not granted or an exception.
	const ScopeExit hideOverlay([operation = loadOverlay.AddOperation(timeout)] { operation->Dispose(); });
	try {
		co_return co_await Purchase(product);
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
		co_return false;
	}
}

Task<bool> Checkout::Purchase(Product product) {
	// Compares ids, since a rotation may replace the product while an advertisement plays.
	bool isGranted = false;
	// The result is or-ed, so a later event for another product cannot clear it: while product 7
	// is bought, events for 7 and then 9 leave it true.
	const Token binding = storeCache.onPurchase().Bind(
		[&](const Product& bought) { isGranted |= bought->productId() == product->productId(); });
	// The handler refers to locals of this coroutine, so it must be unbound before they go, also
	// when BuyProduct throws.
	const ScopeExit unbind([&binding] { binding->Dispose(); });
	co_await storeService.BuyProduct(product);
	co_return isGranted;
}

Task<> Checkout::BuyRotation(StoreSection section) {
	try {
		co_await storeService.BuyStoreSectionRotation(section);
		// Reached only after a success. A failure goes straight to the toast.
		co_await Delay(DoubleTapSeconds);
	} catch (const std::exception&) {
		ReportFailure(Format("refresh store section {0}", section));
	}
}

bool Checkout::CheckRosterRoom(const StoreProductInstanceV2& product) {
	const auto critters = std::ranges::count(product.content()->list(), RewardType::Character, &Reward::rewardType);
	// A product without critters passes even when the roster is full, and the handler is not
	// asked. If the handler returns true, the purchase stops.
	return critters == 0 ||
		!rosterSizeExpansionHandler.HandleRosterExpansionIfNeeded(popupFactory, static_cast<std::int32_t>(critters));
}

bool Checkout::CanAfford(const StoreProductInstanceV2& product) const {
	const ProductPriceType priceType = product.priceType();
	// Only these two price types have an amount to compare with the wallet. Any other type counts
	// as affordable here.
	const bool hasPrice = priceType == ProductPriceType::SoftCurrency || priceType == ProductPriceType::HardCurrency;
	return !hasPrice || product.CostsNothing(AppDateTime::UtcNow()) ||
		broker.Has(ToCurrencyType(priceType), product.value());
}

bool Checkout::CheckWallet(const StoreProductInstanceV2& product) {
	if (CanAfford(product)) return true;
	// CanAfford fails only for the two currencies, so the other branch is always hard currency.
	if (product.priceType() == ProductPriceType::SoftCurrency)
		popupFactory.CreateSmartOORPopup(ItemType::SoftCurrency, product.value());
	else
		popupFactory.CreateSmartGemsPurchase(product.value());
	return false;
}

void Checkout::ReportFailure(const std::string& what) {
	// Outside a catch block, std::current_exception is null and there would be no cause to
	// describe.
	const ExceptionText cause = Describe(std::current_exception());
	AppLogger::Exception(Exception(Format("Failed to {0}, {1}, {2}", what, cause.message, cause.stack)));
	toastFactory.ShowToast("store_error_purchase_toast", ToastLayer::Popup);
}

} // namespace critters
