#pragma once

#include "platform/account/facebook/FacebookSdkRecords.h"

// Between the platform's records and those of the network's library.
namespace Velmora::FacebookTypeConverter {

// Throws ArgumentException for a value that the library does not know.
FacebookSdk::LoginTracking ToFacebookLoginTracking(FacebookLoginTracking tracking);
// Empty when the callback is.
FacebookSdk::LoginDelegate ToFacebookLoginDelegate(FacebookDelegateWrapper callback);
std::optional<FacebookAccessToken> ToAccessToken(const std::optional<FacebookSdk::AccessToken>& token);
std::optional<FacebookAuthenticationToken> ToAuthenticationToken(
	const std::optional<FacebookSdk::AuthenticationToken>& token);

} // namespace Velmora::FacebookTypeConverter
