#pragma once

#include "base/text/Format.h"
#include "platform/core/Callback.h"
#include "platform/popups/records/Offer.h"

#include <exception>

namespace Velmora::Popups {

// Why a request to the popup, offers or rules service failed.
struct ApiError {
	std::int32_t statusCode = 0;
	std::string errorMessage;
	std::exception_ptr exception = {};

	// For a catch block: status 500, with the failure that is being handled and the text of the response's data.
	static ApiError OfUnusableResponse(
		const std::exception& failure, const std::string& data, const char* label = "response data") {
		return {500, Format("{0} => {1}: {2}", failure.what(), label, data), std::current_exception()};
	}
};

// The text of a response's data goes into logs and analytics, so it is a summary: a body may hold whole pages.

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

class IPopupAPI {
public:
	virtual ~IPopupAPI() = default;

	virtual void GetPopupsById(const std::vector<std::string>& popupIds, const std::string& targetLanguage,
		Callback<OnGetPopupsSuccessData> onSuccess, Callback<ApiError> onError) = 0;
	virtual void GetPopupIdsWithTags(const std::string& targetLanguage,
		Callback<OnGetPopupsIdsWithTagsSuccessData> onSuccess, Callback<ApiError> onError) = 0;
	virtual std::vector<Popup> GetCachedPopups() const = 0;
	virtual void Resume() = 0;
	// New requests then fail at once.
	virtual void Pause() = 0;
};

class IOffersAPI {
public:
	virtual ~IOffersAPI() = default;

	virtual void GetOffers(
		const std::string& language, Callback<OnGetOffersSuccessData> onSuccess, Callback<ApiError> onError) = 0;
	virtual std::vector<Offer> GetCachedOffers() = 0;
};

// The clients of the popup service and of the offers service.
class IPopupOffersAPIClient {
public:
	virtual ~IPopupOffersAPIClient() = default;
	virtual IPopupAPI& popupHandler() = 0;
	virtual IOffersAPI& offersHandler() = 0;
};

} // namespace Velmora::Popups
