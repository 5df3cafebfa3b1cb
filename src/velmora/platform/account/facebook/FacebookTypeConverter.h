#pragma once

#include "velmora/platform/account/facebook/FacebookSdkRecords.h"

// Converts between the platform's records and those of the Facebook SDK.
namespace velmora::FacebookTypeConverter {

// Throws ArgumentException for a value that the SDK does not support.
FacebookSdk::LoginTracking ToFacebookLoginTracking(FacebookLoginTracking tracking);
// An empty callback gives an empty delegate.
FacebookSdk::LoginDelegate ToFacebookLoginDelegate(FacebookDelegateWrapper callback);
std::optional<FacebookAccessToken> ToAccessToken(const std::optional<FacebookSdk::AccessToken>& token);
std::optional<FacebookAuthenticationToken> ToAuthenticationToken(
	const std::optional<FacebookSdk::AuthenticationToken>& token);

} // namespace velmora::FacebookTypeConverter
