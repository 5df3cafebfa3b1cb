#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/core/networking/IPlatformNetworking.h"

namespace velmora {

class IPlatformLogger;
class IPlatformTelemetry;

struct PlatformHeader {
	std::string name;
	std::string value;
};
// Keyed by the header's name in lower case.
using PlatformHeaders = OrderedMap<std::string, PlatformHeader>;

// The HTTP client for the platform's own services: adds awaitable requests, and the platform headers that are sent with
// every request.
class IPlatformNetworkingInternal : public IPlatformNetworking {
public:
	// Await the result on the main thread. It never throws for a failed request: check `error` in the response. The
	// wait is cancelled when the platform is disposed.
	template<class T>
	Completion<PlatformNetworkResponse<T>> SendRequestAsync(NetworkRequest request) {
		Completion<PlatformNetworkResponse<T>> answer;
		std::shared_ptr<void> unanswered(nullptr, [answer](void*) { answer.TryCancel(); });
		SendRequest<T>(std::move(request),
			[answer, unanswered](IPlatformNetworkResponse<T>& response) { answer.TrySet(response); });
		return answer;
	}
	template<class T>
	Completion<PlatformNetworkResponse<T>> SendRequestAsync(HTTPMethod method, std::string url,
		std::optional<PlatformNetworkingOptions> options = {}, RequestBody body = {}, HttpFields queryParams = {},
		HttpFields headers = {}) {
		return SendRequestAsync<T>(NetworkRequest{
			method, std::move(url), std::move(options), std::move(body), std::move(queryParams), std::move(headers)});
	}

	virtual void SetPlatformHeader(std::string key, std::string value) = 0;
	virtual void SetPlatformHeader(const HttpFields& headers, bool isEnabledOnNative) = 0;
	virtual PlatformHeaders& GetPlatformHeaders() = 0;
	// The key is the header's name in lower case. The phone's native libraries keep their copy of the header.
	virtual void RemovePlatformHeader(std::string_view key) = 0;
	virtual void SetTelemetry(std::shared_ptr<IPlatformTelemetry> telemetry) = 0;
	virtual std::shared_ptr<IPlatformLogger> logger() const = 0;
	virtual void SetLogger(std::shared_ptr<IPlatformLogger> logger) = 0;
};

} // namespace velmora
