#include "game/battle/screens/hud/BattleTimerViewController.h"

#include "game/campaign/gameplay/IGameplayReader.h"

namespace critters {

BattleTimerViewController::BattleTimerViewController(ViewControllerContext& context) : ViewController(context) {}

Task<> BattleTimerViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(gameplayCache.battleTimerBinder().Bind(view.get(), &BattleTimerView::SetTime));
	view->SetTime({});
	co_return;
}

} // namespace critters
