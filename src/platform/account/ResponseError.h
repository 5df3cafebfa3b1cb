#pragma once

#include "platform/account/AccountErrors.h"
#include "platform/account/PlayerAccount.h"
#include "platform/core/networking/PlatformNetworkResponse.h"

namespace Velmora {

// What the authentication service's answers mean to callers.

// The code for a success that lacks what it should tell.
constexpr std::int32_t IncompleteAnswer = 500;

// A failed request, with the status in its message; absent when it succeeded.
std::optional<PlatformAccountError> RequestErrorOf(const RawNetworkResponse& response);

// The same, or a body that could not be read.
std::optional<PlatformAccountError> ErrorOf(
	const RawNetworkResponse& response, const std::exception_ptr& deserializationException);

// The same, or no body.
template<class T>
std::optional<PlatformAccountError> ErrorOf(const PlatformNetworkResponse<T>& response) {
	if (auto error = ErrorOf(response, response.deserializationException)) return error;
	if (response.data) return std::nullopt;
	return PlatformAccountError{IncompleteAnswer, "Failed to deserialize the server response. Error=No body"};
}

// An account's id names a folder on the device, so the service cannot send just any text.
bool IsUsable(const std::optional<PlayerAccount>& account);
template<class T>
bool HasAccount(const PlatformNetworkResponse<T>& response) {
	return response.data && IsUsable(response.data->account);
}

} // namespace Velmora
