#pragma once

#include "velmora/platform/account/facebook/FacebookRecords.h"

// The Facebook SDK's own types. FacebookTypeConverter converts them to the platform's, so that an update of the SDK
// affects no other code.
namespace velmora::FacebookSdk {

enum class LoginTracking : std::int32_t { ENABLED, LIMITED };

struct AuthenticationToken {
	std::string tokenString;
	std::string nonce;
};

struct AccessToken {
	std::string tokenString;
	DateTime expirationTime;
	std::vector<std::string> permissions;
	std::string userId;
	std::optional<DateTime> lastRefresh;
	std::string graphDomain;
};

struct LoginResult {
	std::optional<AccessToken> accessToken;
	std::optional<AuthenticationToken> authenticationToken;
	std::string rawResult;
	bool cancelled = false;
	std::string error;
	OrderedMap<std::string, std::string> errorDictionary;
	OrderedMap<std::string, JsonValue> resultDictionary;
};

// `result` may be null.
using LoginDelegate = std::function<void(const LoginResult* result)>;

} // namespace velmora::FacebookSdk
