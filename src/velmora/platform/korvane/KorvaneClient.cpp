/*
 * Gives the game server connection a request and subscription interface. Request encodes a
 * message, registers its callbacks under a new id and sends it; the binding later reports the
 * response or error with that id, and EventManager finds the callbacks. Pushes take the same way
 * by route. Most operations go through binding(), which throws once the client is disposed.
 */
#include "velmora/platform/korvane/KorvaneClient.h"

#include "velmora/engine/Log.h"

namespace velmora {

std::shared_ptr<KorvaneClient> KorvaneClient::Create(const KorvaneClientOptions& options) {
	// The constructor is private, so make_shared cannot be used.
	const std::shared_ptr<KorvaneClient> client(new KorvaneClient);
	client->binding_ = std::make_unique<KorvaneBinding>(options, client);
	return client;
}

KorvaneClient::~KorvaneClient() {
	// Skips a client that is already disposed, or whose binding could not be created.
	if (binding_) Dispose();
}

void KorvaneClient::Connect(
	std::string host, std::int32_t port, const OrderedMap<std::string, std::string>& handshakeOptions) {
	binding().Connect(std::move(host), port, ToJson(handshakeOptions));
}

void KorvaneClient::Request(std::string route, const Payload& message, Payload response, std::function<void()> action,
	EventManager::ErrorCallback errorAction, std::int32_t timeout) {
	// Fetching the binding and encoding come first: if either throws, no callback is left
	// registered for a request that was never sent.
	KorvaneBinding& sender = binding();
	std::string body = SerializerFor(message)->Encode(message);
	const auto decode = [serializer = SerializerFor(response), response, action, errorAction](
							const std::string& bytes) {
		try {
			serializer->Decode(bytes, response);
		} catch (const std::exception& failure) {
			// Without this, the request would never get a result.
			if (errorAction) errorAction({"KRV-LIB-DEC", failure.what()});
			return;
		}
		// Outside the try block, so that an exception from the action is not reported as a
		// decoding error after a success.
		if (action) action();
	};
	// The first id is 1, as EventManager ignores 0.
	const std::uint32_t id = ++lastRequestId;
	// Must precede sending, since a failure to send is reported before Request returns, and an
	// unregistered id would be ignored.
	eventManager.AddCallBack(id, decode, errorAction);
	sender.Request(std::move(route), std::move(body), id, timeout);
}

void KorvaneClient::OnRoute(const std::string& route, PushHandler handler) {
	// The serializer is chosen for each message, since the handshake that determines it may come after the
	// subscription.
	eventManager.AddOnRouteEvent(route, [this, handler = std::move(handler)](const std::string& bytes) {
		// An earlier callback for the same push may have disposed the client, while EventManager
		// goes on with its copy of the list.
		if (!binding_) return;
		const Payload push = handler.makeTarget();
		SerializerFor(push)->Decode(bytes, push);
		handler.receive(push);
	});
}

void KorvaneClient::Dispose() {
	Log::Information(Format("KorvaneClient Disposed {0}", reinterpret_cast<std::uintptr_t>(binding_.get())));
	// A second call only logs, with 0 as the address.
	if (!binding_) return;
	eventManager.Dispose();
	stateChanged.Dispose();
	binding_.reset(); // closes the connection
}

void KorvaneClient::OnRequestResponse(std::uint32_t requestId, const std::string& body) {
	eventManager.InvokeCallBack(requestId, body);
}

void KorvaneClient::OnRequestError(std::uint32_t requestId, const KorvaneError& error) {
	eventManager.InvokeErrorCallBack(requestId, error);
}

void KorvaneClient::OnNetworkEvent(KorvaneNetWorkState state, const std::optional<NetworkError>& error) {
	stateChanged.Set({state, error});
}

void KorvaneClient::OnUserDefinedPush(const std::string& route, const std::string& serializedBody) {
	eventManager.InvokeOnEvent(route, serializedBody);
}

KorvaneBinding& KorvaneClient::binding() const {
	if (!binding_) throw InvalidOperationException("invalid client");
	return *binding_;
}

std::shared_ptr<IKorvaneSerializer> KorvaneClient::SerializerFor(const Payload& payload) const {
	// A payload without a protobuf message always uses JSON, whatever the connection's format, and
	// needs no binding.
	if (!payload.message()) return serializerFactory->CreateJsonSerializer();
	return serializerFactory->CreateProtobufSerializer(binding().ClientSerializer());
}

} // namespace velmora
