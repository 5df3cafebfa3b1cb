/*
 * Fills the popup once it has loaded, and delays its closing until the icon has flown to the
 * feature's button. CloseAsync starts the flight through HandleClose, waits for the view to report
 * its end, and then lets the base class close.
 */
#include "game/features/screens/FeatureUnlockFtuePopupViewController.h"

#include "game/features/FeatureUnlockInformation.h"
#include "game/logging/AppLogger.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/rewards/UIPointsOfInterest.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

FeatureUnlockFtuePopupViewController::FeatureUnlockFtuePopupViewController(
	std::shared_ptr<FeatureUnlockInformation> featureInfo, ViewControllerContext& context)
	: AnimatedPopupViewController(context), featureInfo(std::move(featureInfo)) {}

Task<> FeatureUnlockFtuePopupViewController::OnLoadComplete(CancellationToken) {
	view->Setup(featureInfo->icon.empty() ? nullptr : iconCacheProvider().GetIcon(featureInfo->icon),
		featureInfo->nameKey, featureInfo->descriptionKey);
	co_return;
}

Task<> FeatureUnlockFtuePopupViewController::CloseAsync(CancellationToken cancellation) {
	// A popup that is closed while it still loads has no icon to animate.
	if (loaded() && !closed()) {
		// The exchange lets only the first call start the flight. A later call skips it but waits
		// for the same end.
		if (!std::exchange(isLeaving, true)) HandleClose();
		// Also ends when the popup is closed by other means or its view is gone, since the flight
		// could then no longer report its end.
		co_await WaitUntil([this] { return closed() || !view || view->iconFlyCompleted(); }, cancellation);
	}
	co_await AnimatedPopupViewController::CloseAsync(cancellation);
}

void FeatureUnlockFtuePopupViewController::HandleClose() {
	const Vector3 target = uiPointsOfInterest.FeatureUnlockButtonPosition(featureInfo->featureType);
	// A zero vector stands for no known button, so there is nothing to fly to.
	if (target == Vector3()) return Dismiss();
	AppLogger::Debug(Format(
		"[FeatureUnlockFtuePopupViewController] Animating icon fly to position: ({0}, {1})", target.x, target.y));
	view->AnimateIconFlyToPosition(target);
}

} // namespace critters
