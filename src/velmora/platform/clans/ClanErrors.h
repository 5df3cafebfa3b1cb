#pragma once

#include "velmora/base/Exception.h"
#include "velmora/base/json/Json.h"
#include "velmora/platform/clans/ClanRecords.h"
#include "velmora/platform/core/networking/PlatformNetworkResponse.h"

namespace velmora {

// A failed clan operation. ClansCenter passes the error to the caller's callback.
class ClanException : public Exception {
public:
	explicit ClanException(ClanError error) : Exception(error.ToText()), error(std::move(error)) {}
	ClanError error;
};

// The service reports errors only as text, from which the error type is derived.
ClanError ConvertResponseErrorToClansError(const PlatformNetworkResponse<JsonValue>& response);
ClanError ConvertRecommendationResponseErrorToClansError(const PlatformNetworkResponse<JsonValue>& response);

} // namespace velmora
