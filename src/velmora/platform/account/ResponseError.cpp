/*
 * Turns a failed request or an unreadable body into a PlatformAccountError, and checks an
 * account's id before use.
 */
#include "velmora/platform/account/ResponseError.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/identity/PlatformPlayer.h"

namespace velmora {

std::optional<PlatformAccountError> RequestErrorOf(const RawNetworkResponse& response) {
	if (!response.error) return std::nullopt;
	const std::int32_t status = StatusOfService(response);
	return PlatformAccountError{
		status, Format("{0} ({1})", response.error->message, status), response.retryAfterInSeconds};
}

std::optional<PlatformAccountError> ErrorOf(
	const RawNetworkResponse& response, const std::exception_ptr& deserializationException) {
	// A request error wins over a parse error, since it is the cause when both occur.
	if (response.error || !deserializationException) return RequestErrorOf(response);
	// The code is the response's own status, so this error can carry a 200.
	return PlatformAccountError{response.statusCode,
		"Failed to deserialize the server response. Error=" + Describe(deserializationException).message};
}

bool IsUsable(const std::optional<PlayerAccount>& account) { return account && IsUsableAccountId(account->id()); }

} // namespace velmora
