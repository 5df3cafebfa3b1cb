#pragma once

#include "velmora/platform/analytics/IAnalytics.h"

namespace velmora {
class IPlatformThreading;
namespace Popups {
class PopupOffersAnalyticsHandler;
}
} // namespace velmora

namespace velmora::Popups::AnalyticsEvents {

// Sends an analytics event about popups on the main thread. Adds language, SDK version and renderer, and replaces empty
// values by "null-<key>". Without a handler, events are dropped.
void SendEvent(const std::string& eventName, IPlatformThreading& threading, AnalyticsParameters parameters = {});

// Process-wide values that PopupTool sets, and resets when it is disposed.
void SetHandler(std::weak_ptr<PopupOffersAnalyticsHandler> handler);
void SetCurrentLanguage(std::string language);
void SetCurrentChosenRenderer(std::string renderer);
void Reset();

inline constexpr char SDKVersion[] = "2.1.4";

inline constexpr char NotSupported[] = "popupoffers:popups:not-supported";
inline constexpr char SDKInitialized[] = "popupoffers:popups:sdk-initialized";
inline constexpr char DownloadFailed[] = "popupoffers:popups:download-requested-failed";
inline constexpr char PopupSuccess[] = "popupoffers:popups:popup-success";
inline constexpr char GetPopupsSuccess[] = "popupoffers:popups:get-popups-success";
inline constexpr char CreateRootDirectoryFailed[] = "popupoffers:popups:create-root-directory-failed";
inline constexpr char SavePopupHTMLFailed[] = "popupoffers:popups:html-save-failed";
inline constexpr char LoadPopupDisabledByGame[] = "popupoffers:popups:load-popup-disabled-by-game";
inline constexpr char LoadPopupFailed[] = "popupoffers:popups:load-popup-failed";
inline constexpr char LoadPopupSuccess[] = "popupoffers:popups:load-popup-success";
inline constexpr char ShowPopupsSuccess[] = "popupoffers:popups:show-popups-success";
inline constexpr char ShowPopupsFailed[] = "popupoffers:popups:show-popups-failed";
inline constexpr char ShowPopupsDisabled[] = "popupoffers:popups:show-popups-disabled";
inline constexpr char ShowPopupsEnqueued[] = "popupoffers:popups:show-popups-enqueued";
inline constexpr char ShowPopupRequestAccepted[] = "popupoffers:popups:show-popup-request-accepted";
inline constexpr char ShowPopupRequestLanguageChanged[] = "popupoffers:popups:show-popup-language-changed";
inline constexpr char ShowPopupsDequeued[] = "popupoffers:popups:show-popups-dequeued";
inline constexpr char ShowPopupsFailedCallbackInvoked[] = "popupoffers:popups:show-popups-failed-callback-invoked";
inline constexpr char CallToActionSuccess[] = "popupoffers:popups:cta-popups-success";
inline constexpr char CallToActionFailed[] = "popupoffers:popups:cta-popups-failed";
inline constexpr char PopupDismissed[] = "popupoffers:popups:popup-dismissed";
inline constexpr char ImageDownloadFailed[] = "popupoffers:popups:image-download-failed";
inline constexpr char LanguageRetrieveFailed[] = "popupoffers:popups:language-retrieve-failed";
inline constexpr char OfferValidationFailed[] = "popupoffers:popups:offer-validation-failed";
inline constexpr char OfferValidationSuccess[] = "popupoffers:popups:offer-validation-success";
inline constexpr char PersonalOfferPriceLocalizationFailed[] =
	"popupoffers:popups:personaloffer-price-localization-failed";
inline constexpr char DecoyOfferPriceLocalizationFailed[] = "popupoffers:popups:decoyoffer-price-localization-failed";
inline constexpr char UnknownPopupTypeFailed[] = "popupoffers:popups:unknown-popup-type-failed";
inline constexpr char PopupImpressionRequested[] = "popupoffers:popups:impression-requested";
inline constexpr char PopupDownloadRequestFailed[] = "popupoffers:popups:popup-download-request-failed";
inline constexpr char PopupDownloadRequest[] = "popupoffers:popups:popup-download-request";
inline constexpr char CallToActionNullMessageReceived[] = "popupoffers:popups:call-to-action-null-message-received";

// Names reserved by the service that this SDK does not send.
inline constexpr char NotInitialized[] = "popupoffers:popups:not-initialized";
inline constexpr char DownloadRequested[] = "popupoffers:popups:download-requested";
inline constexpr char ShowPopupsSuccessCallbackInvoked[] = "popupoffers:popups:show-popups-success-callback-invoked";
inline constexpr char ImageCacheFailed[] = "popupoffers:popups:image-cache-failed";
inline constexpr char WebViewSetupSuccess[] = "popupoffers:popups:webview-setup-success";
inline constexpr char RollingOfferPriceLocalizationFailed[] =
	"popupoffers:popups:rollingoffer-price-localization-failed";
inline constexpr char PopupTagNotReceivedFromApi[] = "popupoffers:popups:popup-tag-not-received-from-api";
inline constexpr char ReceivedInvalidPayload[] = "popupoffers:popups:received-invalid-payload";
inline constexpr char TrackImpressionFailed[] = "popupoffers:popups:track-impression-failed";
inline constexpr char TrackImpressionSuccess[] = "popupoffers:popups:track-impression-success";

} // namespace velmora::Popups::AnalyticsEvents
