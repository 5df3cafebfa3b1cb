#pragma once

// Analytics events about player journeys themselves. Like any other event, they can be triggers of a journey.
namespace velmora::PlayerJourney::AnalyticsEvents {

inline constexpr char SdkInitialized[] = "player-journey:sdk-initialized";
inline constexpr char SdkInitializationError[] = "player-journey:sdk-initialization-error";
inline constexpr char SyncStateSuccess[] = "player-journey:sync-state-success";
inline constexpr char SyncStateFailed[] = "player-journey:sync-state-failed";
inline constexpr char JourneyConfigsFailed[] = "player-journey:journey-configs-failed";
inline constexpr char ActionExecuted[] = "player-journey:action-executed";
inline constexpr char ActionExecutionFailed[] = "player-journey:action-execution-failed";
inline constexpr char SendEvaluateRequest[] = "player-journey:send-evaluate-request";
inline constexpr char EvaluateRequestSuccess[] = "player-journey:evaluate-request-success";
inline constexpr char EvaluateRequestFailed[] = "player-journey:evaluate-request-failed";
inline constexpr char SendActionConfirmedRequest[] = "player-journey:send-action-confirmed-request";
inline constexpr char ActionConfirmedRequestFailed[] = "player-journey:action-confirmed-request-failed";
inline constexpr char ActionConfirmedRequestSuccess[] = "player-journey:action-confirmed-request-success";
inline constexpr char ActionConversionError[] = "player-journey:action-conversion-error";
inline constexpr char DisposeSdk[] = "player-journey:dispose-sdk";
inline constexpr char RegisteringRoutes[] = "player-journey:registering-routes";
inline constexpr char UnregisteringRoutes[] = "player-journey:unregistering-routes";
inline constexpr char PopupIdNullOrEmpty[] = "player-journey:popup-id-null-or-empty";
inline constexpr char PopupActionAlreadyExecuted[] = "player-journey:popup-action-already-executed";
inline constexpr char PopupActionsExecutedListLoaded[] = "player-journey:popup-actions-executed-list-loaded";
inline constexpr char PopupOnConfirmQueue[] = "player-journey:popup-on-confirm-queue";
inline constexpr char PopupNotInExecuteState[] = "player-journey:popup-not-in-execute-state";
inline constexpr char PopupCantRetry[] = "player-journey:popup-cant-retry";
inline constexpr char PopupQueueEmpty[] = "player-journey:popup-queue-empty";
inline constexpr char PopupLoadCacheConfirm[] = "player-journey:popup-load-cache-confirm";
inline constexpr char PopupConvertActionSuccess[] = "player-journey:popup-convert-action-success";
inline constexpr char PopupConfirmActionAlreadyQueued[] = "player-journey:popup-confirm-action-already-queued";
inline constexpr char PopupEnqueueActionToConfirm[] = "player-journey:popup-enqueue-action-to-confirm";
inline constexpr char PopupEnqueueActionToShow[] = "player-journey:popup-enqueue-action-to-show";
inline constexpr char PopupIdSendToPopupTool[] = "player-journey:popup-id-send-to-popup-tool";
inline constexpr char ActionExecutorNull[] = "player-journey:action-executor-null";
inline constexpr char ActionPayloadNull[] = "player-journey:action-payload-null";
inline constexpr char ActionTypeNull[] = "player-journey:action-type-null";
inline constexpr char ActionTypeNotAvailable[] = "player-journey:action-type-not-available";
// Reserved names that are never sent: here, actions are passed by reference and cannot be null.
inline constexpr char ActionNull[] = "player-journey:action-null";
inline constexpr char ExecuteNullPopup[] = "player-journey:execute-null-popup";

} // namespace velmora::PlayerJourney::AnalyticsEvents
