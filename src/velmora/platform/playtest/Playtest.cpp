/*
 * Checks the services it is given, builds the parts of a playtest from them and hands those to a
 * new PlaytestManager. The API router and the uploader are created once in the constructor, while
 * the recorders, the encoder and the cache are created by each call of Initialize. The manager
 * shares ownership of what it needs, so nothing refers back to the Playtest object.
 */
#include "velmora/platform/playtest/Playtest.h"

#include "velmora/platform/playtest/cache/CacheManager.h"
#include "velmora/platform/playtest/capture/JPGEncoder.h"
#include "velmora/platform/playtest/capture/ScreenCaptureRecorder.h"
#include "velmora/platform/playtest/recording/AnalyticsRecorder.h"
#include "velmora/platform/playtest/recording/LegacyTouchRecorder.h"
#include "velmora/platform/playtest/recording/MetricsRecorder.h"
#include "velmora/platform/playtest/recording/TimestampRecorder.h"
#include "velmora/platform/playtest/upload/AWSS3Uploader.h"
#include "velmora/platform/playtest/upload/PlaytestAPIRouter.h"

namespace velmora::Playtests {

namespace {

constexpr int JpegQuality = 75;

// Passes the service through, or throws with its name, as in "Cannot build a Playtest instance
// without a Logger".
template<class T>
std::shared_ptr<T> Required(std::shared_ptr<T> service, const std::string& name) {
	if (!service) throw ArgumentException("Cannot build a Playtest instance without " + name);
	return service;
}

} // namespace

// Members are initialized in the order of their declaration, so the first null service in that
// order is the one named in the exception, and playtestApi and dataUploader are made after all
// checks have passed. Both use the parameters logger and networking, which is why these two are
// copied instead of moved.
Playtest::Playtest(std::shared_ptr<IAnalytics> analytics, std::shared_ptr<IPlatformDeviceInfo> deviceInfo,
	std::shared_ptr<IPlatformIdentification> identification,
	std::shared_ptr<ITrackingTransparency> trackingTransparency, std::shared_ptr<IPlatformLogger> logger,
	std::shared_ptr<IPlatformNetworkingInternal> networking,
	std::shared_ptr<IPlatformApplicationEvents> applicationEvents)
	: analytics(Required(std::move(analytics), "an Analytics instance")),
	  deviceInfo(Required(std::move(deviceInfo), "an DeviceInfo")),
	  identification(Required(std::move(identification), "an Identification")),
	  trackingTransparency(Required(std::move(trackingTransparency), "a TrackingTransparency")),
	  logger(Required(logger, "a Logger")->WithPrefix("[Playtest]")),
	  networking(Required(networking, "a Networking instance")),
	  applicationEvents(Required(std::move(applicationEvents), "an ApplicationEvents instance")),
	  playtestApi(Make<PlaytestAPIRouter>(logger->Extend(), networking)),
	  dataUploader(Make<AWSS3Uploader>(*logger, networking)) {}

std::shared_ptr<PlaytestManager> Playtest::Initialize(const PlaytestOptions& options) const {
	const auto manager = Make<PlaytestManager>(
		DeviceInformation::Of(*deviceInfo, *identification, *trackingTransparency), analytics,
		MakeRecordingParts(options), dataUploader, playtestApi, logger);
	manager->Initialize(*applicationEvents);
	return manager;
}

RecordingParts Playtest::MakeRecordingParts(const PlaytestOptions& options) const {
	RecordingParts parts{
		.screenRecorder = ScreenCaptureRecorder::Create(*analytics, logger->Extend(), *deviceInfo),
		.textureEncoder = Make<JPGEncoder>(JpegQuality),
		.dataRecorders = {std::make_shared<TimestampRecorder>(), Make<MetricsRecorder>(),
			std::make_shared<LegacyTouchRecorder>()},
		.cacheManager = Make<CacheManager>(*logger),
	};
	// Joins the three fixed recorders at the end of the list, so a recording has four data
	// recorders with this option and three without it.
	if (options.recordAnalytics) parts.dataRecorders.push_back(std::make_shared<AnalyticsRecorder>(analytics));
	return parts;
}

} // namespace velmora::Playtests
