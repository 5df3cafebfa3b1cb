#pragma once

#include "base/Owned.h"
#include "platform/popups/api/IPopupOffersAPIClient.h"
#include "platform/popups/api/ServiceEndpoint.h"

namespace Velmora::Popups {

// The popup engine's client of the offers service. For ten minutes after a fetch it answers from memory.
class OffersAPI : public Owned, public IOffersAPI {
public:
	OffersAPI(ServiceEndpoint endpoint, std::string token) : endpoint(std::move(endpoint)), token(std::move(token)) {}

	void GetOffers(
		const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError) override;
	std::vector<Offer> GetCachedOffers() override;

private:
	void OnResponse(const PlatformNetworkResponse<OnGetOffersSuccessData>& response,
		const Callback<OnGetOffersSuccessData>& onSuccess, const Callback<ApiError>& onError);
	void AddOffers(const std::vector<Offer>& offers);

	const ServiceEndpoint endpoint;
	const std::string token;
	std::vector<Offer> cache;
	DateTime expiry;
};

} // namespace Velmora::Popups
