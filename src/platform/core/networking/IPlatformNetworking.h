#pragma once

#include "platform/core/networking/HTTPMethod.h"
#include "platform/core/networking/HttpFields.h"
#include "platform/core/networking/PlatformNetworkResponse.h"
#include "platform/core/networking/PlatformNetworkingOptions.h"
#include "platform/core/networking/RequestBody.h"

#include <functional>

namespace google::protobuf {
class Message;
}

namespace Velmora {

// A request as a service states it.
struct NetworkRequest {
	HTTPMethod method = HTTPMethod::Unknown;
	std::string url;
	std::optional<PlatformNetworkingOptions> options;
	RequestBody body;
	HttpFields queryParams;
	HttpFields headers;
};

// Reads an answer's JSON into an optional value or a message; returns what went wrong.
std::exception_ptr ReadResponse(const RawNetworkResponse& response, const TypeDescriptor& descriptor, void* data);
std::exception_ptr ReadResponse(const RawNetworkResponse& response, google::protobuf::Message& message);

// The platform's HTTP client, as services and the game see it. A request goes out with the platform's headers and is
// repeated when that can help; its callback is called once, on the main thread, and never when the platform was
// disposed meanwhile. Names and values of query parameters are sent as given: callers encode them.
class IPlatformNetworking {
public:
	virtual ~IPlatformNetworking() = default;

	template<class T>
	using Callback = std::function<void(IPlatformNetworkResponse<T>& response)>;

	// The body is read into T: a record, a list, a JsonValue for anything, or a protocol-buffers message.
	template<class T>
	void SendRequest(HTTPMethod method, std::string url, std::optional<PlatformNetworkingOptions> options = {},
		RequestBody body = {}, HttpFields queryParams = {}, HttpFields headers = {}, Callback<T> callback = {}) {
		Receiver receiver;
		if (callback)
			receiver = [callback = std::move(callback)](
						   RawNetworkResponse answer) { callback(Read<T>(std::move(answer))); };
		Send({method, std::move(url), std::move(options), std::move(body), std::move(queryParams), std::move(headers)},
			std::move(receiver));
	}

protected:
	using Receiver = std::function<void(RawNetworkResponse answer)>;
	virtual void Send(NetworkRequest request, Receiver receiver) = 0;

private:
	template<class T>
	static PlatformNetworkResponse<T> Read(RawNetworkResponse answer) {
		PlatformNetworkResponse<T> response{std::move(answer), {}, {}};
		if constexpr (requires(const T& message) { message.GetReflection(); }) {
			response.deserializationException = ReadResponse(response, response.data.emplace());
		} else {
			response.deserializationException = ReadResponse(
				response, DescriptorOf<std::optional<T>>::descriptor, &response.data);
		}
		if (response.deserializationException) response.data.reset();
		return response;
	}
};

} // namespace Velmora
