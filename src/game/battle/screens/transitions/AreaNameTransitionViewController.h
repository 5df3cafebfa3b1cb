/*
 * Declares the controller that drives the stage banner from two sides: direct calls to ShowArea
 * and a binding to the player cache.
 */
#pragma once

#include "game/battle/screens/transitions/AreaNameTransitionView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class AreasManager;
class IPlayerCacheReader;

// Shows the stage's banner on request, and whenever the player's stage changes.
class AreaNameTransitionViewController final : public ViewController<AreaNameTransitionView> {
public:
	explicit AreaNameTransitionViewController(ViewControllerContext& context);

	// Needs a loaded view. A call while a banner is showing restarts the sequence with the new
	// texts.
	void ShowArea(const std::string& areaNameKey, std::int32_t levelIndex, std::int32_t difficulty) {
		view->ShowArea(areaNameKey, levelIndex, difficulty);
	}

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;

	IPlayerCacheReader& playerCache = Inject();
	const AreasManager& areasManager = Inject();
};

} // namespace critters
