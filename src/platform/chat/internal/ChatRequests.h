#pragma once

#include "engine/tasks/Completion.h"
#include "platform/chat/ChatException.h"
#include "platform/core/networking/IPlatformNetworking.h"

namespace Velmora {

// What the chat's HTTP requests have in common.

// Sends a request and waits for its response. The token ends only the wait: the request goes out in any case.
template<class T = JsonValue>
Task<PlatformNetworkResponse<T>> SendChatRequest(
	IPlatformNetworking& networking, NetworkRequest request, CancellationToken token) {
	const Completion<PlatformNetworkResponse<T>> completion;
	networking.SendRequest<T>(request.method, request.url, request.options, request.body, request.queryParams,
		request.headers, [completion](IPlatformNetworkResponse<T>& response) { completion.TrySet(response); });
	return completion.Wait(std::move(token));
}

// Why no request about this player can go to the auth service, or null when one can.
std::exception_ptr CheckAuthRequest(const std::string& baseUrl, const std::string& playerId, const char* operation);
// The auth service's route for one action on a player, such as "/register".
std::string PlayerRouteUrl(
	const std::string& baseUrl, const std::string& gameId, const std::string& playerId, const char* routeEnding);

// An error was reported, or the status is one of 400 to 599.
bool IsAuthFailure(const RawNetworkResponse& response);
// The error's message, or the fallback when there is none.
std::string ErrorMessageOr(const RawNetworkResponse& response, std::string fallback);
// The error's message, or "HTTP " and the status.
std::string FailureReason(const RawNetworkResponse& response);

} // namespace Velmora
