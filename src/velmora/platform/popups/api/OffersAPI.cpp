#include "velmora/platform/popups/api/OffersAPI.h"

#include "velmora/base/events/WhileAlive.h"

namespace velmora::Popups {

namespace {

constexpr double TimeToLiveInMinutes = 10;

} // namespace

void OffersAPI::GetOffers(
	const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError) {
	if (std::vector<Offer> cached = GetCachedOffers(); !cached.empty())
		return Answer(onSuccess, {"cached_offers", std::move(cached)});
	ReloadOffers(language, std::move(onSuccess), std::move(onError));
}

void OffersAPI::ReloadOffers(
	const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError) {
	const auto onData = [this, onSuccess](const OnGetOffersSuccessData& data) {
		AddOffers(data.offers);
		Answer(onSuccess, data);
	};
	client->GetOffers(language, WhileAlive(this, onData), std::move(onError));
}

std::vector<Offer> OffersAPI::GetCachedOffers() {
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

} // namespace velmora::Popups
