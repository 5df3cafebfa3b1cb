#pragma once

#include "velmora/engine/injection/ProcessWide.h"

#include <cstdint>
#include <memory>
#include <string>

namespace velmora {

// Receives the metrics of the phone's native libraries. Tags and bounds are JSON strings, empty for none. Each Create
// function returns the name by which later calls identify the instrument.
class ITelemetryObserver {
public:
	virtual ~ITelemetryObserver() = default;
	virtual std::string CreateCounter(
		const std::string& name, const std::string& description, const std::string& unit, const std::string& tags) = 0;
	virtual std::string CreateGauge(
		const std::string& name, const std::string& description, const std::string& unit, const std::string& tags) = 0;
	virtual std::string CreateHistogram(const std::string& name, const std::string& description,
		const std::string& unit, const std::string& tags, const std::string& bounds) = 0;
	virtual void AddCounter(const std::string& name, std::int32_t value, const std::string& tags) = 0;
	virtual void SetGauge(const std::string& name, std::int32_t value, const std::string& tags) = 0;
	virtual void ObserveHistogram(const std::string& name, double value, const std::string& tags) = 0;
};

// The phone's libraries as a source of measurements. Calls to the observer may come on any thread.
class ITelemetrySource : public ProcessWide<ITelemetrySource> {
public:
	virtual ~ITelemetrySource() = default;
	// On a desktop nothing is measured.
	static std::shared_ptr<ITelemetrySource> MakeDefault();

	virtual void SetObserver(std::weak_ptr<ITelemetryObserver> observer) = 0;
};

} // namespace velmora
