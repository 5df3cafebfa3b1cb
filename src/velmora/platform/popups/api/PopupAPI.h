#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/popups/api/IPopupOffersAPIClient.h"
#include "velmora/platform/popups/api/ServiceEndpoint.h"

namespace velmora::Popups {

// The REST client of the popup service. It caches all received popups for its lifetime. Receiving the same popup twice
// is an error.
class PopupAPI : public Owned, public IPopupAPI {
public:
	explicit PopupAPI(ServiceEndpoint endpoint) : endpoint(std::move(endpoint)) {}

	void GetPopupsById(const std::vector<std::string>& popupIds, const std::string& targetLanguage,
		Callback<OnGetPopupsSuccessData> onSuccess, Callback<ApiError> onError) override;
	void GetPopupIdsWithTags(const std::string& targetLanguage, Callback<OnGetPopupsIdsWithTagsSuccessData> onSuccess,
		Callback<ApiError> onError) override;
	std::vector<Popup> GetCachedPopups() const override { return cache; }
	void Resume() override { isPaused = false; }
	void Pause() override { isPaused = true; }

private:
	template<class T>
	void Get(std::string_view resource, HttpFields query, Callback<T> onData, Callback<ApiError> onError);
	void AddPopups(const std::vector<Popup>& popups);

	const ServiceEndpoint endpoint;
	std::vector<Popup> cache;
	bool isPaused = false;
};

} // namespace velmora::Popups
