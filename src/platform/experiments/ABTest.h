#pragma once

#include "base/events/BindToken.h"
#include "platform/experiments/ABTestOptions.h"
#include "platform/experiments/IABTest.h"

namespace Velmora {

class IRemoteConfig;

// Keeps the player's A/B tests. It remembers every test that it has seen and sends them back with each request for
// configuration, so that the server keeps the player in the same groups. Whenever the configuration changes, it logs an
// attribution for each trackable test and reports the segmented ones to the experiments service.
class ABTest : public Owned, public IABTest, public IDisposable {
public:
	ABTest(ABTestOptions options, std::shared_ptr<IRemoteConfig> remoteConfig);
	void Dispose() override { subscription->Dispose(); }

	std::vector<ABTestTest> GetTests() override;
	void DisableNewTests() override;
	void ResetDisableNewTests() override;
	// The server hears of it after the next change of the configuration, or in the next run.
	void DisableSpecificTest(const std::string& testName) override;

private:
	void ConfigUpdated();
	// True when a new test was refused, which the server must learn at once.
	bool Merge(std::vector<ABTestTest>& known, const ABTestTest& received) const;
	void UpdateRemoteConfig(const std::vector<ABTestTest>& tests, bool forceUpdate);
	void LogAttribution(const ABTestTest& test, const std::optional<SegXPTracking>& tracking);
	void TrackSegmentedExperiments(const std::vector<ABTestTest>& tests, const std::optional<SegXPTracking>& tracking);

	const std::shared_ptr<IConfig> config;
	const std::shared_ptr<ITestSerializer> localTestSerializer;
	const std::shared_ptr<IABTestAnalyticsLogger> logger;
	const SegXpTrackingPost segXpTrackingPost;
	bool updateAllowed;
	Token subscription;
};

} // namespace Velmora
