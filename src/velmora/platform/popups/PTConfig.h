#pragma once

#include "velmora/platform/device/SystemInfo.h"
#include "velmora/platform/liveops/LiveOpsOptions.h"
#include "velmora/platform/popups/PopupOffersOptions.h"

#include <functional>

namespace velmora {
class IPlatformLogger;
class IPlatformNetworking;
class IPlatformThreading;
} // namespace velmora

namespace velmora::Popups {

class IPopupData;
class IPopupOffersAPIClient;
class IResourcesDownloader;
class IResourcesManager;
class IWebViewController;
class PopupOffersAnalyticsHandler;

// Settings and services shared by all parts of the popup engine.
struct PTConfig {
	// The folder "_popuptool" in the app's data folder.
	static std::string DefaultResourcesFolder();

	PopupOffersOptions popupOffersOptions;
	LiveOpsOptions liveOpsOptions;
	std::string playerId;
	std::function<std::string()> getCurrentLanguageId;
	SystemInfo deviceSystemInfo;
	std::string resourcesFolder = DefaultResourcesFolder();
	// Whether to delete cached popups that are no longer requested.
	bool clearCache = true;

	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IPlatformThreading> threading;
	std::shared_ptr<IPlatformNetworking> networking;
	std::shared_ptr<PopupOffersAnalyticsHandler> analyticsHandler;
	std::shared_ptr<IPopupOffersAPIClient> apiClient;
	std::shared_ptr<IWebViewController> webViewController;

	// Optional replacements for the default implementations.
	std::shared_ptr<IResourcesManager> resourcesManager;
	std::function<std::shared_ptr<IResourcesDownloader>(std::shared_ptr<const IPopupData>, const std::string& folder)>
		downloaderBuilder;
};

} // namespace velmora::Popups
