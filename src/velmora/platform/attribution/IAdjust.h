#pragma once

#include "velmora/platform/core/IPlatformService.h"

#include <cstdint>
#include <string>

namespace velmora {

struct AdjustEvent {
	std::string eventToken;
};

// Deprecated attribution service: every call only logs a warning. Use ISingular instead.
class IAdjust : public IPlatformService {
public:
	virtual std::int32_t adjustOwnLogLevel() const = 0;
	virtual void LogEvent(const AdjustEvent& adjustEvent) = 0;
	virtual void LogEvent(const std::string& eventId) = 0;
	virtual void AppWillOpen(const std::string& url) = 0;
};

} // namespace velmora
