#include "velmora/platform/popups/api/OffersClient.h"

#include "velmora/base/events/WhileAlive.h"

namespace velmora::Popups {

void OffersClient::GetOffers(
	const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError) {
	const std::string path = endpoint.PathOf("offers");
	endpoint.logger->LogDebug("Request Get offers path:" + path + " platform: PLATFORM_ANDROID");
	endpoint.networking->SendRequest<OnGetOffersSuccessData>(HTTPMethod::Get, endpoint.baseUrl + path, {}, {},
		endpoint.QueryFor(language), {{"Authorization", token}},
		WhileAlive(
			this, [this, onSuccess, onError](const auto& response) { OnResponse(response, onSuccess, onError); }));
}

void OffersClient::OnResponse(const PlatformNetworkResponse<OnGetOffersSuccessData>& response,
	const Callback<OnGetOffersSuccessData>& onSuccess, const Callback<ApiError>& onError) {
	if (response.error) return Answer(onError, {response.statusCode, response.error->message});
	try {
		const OnGetOffersSuccessData& data = DataOf(response);
		endpoint.logger->LogInfo("Request Get offers Id:" + data.traceId);
		if (onSuccess) onSuccess(data); // not by Answer: a list that the receiver refuses is an error
	} catch (const std::exception& failure) {
		const std::string message = failure.what();
		endpoint.logger->LogError("Request Get offers Id failed to deserialize response payload data: " + message);
		Answer(onError, ApiError::OfUnusableResponse(failure, DataTextOf(response), dataLabel));
	}
}

} // namespace velmora::Popups
