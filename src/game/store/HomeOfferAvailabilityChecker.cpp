/*
 * Combines the feature flag, the store, the shop tab and the player's progress into one answer;
 * all conditions must hold. It keeps no state, so the answer is valid only for the given time and
 * progress.
 */
#include "game/store/HomeOfferAvailabilityChecker.h"

#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/features/IUIStateReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/rules/MenuTabType.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreProductInstanceV2.h"
#include "velmora/base/text/Text.h"

namespace critters {

bool HomeOfferAvailabilityChecker::IsOfferAvailableInHome(const IRemoteConfig& remoteConfig, const IStoreReader& store,
	const IUIStateReader& uiState, const IPlayerCacheReader& player, DateTime now) {
	if (!remoteConfig.featureFlags().storeV2Enabled || IsBlank(store.bestOfferId())) return false;
	const std::shared_ptr<StoreProductInstanceV2> offer = store.GetProductInstance(store.bestOfferId());
	// The offer is tested first, because the store may not have the product of that id.
	return offer && offer->AvailableInStore(now) && uiState.GetAvailabilityBinder(MenuTabType::Shop).value() &&
		player.highestAchievedStage() >= FirstStage;
}

} // namespace critters
