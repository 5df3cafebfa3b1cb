#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/journeys/ApiError.h"
#include "velmora/platform/journeys/IPlayerJourney.h"
#include "velmora/platform/journeys/PlayerJourneyOptions.h"

namespace velmora {
class IPlatformLogger;
struct PlatformBuild;
} // namespace velmora

namespace velmora::PlayerJourney {

class ActionExecutorManager;
class ExecutedActions;
class PlayerJourneyApi;
class StateManager;

// Keeps the player's journey state up to date. It is fetched after each connect, when the app returns to the foreground
// and when the tracking status is known; the server can also push it. For each new state, the triggers are updated
// first, then the actions are executed. Without a push connection, and after Dispose, all operations fail.
class PlayerJourneyManager : public Owned, public IPlayerJourneyInternal {
public:
	static constexpr char PushRoute[] = "vivazazazivarerav.playerjourney.clientpush";

	// Requires live-ops options, analytics and popups.
	PlayerJourneyManager(const PlayerJourneyOptions& options, const PlatformBuild& build);
	void Dispose() override;

	IEventBinder<PlayerJourneys>& onSyncComplete() override { return syncComplete; }
	IEventBinder<PlayerJourneyAction>& onActionTriggered() override { return actionTriggered; }
	void GetJourneyConfigs(const std::vector<std::string>& journeyIds, Callback<JourneyConfigs> success,
		Callback<PlatformError> failure) override;
	void GetPlayerJourneys(Callback<PlayerJourneys> success, Callback<PlatformError> failure) override;
	void UpdatePlayerData(const PlayerData& playerData, Callback<> success, Callback<PlatformError> failure) override;
	void ConfirmActionById(const std::string& actionId, Callback<> success, Callback<std::string> failure) override;

private:
	void BuildParts(const PlayerJourneyOptions& options, const PlatformBuild& build);
	void Listen(const PlatformBuild& build);
	void FetchState(Callback<PlayerJourneys> success, Callback<PlatformError> failure, int repetitionsLeft);
	void SyncComplete(const PlayerJourneys& state);
	void RefreshPlayerJourneys();
	void SendInitialPlayerData();
	void OnMetagameConnected();
	void RegisterRoutes();
	void RemoveRoutes();
	void OnPush(const JsonValue& message);
	void ReportFailure(const char* warning, const char* eventName, const ApiError& error) const;

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IAnalytics> analytics;
	const std::shared_ptr<IPlayerJourneyMetagameAdapter> adapter;
	std::shared_ptr<PlayerJourneyApi> api;
	std::shared_ptr<StateManager> stateManager;
	std::shared_ptr<ExecutedActions> executedActions;
	std::shared_ptr<ActionExecutorManager> actionExecutorManager;
	BindableEvent<PlayerJourneys> syncComplete{true};
	BindableEvent<PlayerJourneyAction> actionTriggered{true};
	Disposables subscriptions;
	Disposables parts;
	int newStates = 0; // pushed or evaluated
	bool initialized = false;
};

} // namespace velmora::PlayerJourney
