#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/progress/AreaProgressView.h"
#include "game/ui/controllers/ViewController.h"

class IPlayerCacheReader;
class IRosterReader;

// Shows how far the player has come in the highest stage. It is seen during ordinary waves there, until the progress is
// full and the boss button takes its place.
class AreaProgressViewController : public ViewController<AreaProgressView> {
public:
	explicit AreaProgressViewController(ViewControllerContext& context);

protected:
	// Called at the highest stage only.
	virtual void OnProgressChange(std::int32_t progress);

	AreaIndex currentStage;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnStageChanged(const AreaIndex& stage);
	void OnBattleStart(BattleType battleType);
	bool isUnderWay() const;

	BattleType lastBattle{};
	IPlayerCacheReader& playerCache = Inject();
	IGameplayReader& gameplayCache = Inject();
	IRosterReader& rosterCache = Inject();
};
