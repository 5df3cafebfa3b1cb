/*
 * Checks the arguments of auth requests, builds their URLs and interprets the responses, falling
 * back to a default text when a response carries no error message.
 */
#include "velmora/platform/chat/internal/ChatRequests.h"

#include "velmora/platform/chat/internal/ChatEndpoints.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/PercentEncoding.h"

namespace velmora {

std::exception_ptr CheckAuthRequest(const std::string& baseUrl, const std::string& playerId, const char* operation) {
	if (baseUrl.empty())
		return ChatFailure(
			ChatErrorType::InvalidConfiguration, "ChatAuthBaseUrl is not configured", {{"operation", operation}});
	// Percent-encoding leaves dots as they are, and URL normalization would resolve them:
	// "/player/../register" would become "/register" and name another route.
	if (IsDotSegment(playerId))
		return ChatFailure(
			ChatErrorType::InvalidInput, "Player ID is not valid", {{"operation", operation}, {"playerId", playerId}});
	return nullptr;
}

std::string PlayerRouteUrl(
	const std::string& baseUrl, const std::string& gameId, const std::string& playerId, const char* routeEnding) {
	return EnsureHttps(baseUrl) + "/api/v1/game/" + PathSegment(gameId) + "/player/" + PathSegment(playerId) +
		routeEnding;
}

// A web page counts as a failure even with status 200. A status of 0 alone does not, so Classify
// tests for it beforehand.
bool IsAuthFailure(const RawNetworkResponse& response) {
	return response.error || (response.statusCode >= 400 && response.statusCode <= 599) || IsWebPage(response);
}

std::string ErrorMessageOr(const RawNetworkResponse& response, std::string fallback) {
	return response.error && !response.error->message.empty() ? response.error->message : std::move(fallback);
}

std::string FailureReason(const RawNetworkResponse& response) {
	// A 503 without an error message gives "HTTP 503".
	return ErrorMessageOr(response, Format("HTTP {0}", response.statusCode));
}

} // namespace velmora
