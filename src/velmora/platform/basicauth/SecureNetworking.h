#pragma once

#include "velmora/engine/net/Http.h"
#include "velmora/platform/core/networking/HttpFields.h"

namespace velmora {

// A small HTTP client with Basic authentication, for services that do not use the platform's own networking. It sends
// no platform headers and does not retry. Callbacks run on the main thread.
class SecureNetworking {
public:
	struct Response {
		std::int32_t statusCode = 0;
		std::string data;

		bool isSuccess() const { return statusCode == 304 || (statusCode >= 200 && statusCode <= 299); }
	};
	// `response` is empty when no data was received.
	using Callback = std::function<void(const std::optional<Response>& response)>;

	struct Request {
		std::string url; // the base URL
		std::string path;
		// Sent only when both are set.
		std::string login = {};
		std::string password = {};
		std::optional<HttpFields> queryParameters = {}; // parameters without a value are omitted
		HttpFields headers = {};
	};

	static void Get(const Request& request, Callback callback = {});
	static void Post(const Request& request, std::string data, Callback callback = {});

	static HttpRequest CreateRequest(const Request& request, std::string method, std::string content = {});
	static Task<> GetResponse(HttpRequest request, Callback callback);
};

} // namespace velmora
