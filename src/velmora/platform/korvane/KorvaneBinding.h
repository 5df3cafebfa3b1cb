#pragma once

#include "velmora/platform/korvane/IKorvaneListener.h"
#include "velmora/platform/korvane/QueueDispatchers.h"
#include "velmora/platform/korvane/serializers/IKorvaneSerializer.h"
#include "velmora/platform/korvane/transport/IGameServerLibrary.h"

namespace velmora {

struct KorvaneClientOptions {
	bool enableReconnect = false;
	// A shipped file with trusted CA certificates. Empty: those of the operating system.
	std::string certificateName = {};
	std::int32_t connectionTimeout = 0; // seconds
	std::shared_ptr<IKorvaneQueueDispatcher> queueDispatcher = std::make_shared<MainQueueDispatcher>();
};

// Connects a client to its transport. It converts result codes to exceptions and errors, and passes events from the
// transport's thread through the dispatcher to the listener. The listener is held weakly; events are dropped once it is
// destroyed.
class KorvaneBinding {
public:
	KorvaneBinding(const KorvaneClientOptions& options, std::weak_ptr<IKorvaneListener> listener);

	void Connect(std::string host, std::int32_t port, std::string handshakeOptions);
	void Disconnect() { transport->Disconnect(); }
	// If the request cannot be sent, the listener is told before this returns.
	void Request(std::string route, std::string body, std::uint32_t requestId, std::int32_t timeout);
	KorvaneClientState state() const { return transport->state(); }
	SerializationFormat ClientSerializer() const;

private:
	class Relay;

	const std::weak_ptr<IKorvaneListener> listener;
	const std::shared_ptr<Relay> relay;
	const std::unique_ptr<IGameServerTransport> transport;
};

} // namespace velmora
