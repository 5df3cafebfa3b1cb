#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/core/networking/PlatformNetworkResponse.h"
#include "velmora/platform/popups/PTConfig.h"
#include "velmora/platform/popups/api/IPopupOffersAPIClient.h"
#include "velmora/platform/popups/rules/ApiConfig.h"

namespace velmora::Popups {

// The REST client of the rules service. Retries as long as the service is unreachable or returns a server error, but
// not if it rejects the request or its response is invalid. Each completed fetch calls one of the two callbacks.
class RulesApi : public Owned {
public:
	RulesApi(std::shared_ptr<const PTConfig> config, std::string baseUrl, const std::string& tenantId,
		Callback<ApiConfig> onSuccess, Callback<ApiError> onFailure);

	// Does nothing while a fetch is in progress.
	void GetRules();
	// Suspends retries. A request in progress is still completed.
	void Pause() { isPauseAsked = true; }
	void Resume();

private:
	void GetRulesNow();
	void HandleSecnetCallback(const PlatformNetworkResponse<ApiConfig>& response);
	void HandleData(const PlatformNetworkResponse<ApiConfig>& response);
	void Retry();
	void Fail(const ApiError& error);

	const std::shared_ptr<const PTConfig> config;
	const Callback<ApiConfig> onSuccess;
	const Callback<ApiError> onFailure;
	std::string url; // empty if no service is configured
	std::int32_t retryDelay = 0;
	bool isDownloading = false;
	bool isPauseAsked = false;
	bool isPaused = false;
};

} // namespace velmora::Popups
