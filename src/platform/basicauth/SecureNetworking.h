#pragma once

#include "engine/net/Http.h"
#include "platform/core/networking/HttpFields.h"

namespace Velmora {

// A small HTTP client with Basic authentication, for the services that are older than the platform's networking. It
// adds no platform headers and does not retry. Callbacks come on the main thread.
class SecureNetworking {
public:
	struct Response {
		std::int32_t statusCode = 0;
		std::string data;

		bool isSuccess() const { return statusCode == 304 || (statusCode >= 200 && statusCode <= 299); }
	};
	// The response is absent when no bytes came.
	using Callback = std::function<void(const std::optional<Response>& response)>;

	struct Request {
		std::string url; // the base
		std::string path;
		// Sent only when both are given.
		std::string login = {};
		std::string password = {};
		std::optional<HttpFields> queryParameters = {}; // empty values are left out
		HttpFields headers = {};
	};

	static void Get(const Request& request, Callback callback = {});
	static void Post(const Request& request, std::string data, Callback callback = {});

	static HttpRequest CreateRequest(const Request& request, std::string method, std::string content = {});
	static Task<> GetResponse(HttpRequest request, Callback callback);
};

} // namespace Velmora
