#pragma once

#include "velmora/base/text/Format.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/popups/records/Offer.h"

#include <exception>

namespace velmora::Popups {

// A failed request to the popup, offers or rules service.
struct ApiError {
	std::int32_t statusCode = 0;
	std::string errorMessage;
	std::exception_ptr exception = {};

	// Use it in a catch block: creates an error with status 500 from the current exception and a summary of the data.
	static ApiError OfUnusableResponse(
		const std::exception& failure, const std::string& data, const char* label = "response data") {
		return {500, Format("{0} => {1}: {2}", failure.what(), label, data), std::current_exception()};
	}
};

// ToText is used in logs and analytics. It returns only a summary, since the data may contain entire HTML pages.

struct OnGetPopupsSuccessData {
	std::vector<Popup> popups;
	void List(Members& m) { m("Popups", popups); }
	std::string ToText() const { return Format("{0} popups", popups.size()); }
};

struct PopupList {
	std::vector<std::string> ids;
	void List(Members& m) { m("ids", ids); }
};

struct OnGetPopupsIdsWithTagsSuccessData {
	OrderedMap<std::string, PopupList> tags;
	void List(Members& m) { m("tags", tags); }
	std::string ToText() const { return Format("{0} tags", tags.size()); }
};

struct OnGetOffersSuccessData {
	std::string traceId;
	std::vector<Offer> offers;
	void List(Members& m) { m("TraceId", traceId)("Offers", offers); }
	std::string ToText() const { return Format("{0} offers", offers.size()); }
};

// Fetches popups from the popup service, and keeps those that it received.
class IPopupAPI {
public:
	virtual ~IPopupAPI() = default;

	virtual void GetPopupsById(const std::vector<std::string>& popupIds, const std::string& targetLanguage,
		Callback<OnGetPopupsSuccessData> onSuccess, Callback<ApiError> onError) = 0;
	virtual void GetPopupIdsWithTags(const std::string& targetLanguage,
		Callback<OnGetPopupsIdsWithTagsSuccessData> onSuccess, Callback<ApiError> onError) = 0;
	virtual std::vector<Popup> GetCachedPopups() const = 0;
	virtual void Resume() = 0;
	// Afterwards, new requests fail immediately.
	virtual void Pause() = 0;
};

// Fetches the player's offers from the offers service.
class IOffersAPI {
public:
	virtual ~IOffersAPI() = default;

	// Answers from the cache while it holds offers.
	virtual void GetOffers(
		const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError) = 0;
	// Always asks the service.
	virtual void ReloadOffers(
		const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError) = 0;
	virtual std::vector<Offer> GetCachedOffers() = 0;
};

// The HTTP clients of the popup service and the offers service.
class IPopupOffersAPIClient {
public:
	virtual ~IPopupOffersAPIClient() = default;
	virtual IPopupAPI& popupHandler() = 0;
	virtual IOffersAPI& offersHandler() = 0;
};

} // namespace velmora::Popups
