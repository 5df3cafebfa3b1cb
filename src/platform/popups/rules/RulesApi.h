#pragma once

#include "base/Owned.h"
#include "platform/core/networking/PlatformNetworkResponse.h"
#include "platform/popups/PTConfig.h"
#include "platform/popups/api/IPopupOffersAPIClient.h"
#include "platform/popups/rules/ApiConfig.h"

namespace Velmora::Popups {

// The client of the rules service. It retries for as long as the service fails or cannot be reached, and gives up when
// the service refuses or sends something unreadable. Each fetch that ends calls one of the two callbacks.
class RulesApi : public Owned {
public:
	RulesApi(std::shared_ptr<const PTConfig> config, std::string baseUrl, const std::string& tenantId,
		Callback<ApiConfig> onSuccess, Callback<ApiError> onFailure);

	// Does nothing while a fetch is in progress.
	void GetRules();
	// Holds back retries; a request that is under way is still answered.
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
	std::string url; // empty without a service
	std::int32_t retryDelay = 0;
	bool isDownloading = false;
	bool isPauseAsked = false;
	bool isPaused = false;
};

} // namespace Velmora::Popups
