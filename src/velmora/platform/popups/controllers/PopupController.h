#pragma once

#include "velmora/platform/popups/controllers/PageController.h"

namespace velmora::Popups {

// Shows announcements. If loading fails, it is retried twice with exponential backoff.
class PopupController : public PageController {
public:
	PopupController(const std::shared_ptr<IPopupData>& data, const PopupControllerContext& context)
		: PageController(data, context, {.name = "PopupController"}), isLoadEnabled(context.loadEnabled) {}

	void Load() override;
	void SetLoadingEnabled(bool enabled);
	void CancelLoading();

private:
	static constexpr int MinRetryTimeout = 1; // seconds
	static constexpr int MaxRetryTimeout = 60;
	static constexpr int MaxRetry = 2;
	static constexpr int FirstLoadDelayInMilliseconds = 100;

	void LoadAfter(std::int32_t milliseconds);
	void LoadIfNeeded();
	void OnPageLoaded() override;
	void OnPageFailedToLoad(const std::string& error) override;
	void ReportMissingResources() override;

	bool isLoadEnabled;
	bool alreadyLoaded = false; // onLoad was raised for this attempt
	int retryTimeout = MinRetryTimeout;
	int retryCount = 0; // number of attempts
};

} // namespace velmora::Popups
