#include "velmora/platform/audiences/AudiencesClient.h"

#include "velmora/platform/audiences/AudienceException.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"

namespace velmora {

namespace {

AudienceException FailureOf(const PlatformNetworkResponse<EvaluateResponse>& response) {
	const std::exception_ptr& parseError = response.deserializationException;
	switch (response.statusCode) {
	case 400: return AudienceException::BadRequest(parseError);
	case 401: return AudienceException::Unauthorized(parseError);
	case 404: return AudienceException::NotFound(parseError);
	case 200: // without a readable body
	case 500: return AudienceException::InternalServerError(parseError);
	default:
		return AudienceException::Unknown(
			"raw data: " + response.rawData + "; error message: " + (response.error ? response.error->message : ""),
			response.statusCode, parseError);
	}
}

// Only status 200 counts as success.
Result<EvaluateResponse> HandlePlatformNetworkResponse(const PlatformNetworkResponse<EvaluateResponse>& response) {
	if (response.statusCode == 200 && response.data) return *response.data;
	return std::make_exception_ptr(FailureOf(response));
}

} // namespace

AudiencesClient::AudiencesClient(std::string tenantId, std::string playerId, std::string url, std::string apiToken,
	std::shared_ptr<IPlatformNetworkingInternal> platformNetworking)
	: tenantId(std::move(tenantId)),
	  playerId(std::move(playerId)),
	  url(std::move(url)),
	  apiToken(std::move(apiToken)),
	  platformNetworking(std::move(platformNetworking)) {}

Task<Result<EvaluateResponse>> AudiencesClient::Evaluate(AudienceAttributes attributes) {
	JsonValue body;
	body["tenant_id"] = tenantId;
	body["player_id"] = playerId;
	body["attributes"] = ToJsonValue(attributes);
	const HttpFields headers{{"Authorization", "keypair " + apiToken}};
	co_return HandlePlatformNetworkResponse(
		co_await platformNetworking->SendRequestAsync<EvaluateResponse>({.method = HTTPMethod::Post,
			.url = url + "/api/v1/segments/evaluate",
			.body = std::move(body),
			.headers = headers,
			.repetition = Repetition::IsHarmless}));
}

} // namespace velmora
