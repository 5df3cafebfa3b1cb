/*
 * Declares the object that decides which menu tabs carry a badge, while the view only draws them.
 * The constructor merely stores references, so nothing is shown until Bind() is called. Dispose()
 * ends the subscriptions and the pending store wait together.
 */
#pragma once

#include "game/shell/menu/MenuTabView.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/tasks/Cancellation.h"

namespace critters {

class IBrokerReader;
class IDexReader;
class IEquipmentsReader;
class IPlayerCacheReader;
class IRemoteConfig;
class IStoreReader;
class IUIStateReader;
class IWalletReader;
class StoreService;
struct DungeonsRepository;

// Shows a notification badge on each menu tab that has something new: a dex reward, a free store product, new
// equipment, or a key for a dungeon.
class MenuTabBadges final : public Owned, public IDisposable {
public:
	MenuTabBadges(Ref<MenuTabView> view, IRemoteConfig& remoteConfig, IUIStateReader& uiState, IDexReader& dexCache,
		IStoreReader& storeCache, StoreService& storeService, IEquipmentsReader& equipmentsCache,
		IPlayerCacheReader& playerCache, IWalletReader& walletCache, IBrokerReader& broker,
		const DungeonsRepository& dungeonsRepository);

	// Adds a fresh set of subscriptions on every call, so call it once per object.
	void Bind();
	void Dispose() override;

private:
	void Switch(MenuTabType tab, bool hasBadge);
	void CheckStore();
	Task<> CallToStoreAt(DateTime time, CancellationToken cancellation);
	void CheckDungeons();

	const Ref<MenuTabView> view;
	IRemoteConfig& remoteConfig;
	IUIStateReader& uiState;
	IDexReader& dexCache;
	IStoreReader& storeCache;
	StoreService& storeService;
	IEquipmentsReader& equipmentsCache;
	IPlayerCacheReader& playerCache;
	IWalletReader& walletCache;
	IBrokerReader& broker;
	const DungeonsRepository& dungeonsRepository;
	// Outlives the locking of a tab, during which the view drops its badge.
	OrderedSet<MenuTabType> tabsWithBadge;
	Disposables bindings;
	// Cancels the wait of CallToStoreAt(); CheckStore() renews it on each run.
	CancellationSource storeWait;
};

} // namespace critters
