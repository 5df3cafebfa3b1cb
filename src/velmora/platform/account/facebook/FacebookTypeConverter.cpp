/*
 * Copies values field by field across the border between the platform and the SDK. Login tracking
 * and callbacks go towards the SDK, while tokens and login results come back. A converted callback
 * does its work later, when the SDK calls it with a result.
 */
#include "velmora/platform/account/facebook/FacebookTypeConverter.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace velmora::FacebookTypeConverter {

FacebookSdk::LoginTracking ToFacebookLoginTracking(FacebookLoginTracking tracking) {
	switch (tracking) {
	case FacebookLoginTracking::ENABLED: return FacebookSdk::LoginTracking::ENABLED;
	case FacebookLoginTracking::LIMITED: return FacebookSdk::LoginTracking::LIMITED;
	}
	// Reached only by a value outside the enumerators, such as one cast from an integer, or by an
	// enumerator added without a case above.
	throw ArgumentException(Format("Unsupported FacebookLoginTracking value: {0}", tracking));
}

FacebookSdk::LoginDelegate ToFacebookLoginDelegate(FacebookDelegateWrapper callback) {
	// Wrapping an empty callback would give a delegate that looks set but throws
	// std::bad_function_call when called.
	if (!callback) return {};
	return [callback = std::move(callback)](const FacebookSdk::LoginResult* result) {
		if (!result) return callback(nullptr);
		const FacebookLoginResult converted{ToAccessToken(result->accessToken),
			ToAuthenticationToken(result->authenticationToken), result->rawResult, result->cancelled, result->error,
			result->errorDictionary, result->resultDictionary};
		// The record lives on this stack frame, so the callback must copy what it wants to keep.
		callback(&converted);
	};
}

std::optional<FacebookAccessToken> ToAccessToken(const std::optional<FacebookSdk::AccessToken>& token) {
	if (!token) return std::nullopt;
	return FacebookAccessToken{token->tokenString, token->expirationTime, token->permissions, token->userId,
		token->lastRefresh, token->graphDomain};
}

std::optional<FacebookAuthenticationToken> ToAuthenticationToken(
	const std::optional<FacebookSdk::AuthenticationToken>& token) {
	if (!token) return std::nullopt;
	return FacebookAuthenticationToken{token->tokenString, token->nonce};
}

} // namespace velmora::FacebookTypeConverter
