#pragma once

#include "velmora/base/Enum.h"
#include "velmora/platform/korvane/KorvaneErrors.h"

#include <optional>

namespace velmora {

ENUM(KorvaneNetWorkState, Closed, Connecting, FailToConnect, Connected, Disconnected, Timeout, Error, Kicked);

// Receives the events of a KorvaneBinding, on the thread chosen by its dispatcher.
class IKorvaneListener {
public:
	virtual ~IKorvaneListener() = default;
	virtual void OnRequestResponse(std::uint32_t requestId, const std::string& body) = 0;
	virtual void OnRequestError(std::uint32_t requestId, const KorvaneError& error) = 0;
	virtual void OnNetworkEvent(KorvaneNetWorkState state, const std::optional<NetworkError>& error) = 0;
	virtual void OnUserDefinedPush(const std::string& route, const std::string& serializedBody) = 0;
};

} // namespace velmora
