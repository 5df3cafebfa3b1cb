#include "velmora/platform/journeys/PlayerJourneyApi.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/ITrackingTransparency.h"
#include "velmora/platform/journeys/AnalyticsEvents.h"

#include <algorithm>

namespace velmora::PlayerJourney {

namespace {

constexpr std::string_view ReservedPrefix = "platform_";
// A null element in these lists would be parsed as an empty record, so the response is refused. In lower case, since
// keys are case-insensitive.
constexpr std::string_view ListsWithoutNulls[] = {"actions", "instancestates", "individualcounters", "globalcounters",
	"popups", "journeyconfigs", "steps", "conditions"};

void RejectNullRecords(const JsonValue& record) {
	if (!record.IsObject()) return;
	for (const auto& [name, value] : record.members()) {
		if (!value.IsArray()) continue;
		const std::string list = ToLower(name);
		const bool mayHoldNull = std::ranges::count(ListsWithoutNulls, list) == 0;
		for (const JsonValue& element : value.items()) {
			if (element.IsNull() && !mayHoldNull) throw JsonException("the list " + name + " holds null");
			RejectNullRecords(element);
		}
	}
}

template<class T>
T Decode(const std::string& body) {
	const JsonValue json = JsonValue::Parse(body);
	if (json.IsNull()) throw JsonException("the response has no record");
	RejectNullRecords(json);
	return FromJson<T>(json);
}

} // namespace

PlayerJourneyApi::PlayerJourneyApi(const std::string& apiToken, std::shared_ptr<IPlatformNetworkingInternal> networking,
	const IVelmoraPlatform& platform, IPlatformLogger& logger)
	: networking(std::move(networking)),
	  identification(platform.identification),
	  deviceInfo(platform.deviceInfo),
	  trackingTransparency(platform.trackingTransparency),
	  analytics(platform.analytics),
	  logger(logger.Extend()->WithPrefix("[PlayerJourneyAPI]")),
	  baseUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::playerJourneyHost) + "/api/v1"),
	  tenantId(identification->tenantId()),
	  playerId(identification->player()->accountId()),
	  // Unlike in standard Basic authentication, the token is not Base64-encoded.
	  headers{{"Authorization", "Basic " + apiToken}, {"Source", "SDK"}, {"Version", identification->platformVersion()},
		  {"Platform", NameOf(deviceInfo->system().platform)}} {}

void PlayerJourneyApi::GetJourneyConfigs(
	const std::vector<std::string>& journeyIds, Callback<JourneyConfigs> success, Failure failure) {
	logger->LogInfo("Getting journey configs");
	HttpFields query;
	for (const std::string& id : journeyIds) query.Add("journey_ids", PercentEncoded(id));
	Send(
		{HTTPMethod::Get, "/journeys/configs", {}, {}, query, {}},
		[success](const std::string& body) { Answer(success, Decode<JourneyConfigs>(body)); }, std::move(failure));
}

void PlayerJourneyApi::GetPlayerJourneys(bool eligibility, Callback<PlayerJourneys> success, Failure failure) {
	logger->LogInfo("Getting player journeys");
	const HttpFields query{{"tenant_id", PercentEncoded(tenantId)}, {"eligibility", TextOf(eligibility)}};
	Send(
		{HTTPMethod::Get, "/player/" + PathSegment(playerId) + "/journeys", {}, {}, query, {}},
		[success](const std::string& body) { Answer(success, Decode<PlayerJourneys>(body)); }, std::move(failure));
}

void PlayerJourneyApi::UpdatePlayerData(const PlayerData& playerData, Callback<> success, Failure failure) {
	logger->LogInfo("Updating player data");
	JsonValue body;
	body["tenant_id"] = tenantId;
	AddPlatformData(body["data"] = AcceptedEntries(playerData));
	Send(
		{.method = HTTPMethod::Patch,
			.url = "/player/" + PathSegment(playerId) + "/data",
			.body = body,
			.repetition = Repetition::IsHarmless},
		[success](const std::string&) { Answer(success); }, std::move(failure));
}

JsonValue PlayerJourneyApi::AcceptedEntries(const PlayerData& playerData) const {
	JsonValue data = JsonValue::Object();
	for (const auto& [key, value] : playerData) {
		const LogFields fields{{"skipped_entry", key}, {"skipped_value", value}};
		if (key.empty())
			logger->LogWarning("[UpdatePlayerData] Invalid player data, skipping entry", fields);
		else if (key.starts_with(ReservedPrefix))
			logger->LogWarning("[UpdatePlayerData] Reserved entry, skipping entry", fields);
		else
			data[key] = value;
	}
	return data;
}

void PlayerJourneyApi::AddPlatformData(JsonValue& data) const {
	const SystemInfo system = deviceInfo->system();
	data["platform_project_id"] = identification->projectId();
	data["platform_environment"] = ToLower(NameOf(identification->environment()));
	data["platform_device_platform"] = ToLower(NameOf(system.platform));
	if (system.platform == PlatformType::iOS) {
		data["platform_idfa"] = trackingTransparency->advertisementId();
		data["platform_idfv"] = system.iOS ? JsonValue(system.iOS->vendorIdentifier) : JsonValue();
	} else if (system.platform == PlatformType::Android) {
		data["platform_gaid"] = trackingTransparency->advertisementId();
		data["platform_aid"] = system.android ? JsonValue(system.android->androidId) : JsonValue();
	}
}

void PlayerJourneyApi::ConfirmActionById(const std::string& actionId, Callback<> success, Failure failure) {
	if (actionId.empty()) return Refuse("Action id is null or empty", failure);
	if (IsDotSegment(actionId)) return Refuse("The action id is no path segment", failure);

	logger->LogInfo("Request Confirm action: " + actionId);
	const PlayerData body{{"action_id", actionId}, {"tenant_id", tenantId}, {"player_id", playerId}};
	const auto read = [this, actionId, success](const std::string&) {
		analytics->SendEvent(AnalyticsEvents::SendActionConfirmedRequest, {{"action-id", actionId}});
		Answer(success);
	};
	Send({.method = HTTPMethod::Patch,
			 .url = "/journey-instances/progress/" + PathSegment(actionId),
			 .body = body,
			 .repetition = Repetition::IsHarmless},
		read, std::move(failure));
}

void PlayerJourneyApi::Evaluate(const std::string& eventName, const AnalyticsParameters& parameters,
	Callback<PlayerJourneys> success, Failure failure) {
	if (IsDotSegment(eventName)) return Refuse("The event name is no path segment", failure);

	logger->LogInfo("Request Evaluate");
	JsonValue body;
	body["tenant_id"] = tenantId;
	body["player_id"] = playerId;
	body["event_parameters"] = ToJsonValue(parameters);
	const auto read = [this, success](const std::string& response) {
		analytics->SendEvent(AnalyticsEvents::SendEvaluateRequest);
		Answer(success, Decode<PlayerJourneys>(response));
	};
	Send({HTTPMethod::Post, "/evaluate/" + PathSegment(eventName) + "/sync", {}, body, {}, {}}, read,
		std::move(failure));
}

void PlayerJourneyApi::Refuse(const std::string& reason, const Failure& failure) {
	logger->LogWarning(reason);
	Answer(failure, ApiError{{BadRequest, reason}});
}

void PlayerJourneyApi::Send(NetworkRequest request, Callback<std::string> read, Failure failure) {
	const std::string url = request.url = baseUrl + request.url;
	request.headers = headers;
	networking->SendRequest<JsonValue>(
		std::move(request), WhileAlive(this, [this, url, read, failure](const RawNetworkResponse& response) {
			if (!isDisposed) HandleResponse(url, response, read, failure);
		}));
}

void PlayerJourneyApi::HandleResponse(const std::string& url, const RawNetworkResponse& response,
	const Callback<std::string>& read, const Failure& failure) {
	const std::int32_t status = response.statusCode;
	if (!IsSuccess(response)) {
		const std::string message = Format("Failed to get '{0}'; status code: {1}{2}", url, status, response.doubt());
		logger->LogWarning(message);
		return Answer(failure, ApiError{{status, message}});
	}
	try {
		if (IsWebPage(response)) throw JsonException(WebPageReceived);
		read(response.rawData);
	} catch (const std::exception&) {
		const ExceptionText cause = Describe(std::current_exception());
		const std::string message = "Exception occurred when parsing and processing response data: " + cause.message +
			"\n" + cause.stack;
		Answer(failure, ApiError{{status, message}, std::current_exception()});
	}
}

} // namespace velmora::PlayerJourney
