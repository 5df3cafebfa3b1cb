/*
 * Declares the controller of the home offer button, which holds on to one store product and checks
 * its availability against the store, the player's progress and the interface state.
 */
#pragma once

#include "game/campaign/screens/buttons/BaseGameplayButtonView.h"
#include "game/campaign/screens/buttons/BaseGameplayButtonViewController.h"

namespace critters {

class IPlayerCacheReader;
class IStoreReader;
class IUIStateReader;
class StoreProductInstanceV2;

// Opens the best offer of the store while it is available. Always shows a notification.
class HomeOfferButtonViewController final : public BaseGameplayButtonViewController<HomeOfferButtonView> {
public:
	explicit HomeOfferButtonViewController(ViewControllerContext& context);

	void Enable() override;

private:
	void BindState() override;
	void OnButtonPressed() override;
	void CheckButtonAvailability();
	void OnPurchase(const std::shared_ptr<StoreProductInstanceV2>& product);

	IStoreReader& storeCache = Inject();
	IPlayerCacheReader& playerCache = Inject();
	IUIStateReader& uiStateCache = Inject();
	// Set in BindState before the first availability check. It stays null if the store has no best
	// offer.
	std::shared_ptr<StoreProductInstanceV2> currentOfferProductInstance;
};

} // namespace critters
