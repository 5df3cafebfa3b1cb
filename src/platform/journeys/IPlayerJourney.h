#pragma once

#include "base/events/BindableEvent.h"
#include "platform/core/Callback.h"
#include "platform/core/PlatformError.h"
#include "platform/journeys/records/JourneyConfigs.h"
#include "platform/journeys/records/PlayerJourneys.h"

namespace Velmora {

// Live-ops campaigns that the server runs for each player. Their steps advance on analytics events and may show popups,
// all without the game's help; the game may watch, read, and give the server data for its conditions. An error's code
// is the HTTP status, or 400 when the call was refused. Main thread only.
class IPlayerJourney : public IDisposable {
public:
	using PlayerData = OrderedMap<std::string, std::string>;

	// With every new state, after its actions were started.
	virtual IEventBinder<PlayerJourney::PlayerJourneys>& onSyncComplete() = 0;
	// For every action that reached its executor.
	virtual IEventBinder<PlayerJourney::PlayerJourneyAction>& onActionTriggered() = 0;

	virtual void GetJourneyConfigs(const std::vector<std::string>& journeyIds,
		Callback<PlayerJourney::JourneyConfigs> success, Callback<PlatformError> failure) = 0;
	// The state that it reads also becomes the current one, so its actions run.
	virtual void GetPlayerJourneys(
		Callback<PlayerJourney::PlayerJourneys> success, Callback<PlatformError> failure) = 0;
	// Keys that begin with "platform_" are reserved and skipped.
	virtual void UpdatePlayerData(
		const PlayerData& playerData, Callback<> success, Callback<PlatformError> failure) = 0;
};

// For the platform's other services.
class IPlayerJourneyInternal : public IPlayerJourney {
public:
	virtual void ConfirmActionById(const std::string& actionId, Callback<> success, Callback<std::string> failure) = 0;
};

} // namespace Velmora
