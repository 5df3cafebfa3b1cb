#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/json/Json.h"
#include "velmora/platform/connection/MetagameConnectionError.h"
#include "velmora/platform/core/Callback.h"

#include <optional>

namespace velmora {

// The connection through which the server pushes journey updates. Games with their own server connection can implement
// it. All events and callbacks must come on the main thread.
class IPlayerJourneyMetagameAdapter : public IDisposable {
public:
	virtual bool isConnected() const = 0;
	virtual IEventBinder<>& onConnected() = 0;
	virtual IEventBinder<std::optional<MetagameConnectionError>>& onDisconnected() = 0;
	virtual void Subscribe(const std::string& route, Callback<JsonValue> callback) = 0;
	virtual void ClearRouteSubscriptions(const std::string& route) = 0;
};

} // namespace velmora
