#include "velmora/platform/journeys/PlayerJourneyManager.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/device/Folders.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/device/IPlatformApplicationEvents.h"
#include "velmora/platform/device/ITrackingTransparency.h"
#include "velmora/platform/journeys/AnalyticsEvents.h"
#include "velmora/platform/journeys/IPlayerJourneyMetagameAdapter.h"
#include "velmora/platform/journeys/actions/ActionExecutorManager.h"
#include "velmora/platform/journeys/actions/CrossPromoActionExecutor.h"
#include "velmora/platform/journeys/actions/PopupActionExecutor.h"
#include "velmora/platform/journeys/triggers/AnalyticsEventsProcessor.h"
#include "velmora/platform/liveops/LiveOpsOptions.h"

namespace velmora::PlayerJourney {

namespace {

constexpr char NotInitialized[] = "SDK not initialized";
constexpr int MaxRepetitions = 10; // of a fetch whose response is outdated

// Servers write "ActionId" or, like all else on the platform's own connection, "action_id". Records match in any case.
JsonValue WithoutUnderscores(JsonValue json) {
	if (json.IsArray())
		for (JsonValue& item : json.Items()) item = WithoutUnderscores(std::move(item));
	if (!json.IsObject()) return json;
	for (JsonMember& member : json.Members()) {
		std::erase(member.name, '_');
		member.value = WithoutUnderscores(std::move(member.value));
	}
	return json;
}

} // namespace

PlayerJourneyManager::PlayerJourneyManager(const PlayerJourneyOptions& options, const PlatformBuild& build)
	: logger(build.ChildLogger()->WithPrefix(PlatformServices::LogPrefix(PlatformService::PlayerJourney))),
	  analytics(build.platform->analytics),
	  adapter(options.playerJourneyMetagameAdapter) {
	if (!adapter) {
		const std::string reason = "Metagame Client is null";
		logger->LogError("Initialization Failed: " + reason);
		analytics->SendEvent(AnalyticsEvents::SdkInitializationError, {{"error_message", reason}});
		return;
	}
	BuildParts(options, build);
	initialized = true;
	Listen(build);
	logger->LogInfo("SDK Initialized successfully");
	analytics->SendEvent(AnalyticsEvents::SdkInitialized);
}

void PlayerJourneyManager::BuildParts(const PlayerJourneyOptions& options, const PlatformBuild& build) {
	api = Make<PlayerJourneyApi>(build.options.liveOps->apiToken, build.networking(), *build.platform, *logger);
	stateManager = Make<StateManager>(*logger, analytics);
	executedActions = Make<ExecutedActions>(
		std::make_shared<FileSystem>(), Folders::Current().persistent, api, analytics, *logger, options);
	const auto popupExecutor = Make<PopupActionExecutor>(
		std::dynamic_pointer_cast<IPopupsInternal>(build.platform->popups), *logger, analytics, executedActions,
		std::max(options.popupRetryTimeoutInSeconds, 0));
	actionExecutorManager = Make<ActionExecutorManager>(*logger, analytics,
		ActionExecutorManager::Executors{{ActionsType::Popup, popupExecutor},
			{ActionsType::CrossPromoReward,
				std::make_shared<CrossPromoActionExecutor>(*logger, analytics, executedActions)}});
	actionExecutorManager->onActionTriggered().Bind(
		this, [this](const PlayerJourneyAction& action) { actionTriggered.Set(action); });

	// Must be the first observer, so that events sent by a state's actions already meet its triggers.
	const auto processor = Make<AnalyticsEventsProcessor>(*logger, analytics, api, stateManager);
	processor->Initialize();
	stateManager->onSync().Bind(this, &PlayerJourneyManager::SyncComplete);
	parts.Add({processor, actionExecutorManager, executedActions, stateManager, api});
}

void PlayerJourneyManager::Listen(const PlatformBuild& build) {
	subscriptions.Add({adapter->onDisconnected().Bind(this, &PlayerJourneyManager::RemoveRoutes),
		adapter->onConnected().Bind(this, &PlayerJourneyManager::OnMetagameConnected)});
	if (adapter->isConnected()) OnMetagameConnected();

	const VelmoraPlatform& platform = *build.platform;
	subscriptions.Add({platform.applicationEvents->applicationEnteredForeground().Bind(
						   this, &PlayerJourneyManager::RefreshPlayerJourneys),
		platform.trackingTransparency->onStatusResolved().Bind(this, &PlayerJourneyManager::SendInitialPlayerData)});
}

void PlayerJourneyManager::Dispose() {
	if (!std::exchange(initialized, false)) return;
	subscriptions.Dispose();
	parts.Dispose();
	syncComplete.Dispose();
	actionTriggered.Dispose();
	RemoveRoutes();
	analytics->SendEvent(AnalyticsEvents::DisposeSdk);
}

void PlayerJourneyManager::GetJourneyConfigs(
	const std::vector<std::string>& journeyIds, Callback<JourneyConfigs> success, Callback<PlatformError> failure) {
	if (!initialized) return Answer(failure, {BadRequest, NotInitialized});
	if (journeyIds.empty()) return Answer(failure, {BadRequest, "Invalid parameters"});
	api->GetJourneyConfigs(journeyIds, std::move(success), WhileAlive(this, [this, failure](const ApiError& error) {
		Answer(failure, error);
		ReportFailure("Failed to get journey configs", AnalyticsEvents::JourneyConfigsFailed, error);
	}));
}

void PlayerJourneyManager::GetPlayerJourneys(Callback<PlayerJourneys> success, Callback<PlatformError> failure) {
	FetchState(std::move(success), std::move(failure), MaxRepetitions);
}

void PlayerJourneyManager::FetchState(
	Callback<PlayerJourneys> success, Callback<PlatformError> failure, int repetitionsLeft) {
	if (!initialized) return Answer(failure, {BadRequest, NotInitialized});
	const auto apply = [this, success, failure, repetitionsLeft, known = newStates](const PlayerJourneys& state) {
		// A push or an evaluation may have named later events, and this state would forget them. Limited, since a game
		// may send events all the time.
		if (known != newStates && repetitionsLeft > 0) return FetchState(success, failure, repetitionsLeft - 1);
		logger->LogInfo("Player Journey state updated manually");
		--newStates; // else requests at the same time would repeat each other
		stateManager->Sync(state);
		Answer(success, state);
	};
	const auto fail = [this, failure](const ApiError& error) {
		ReportFailure("Failed to sync state journeys", AnalyticsEvents::SyncStateFailed, error);
		Answer(failure, error);
	};
	api->GetPlayerJourneys(/*eligibility=*/false, WhileAlive(this, apply), WhileAlive(this, fail));
}

void PlayerJourneyManager::UpdatePlayerData(
	const PlayerData& playerData, Callback<> success, Callback<PlatformError> failure) {
	if (!initialized) return Answer(failure, {BadRequest, NotInitialized});
	api->UpdatePlayerData(playerData, std::move(success), [failure](const ApiError& error) { Answer(failure, error); });
}

void PlayerJourneyManager::ConfirmActionById(
	const std::string& actionId, Callback<> success, Callback<std::string> failure) {
	if (!initialized) return Answer(failure, NotInitialized);
	executedActions->Add(actionId); // before the request, since the game may end during it
	api->ConfirmActionById(
		actionId, std::move(success), [failure](const ApiError& error) { Answer(failure, error.errorMessage); });
}

void PlayerJourneyManager::ReportFailure(const char* warning, const char* eventName, const ApiError& error) const {
	logger->LogWarning(warning, {{"status_code", error.errorCode}, {"error", error.errorMessage}});
	analytics->SendEvent(eventName, error.ToParameters());
}

void PlayerJourneyManager::SyncComplete(const PlayerJourneys& state) {
	++newStates;
	if (state.hasActions()) actionExecutorManager->Execute(*state.actions);
	syncComplete.Set(state);
}

void PlayerJourneyManager::RefreshPlayerJourneys() {
	logger->LogInfo("Refreshing Player Journeys");
	GetPlayerJourneys([logger = logger](const PlayerJourneys&) { logger->LogInfo("Player Journey state updated"); },
		[logger = logger](const PlatformError& error) {
			logger->LogError(
				"Failed to get player journeys. Error={0} ({1})", {}, {error.errorMessage, error.errorCode});
		});
}

// Sends only the platform's own entries. They include the advertising id, which is known as soon as the tracking status
// is.
void PlayerJourneyManager::SendInitialPlayerData() {
	const auto refresh = [this] {
		logger->LogInfo("Initial player data updated");
		RefreshPlayerJourneys();
	};
	UpdatePlayerData({}, WhileAlive(this, refresh), [logger = logger](const PlatformError& error) {
		logger->LogError(
			"Initial player data update failed", {{"error_code", error.errorCode}, {"error", error.errorMessage}});
	});
}

void PlayerJourneyManager::OnMetagameConnected() {
	RegisterRoutes();
	RefreshPlayerJourneys();
}

void PlayerJourneyManager::RegisterRoutes() {
	logger->LogInfo("Registering metagame route");
	// After a reconnect, the old subscription may still exist, and a second one would duplicate every push.
	adapter->ClearRouteSubscriptions(PushRoute);
	adapter->Subscribe(PushRoute, WhileAlive(this, [this](const JsonValue& message) { OnPush(message); }));
	analytics->SendEvent(AnalyticsEvents::RegisteringRoutes);
}

void PlayerJourneyManager::RemoveRoutes() {
	logger->LogInfo("Unregistering metagame route");
	adapter->ClearRouteSubscriptions(PushRoute);
	analytics->SendEvent(AnalyticsEvents::UnregisteringRoutes);
}

void PlayerJourneyManager::OnPush(const JsonValue& message) {
	PlayerJourneys state;
	try {
		Populate(state, WithoutUnderscores(message));
	} catch (const JsonException& failure) {
		return logger->LogError("Ignoring an unreadable metagame push: " + failure.message());
	}
	logger->LogInfo("Player Journey state updated by metagame push");
	stateManager->Sync(state);
}

} // namespace velmora::PlayerJourney
