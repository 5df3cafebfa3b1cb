#pragma once

#include "velmora/platform/popups/api/OffersClient.h"

namespace velmora::Popups {

// Fetches offers and caches them for ten minutes.
class OffersAPI : public Owned, public IOffersAPI {
public:
	OffersAPI(ServiceEndpoint endpoint, std::string token)
		: client(Make<OffersClient>(std::move(endpoint), std::move(token), "response text data")) {}

	void GetOffers(
		const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError) override;
	void ReloadOffers(
		const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError) override;
	std::vector<Offer> GetCachedOffers() override;

private:
	void AddOffers(const std::vector<Offer>& offers);

	const std::shared_ptr<OffersClient> client;
	std::vector<Offer> cache;
	DateTime expiry;
};

} // namespace velmora::Popups
