#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/leaderboards/ILeaderboardsService.h"

namespace velmora {

class IFilePersistency;
class IPlatformAccountManagerInternal;
class IPlatformNetworkingInternal;
class IPlatformTelemetry;

namespace Leaderboards {
class StrovaApi;
class StrovaCache;
} // namespace Leaderboards

// Owns what all leaderboards share: the REST client and the file cache. Requests are held back until the player has
// been authenticated for the first time.
class LeaderboardsService : public Owned, public ILeaderboardsService, public IDisposable {
public:
	LeaderboardsService(IPlatformAccountManagerInternal& accountManager,
		std::shared_ptr<IPlatformNetworkingInternal> networking, std::shared_ptr<IFilePersistency> persistency,
		IPlatformTelemetry& telemetry);
	// Cancels requests that are waiting for the authentication.
	void Dispose() override;

	using ILeaderboardsService::Fetch;
	Task<std::shared_ptr<Leaderboards::ILeaderboard>> Fetch(std::string leaderboardId) override;

private:
	std::shared_ptr<Leaderboards::ITypedLeaderboard<JsonValue>> Open(
		std::string leaderboardId, std::string metadataType, Leaderboards::MetadataCheck check) override;
	void EnableCalls() { authenticated.TrySet(); }

	const Completion<> authenticated;
	const std::shared_ptr<Leaderboards::StrovaApi> api;
	const std::shared_ptr<Leaderboards::StrovaCache> cache;
	Disposables disposables;
};

} // namespace velmora
