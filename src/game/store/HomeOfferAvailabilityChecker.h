#pragma once

#include "game/campaign/AreaIndex.h"
#include "velmora/base/time/DateTime.h"

namespace critters {

class IPlayerCacheReader;
class IRemoteConfig;
class IStoreReader;
class IUIStateReader;

// Decides whether the campaign screen can show the store's best offer.
namespace HomeOfferAvailabilityChecker {

// The boss level of the first area. New players see no offers before it.
inline constexpr AreaIndex FirstStage{0, 0, AreaIndex::LastLevel};

bool IsOfferAvailableInHome(const IRemoteConfig& remoteConfig, const IStoreReader& store, const IUIStateReader& uiState,
	const IPlayerCacheReader& player, DateTime now);

} // namespace HomeOfferAvailabilityChecker

} // namespace critters
