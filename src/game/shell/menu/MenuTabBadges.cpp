/*
 * Turns changes in the dex, store, equipment and wallet data into badges on four menu tabs. Bind()
 * subscribes to the sources; their handlers work out a yes or no and end in Switch(), which
 * remembers the answer and passes it to the view. The remembered set lets a badge come back when a
 * locked tab becomes available.
 */
#include "game/shell/menu/MenuTabBadges.h"

#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/dex/IDexReader.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/features/IUIStateReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/requests/IBrokerReader.h"
#include "game/rules/AppDateTime.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreService.h"
#include "game/wallet/IWalletReader.h"

namespace critters {

MenuTabBadges::MenuTabBadges(Ref<MenuTabView> view, IRemoteConfig& remoteConfig, IUIStateReader& uiState,
	IDexReader& dexCache, IStoreReader& storeCache, StoreService& storeService, IEquipmentsReader& equipmentsCache,
	IPlayerCacheReader& playerCache, IWalletReader& walletCache, IBrokerReader& broker,
	const DungeonsRepository& dungeonsRepository)
	: view(view),
	  remoteConfig(remoteConfig),
	  uiState(uiState),
	  dexCache(dexCache),
	  storeCache(storeCache),
	  storeService(storeService),
	  equipmentsCache(equipmentsCache),
	  playerCache(playerCache),
	  walletCache(walletCache),
	  broker(broker),
	  dungeonsRepository(dungeonsRepository) {}

void MenuTabBadges::Bind() {
	// A tab forgets its badge when it is locked.
	for (const MenuTabType tab : {MenuTabType::Dex, MenuTabType::Shop, MenuTabType::Roster, MenuTabType::Dungeon}) {
		bindings.Add(uiState.GetAvailabilityBinder(tab).Bind(this, [this, tab](bool isAvailable) {
			if (isAvailable) Switch(tab, tabsWithBadge.Contains(tab));
		}));
	}
	bindings.Add(dexCache.hasAnyRewardToCollect().BindAndInvoke(
		this, [this](bool hasReward) { Switch(MenuTabType::Dex, hasReward); }));
	bindings.Add(storeCache.onPurchase().BindAndInvoke(this, &MenuTabBadges::CheckStore));
	bindings.Add(equipmentsCache.totalNewItemsBinder().BindAndInvoke(
		this, [this](std::int32_t count) { Switch(MenuTabType::Roster, count > 0); }));
	// Without this flag the Dungeon tab gets no bindings for tickets or stages, so CheckDungeons()
	// never runs.
	if (!remoteConfig.featureFlags().improvedCollectionFtue) return;
	// The ticket bindings only react to later changes; the stage binding after them runs the first
	// check for all.
	for (const ItemType ticket : {ItemType::DungeonTicket1, ItemType::DungeonTicket2, ItemType::DungeonTicket3})
		bindings.Add(walletCache.walletBinders().At(ticket)->Bind(this, &MenuTabBadges::CheckDungeons));
	bindings.Add(playerCache.highestAchievedStageBinder().BindAndInvoke(this, &MenuTabBadges::CheckDungeons));
}

void MenuTabBadges::Dispose() {
	bindings.Dispose();
	// The wait for the next free product is not one of the bindings, so it has to be stopped
	// separately.
	storeWait.Cancel();
}

void MenuTabBadges::Switch(MenuTabType tab, bool hasBadge) {
	// The set is updated even when the view is gone; only the drawing depends on the view.
	hasBadge ? tabsWithBadge.Add(tab) : tabsWithBadge.Remove(tab);
	if (view) view->SwitchTabNotifications(tab, hasBadge);
}

void MenuTabBadges::CheckStore() {
	// Taken before the early return, so that a wait started by an earlier check is replaced even
	// if this one starts none.
	const CancellationToken wait = storeWait.Replace();
	const bool hasFreeProduct = storeService.HasFreeProductAvailable();
	Switch(MenuTabType::Shop, hasFreeProduct);
	if (hasFreeProduct) return;
	if (const auto next = storeService.GetNextAvailableFreeProduct()) CallToStoreAt(*next, wait).Forget();
}

Task<> MenuTabBadges::CallToStoreAt(DateTime time, CancellationToken cancellation) {
	co_await AppDateTime::Until(time, cancellation);
	Switch(MenuTabType::Shop, true);
}

void MenuTabBadges::CheckDungeons() {
	Switch(MenuTabType::Dungeon, std::ranges::any_of(dungeonsRepository.dungeonConfigs, [this](const auto& dungeon) {
		// One dungeon must meet all three conditions. A ticket for a dungeon that unlocks beyond
		// the highest achieved stage gives no badge.
		return dungeon->entryFeeType != ItemType::Undefined &&
			dungeon->unlockAreaIndex <= playerCache.highestAchievedStage() && broker.Get(dungeon->entryFeeType) > 0;
	}));
}

} // namespace critters
