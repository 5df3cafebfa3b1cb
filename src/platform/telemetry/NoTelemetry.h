/*
 * Telemetry that discards what it is given. One object answers both as the telemetry and as its
 * metrics, and its three Create methods hand out the same shared instrument, whatever name, unit
 * or tags they get. Callers can therefore record without asking whether measurements are exported.
 */
#pragma once

#include "platform/telemetry/IPlatformTelemetry.h"

namespace Velmora {

// Instruments that keep nothing, for a platform that exports no measurements.
class NoTelemetry : public IPlatformTelemetry, public IPlatformMetrics {
public:
	IPlatformMetrics& metrics() override { return *this; }
	std::shared_ptr<ICounter> CreateCounter(std::string, std::string, std::string, const MetricTags&) override {
		return instrument;
	}
	std::shared_ptr<IGauge> CreateGauge(std::string, std::string, std::string, const MetricTags&) override {
		return instrument;
	}
	std::shared_ptr<IHistogram> CreateHistogram(
		std::string, std::string, std::string, const MetricTags&, const std::vector<double>&) override {
		return instrument;
	}

private:
	// One type takes on the three interfaces, so a single allocation serves them.
	struct Instrument : ICounter, IGauge, IHistogram {
		void Add(std::int32_t, const MetricTags&) override {}
		void Set(std::int32_t, const MetricTags&) override {}
		void Observe(double, const MetricTags&) override {}
	};
	const std::shared_ptr<Instrument> instrument = std::make_shared<Instrument>();
};

} // namespace Velmora
