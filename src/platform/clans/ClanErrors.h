#pragma once

#include "base/Exception.h"
#include "base/json/Json.h"
#include "platform/clans/ClanRecords.h"
#include "platform/core/networking/PlatformNetworkResponse.h"

namespace Velmora {

// Ends an operation inside the service; the center hands the error to the host's callback.
class ClanException : public Exception {
public:
	explicit ClanException(ClanError error) : Exception(error.ToText()), error(std::move(error)) {}
	ClanError error;
};

// The clans service says what went wrong only in the words of its reason.
ClanError ConvertResponseErrorToClansError(const PlatformNetworkResponse<JsonValue>& response);
ClanError ConvertRecommendationResponseErrorToClansError(const PlatformNetworkResponse<JsonValue>& response);

} // namespace Velmora
