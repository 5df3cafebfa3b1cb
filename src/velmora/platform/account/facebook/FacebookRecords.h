/*
 * Holds the plain values that pass between the platform's Facebook wrapper and its users, free of
 * SDK types. A login callback receives a FacebookLoginResult, which carries both kinds of token
 * along with the outcome.
 */
#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/json/Json.h"
#include "velmora/base/time/DateTime.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace velmora {

// LIMITED: sign in without allowing the app to track the player.
ENUM(FacebookLoginTracking, ENABLED, LIMITED);

// FacebookTypeConverter fills this, FacebookAccessToken and FacebookLoginResult by position, so
// their field order matters: swapping tokenString and nonce here would still compile, yet exchange
// their values.
struct FacebookAuthenticationToken {
	std::string tokenString;
	std::string nonce;
};

struct FacebookAccessToken {
	std::string tokenString;
	DateTime expirationTime;
	std::vector<std::string> permissions;
	std::string userId;
	std::optional<DateTime> lastRefresh;
	std::string graphDomain;
};

struct FacebookAgeRange {
	std::int64_t min = 0;
	std::optional<std::int64_t> max;
};

struct FacebookLocation {
	std::string id;
	std::string name;
};

struct FacebookProfile {
	std::string userId;
	std::string firstName;
	std::string middleName;
	std::string lastName;
	std::string name;
	std::string email;
	std::string imageUrl;
	std::string linkUrl;
	std::vector<std::string> friendIds;
	std::optional<DateTime> birthday;
	std::optional<FacebookAgeRange> ageRange;
	std::optional<FacebookLocation> hometown;
	std::optional<FacebookLocation> location;
	std::string gender;
};

struct FacebookLoginResult {
	// May be absent without an error; FacebookProvider then asks for the current access token
	// instead.
	std::optional<FacebookAccessToken> accessToken;
	std::optional<FacebookAuthenticationToken> authenticationToken;
	// FacebookProvider treats an empty text as a cancelled login, even when cancelled is false.
	std::string rawResult;
	bool cancelled = false;
	std::string error;
	OrderedMap<std::string, std::string> errorDictionary;
	OrderedMap<std::string, JsonValue> resultDictionary;
};

// `result` is null when the SDK returned none.
using FacebookDelegateWrapper = std::function<void(const FacebookLoginResult* result)>;

} // namespace velmora
