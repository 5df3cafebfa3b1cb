#pragma once

#include "platform/device/SystemInfo.h"
#include "platform/liveops/LiveOpsOptions.h"
#include "platform/popups/PopupOffersOptions.h"

#include <functional>

namespace Velmora {
class IPlatformLogger;
class IPlatformNetworking;
class IPlatformThreading;
} // namespace Velmora

namespace Velmora::Popups {

class IPopupData;
class IPopupOffersAPIClient;
class IResourcesDownloader;
class IResourcesManager;
class IWebViewController;
class PopupOffersAnalyticsHandler;

// The settings and services that all parts of the popup engine share.
struct PTConfig {
	// "_popuptool" in the app's persistent folder.
	static std::string DefaultResourcesFolder();

	PopupOffersOptions popupOffersOptions;
	LiveOpsOptions liveOpsOptions;
	std::string playerId;
	std::function<std::string()> getCurrentLanguageId;
	SystemInfo deviceSystemInfo;
	std::string resourcesFolder = DefaultResourcesFolder();
	// Whether the folders of popups that nobody asks for any more are deleted.
	bool clearCache = true;

	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IPlatformThreading> threading;
	std::shared_ptr<IPlatformNetworking> networking;
	std::shared_ptr<PopupOffersAnalyticsHandler> analyticsHandler;
	std::shared_ptr<IPopupOffersAPIClient> apiClient;
	std::shared_ptr<IWebViewController> webViewController;

	// Replacements for the engine's own; each may stay empty.
	std::shared_ptr<IResourcesManager> resourcesManager;
	std::function<std::shared_ptr<IResourcesDownloader>(std::shared_ptr<const IPopupData>, const std::string& folder)>
		downloaderBuilder;
};

} // namespace Velmora::Popups
