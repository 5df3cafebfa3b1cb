#pragma once

#include "velmora/engine/injection/ProcessWide.h"

#include <vector>

namespace velmora {

// Readings that only the phone's system has: battery temperature, thermal status, counts of memory warnings (low,
// moderate, critical, in the background) and low-power mode, in this order.
class IPerformanceMonitor : public ProcessWide<IPerformanceMonitor> {
public:
	virtual ~IPerformanceMonitor() = default;
	// On a desktop it never runs.
	static std::shared_ptr<IPerformanceMonitor> MakeDefault();

	virtual bool Start() = 0;
	virtual void Stop() = 0;
	virtual bool isRunning() const = 0;
	// Seven numbers while running, else none.
	virtual std::vector<float> Read() = 0;
};

} // namespace velmora
