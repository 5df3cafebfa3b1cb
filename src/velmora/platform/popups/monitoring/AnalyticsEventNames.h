#pragma once

namespace velmora::Popups::AnalyticsEventNames {

// Analytics events of the remote actions. They are sent directly, without the common parameters.
inline constexpr char RuleExecutedEvent[] = "popupoffers:ra:rule-action-executed";
inline constexpr char GetRulesFailedEvent[] = "popupoffers:ra:get-rules-failed";
inline constexpr char GetRulesSuccessEvent[] = "popupoffers:ra:get-rules-success";
inline constexpr char MissingCriteriaErrorEvent[] = "popupoffers:ra:error-missing-criteria";
inline constexpr char MalformedCriteriaErrorEvent[] = "popupoffers:ra:error-malformed-criteria";
inline constexpr char CounterSaveEvent[] = "popupoffers:ra:counter-save";
inline constexpr char ActionsExecutedEvent[] = "popupoffers:ra:actions-executed";
inline constexpr char EligibleRulesEvent[] = "popupoffers:ra:eligible-rules";
inline constexpr char InitStartEvent[] = "popupoffers:ra:sdk-initialization-start";
inline constexpr char InitErrorEvent[] = "popupoffers:ra:sdk-initialization-error";
inline constexpr char InitFinishEvent[] = "popupoffers:ra:sdk-initialization-finish";
inline constexpr char EnableAPIEvent[] = "popupoffers:ra:enable-api-requests";
inline constexpr char DisposeEvent[] = "popupoffers:ra:dispose-sdk";
inline constexpr char EmptyPopupList[] = "popupoffers:ra:empty-popup-list";
inline constexpr char PopupFailedDeserializationEvent[] = "popupoffers:ra:popup-failed-deserialization";
inline constexpr char ErrorOnShowPopup[] = "popupoffers:ra:show-popup-error";
inline constexpr char PopupActionNotFound[] = "popupoffers:ra:popup-action-not-found";
inline constexpr char PopupActionIsNull[] = "popupoffers:ra:popup-action-null";
inline constexpr char PopupIdIsNullOrEmpty[] = "popupoffers:ra:popup-id-is-null-or-empty";
inline constexpr char OffersPollingFetchFailedEvent[] = "popupoffers:ra:polling-fetch-offers-failure";
inline constexpr char OffersPollingFetchSucceededEvent[] = "popupoffers:ra:polling-fetch-offers-success";

// Reserved names that are never sent.
inline constexpr char InitCancelEvent[] = "popupoffers:ra:sdk-initialization-cancel";
inline constexpr char PopupToolNotInitialized[] = "popupoffers:ra:popup-tool-not-initialized";

} // namespace velmora::Popups::AnalyticsEventNames
