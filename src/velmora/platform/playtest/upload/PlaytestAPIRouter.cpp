#include "velmora/platform/playtest/upload/PlaytestAPIRouter.h"

#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

namespace velmora::Playtests {

namespace {

using JsonResponse = PlatformNetworkResponse<JsonValue>;

std::string RecordingsPath(const ExperimentMetadata& metadata) {
	return "/experiments/" + PathSegment(metadata.experimentId) + "/recordings";
}

std::string RecordingPath(const ExperimentMetadata& metadata, const std::string& recordingId) {
	return RecordingsPath(metadata) + "/" + PathSegment(recordingId);
}

JsonValue BodyOf(const RawRecording& recording) {
	JsonValue body;
	body["recording"] = ToJsonValue(recording);
	return body;
}

ResponseErrorArgs FailureOf(const JsonResponse& response, const std::string& whenDataIsMissing = {}) {
	return {response.statusCode, response.error ? MessageOrUnknown(response.error->message) : whenDataIsMissing};
}

// Reads a member of the response, or the whole body if no name is given. Empty when the request failed or the value is
// missing or invalid.
template<class T>
std::optional<T> Read(const JsonResponse& response, std::string_view member = {}) {
	if (response.error || !response.data) return std::nullopt;
	const JsonValue* value = member.empty() ? &*response.data : response.data->Find(member);
	if (!value) return std::nullopt;
	try {
		return value->IsNull() ? T() : FromJson<T>(*value);
	} catch (const JsonException&) {
		return std::nullopt;
	}
}

Response<RawRecording> FirstRecording(const JsonResponse& response) {
	const auto recordings = Read<std::vector<RawRecording>>(response, "recordings");
	if (!recordings || recordings->empty()) return FailureOf(response, "No recording data found");
	return recordings->front();
}

} // namespace

PlaytestAPIRouter::PlaytestAPIRouter(
	std::shared_ptr<IPlatformLogger> logger, std::shared_ptr<IPlatformNetworkingInternal> networking)
	: logger(std::move(logger)),
	  networking(std::move(networking)),
	  baseUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::playtestHost)) {}

Completion<JsonResponse> PlaytestAPIRouter::Send(
	HTTPMethod method, const std::string& path, RequestBody body, HttpFields query) {
	const PlatformNetworkingOptions options{.jsonSerializationSettings = {.leaveOutNull = true}};
	return networking->SendRequestAsync<JsonValue>({.method = method,
		.url = baseUrl + path,
		.options = options,
		.body = std::move(body),
		.queryParams = std::move(query),
		.repetition = Repetition::IsHarmless}); // a recording brings its id
}

Task<Response<std::vector<RawActiveExperiment>>> PlaytestAPIRouter::GetConfig(DeviceInformation device) {
	// Despite its name, "ios_v" is the system version on all platforms.
	const std::pair<std::string, std::string> parameters[] = {{"adid", device.advertisingId},
		{"tenant_id", device.tenantId}, {"lib_v", device.sdkVersion}, {"ios_v", device.osVersion},
		{"game_v", device.appVersion}, {"region", device.regionCode}, {"locale", device.languageCode},
		{"device_model", device.deviceModel}, {"activation_date", device.activationDate},
		{"platform", device.platform}};
	HttpFields query;
	for (const auto& [name, value] : parameters) query.Add(name, PercentEncoded(value));
	const JsonResponse response = co_await Send(HTTPMethod::Get, "/config", {}, std::move(query));
	if (auto experiments = Read<std::vector<RawActiveExperiment>>(response, "experiments")) co_return *experiments;
	co_return FailureOf(response, "No experiments data found");
}

Task<Response<RawRecording>> PlaytestAPIRouter::GetRecording(MetadataPointer metadata) {
	co_return FirstRecording(co_await Send(HTTPMethod::Get, RecordingPath(*metadata, metadata->recordingId)));
}

Task<Response<RawRecording>> PlaytestAPIRouter::CreateRecording(MetadataPointer metadata, RawRecording recording) {
	if (!metadata) {
		const ResponseErrorArgs failure{0, "ExperimentMetadata cannot be null."};
		logger->LogError(failure.message);
		co_return failure;
	}
	co_return FirstRecording(co_await Send(HTTPMethod::Post, RecordingsPath(*metadata), BodyOf(recording)));
}

Task<Response<std::monostate>> PlaytestAPIRouter::UpdateRecording(MetadataPointer metadata, RawRecording recording) {
	const JsonResponse response = co_await Send(
		HTTPMethod::Put, RecordingPath(*metadata, recording.id), BodyOf(recording));
	if (response.error) co_return FailureOf(response);
	co_return std::monostate();
}

Task<Response<std::string>> PlaytestAPIRouter::GetUploadLink(MetadataPointer metadata, std::string fileName) {
	try {
		const std::string path = RecordingPath(*metadata, metadata->recordingId) + "/url/" + PathSegment(fileName);
		const JsonResponse response = co_await Send(HTTPMethod::Get, path);
		if (const auto link = Read<UploadResponse>(response)) co_return link->url;
		const ResponseErrorArgs failure = FailureOf(response, "No upload URL found");
		logger->LogError("Error: " + failure.message);
		co_return failure;
	} catch (const std::exception& failure) {
		logger->LogError(std::current_exception(), "Error getting upload link");
		co_return ResponseErrorArgs{0, failure.what()};
	}
}

} // namespace velmora::Playtests
