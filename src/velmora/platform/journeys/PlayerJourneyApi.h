#pragma once

#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/journeys/ApiError.h"
#include "velmora/platform/journeys/IPlayerJourney.h"

namespace velmora::PlayerJourney {

// The REST client of the journey service, for the player who is signed in when it is created. Each call runs exactly
// one of its callbacks; if rejected, before it returns. After Dispose, responses are ignored.
class PlayerJourneyApi : public Owned, public IDisposable {
public:
	using PlayerData = IPlayerJourney::PlayerData;
	using Failure = Callback<ApiError>;

	PlayerJourneyApi(const std::string& apiToken, std::shared_ptr<IPlatformNetworkingInternal> networking,
		const IVelmoraPlatform& platform, IPlatformLogger& logger);
	void Dispose() override { isDisposed = true; }

	void GetJourneyConfigs(
		const std::vector<std::string>& journeyIds, Callback<JourneyConfigs> success, Failure failure);
	void GetPlayerJourneys(bool eligibility, Callback<PlayerJourneys> success, Failure failure);
	// Also sends the platform's own entries.
	void UpdatePlayerData(const PlayerData& playerData, Callback<> success, Failure failure);
	void ConfirmActionById(const std::string& actionId, Callback<> success, Failure failure);
	void Evaluate(const std::string& eventName, const AnalyticsParameters& parameters, Callback<PlayerJourneys> success,
		Failure failure);

private:
	// `read` receives the body of a 2xx response. Exceptions that it throws are reported to `failure`.
	void Send(NetworkRequest request, Callback<std::string> read, Failure failure);
	void HandleResponse(const std::string& url, const RawNetworkResponse& response, const Callback<std::string>& read,
		const Failure& failure);
	void Refuse(const std::string& reason, const Failure& failure);
	JsonValue AcceptedEntries(const PlayerData& playerData) const;
	void AddPlatformData(JsonValue& data) const;

	const std::shared_ptr<IPlatformNetworkingInternal> networking;
	const std::shared_ptr<IPlatformIdentification> identification;
	const std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	const std::shared_ptr<ITrackingTransparency> trackingTransparency;
	const std::shared_ptr<IAnalytics> analytics;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::string baseUrl;
	const std::string tenantId;
	const std::string playerId;
	const HttpFields headers;
	bool isDisposed = false;
};

} // namespace velmora::PlayerJourney
