/*
 * Answers offer requests from memory while the last fetched list is fresh, and otherwise asks the
 * service. GetOffers tries GetCachedOffers first, and OnResponse turns the reply into a success or
 * an error, with AddOffers checking and storing the list in between. The cache and its expiry
 * belong together: reading the cache is also what empties it.
 */
#include "platform/popups/api/OffersAPI.h"

#include "base/events/WhileAlive.h"

namespace Velmora::Popups {

namespace {

constexpr double TimeToLiveInMinutes = 10;

} // namespace

void OffersAPI::GetOffers(
	const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError) {
	// An empty cache counts as no answer, so a service without offers is asked again on each call,
	// even within the ten minutes.
	if (std::vector<Offer> cached = GetCachedOffers(); !cached.empty())
		return Answer(onSuccess, {"cached_offers", std::move(cached)});
	const std::string path = endpoint.PathOf("offers");
	endpoint.logger->LogDebug("Request Get offers path:" + path + " platform: PLATFORM_ANDROID");
	endpoint.networking->SendRequest<OnGetOffersSuccessData>(HTTPMethod::Get, endpoint.baseUrl + path, {}, {},
		endpoint.QueryFor(language), {{"Authorization", token}},
		WhileAlive(
			this, [this, onSuccess, onError](const auto& response) { OnResponse(response, onSuccess, onError); }));
}

void OffersAPI::OnResponse(const PlatformNetworkResponse<OnGetOffersSuccessData>& response,
	const Callback<OnGetOffersSuccessData>& onSuccess, const Callback<ApiError>& onError) {
	if (response.error) return Answer(onError, {response.statusCode, response.error->message});
	try {
		const OnGetOffersSuccessData& data = DataOf(response);
		endpoint.logger->LogInfo("Request Get offers Id:" + data.traceId);
		// Stored before the answer, because a list that is refused here throws and must reach the
		// caller as an error with status 500.
		AddOffers(data.offers);
		Answer(onSuccess, data);
	} catch (const std::exception& failure) {
		const std::string message = failure.what();
		endpoint.logger->LogError("Request Get offers Id failed to deserialize response payload data: " + message);
		Answer(onError, {500, message + " => response text data: " + response.rawData, std::current_exception()});
	}
}

std::vector<Offer> OffersAPI::GetCachedOffers() {
	// A list stored at 12:00 is served until just before 12:10 and dropped from then on.
	if (DateTime::Now() >= expiry) cache.clear();
	return cache;
}

void OffersAPI::AddOffers(const std::vector<Offer>& offers) {
	cache.clear();
	for (const Offer& offer : offers) {
		if (offer.id.empty()) throw ArgumentException("An offer has no id.");
		if (std::ranges::count(cache, offer) > 0)
			throw ArgumentException("The offer " + offer.id + " is listed twice.");
		cache.push_back(offer);
	}
	expiry = DateTime::Now().AddMinutes(TimeToLiveInMinutes);
}

} // namespace Velmora::Popups
