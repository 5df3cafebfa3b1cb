#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworking.h"
#include "velmora/platform/core/networking/PercentEncoding.h"

namespace velmora::Popups {

// Address and parameters for requests to the popup service and the offers service.
struct ServiceEndpoint {
	static constexpr char PlatformName[] = "PLATFORM_ANDROID";

	std::string baseUrl; // without trailing slash
	std::int32_t gameId = 0;
	std::string playerId;
	std::shared_ptr<IPlatformNetworking> networking;
	std::shared_ptr<IPlatformLogger> logger;

	std::string PathOf(std::string_view resource) const { return Format("/api/v1/games/{0}/{1}", gameId, resource); }
	HttpFields QueryFor(const std::string& language) const {
		return {{"platform", PlatformName}, {"language", PercentEncoded(language)},
			{"player_id", PercentEncoded(playerId)}};
	}
};

// Returns the response's data. Throws when the body is empty or cannot be parsed.
template<class T>
const T& DataOf(const PlatformNetworkResponse<T>& response) {
	if (response.deserializationException) std::rethrow_exception(response.deserializationException);
	if (!response.data) throw FormatException("The response has no body.");
	return *response.data;
}

// A summary for logs. Empty when there is no data.
template<class T>
std::string DataTextOf(const PlatformNetworkResponse<T>& response) {
	return response.data ? response.data->ToText() : "";
}

} // namespace velmora::Popups
