#include "velmora/platform/popups/controllers/PopupController.h"

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popups/display/ShowPopupErrors.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"

namespace velmora::Popups {

void PopupController::Load() {
	isAlreadyInitialized_ = true;
	SubscribeToView();
	LoadAfter(FirstLoadDelayInMilliseconds);
}

void PopupController::LoadAfter(std::int32_t milliseconds) {
	// After Dispose, the view belongs to the next popup.
	RunAfter(milliseconds, [this] {
		if (isSubscribed() || !webView) LoadIfNeeded();
	});
}

void PopupController::SetLoadingEnabled(bool enabled) {
	if (std::exchange(isLoadEnabled, enabled) == enabled) return;
	if (!enabled) return CancelLoading();
	retryTimeout = MinRetryTimeout;
	LoadIfNeeded();
}

void PopupController::CancelLoading() {
	if (isLoaded_) return;
	if (webView) webView->Stop();
	isLoading = false;
}

void PopupController::LoadIfNeeded() {
	if (!isLoadEnabled || IsPageOnScreen()) return LogAlreadyLoaded();
	++retryCount;
	isLoading = true;
	alreadyLoaded = false;
	LoadPage();
}

void PopupController::OnPageLoaded() {
	isLoading = false;
	isLoaded_ = true;
	if (std::exchange(alreadyLoaded, true)) return;
	logger->LogDebug("PopupController:OnPageLoaded - " + id);
	loaded.Trigger();
}

void PopupController::OnPageFailedToLoad(const std::string& error) {
	logger->LogWarning("PopupController:OnPageFailedToLoad - " + error);
	isLoading = false;
	if (IsPopupVisible()) return webView->Hide();
	if (retryCount > MaxRetry || error == ShowPopupErrors::MissingViewReference) return Abort(error);
	isLoaded_ = false;
	logger->LogDebug("PopupController: Failed to load. Retry in {0} seconds", {}, {retryTimeout});
	LoadAfter(retryTimeout * 1000);
	retryTimeout = std::min(MaxRetryTimeout, 2 * retryTimeout);
}

void PopupController::ReportMissingResources() {
	SendEvent(AnalyticsEvents::LoadPopupFailed, {{"reason", ShowPopupErrors::ResourceNotAvailable}});
}

} // namespace velmora::Popups
