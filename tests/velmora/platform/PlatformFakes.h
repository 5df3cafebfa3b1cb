#pragma once

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/analytics/ProtobufHalvexParser.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/options/TelemetryOptions.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/PlatformIdentificationAlternate.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

#include <map>
#include <vector>

// Stand-ins for the platform's neighbours, with facts that a test can set and read.
namespace velmora {

struct FakePlayer : IPlatformPlayer {
	std::string name_ = "Ada";
	std::string id = "0f8fad5b-d9cb-469f-a165-70867728950e";
	std::string token;
	std::string reason;

	const std::string& name() const override { return name_; }
	const std::string& privatePlayerId() const override { return id; }
	const std::string& publicPlayerId() const override { return id; }
	const std::string& accountId() const override { return id; }
	const std::string& authenticationToken() const override { return token; }
	DateTime bannedUntil() const override { return {}; }
	const std::string& banReason() const override { return reason; }
};

struct FakeIdentification : PlatformIdentificationAlternate {
	std::shared_ptr<FakePlayer> fakePlayer = std::make_shared<FakePlayer>();

	std::shared_ptr<IPlatformPlayer> player() const override { return fakePlayer; }
	std::string deviceId() const override { return "device"; }
	std::string adId() const override { return "advertising"; }
	std::string bundleId() const override { return "com.velmora.game"; }
	std::string gameTokenId() const override { return "project"; }
	std::string projectId() const override { return "project"; }
	std::string tenantId() const override { return "project:production"; }
	PlatformEnvironment environment() const override { return PlatformEnvironment::Production; }
	std::string platformVersion() const override { return "1.49.1"; }
	std::string gameVersion() const override { return "0.25.0"; }
	std::string gameBuildNumber() const override { return "7"; }
	bool isFirstSession() const override { return true; }
	std::int64_t sessionCount() const override { return 1; }
};

struct FakeDeviceInfo : IPlatformDeviceInfo {
	std::string country = "BR";

	SystemInfo system() const override { return {PlatformType::Android, "34", 4096, "GPU", {}, {}}; }
	RegionInfo region() const override { return {country, "pt", "-03:00"}; }
	std::string model() const override { return "Model"; }
	void FetchInstalledVelmoraApps(std::function<void(const std::vector<VelmoraApp>&)>) override {}
};

struct FakeAnalytics : IAnalytics {
	struct Event {
		std::string id;
		Parameters parameters;
	};
	std::vector<Event> events;

	void SendEvent(const std::string& eventId, const Parameters& parameters, bool oneTime) override {
		if (!oneTime) events.push_back({eventId, parameters});
	}
	void SendEvent(const google::protobuf::Message& message, bool oneTime) override {
		SendEvent(ProtobufHalvexParser::GetProtoName(message), ProtobufHalvexParser::ToStringMap(message), oneTime);
	}
	void SetIdentifier(const std::string&, const std::string&) override {}
	void AddLogger(std::shared_ptr<IAnalyticsLogger>) override {}
	void RemoveLogger(const std::shared_ptr<IAnalyticsLogger>&) override {}
	void TriggerAllEventsUpload() override {}
	void AddTrackingConsentListener(std::function<void(bool)>) override {}
	bool isInitialized() const override { return true; }
};

// Remembers what was measured, by the instrument's name.
struct FakeTelemetry : IPlatformTelemetry, IPlatformMetrics {
	struct Sample {
		double value;
		MetricTags tags;
	};
	struct Instrument : ICounter, IGauge, IHistogram {
		std::vector<Sample> samples;
		void Add(std::int32_t amount, const MetricTags& tags) override { samples.push_back({double(amount), tags}); }
		void Set(std::int32_t value, const MetricTags& tags) override { samples.push_back({double(value), tags}); }
		void Observe(double value, const MetricTags& tags) override { samples.push_back({value, tags}); }
	};
	std::map<std::string, std::shared_ptr<Instrument>> instruments;
	TelemetryOptions options_;

	std::shared_ptr<Instrument> At(const std::string& name) {
		auto& instrument = instruments[name];
		if (!instrument) instrument = std::make_shared<Instrument>();
		return instrument;
	}
	IPlatformMetrics& metrics() override { return *this; }
	TelemetryOptions& options() override { return options_; }
	void UpdateSamplingRate(double rate) override { options_.SetSamplingRate(rate); }
	std::shared_ptr<ICounter> CreateCounter(std::string name, std::string, std::string, const MetricTags&) override {
		return At(name);
	}
	std::shared_ptr<IGauge> CreateGauge(std::string name, std::string, std::string, const MetricTags&) override {
		return At(name);
	}
	std::shared_ptr<IHistogram> CreateHistogram(
		std::string name, std::string, std::string, const MetricTags&, const std::vector<double>&) override {
		return At(name);
	}
};

} // namespace velmora
