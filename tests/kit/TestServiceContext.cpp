/*
 * Builds the objects that a ServiceContext needs, with fakes for the analytics module and the
 * identification. Parts creates them in the order of declaration, so that later members can refer
 * to earlier ones. The constructor then fills the scope and sets up the analytics before get()
 * hands out the context.
 */
#include "kit/TestServiceContext.h"

#include "game/analytics/Analytics.h"
#include "game/config/RemoteConfig.h"
#include "game/dungeons/DungeonCache.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/requests/BaseService.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/wallet/WalletCache.h"
#include "kit/CritterWorld.h"
#include "velmora/platform/PlatformFakes.h"

// A real service context and what it depends on, in construction order.
struct TestServiceContext::Parts {
	FakeAnalytics module;
	FakeIdentification identification;
	CharacterItemBalanceRepository balanceData;
	EquipmentBalanceManager balance{balanceData};
	TestRoster roster;
	std::shared_ptr<WalletCache> wallet = Make<WalletCache>();
	DungeonsRepository dungeons;
	Scope scope;
	RemoteConfig config{std::make_shared<DataRepositoryAsset>()};
	// The scope is still empty at this point. The constructor's body registers the IDungeonReader,
	// so nothing may resolve it earlier.
	Analytics analytics{module, balance, identification, roster, *wallet, config.characterRepository(),
		Lazy<IDungeonReader>(scope), dungeons};
	ServiceContext context{analytics, config};
};

TestServiceContext::TestServiceContext() : parts(std::make_unique<Parts>()) {
	parts->scope.Instance<IDungeonReader>(std::make_shared<DungeonCache>());
	parts->analytics.Setup(
		std::make_shared<RosterStorage>(), std::make_shared<PlayerStorage>(), std::make_shared<InventoryStorage>());
}

// Defined here because unique_ptr needs the complete type Parts to delete it.
TestServiceContext::~TestServiceContext() = default;

ServiceContext& TestServiceContext::get() { return parts->context; }

RemoteConfig& TestServiceContext::config() { return parts->config; }
