#include "velmora/platform/popups/controllers/PageController.h"

#include "velmora/platform/core/UrlOpener.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/popups/PTConfig.h"
#include "velmora/platform/popups/controllers/Messaging.h"
#include "velmora/platform/popups/display/ShowPopupErrors.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"
#include "velmora/platform/popups/resources/IResourcesManager.h"

namespace velmora::Popups {

namespace {

// Gives the page time to close before the game acts.
constexpr int ActionDelayInMilliseconds = 100;
constexpr char DismissedByCallToAction[] = "dismissed-by-cta";

} // namespace

PageController::PageController(
	const std::shared_ptr<IPopupData>& data, const PopupControllerContext& context, Reporting reporting)
	: reporting(std::move(reporting)),
	  id(data->id),
	  webView(context.webView),
	  resourcesManager(context.resourcesManager),
	  logger(context.logger),
	  data(data),
	  threading(context.config->threading),
	  closeBlockTimeInSeconds(data->closeBlockTimeInSeconds) {}

void PageController::SubscribeToView() {
	if (!webView || isSubscribed()) return;
	dataInUse = data.lock();
	subscriptions.Add({webView->onMessageReceived().Bind(this, &PageController::OnMessageWasReceived),
		webView->onExternalCloseCalled().Bind(this, &PageController::OnExternalCloseCalled),
		webView->onPageFailedToLoad().Bind(this, &PageController::OnPageFailedToLoad),
		webView->onPageLoaded().Bind(this, &PageController::OnPageLoaded)});
}

void PageController::Dispose() {
	subscriptions.Dispose();
	dataInUse.reset();
}

void PageController::LogAlreadyLoaded() const {
	logger->LogDebug("PopupController:LoadIfNeeded - popup already loaded - " + id);
}

bool PageController::RequireResources() {
	const auto resources = resourcesManager.lock();
	if (resources && !data.expired() && resources->IsResourcesAvailable(id)) return true;
	logger->LogError("error when trying to show popup: resources are not available.");
	ReportMissingResources();
	failed.Set(ShowPopupErrors::ResourceNotAvailable);
	return false;
}

void PageController::LoadPage() {
	if (!RequireResources()) return;
	if (!webView) return OnPageFailedToLoad(ShowPopupErrors::MissingViewReference);
	const std::string path = resourcesManager.lock()->GetPopupHtmlPath(id);
	logger->LogDebug(
		reporting.name + ": Start loading HTML into web rendering engine. HTML file is located at " + path);
	webView->Load(path, data.lock());
}

void PageController::Abort(const std::string& error) {
	logger->LogDebug(reporting.name + ": Failed to load. Abort exhibition of popup " + id);
	failed.Set(error.empty() ? ShowPopupErrors::PageFailedToLoad : error);
}

void PageController::Show() {
	if (!webView || IsPopupVisible() || !webView->IsInitialized()) {
		const char* reason = webView ? ShowPopupErrors::AlreadyVisible : "null-webview-instance";
		return SendEvent(AnalyticsEvents::ShowPopupsFailed, {{"reason", reason}, {"popup_id", id}});
	}
	wasShown_ = true;
	logger->LogDebug(
		reporting.name + ":Show - calling WebViewController" + (reporting.logsIdOnShow ? " - popup id " + id : ""));
	webView->Show();
	popupShownWatcher.emplace();
	shown.Trigger();
}

void PageController::Hide(bool runCallback) {
	logger->LogDebug(Format("{0}:Hide - IsPopupVisible? {1} webView: {2}", reporting.name, IsPopupVisible(),
		webView ? webView->rendererName() : ""));
	if (webView) webView->Hide();
	if (runCallback) RunAfter(delayToClose, [this] { hidden.Trigger(); });
}

void PageController::DisposeWebview() {
	if (webView) webView->Dispose();
	if (delayToCloseAfterCTA <= 0) return hidden.Trigger();
	RunAfter(delayToCloseAfterCTA, [this] { hidden.Trigger(); });
}

bool PageController::CanClosePopup() const {
	return closeBlockTimeInSeconds == 0 ||
		(popupShownWatcher && popupShownWatcher->seconds() >= closeBlockTimeInSeconds);
}

void PageController::OnExternalCloseCalled() {
	if (!CanClosePopup()) return LogBlockedClose("OnExternalCloseCalled");
	logger->LogDebug(reporting.name + ":OnExternalCloseCalled");
	SendEvent(AnalyticsEvents::PopupDismissed, {{"popup_id", id}, {"reason", "dismissed-by-external-close"}});
	Hide(true);
}

void PageController::OnMessageWasReceived(const std::optional<WebViewMessage>& message) {
	if (message || reporting.logsEmptyMessage) logger->LogDebug(reporting.name + ":OnMessageWasReceived");
	if (!message) {
		SendEvent(AnalyticsEvents::CallToActionNullMessageReceived, {{"popup_id", id}});
		return DisposeWebview();
	}
	if (!IsPopupVisible())
		return RefuseMessage(*message, "called-popup-not-visible", reporting.namesPopupWhenNotVisible);

	const std::string duration = ImpressionDuration();
	if (Messaging::IsWebLink(*message)) {
		Hide(true);
		const std::string url = Messaging::ToUrl(*message);
		logger->LogDebug(reporting.name + ":OnMessageWasReceived " + url);
		EngineUrlOpener().OpenUrl(url);
		ExecuteAction(*message, duration);
	} else if (!Messaging::IsValidMessage(*message)) {
		Hide(true);
		RefuseMessage(*message, "invalid scheme", reporting.namesPopupWhenInvalid);
		ReportDismissal(DismissedByCallToAction, duration);
	} else if (Messaging::IsCloseMessage(*message)) {
		CloseByButton(duration);
	} else {
		HandOverAction(*message, duration);
	}
}

void PageController::HandOverAction(const WebViewMessage& message, const std::string& duration) {
	if (reporting.isOffer) {
		webView->Dispose();
		RunAfter(std::max(0, delayToCloseAfterCTA), [this] { hidden.Trigger(); });
	} else {
		DisposeWebview();
	}
	RunAfter(ActionDelayInMilliseconds,
		[this, message, duration] { ExecuteAction(message, reporting.isOffer ? ImpressionDuration() : duration); });
}

void PageController::RefuseMessage(const WebViewMessage& message, const char* reason, bool namesPopup) const {
	AnalyticsParameters parameters{{"reason", reason}, {"scheme", message.scheme}, {"path", message.path}};
	if (namesPopup) parameters["popup_id"] = id;
	SendEvent(AnalyticsEvents::CallToActionFailed, std::move(parameters));
}

void PageController::CloseByButton(const std::string& duration) {
	if (!CanClosePopup()) return LogBlockedClose("OnMessageWasReceived");
	if (reporting.logsCloseMessage) logger->LogDebug(reporting.name + ":OnMessageWasReceived  - close message");
	Hide(true);
	ReportDismissal("dismissed-by-close-button", duration);
}

void PageController::ExecuteAction(const WebViewMessage& message, const std::string& duration) {
	SendEvent(
		AnalyticsEvents::CallToActionSuccess, {{"popup_id", id}, {"scheme", message.scheme}, {"path", message.path}});
	ReportDismissal(DismissedByCallToAction, duration);
	actionRequested.Set({message.path, message.args, message.scheme});
}

void PageController::ReportDismissal(const char* reason, const std::string& duration) const {
	SendEvent(
		AnalyticsEvents::PopupDismissed, {{"popup_id", id}, {"reason", reason}, {"impression_duration", duration}});
}

void PageController::LogBlockedClose(const char* operation) const {
	logger->LogDebug(Format(
		"[PopupOffers] {0}:{1} - Tried hiding webview but closing popup was blocked", reporting.name, operation));
}

std::string PageController::ImpressionDuration() const {
	return popupShownWatcher ? ToText(std::trunc(popupShownWatcher->seconds() * 1000), "0.000", Culture::Player) : "";
}

void PageController::SendEvent(const std::string& eventName, AnalyticsParameters parameters) const {
	AnalyticsEvents::SendEvent(eventName, *threading, std::move(parameters));
}

void PageController::RunAfter(std::int32_t milliseconds, std::function<void()> step) {
	threading->DispatchAfter(milliseconds, [self = SharedFrom(this), step = std::move(step)] { step(); });
}

} // namespace velmora::Popups
