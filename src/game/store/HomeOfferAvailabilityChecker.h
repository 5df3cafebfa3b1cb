#pragma once

#include "base/time/DateTime.h"
#include "game/campaign/AreaIndex.h"

class IPlayerCacheReader;
class IRemoteConfig;
class IStoreReader;
class IUIStateReader;

// Decides whether the campaign screen may propose the store's best offer.
namespace HomeOfferAvailabilityChecker {

// The boss level of the first area. Until then the player is left to learn the game.
inline constexpr AreaIndex FirstStage{0, 0, AreaIndex::LastLevel};

bool IsOfferAvailableInHome(const IRemoteConfig& remoteConfig, const IStoreReader& store, const IUIStateReader& uiState,
	const IPlayerCacheReader& player, DateTime now);

} // namespace HomeOfferAvailabilityChecker
