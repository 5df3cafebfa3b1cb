#pragma once

#include "base/Owned.h"
#include "platform/popups/api/IPopupOffersAPIClient.h"
#include "platform/popups/api/ServiceEndpoint.h"

namespace Velmora::Popups {

// Fetches the player's offers from the offers service. An exception in the success callback counts as an unusable
// response.
class OffersClient : public Owned {
public:
	OffersClient(ServiceEndpoint endpoint, std::string token)
		: endpoint(std::move(endpoint)), token(std::move(token)) {}

	void GetOffers(const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError);

private:
	void OnResponse(const PlatformNetworkResponse<OnGetOffersSuccessData>& response,
		const Callback<OnGetOffersSuccessData>& onSuccess, const Callback<ApiError>& onError);

	const ServiceEndpoint endpoint;
	const std::string token;
};

} // namespace Velmora::Popups
