#pragma once

namespace velmora::Popups::ShowPopupErrors {

// Reasons why a popup was not shown, as reported to analytics and error handlers.
inline constexpr char OfferError[] = "offer-error";
inline constexpr char NetworkDisabled[] = "network-not-available";
inline constexpr char DisabledByGame[] = "disabled-popup-by-game";
inline constexpr char IdInvalid[] = "invalid-popupid";
inline constexpr char UnknownPopupId[] = "unknown-popup-id";
inline constexpr char IdNull[] = "null-popupid";
inline constexpr char NotInitialized[] = "popup-not-initialized";
inline constexpr char NotDownloaded[] = "popup-not-downloaded";
inline constexpr char AlreadyVisibleAndDuplicatedIdInQueue[] = "popup-already-visible-and-duplicated-id-in-queue";
inline constexpr char AlreadyVisibleAndMaxQueue[] = "popup-already-visible-and-max-queue";
inline constexpr char SamePopupRequested[] = "same-popup-requested";
inline constexpr char FailedToCreatePopupController[] = "failed-to-create-popup-controller";
inline constexpr char ResourceNotAvailable[] = "resources-not-available";
inline constexpr char PageFailedToLoad[] = "page-failed-to-load";
inline constexpr char Hidden[] = "popup-hidden"; // by the host, while it loaded
inline constexpr char AlreadyVisible[] = "popup-already-visible";
inline constexpr char OfferNotAvailable[] = "offer-not-available";
inline constexpr char NullOfferExecutor[] = "null-offer-executor";
inline constexpr char ExceptionThrown[] = "exception-thrown";
inline constexpr char NullPopupGameHandler[] = "null-popup-game-handler";
inline constexpr char OfferPriceNotFoundError[] = "offer-price-not-found";
inline constexpr char MissingFont[] = "missing-font";
// The only load error that is not retried.
inline constexpr char MissingViewReference[] = "missing-view-reference";

} // namespace velmora::Popups::ShowPopupErrors
