#pragma once

#include "velmora/platform/chat/ChatException.h"
#include "velmora/platform/core/networking/PlatformNetworkResponse.h"

namespace velmora {

// Helpers for the chat's HTTP requests.

// Checks the arguments of a request to the auth service. Returns the failure, or null when they are valid.
std::exception_ptr CheckAuthRequest(const std::string& baseUrl, const std::string& playerId, const char* operation);
// The URL of an action on a player, such as "/register".
std::string PlayerRouteUrl(
	const std::string& baseUrl, const std::string& gameId, const std::string& playerId, const char* routeEnding);

// Whether the request failed or returned a 4xx or 5xx status.
bool IsAuthFailure(const RawNetworkResponse& response);
// The error's message, or `fallback` when there is none.
std::string ErrorMessageOr(const RawNetworkResponse& response, std::string fallback);
// The error's message, or "HTTP" with the status.
std::string FailureReason(const RawNetworkResponse& response);

} // namespace velmora
