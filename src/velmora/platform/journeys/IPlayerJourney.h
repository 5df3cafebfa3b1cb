#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/PlatformError.h"
#include "velmora/platform/journeys/records/JourneyConfigs.h"
#include "velmora/platform/journeys/records/PlayerJourneys.h"

namespace velmora {

// Player journeys: campaigns that the server runs for each player. Their steps advance with analytics events and can
// show popups, without any code in the game. The game may observe them, read their state, and send player data for
// their conditions. Error codes are HTTP statuses, or 400 when a call was rejected without a request. Main thread only.
class IPlayerJourney : public IDisposable {
public:
	using PlayerData = OrderedMap<std::string, std::string>;

	// Raised for every new state, after its actions were started.
	virtual IEventBinder<PlayerJourney::PlayerJourneys>& onSyncComplete() = 0;
	// Raised for each action after it was executed.
	virtual IEventBinder<PlayerJourney::PlayerJourneyAction>& onActionTriggered() = 0;

	virtual void GetJourneyConfigs(const std::vector<std::string>& journeyIds,
		Callback<PlayerJourney::JourneyConfigs> success, Callback<PlatformError> failure) = 0;
	// Also makes the received state the current one, and executes its actions.
	virtual void GetPlayerJourneys(
		Callback<PlayerJourney::PlayerJourneys> success, Callback<PlatformError> failure) = 0;
	// Skips keys that start with "platform_", since they are reserved.
	virtual void UpdatePlayerData(
		const PlayerData& playerData, Callback<> success, Callback<PlatformError> failure) = 0;
};

// Additional functions for the platform's own services.
class IPlayerJourneyInternal : public IPlayerJourney {
public:
	virtual void ConfirmActionById(const std::string& actionId, Callback<> success, Callback<std::string> failure) = 0;
};

} // namespace velmora
