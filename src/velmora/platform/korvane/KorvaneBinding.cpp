/*
 * Links a client to the game server transport. Calls go directly to the transport, whose result
 * codes become exceptions in Connect and an error callback in Request. Events come back through
 * Relay, which turns them into listener calls and queues these on the dispatcher. The listener is
 * locked only when a call runs, so queued work does not keep the client alive.
 */
#include "velmora/platform/korvane/KorvaneBinding.h"

#include "korvane/error.pb.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/connection/StaticKorvaneBinding.h"
#include "velmora/platform/korvane/serializers/ProtobufSerializer.h"

namespace velmora {

namespace {

TransportOptions TransportOptionsOf(const KorvaneClientOptions& options) {
	const bool hasCertificate = !options.certificateName.empty();
	return {
		.enableTls = hasCertificate,
		.caFile = hasCertificate ? Files::Join(Folders::Current().shipped, options.certificateName) : "",
		.enableReconnect = options.enableReconnect,
		.connectionTimeout = options.connectionTimeout,
		.platform = ToLower(Device::Current().platform),
		.buildNumber = "1", // only phone packages have a build number
		.version = Device::Current().appVersion,
	};
}

KorvaneError InternalError(TransportResult result) { return {ToText(result), "Internal Korvane error"}; }

// Reads the error that the server sent in the connection's format. If the body cannot be decoded,
// the caller still gets an error, with the result's name as its code.
KorvaneError DecodeServerError(const std::string& body, SerializationFormat format) {
	const auto message = std::make_shared<Protos::Error>();
	try {
		ProtobufSerializer(format).Decode(body, message);
	} catch (const FormatException&) {
		return InternalError(TransportResult::ServerError);
	}
	KorvaneError error{message->code(), message->msg()};
	// Sorted, since the iteration order of protobuf maps is random.
	const std::map<std::string, std::string> metadata(message->metadata().begin(), message->metadata().end());
	for (const auto& [key, value] : metadata) error.metadata.Set(key, value);
	return error;
}

// Translates transport events to listener states. Connected, Kicked and Disconnected carry no
// error; the failures do. Closed, Connecting and Timeout are not reported from here.
void Announce(IKorvaneListener& listener, TransportEvent event, const NetworkError& error) {
	using enum KorvaneNetWorkState;
	switch (event) {
	case TransportEvent::Connected: return listener.OnNetworkEvent(Connected, {});
	case TransportEvent::ConnectError:
	case TransportEvent::ReconnectFailed: return listener.OnNetworkEvent(FailToConnect, error);
	// Being kicked is reported as two states, Kicked and then Disconnected, so a listener that
	// handles only Disconnected notices it too.
	case TransportEvent::Kicked: listener.OnNetworkEvent(Kicked, {}); [[fallthrough]];
	case TransportEvent::Disconnected: return listener.OnNetworkEvent(Disconnected, {});
	case TransportEvent::ConnectionLost: return listener.OnNetworkEvent(Disconnected, error);
	case TransportEvent::ProtocolError: return listener.OnNetworkEvent(Error, error);
	}
}

} // namespace

// Receives the transport's events on its thread.
class KorvaneBinding::Relay : public ITransportListener {
public:
	Relay(const KorvaneBinding& binding, std::shared_ptr<IKorvaneQueueDispatcher> dispatcher)
		: binding(binding), dispatcher(std::move(dispatcher)), listener(binding.listener) {}

	void OnEvent(TransportEvent event, std::string error, std::string description) override {
		StaticKorvaneBinding::LogBinding(Format("OnEvent - ev={0} {1}", ToText(event), error));
		// This check only serves the log. The listener can still go away before the queued call
		// runs, so Dispatch checks again.
		if (listener.expired())
			return StaticKorvaneBinding::LogBinding(
				Format("OnEvent - no listener fond for client ev={0}", ToText(event)));
		Dispatch([=](IKorvaneListener& client) { Announce(client, event, {error, description}); });
	}
	void OnPush(std::string route, std::string body) override {
		Dispatch([=](IKorvaneListener& client) { client.OnUserDefinedPush(route, body); });
	}
	void OnResponse(std::uint32_t requestId, std::string body) override {
		Dispatch([=](IKorvaneListener& client) { client.OnRequestResponse(requestId, body); });
	}
	void OnRequestError(std::uint32_t requestId, TransportResult result, std::string body) override {
		// Only a ServerError has a body to decode. This is done before dispatching, because the
		// queued call may run after the binding is destroyed and so must not use it.
		const KorvaneError error = result == TransportResult::ServerError
			? DecodeServerError(body, binding.ClientSerializer())
			: InternalError(result);
		Dispatch([=](IKorvaneListener& client) { client.OnRequestError(requestId, error); });
	}

private:
	// The queued function holds its own copy of the weak pointer rather than `this`, so it can
	// outlive the relay. Locking keeps the client alive while the action runs.
	void Dispatch(std::function<void(IKorvaneListener&)> action) const {
		dispatcher->Dispatch([listener = listener, action = std::move(action)] {
			if (const auto client = listener.lock()) action(*client);
		});
	}

	const KorvaneBinding& binding; // safe, since the binding outlives its transport
	const std::shared_ptr<IKorvaneQueueDispatcher> dispatcher;
	const std::weak_ptr<IKorvaneListener> listener;
};

// Members are initialized in the order of their declaration: Relay copies the binding's listener,
// and the transport needs the relay. Reordering the fields would break this.
KorvaneBinding::KorvaneBinding(const KorvaneClientOptions& options, std::weak_ptr<IKorvaneListener> listener)
	: listener(std::move(listener)),
	  relay(std::make_shared<Relay>(*this, options.queueDispatcher)),
	  transport(IGameServerLibrary::Current().CreateClient(TransportOptionsOf(options), relay)) {
	if (!transport) throw Exception("Fail to create a client");
}

void KorvaneBinding::Connect(std::string host, std::int32_t port, std::string handshakeOptions) {
	// Ok does not mean connected yet; the outcome arrives as an event through Relay.
	const TransportResult result = transport->Connect(std::move(host), port, std::move(handshakeOptions));
	if (result == TransportResult::InvalidJson) throw Exception("Cannot connect: invalid handshake options json data");
	if (result != TransportResult::Ok) throw Exception("Error when Connect was called");
}

void KorvaneBinding::Request(std::string route, std::string body, std::uint32_t requestId, std::int32_t timeout) {
	const TransportResult result = transport->Request(std::move(route), std::move(body), requestId, timeout);
	if (result == TransportResult::Ok) return;
	StaticKorvaneBinding::LogBinding(Format("request - failed to perform request {0}", ToText(result)));
	// This call skips the dispatcher and runs on the caller's thread, so the request's callback
	// must already be registered.
	if (const auto client = listener.lock())
		client->OnRequestError(requestId, {ToText(result), "Failed to send request"});
}

// Every name other than "json" counts as Protobuf. The answer may change with the handshake, so
// ask when a message is handled instead of storing it early.
SerializationFormat KorvaneBinding::ClientSerializer() const {
	return transport->serializer() == "json" ? SerializationFormat::Json : SerializationFormat::Protobuf;
}

} // namespace velmora
