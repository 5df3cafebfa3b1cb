/*
 * Picks the store's best offer once, when the view is loaded, and then enables or disables the
 * button as its availability changes. Stage progress and the state of the shop tab trigger a full
 * check, while a purchase only tests whether the offer is still in the store.
 */
#include "game/campaign/screens/buttons/HomeOfferButtonViewController.h"

#include "game/data/IRemoteConfig.h"
#include "game/features/IUIStateReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/MenuTabType.h"
#include "game/store/HomeOfferAvailabilityChecker.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreProductInstanceV2.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/base/text/Text.h"

namespace critters {

HomeOfferButtonViewController::HomeOfferButtonViewController(ViewControllerContext& context)
	: BaseGameplayButtonViewController(context) {}

void HomeOfferButtonViewController::BindState() {
	// Without an offer nothing is bound, so no later event here enables the button again.
	if (IsBlank(storeCache.bestOfferId())) return Disable();
	currentOfferProductInstance = storeCache.GetProductInstance(storeCache.bestOfferId());
	constexpr auto check = &HomeOfferButtonViewController::CheckButtonAvailability;
	disposables.Add({storeCache.onPurchase().Bind(this, &HomeOfferButtonViewController::OnPurchase),
		playerCache.highestAchievedStageBinder().Bind(this, check),
		uiStateCache.GetAvailabilityBinder(MenuTabType::Shop).Bind(this, check)});
	CheckButtonAvailability();
}

void HomeOfferButtonViewController::Enable() {
	BaseGameplayButtonViewController::Enable();
	// The view is checked because Enable is public and may run without one. The notification has
	// to be switched on here, as the view starts without it.
	if (view) view->SwitchNotifyState(true);
}

void HomeOfferButtonViewController::CheckButtonAvailability() {
	if (HomeOfferAvailabilityChecker::IsOfferAvailableInHome(
			remoteConfig, storeCache, uiStateCache, playerCache, AppDateTime::UtcNow()))
		Enable();
	else
		Disable();
}

void HomeOfferButtonViewController::OnPurchase(const std::shared_ptr<StoreProductInstanceV2>& product) {
	// Compares the pointers, so only a purchase of this same instance counts. An offer that can be
	// bought again stays.
	if (product == currentOfferProductInstance && !product->AvailableInStore(AppDateTime::UtcNow())) Disable();
}

void HomeOfferButtonViewController::OnButtonPressed() { popupFactory.CreateOfferPopup(currentOfferProductInstance); }

} // namespace critters
