#pragma once

#include "velmora/platform/popups/PTConfig.h"
#include "velmora/platform/popups/offers/OffersModule.h"

namespace velmora::Popups {

// Creates and initializes the offers module. Does not fetch offers by itself.
class OffersTool {
public:
	OffersTool(const PTConfig& config, std::shared_ptr<OffersClient> client, std::shared_ptr<IPopupTool> popupTool);

	void Initialize();
	bool initialized() const { return offersModule_->initialized(); }
	// All offers fetched by the popup engine, including invalid ones.
	std::vector<Offer> cachedOffers() const { return apiClient->offersHandler().GetCachedOffers(); }
	OffersModule& offersModule() const { return *offersModule_; }

private:
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<AnalyticsWrapper> analytics;
	const std::shared_ptr<IPopupOffersAPIClient> apiClient;
	std::shared_ptr<OffersModule> offersModule_;
};

} // namespace velmora::Popups
