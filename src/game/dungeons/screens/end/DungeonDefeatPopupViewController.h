#pragma once

#include "game/dungeons/screens/end/BaseDungeonEndView.h"
#include "game/dungeons/screens/end/BaseDungeonEndViewController.h"

namespace critters {

class DungeonDefeatPopupView final : public BaseDungeonEndView {};

// Tells the player that a run is lost, and resets the stored result.
class DungeonDefeatPopupViewController final : public BaseDungeonEndViewController<DungeonDefeatPopupView> {
public:
	NAMED(DungeonDefeatPopupViewController);
	explicit DungeonDefeatPopupViewController(ViewControllerContext& context) : BaseDungeonEndViewController(context) {}

private:
	Task<> OnLoadComplete(CancellationToken) override {
		dungeonService.OnDungeonDefeat();
		PresentParty(0);
		ReportCompletion();
		co_return;
	}
};

} // namespace critters
