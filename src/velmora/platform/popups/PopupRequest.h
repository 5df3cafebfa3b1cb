#pragma once

#include "velmora/base/ScopeExit.h"
#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popups/IPopups.h"

namespace velmora::Popups {

// What other services do to show a popup: wait until it is downloaded, since they often hear of it before, then request
// it and wait for the request's end. Both are cancelled by the token. Inline, since promotions are also linked without
// the popup engine.

inline Task<> WaitForDownload(std::shared_ptr<IPopupsInternal> popups, std::string popupId,
	std::shared_ptr<IPlatformLogger> logger, CancellationToken token) {
	if (popups->IsPopupDownloaded(popupId)) co_return;

	logger->LogWarning("Popup id: " + popupId +
		" is not shown until it is downloaded. Only popups that a rule of the remote actions names are.");
	const Completion<> downloaded;
	const Token subscription = popups->onPopupDownloaded().Bind([popups, downloaded, popupId] {
		if (popups->IsPopupDownloaded(popupId)) downloaded.TrySet();
	});
	const ScopeExit unsubscribe([&] { subscription->Dispose(); });
	co_await downloaded.Wait(token);
}

inline Task<PopupEnd> RequestPopup(
	std::shared_ptr<IPopupsInternal> popups, std::string popupId, CancellationToken token) {
	const Completion<PopupEnd> ended;
	const Token subscription = popups->onPopupEnded().Bind([ended, popupId](const PopupEnd& end) {
		if (end.popupId == popupId) ended.TrySet(end);
	});
	const ScopeExit unsubscribe([&] { subscription->Dispose(); });
	popups->TryShowingPopupById(popupId, [ended, popupId](const std::optional<PlatformError>& error) {
		if (error) ended.TrySet({popupId, error->errorMessage, false});
	});
	co_return co_await ended.Wait(token);
}

} // namespace velmora::Popups
