#pragma once

#include "platform/popups/PTConfig.h"
#include "platform/popups/offers/OffersModule.h"

namespace Velmora::Popups {

// Builds and starts the offers module, and reports both. It fetches nothing by itself.
class OffersTool {
public:
	OffersTool(const PTConfig& config, std::shared_ptr<OffersClient> client, std::shared_ptr<IPopupTool> popupTool);

	void Initialize();
	OffersModule& offersModule() const { return *offersModule_; }

private:
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<AnalyticsWrapper> analytics;
	std::shared_ptr<OffersModule> offersModule_;
};

} // namespace Velmora::Popups
