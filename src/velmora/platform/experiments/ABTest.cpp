#include "velmora/platform/experiments/ABTest.h"

#include "velmora/platform/basicauth/SecureNetworking.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/experiments/defaults/DefaultConfig.h"
#include "velmora/platform/experiments/defaults/DefaultLogger.h"
#include "velmora/platform/experiments/defaults/DefaultSerializer.h"

#include <algorithm>

namespace velmora {

using namespace Experiments;

namespace {

constexpr const char* DisableTestsKey = "VQZ.ABTests.DisableTestsForUser";
constexpr const char* TrackingPath = "/api/v1/experiments/trackings";

struct ExperimentsSettings {
	std::string url;

	void List(Members& m) { m("Url", url); }
};

struct Tracking {
	std::string trackingId;
	std::vector<std::string> experimentSlugs = {};

	void List(Members& m) { m("tracking_id", trackingId)("experiment_slugs", experimentSlugs); }
};

void PostTracking(const std::string& url, const std::string& path, const std::string& data) {
	SecureNetworking::Post({url, path}, data);
}

ABTestTest* Find(std::vector<ABTestTest>& tests, const std::string& name) {
	const auto found = std::ranges::find(tests, name, &ABTestTest::name);
	return found == tests.end() ? nullptr : &*found;
}

} // namespace

ABTest::ABTest(ABTestOptions options, std::shared_ptr<IRemoteConfig> remoteConfig)
	: config(options.customConfig ? options.customConfig : std::make_shared<DefaultConfig>(std::move(remoteConfig))),
	  localTestSerializer(
		  options.customTestSerializer ? options.customTestSerializer : std::make_shared<DefaultSerializer>()),
	  logger(options.customLogger ? options.customLogger : std::make_shared<DefaultLogger>()),
	  segXpTrackingPost(options.customSegXpTrackingCallback ? options.customSegXpTrackingCallback : &PostTracking),
	  updateAllowed(!Preferences::Current().Has(DisableTestsKey)),
	  subscription(config->update().Bind(this, &ABTest::ConfigUpdated)) {
	UpdateRemoteConfig(localTestSerializer->Load(), false);
}

std::vector<ABTestTest> ABTest::GetTests() { return config->Get().tests.value_or(std::vector<ABTestTest>()); }

void ABTest::DisableNewTests() {
	Preferences::Current().SetInteger(DisableTestsKey, 1);
	updateAllowed = false;
}

void ABTest::ResetDisableNewTests() {
	Preferences::Current().Delete(DisableTestsKey);
	updateAllowed = true;
}

void ABTest::DisableSpecificTest(const std::string& testName) {
	std::vector<ABTestTest> known = localTestSerializer->Load();
	if (!Find(known, testName)) known.push_back({.name = testName, .group = "", .version = 1, .state = ""});
	Find(known, testName)->Burn();
	localTestSerializer->Save(known);
}

void ABTest::ConfigUpdated() {
	const ABTestConfig received = config->Get();
	if (!received.tests) return;
	std::vector<ABTestTest> known = localTestSerializer->Load();
	bool forceUpdate = false;
	for (const ABTestTest& test : *received.tests) forceUpdate |= Merge(known, test);
	localTestSerializer->Save(known);
	for (const ABTestTest& test : known) {
		if (test.isTrackable()) LogAttribution(test, received.segXPTracking);
	}
	UpdateRemoteConfig(known, forceUpdate);
	TrackSegmentedExperiments(known, received.segXPTracking);
}

bool ABTest::Merge(std::vector<ABTestTest>& known, const ABTestTest& received) const {
	if (ABTestTest* test = Find(known, received.name)) {
		const bool hasLeft = test->version < 0; // of which the service may not know yet
		test->group = received.group;
		test->version = received.version;
		test->state = received.state;
		if (hasLeft) test->Burn();
		return false;
	}
	known.push_back(received);
	if (!updateAllowed) known.back().Burn();
	return !updateAllowed;
}

void ABTest::UpdateRemoteConfig(const std::vector<ABTestTest>& tests, bool forceUpdate) {
	HttpFields parameters;
	for (const ABTestTest& test : tests) {
		if (!test.isFinished()) parameters.Add("abt[" + test.name + "]", std::to_string(test.version));
	}
	config->AddCustomParameters(std::move(parameters), forceUpdate);
}

void ABTest::LogAttribution(const ABTestTest& test, const std::optional<SegXPTracking>& tracking) {
	IABTestAnalyticsLogger::Parameters parameters{
		{"name", test.name}, {"version", test.version}, {"group", test.formattedGroup()}};
	if (tracking && test.isSegxpExperiment && !tracking->trackingKey.empty())
		parameters.Set(tracking->trackingKey, tracking->trackingValue);
	logger->LogEvent("ABTestAttribution", parameters);
}

// Includes finished tests and tests that the player has left.
void ABTest::TrackSegmentedExperiments(
	const std::vector<ABTestTest>& tests, const std::optional<SegXPTracking>& tracking) {
	if (!tracking || tracking->trackingValue.empty()) return;
	Tracking body{tracking->trackingValue};
	for (const ABTestTest& test : tests) {
		if (test.isSegxpExperiment) body.experimentSlugs.push_back(test.name);
	}
	if (body.experimentSlugs.empty()) return;
	segXpTrackingPost(
		PlatformSettings::Current().Section<ExperimentsSettings>("Experiments").url, TrackingPath, ToJson(body));
}

} // namespace velmora
