#include "velmora/platform/popups/api/PopupAPI.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/core/Failures.h"

namespace velmora::Popups {

template<class T>
void PopupAPI::Get(std::string_view resource, HttpFields query, Callback<T> onData, Callback<ApiError> onError) {
	if (isPaused) return Answer(onError, {403, "Popup API calls are paused"});
	const std::string path = endpoint.PathOf(resource);
	endpoint.logger->LogDebug("Request Get Popups by Ids > path:" + path + " platform: PLATFORM_ANDROID");
	const auto onResponse = [this, onData, onError](const PlatformNetworkResponse<T>& response) {
		if (!IsSuccess(response)) {
			const std::string message = Format("response status code: {0}. Should retry", response.statusCode);
			endpoint.logger->LogWarning(message);
			return Answer(onError, {response.statusCode, message});
		}
		try {
			onData(DataOf(response));
		} catch (const std::exception& failure) {
			const std::string message = failure.what();
			endpoint.logger->LogError(
				"Request Get Popups by Ids failed to deserialize response payload data: " + message);
			Answer(onError, ApiError::OfUnusableResponse(failure, DataTextOf(response)));
		}
	};
	endpoint.networking->SendRequest<T>(
		HTTPMethod::Get, endpoint.baseUrl + path, {}, {}, std::move(query), {}, WhileAlive(this, onResponse));
}

void PopupAPI::GetPopupsById(const std::vector<std::string>& popupIds, const std::string& targetLanguage,
	Callback<OnGetPopupsSuccessData> onSuccess, Callback<ApiError> onError) {
	HttpFields query = endpoint.QueryFor(targetLanguage);
	for (const std::string& id : popupIds) query.Add("ids", PercentEncoded(id));
	const auto onData = [this, onSuccess](const OnGetPopupsSuccessData& data) {
		endpoint.logger->LogInfo("Request to Get Popups:{0}", {}, {data.ToText()});
		AddPopups(data.popups);
		Answer(onSuccess, data);
	};
	Get<OnGetPopupsSuccessData>("popups", std::move(query), onData, std::move(onError));
}

void PopupAPI::GetPopupIdsWithTags(const std::string& targetLanguage,
	Callback<OnGetPopupsIdsWithTagsSuccessData> onSuccess, Callback<ApiError> onError) {
	const auto onData = [this, onSuccess](const OnGetPopupsIdsWithTagsSuccessData& data) {
		endpoint.logger->LogInfo("Request to Get Popup Ids with tags:{0}", {}, {data.ToText()});
		Answer(onSuccess, data);
	};
	Get<OnGetPopupsIdsWithTagsSuccessData>(
		"popups_tags", endpoint.QueryFor(targetLanguage), onData, std::move(onError));
}

void PopupAPI::AddPopups(const std::vector<Popup>& popups) {
	for (const Popup& popup : popups) {
		if (popup.identifier.empty()) throw ArgumentException("A popup has no id.");
		if (std::ranges::count(cache, popup) > 0)
			throw ArgumentException("The popup " + popup.identifier + " is cached already.");
		cache.push_back(popup);
	}
}

} // namespace velmora::Popups
