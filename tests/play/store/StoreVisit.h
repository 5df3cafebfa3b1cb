/*
 * Settles what the player owns before a store visit and helps to get about in the store. The
 * wallet helpers write amounts into a SaveBuilder, while the others act on a TestPlayer, to switch
 * the store's version, read a product or tap an entry.
 */
#pragma once

#include "game/config/RemoteConfig.h"
#include "game/data/FeatureFlags.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreProductInstanceV2.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/wallet/ItemType.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"

// Steps that the store's tests and its tour share.
namespace StoreVisit {

inline void FillWallet(SaveBuilder& save) {
	save.SetAmount(ItemType::SoftCurrency, 5'000'000);
	save.SetAmount(ItemType::HardCurrency, 2000);
}

inline void EmptyWallet(SaveBuilder& save) {
	save.SetAmount(ItemType::SoftCurrency, 0);
	save.SetAmount(ItemType::HardCurrency, 0);
}

inline void UseListStore(TestPlayer& player) { player.Get<RemoteConfig>().featureFlags().storeV2Enabled = false; }

inline IStoreReader::Product ProductOf(TestPlayer& player, const std::string& id) {
	return player.Get<IStoreReader>().GetProductInstance(id);
}

// Scrolls the list down until the target is in reach.
inline void ScrollAndTap(TestPlayer& player, const std::string& list, const std::string& target) {
	player.Wait(1.5);
	// Stops by reach and not by distance, so the tap below comes only once CanTap holds for the
	// target.
	player.ScrollUntil(list, [&] { return player.CanTap(target); });
	player.Tap(target);
}

} // namespace StoreVisit
