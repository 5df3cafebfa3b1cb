#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/IResumeAdventureButtonProvider.h"
#include "game/campaign/screens/buttons/ResumeAdventureButtonView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class AreasManager;
class GameplayService;
class IPlayerCacheReader;
class UiButton;

// Shows a button that leads back to the highest stage while the player repeats an earlier one. For screens without a
// mini map.
class ResumeAdventureButtonViewController final : public ViewController<ResumeAdventureButtonView>,
												  public IResumeAdventureButtonProvider {
public:
	explicit ResumeAdventureButtonViewController(ViewControllerContext& context);

	Ref<UiButton> resumeButton() const override { return view->button; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnBattleSetup(BattleType battleType);
	void OnButtonPressed();

	IPlayerCacheReader& playerCache = Inject();
	IGameplayReader& gameplayCache = Inject();
	GameplayService& gameplayService = Inject();
	const AreasManager& areasManager = Inject();
	bool pressed = false; // since the last battle setup
};

} // namespace critters
