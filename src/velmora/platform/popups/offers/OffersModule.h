#pragma once

#include "velmora/platform/popups/api/OffersClient.h"
#include "velmora/platform/popups/offers/AnalyticsWrapper.h"
#include "velmora/platform/popups/offers/OffersManager.h"

namespace velmora::Popups {

struct OfferNotValidArgs {
	Offer offer;
	std::string message;
};

// Fetches the player's offers and keeps those that can be sold: they must be in stock, accepted by the game, and have a
// price for each product. Invalid offers are reported and dropped.
class OffersModule : public Owned {
public:
	static constexpr char ModuleName[] = "Offers";

	OffersModule(const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<AnalyticsWrapper> analytics,
		std::string language, std::shared_ptr<OffersClient> client, std::shared_ptr<IPopupTool> popupTool);

	BindableEvent<std::vector<Offer>> onOffersUpdated{true};
	BindableEvent<OfferNotValidArgs> onOfferNotValid{true};
	// Raised after every fetch, successful or not.
	BindableEvent<> onOffersReadyToRender;

	void Initialize();
	bool initialized() const { return isInitialized; }
	// onError receives a message.
	void GetOffers(Callback<std::vector<Offer>> onSuccess, Callback<std::string> onError);
	// The valid offers of the last successful fetch that returned any.
	const std::vector<Offer>& offers() const { return validOffers; }

private:
	void OnOffers(const std::vector<Offer>& offers, const Callback<std::vector<Offer>>& onSuccess);
	void OnError(const std::string& message, const Callback<std::string>& onError);
	void Judge(const Offer& offer);
	ValidateOfferResponse CheckOffer(const Offer& offer);
	ValidateOfferResponse CheckProduct(const Product& product);
	void Send(const std::string& name, AnalyticsParameters parameters) const;

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<AnalyticsWrapper> analytics;
	const std::string language;
	const std::shared_ptr<OffersClient> client;
	const std::shared_ptr<IPopupTool> popupTool;
	const Offers::OffersManager offersManager;
	std::vector<Offer> validOffers;
	TextMap pricesBySku; // a cache, so that each price is requested only once
	bool isInitialized = false;
};

} // namespace velmora::Popups
