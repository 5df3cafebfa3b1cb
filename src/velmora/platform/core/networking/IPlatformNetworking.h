#pragma once

#include "velmora/platform/core/networking/HTTPMethod.h"
#include "velmora/platform/core/networking/HttpFields.h"
#include "velmora/platform/core/networking/PlatformNetworkResponse.h"
#include "velmora/platform/core/networking/PlatformNetworkingOptions.h"
#include "velmora/platform/core/networking/RequestBody.h"

#include <functional>

namespace google::protobuf {
class Message;
}

namespace velmora {

// What a request does when the service gets it a second time. This decides whether the client repeats one whose
// response was lost; see DecideRetry.
enum class Repetition {
	DoesItAgain,  // such as a payment
	IsHarmless,   // changes nothing more, or is refused
	UndoesOthers, // replaces what another device has stored meanwhile, so it is never repeated
};

// What a service asks the HTTP client to send.
struct NetworkRequest {
	HTTPMethod method = HTTPMethod::Unknown;
	std::string url = {};
	std::optional<PlatformNetworkingOptions> options = {};
	RequestBody body = {};
	HttpFields queryParams = {};
	HttpFields headers = {};
	// What the request changes; for PUT and PATCH, that is the URL. Changes of one resource are sent one after another:
	// sent at once, a request that is repeated could undo a later one.
	std::string resource = {};
	// For requests that change nothing: what the response shows, as the beginning of the resources' names. If one of
	// them is changed before the response comes, the request is sent again after the change. Otherwise, the device
	// would take an older state for the newest, and sell the last piece again or bring a former name back.
	std::string shows = {};
	// By default as HTTP defines the method: GET, PUT and DELETE are harmless, POST and PATCH do it again.
	std::optional<Repetition> repetition = {};
};

// Parses the response's JSON into an optional value or a protocol-buffers message. Returns the exception on failure,
// else null.
std::exception_ptr ReadResponse(const RawNetworkResponse& response, const TypeDescriptor& descriptor, void* data);
std::exception_ptr ReadResponse(const RawNetworkResponse& response, google::protobuf::Message& message);

// The platform's HTTP client, for services and for the game. It adds the platform's headers and retries with
// exponential backoff where that can help and does no harm. The callback runs once, on the main thread, but not after
// the platform was disposed. Query parameters are sent unchanged: URL-encode them with PercentEncoded. A change that is
// still to be sent when the player's account changes fails, since it would be done in the name of the other player.
class IPlatformNetworking {
public:
	virtual ~IPlatformNetworking() = default;

	template<class T>
	using Callback = std::function<void(IPlatformNetworkResponse<T>& response)>;

	// Parses the response body into T: a record, a list, a JsonValue or a protocol-buffers message.
	template<class T>
	void SendRequest(NetworkRequest request, Callback<T> callback = {}) {
		Receiver receiver;
		if (callback)
			receiver = [callback = std::move(callback)](
						   RawNetworkResponse answer) { callback(Read<T>(std::move(answer))); };
		Send(std::move(request), std::move(receiver));
	}
	template<class T>
	void SendRequest(HTTPMethod method, std::string url, std::optional<PlatformNetworkingOptions> options = {},
		RequestBody body = {}, HttpFields queryParams = {}, HttpFields headers = {}, Callback<T> callback = {}) {
		SendRequest<T>(NetworkRequest{method, std::move(url), std::move(options), std::move(body),
						   std::move(queryParams), std::move(headers)},
			std::move(callback));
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

} // namespace velmora
