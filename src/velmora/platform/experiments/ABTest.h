#pragma once

#include "velmora/base/events/BindToken.h"
#include "velmora/platform/experiments/ABTestOptions.h"
#include "velmora/platform/experiments/IABTest.h"

namespace velmora {

class IRemoteConfig;

// Remembers the player's A/B tests. The known tests are sent with each configuration request, so that the server keeps
// the player in the same groups. When the configuration changes, the player's group in each trackable test is logged
// for analytics, and segmented experiments are reported to the experiments service.
class ABTest : public Owned, public IABTest, public IDisposable {
public:
	ABTest(ABTestOptions options, std::shared_ptr<IRemoteConfig> remoteConfig);
	void Dispose() override { subscription->Dispose(); }

	std::vector<ABTestTest> GetTests() override;
	void DisableNewTests() override;
	void ResetDisableNewTests() override;
	// The server is told with the next configuration request after a change, at the latest in the next run.
	void DisableSpecificTest(const std::string& testName) override;

private:
	void ConfigUpdated();
	// Returns true if a new test was refused, which the server must be told immediately.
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

} // namespace velmora
