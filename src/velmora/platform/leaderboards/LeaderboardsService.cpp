#include "velmora/platform/leaderboards/LeaderboardsService.h"

#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/leaderboards/JsonLeaderboard.h"

namespace velmora {

using namespace Leaderboards;

LeaderboardsService::LeaderboardsService(IPlatformAccountManagerInternal& accountManager,
	std::shared_ptr<IPlatformNetworkingInternal> networking, std::shared_ptr<IFilePersistency> persistency,
	IPlatformTelemetry& telemetry)
	: api(Make<StrovaApi>(std::move(networking), authenticated)),
	  cache(std::make_shared<StrovaCache>(std::move(persistency), telemetry)) {
	if (accountManager.authenticationStatus() == AuthenticationStatus::Authenticated)
		EnableCalls();
	else
		disposables.Add(accountManager.onAuthenticated().Bind(this, &LeaderboardsService::EnableCalls));
}

void LeaderboardsService::Dispose() {
	disposables.Dispose();
	authenticated.TryCancel();
}

Task<std::shared_ptr<ILeaderboard>> LeaderboardsService::Fetch(std::string leaderboardId) {
	co_return std::make_shared<Leaderboard<Leaderboards::Entity>>(
		Open(std::move(leaderboardId), "Object", [](const JsonEntity&) {}));
}

std::shared_ptr<ITypedLeaderboard<JsonValue>> LeaderboardsService::Open(
	std::string leaderboardId, std::string metadataType, MetadataCheck check) {
	return Make<JsonLeaderboard>(
		StrovaCache::Board{std::move(leaderboardId), std::move(metadataType)}, check, api, cache);
}

} // namespace velmora
