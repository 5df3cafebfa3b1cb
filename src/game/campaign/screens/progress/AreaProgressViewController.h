#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/progress/AreaProgressView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class IPlayerCacheReader;
class IRosterReader;

// Shows the progress in the highest stage. Visible during normal waves until the progress is complete; then the boss
// button replaces it.
class AreaProgressViewController : public ViewController<AreaProgressView> {
public:
	explicit AreaProgressViewController(ViewControllerContext& context);

protected:
	// Called only while the player is in the highest stage.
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

} // namespace critters
