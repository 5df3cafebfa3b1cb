#pragma once

#include "velmora/platform/korvane/KorvaneErrors.h"

#include <optional>

namespace velmora {

// Receives status changes of a MetagameClient's connection.
class IMetagameClientStatusHandler {
public:
	virtual ~IMetagameClientStatusHandler() = default;
	virtual void OnConnected() = 0;
	virtual void OnFailedToConnect(const NetworkError& error) = 0;
	virtual void OnReconnected() = 0;
	virtual void OnDisconnected(const std::optional<NetworkError>& error) = 0;
	virtual void OnKicked() = 0;
};

} // namespace velmora
