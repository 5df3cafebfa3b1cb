#pragma once

#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/playtest/PlaytestManager.h"
#include "velmora/platform/playtest/PlaytestOptions.h"

namespace velmora::Playtests {

// Assembles the playtest service from the platform's services. Can be destroyed after Initialize, since the returned
// manager owns everything.
class Playtest {
public:
	// Throws ArgumentException when a service is null.
	Playtest(std::shared_ptr<IAnalytics> analytics, std::shared_ptr<IPlatformDeviceInfo> deviceInfo,
		std::shared_ptr<IPlatformIdentification> identification,
		std::shared_ptr<ITrackingTransparency> trackingTransparency, std::shared_ptr<IPlatformLogger> logger,
		std::shared_ptr<IPlatformNetworkingInternal> networking,
		std::shared_ptr<IPlatformApplicationEvents> applicationEvents);

	// Returns immediately: fetching the experiments and uploading earlier recordings continue in the background.
	std::shared_ptr<PlaytestManager> Initialize(const PlaytestOptions& options) const;

private:
	RecordingParts MakeRecordingParts(const PlaytestOptions& options) const;

	const std::shared_ptr<IAnalytics> analytics;
	const std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	const std::shared_ptr<IPlatformIdentification> identification;
	const std::shared_ptr<ITrackingTransparency> trackingTransparency;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IPlatformNetworkingInternal> networking;
	const std::shared_ptr<IPlatformApplicationEvents> applicationEvents;
	const std::shared_ptr<IPlaytestAPI> playtestApi;
	const std::shared_ptr<IDataUploader> dataUploader;
};

} // namespace velmora::Playtests
