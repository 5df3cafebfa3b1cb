#pragma once

#include "base/Owned.h"
#include "platform/popups/api/IPopupOffersAPIClient.h"
#include "platform/popups/api/ServiceEndpoint.h"

namespace Velmora::Popups {

// Fetches the player's offers from the offers service. An exception in the success callback counts as an unusable
// response.
class OffersClient : public Owned {
public:
	// The label stands before the data in the message about an unusable response.
	OffersClient(ServiceEndpoint endpoint, std::string token, const char* dataLabel = "response data")
		: endpoint(std::move(endpoint)), token(std::move(token)), dataLabel(dataLabel) {}

	void GetOffers(const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError);

private:
	void OnResponse(const PlatformNetworkResponse<OnGetOffersSuccessData>& response,
		const Callback<OnGetOffersSuccessData>& onSuccess, const Callback<ApiError>& onError);

	const ServiceEndpoint endpoint;
	const std::string token;
	const char* const dataLabel;
};

} // namespace Velmora::Popups
