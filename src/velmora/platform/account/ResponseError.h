#pragma once

#include "velmora/platform/account/AccountErrors.h"
#include "velmora/platform/account/PlayerAccount.h"
#include "velmora/platform/core/networking/PlatformNetworkResponse.h"

namespace velmora {

// Converts responses of the authentication service into errors.

// The error code of a successful response that lacks required data.
constexpr std::int32_t IncompleteAnswer = 500;

// The error of a failed request, with the HTTP status in its message; empty on success.
std::optional<PlatformAccountError> RequestErrorOf(const RawNetworkResponse& response);

// Also reports a body that could not be parsed.
std::optional<PlatformAccountError> ErrorOf(
	const RawNetworkResponse& response, const std::exception_ptr& deserializationException);

// Also reports a missing body.
template<class T>
std::optional<PlatformAccountError> ErrorOf(const PlatformNetworkResponse<T>& response) {
	if (auto error = ErrorOf(response, response.deserializationException)) return error;
	if (response.data) return std::nullopt;
	return PlatformAccountError{IncompleteAnswer, "Failed to deserialize the server response. Error=No body"};
}

// Whether the account's id is safe to use. Ids become folder names, so an arbitrary text from the service must not be
// accepted.
bool IsUsable(const std::optional<PlayerAccount>& account);
template<class T>
bool HasAccount(const PlatformNetworkResponse<T>& response) {
	return response.data && IsUsable(response.data->account);
}

} // namespace velmora
