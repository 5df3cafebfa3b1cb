/*
 * Interfaces for recording telemetry without knowing how values are aggregated or exported: a
 * factory hands out shared instruments, and each recorded value can carry its own tags.
 */
#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace velmora {

using MetricTags = OrderedMap<std::string, std::string>;

// For totals: amounts with equal tags are added up.
class ICounter {
public:
	virtual ~ICounter() = default;
	virtual void Add(std::int32_t amount, const MetricTags& tags = {}) = 0;
};

// For current states: a new value replaces the previous one with equal tags.
class IGauge {
public:
	virtual ~IGauge() = default;
	virtual void Set(std::int32_t value, const MetricTags& tags = {}) = 0;
};

class IHistogram {
public:
	virtual ~IHistogram() = default;
	virtual void Observe(double value, const MetricTags& tags = {}) = 0;
};

// Creates telemetry instruments. Creating an instrument with an existing name returns the existing one.
class IPlatformMetrics {
public:
	virtual ~IPlatformMetrics() = default;
	// The default arguments work only in calls through this interface, since overriding methods do
	// not inherit them.
	virtual std::shared_ptr<ICounter> CreateCounter(
		std::string name, std::string description = {}, std::string unit = {}, const MetricTags& tags = {}) = 0;
	virtual std::shared_ptr<IGauge> CreateGauge(
		std::string name, std::string description = {}, std::string unit = {}, const MetricTags& tags = {}) = 0;
	// The bounds separate the buckets. Without bounds, all values share a single bucket.
	virtual std::shared_ptr<IHistogram> CreateHistogram(std::string name, std::string description = {},
		std::string unit = {}, const MetricTags& tags = {}, const std::vector<double>& explicitBounds = {}) = 0;
};

} // namespace velmora
