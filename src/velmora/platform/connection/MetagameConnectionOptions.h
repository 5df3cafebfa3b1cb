#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/platform/core/options/VelmoraPlatformOptions.h"

#include <cstdint>
#include <memory>
#include <string>

namespace velmora {

class IMetagameConnectionQueueServerErrorHandler;

using HandshakeParameters = OrderedMap<std::string, std::string>;

// Options of the game server's client library.
struct MetagameClientOptions {
	std::string host = {};
	std::int32_t port = 0;
	std::shared_ptr<HandshakeParameters> handshakeParameters = {};
	std::int32_t connectionRetries = 0;
	bool enableReconnect = false;
	std::string certificateName = {};
	std::int32_t connectionTimeout = 0;
	std::optional<VelmoraPlatformOptions> options = {};
};

struct MetagameConnectionOptions {
	std::string host = {};
	std::int32_t port = 0;
	// Replaces the default policy for queued requests that fail.
	std::shared_ptr<IMetagameConnectionQueueServerErrorHandler> customQueueServerErrorHandler = {};
	std::shared_ptr<HandshakeParameters> handshakeParameters = std::make_shared<HandshakeParameters>();
	std::string certificateName = {};
	std::int32_t connectionRetries = 0;
	std::int32_t connectionTimeoutInSeconds = 4;
	bool isAutomaticReconnectionEnabled = true;
	bool removeCanceledQueuedRequests = false;

	// The copy shares the handshake parameters.
	MetagameClientOptions ToMetagameClientOptions() const {
		return {host, port, handshakeParameters, connectionRetries, isAutomaticReconnectionEnabled, certificateName,
			connectionTimeoutInSeconds};
	}
};

} // namespace velmora
