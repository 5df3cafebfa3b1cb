#pragma once

#include "base/OrderedMap.h"

#include <string>

namespace Velmora {

// Sends analytics events. Parameters keep their order.
class IAnalytics {
public:
	using Parameters = OrderedMap<std::string, std::string>;

	virtual ~IAnalytics() = default;
	virtual void SendEvent(const std::string& eventId, const Parameters& parameters = {}, bool oneTime = false) = 0;
};

} // namespace Velmora
