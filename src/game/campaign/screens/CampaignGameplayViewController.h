#pragma once

#include "game/campaign/screens/CampaignGameplayView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class CaptureModeViewController;
class GameStateController;
class IBossButtonViewController;
class IDexReader;
class IGameFlowController;
class IGameplayReader;
class IResumeAdventureButtonProvider;
class IRewarder;
class IRosterReader;
class IViewController;
class QuestsButtonViewController;
class UIPointsOfInterest;

// Hosts the campaign's battle. It creates the battle scene, the game flow and the HUD, and then starts the flow; all of
// them end with this controller. It also opens the dex when a new species joins the roster, unless the game
// captures by itself.
class CampaignGameplayViewController final : public ViewController<CampaignGameplayView> {
public:
	using GameStateFactory = std::function<GameStateController&()>;
	static constexpr const char* SpeedBoostPreference = "campaign_speed_boost_enabled";

	CampaignGameplayViewController(
		std::shared_ptr<IRewarder> rewarder, GameStateFactory createGameState, ViewControllerContext& context);

	// Call once, after the view is loaded.
	Task<> CreateGameController(CancellationToken cancellation);
	void Dispose() override;

	// For tutorials, which point at these elements. Null until the HUD is created.
	const std::shared_ptr<IBossButtonViewController>& bossButtonViewController() const { return bossButton; }
	const std::shared_ptr<CaptureModeViewController>& captureModeViewController() const { return captureMode; }
	const std::shared_ptr<QuestsButtonViewController>& questsButtonViewController() const { return questsButton; }
	const std::shared_ptr<IResumeAdventureButtonProvider>& resumeAdventureButtonProvider() const {
		return resumeAdventure;
	}

private:
	using Child = std::shared_ptr<IViewController>;

	Task<> LoadBattleHud(Child elements, CancellationToken cancellation);
	Task<> LoadSideButtons(CancellationToken cancellation);
	void OnCharacterAdded(const std::string& uniqueId);

	IRosterReader& rosterCache = Inject();
	UIPointsOfInterest& uiPointsOfInterest = Inject();
	IDexReader& dexCache = Inject();
	IGameplayReader& gameplayCache = Inject();
	const std::shared_ptr<IRewarder> rewarder;
	const GameStateFactory createGameState;
	Ref<GameStateController> gameStateController;
	std::shared_ptr<IGameFlowController> gameFlowController;
	std::shared_ptr<IBossButtonViewController> bossButton;
	std::shared_ptr<CaptureModeViewController> captureMode;
	std::shared_ptr<QuestsButtonViewController> questsButton;
	std::shared_ptr<IResumeAdventureButtonProvider> resumeAdventure;
	std::set<std::string> knownSpecies;
};

} // namespace critters
