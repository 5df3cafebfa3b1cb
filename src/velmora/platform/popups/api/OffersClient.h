#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/popups/api/IPopupOffersAPIClient.h"
#include "velmora/platform/popups/api/ServiceEndpoint.h"

namespace velmora::Popups {

// The REST client of the offers service. If onSuccess throws, the response is treated as invalid and onError is called.
class OffersClient : public Owned {
public:
	// dataLabel precedes the data in messages about invalid responses.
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

} // namespace velmora::Popups
