#include "velmora/platform/deeplinks/DeepLinkApi.h"

#include "velmora/base/records/Record.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

namespace velmora::DeepLinks {

namespace {

constexpr PlatformNetworkingOptions ClickLinkOptions{
	.requestTimeoutInSeconds = 5, .exponentialBackoffMaxAttempts = 3, .maxRetryIntervalInSeconds = 2};

NetworkRequest Post(std::string route, RequestBody body) {
	// A second link beside the first is never used, and an install is counted by its device.
	return {.method = HTTPMethod::Post,
		.url = std::move(route),
		.body = std::move(body),
		.repetition = Repetition::IsHarmless};
}

NetworkRequest Get(std::string route, HttpFields query = {}, std::optional<PlatformNetworkingOptions> options = {}) {
	return {HTTPMethod::Get, std::move(route), options, {}, std::move(query), {}};
}

HttpFields QueryOf(const Device& device) {
	HttpFields query;
	for (const auto& [name, value] : {std::pair{"platform", device.platform}, {"gaid", device.gaid},
			 {"aid", device.aid}, {"idfa", device.idfa}, {"idfv", device.idfv}}) {
		if (value) query.Set(name, PercentEncoded(*value));
	}
	return query;
}

std::exception_ptr FailureOf(const RawNetworkResponse& response, std::string reason = {}) {
	if (response.error) reason = response.error->message;
	std::string message = Format("Status Code: {0}, Error: {1}", response.statusCode, reason);
	if (!response.rawData.empty()) message += ", Body: " + response.rawData;
	return IsRefusal(response) ? std::make_exception_ptr(RefusedException(message)) : FailureWith(message);
}

} // namespace

DeepLinkApi::DeepLinkApi(std::shared_ptr<IPlatformNetworkingInternal> networking)
	: networking(std::move(networking)),
	  baseUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::deepLinkHost)) {}

template<class T>
Task<Result<T>> DeepLinkApi::Send(std::string member, NetworkRequest request) {
	if (IsDotSegment(request.url.substr(request.url.rfind('/') + 1)))
		co_return std::make_exception_ptr(RefusedException("The id is no path segment"));
	request.url = baseUrl + request.url;
	const auto response = co_await networking->SendRequestAsync<JsonValue>(std::move(request));
	if (!IsSuccess(response)) co_return FailureOf(response);
	try {
		if (response.data && response.data->IsObject()) {
			if (auto record = FromJson<std::optional<T>>((*response.data)[member])) co_return std::move(*record);
			// The service may leave out an empty list.
			if constexpr (std::ranges::range<T>) co_return T();
		}
		co_return FailureOf(response, "The response has no " + member);
	} catch (const JsonException& fault) {
		co_return FailureOf(response, fault.message());
	}
}

Task<Result<DeepLinkData>> DeepLinkApi::CreateDeepLink(const CreateDeepLinkRequest& request) {
	return Send<DeepLinkData>("deep_link", Post("/deeplink", request));
}

Task<Result<DeepLinkData>> DeepLinkApi::GetDeepLink(const std::string& shortId) {
	return Send<DeepLinkData>("deep_link", Get("/deeplink/" + PathSegment(shortId)));
}

Task<Result<InstallEvent>> DeepLinkApi::CreateInstallEvent(const CreateInstallEventRequest& request) {
	return Send<InstallEvent>("install", Post("/install", request));
}

Task<Result<std::vector<InstallEvent>>> DeepLinkApi::ListInstalls(const Device& device) {
	return Send<std::vector<InstallEvent>>("installs", Get("/installs", QueryOf(device)));
}

Task<Result<>> DeepLinkApi::DeleteInstalls(Device device) {
	const auto response = co_await networking->SendRequestAsync<JsonValue>(
		HTTPMethod::Delete, baseUrl + "/installs", {}, {}, QueryOf(device));
	co_return IsSuccess(response) && !IsWebPage(response) ? Result<>() : Result<>(FailureOf(response));
}

Task<Result<CrossPromoCampaign>> DeepLinkApi::CreateCrossPromoCampaign(const CreateCrossPromoCampaignRequest& request) {
	return Send<CrossPromoCampaign>("campaign", Post("/cross-promo/campaign", request));
}

Task<Result<CrossPromoClickLink>> DeepLinkApi::CreateCrossPromoClickLink(
	const CreateCrossPromoClickLinkRequest& request) {
	return Send<CrossPromoClickLink>("click_link", Post("/cross-promo/click-link", request));
}

Task<Result<CrossPromoClickLink>> DeepLinkApi::GetClickLinkById(const std::string& id) {
	return Send<CrossPromoClickLink>(
		"click_link", Get("/cross-promo/click-link/" + PathSegment(id), {}, ClickLinkOptions));
}

} // namespace velmora::DeepLinks
