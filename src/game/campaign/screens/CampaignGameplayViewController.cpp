#include "game/campaign/screens/CampaignGameplayViewController.h"

#include "game/battle/flows/DefaultGameFlowController.h"
#include "game/battle/flows/IGameFlowController.h"
#include "game/battle/flows/IGameplayTransitionController.h"
#include "game/battle/scene/GameStateController.h"
#include "game/battle/scene/IGameplayElementsProvider.h"
#include "game/battle/screens/feedback/GameplayElementsViewController.h"
#include "game/battle/screens/hud/BossHpBarViewController.h"
#include "game/battle/screens/hud/SpeedUpButtonViewController.h"
#include "game/battle/screens/transitions/GameplayTransitionsViewController.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/IResumeAdventureButtonProvider.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/campaign/screens/buttons/DexButtonViewController.h"
#include "game/campaign/screens/buttons/QuestsButtonViewController.h"
#include "game/campaign/screens/capture/AutoCaptureButtonViewController.h"
#include "game/campaign/screens/capture/CaptureModeViewController.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/dex/CritterDexEntry.h"
#include "game/dex/IDexReader.h"
#include "game/rewards/IRewarder.h"
#include "game/roster/IRosterReader.h"
#include "game/ui/controllers/IViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/rewards/UIPointsOfInterest.h"
#include "game/ui/rewards/UIPositionProviders.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/TaskGroups.h"

namespace critters {

namespace {

constexpr std::int32_t BoostedSpeed = 2;

} // namespace

CampaignGameplayViewController::CampaignGameplayViewController(
	std::shared_ptr<IRewarder> rewarder, GameStateFactory createGameState, ViewControllerContext& context)
	: ViewController(context), rewarder(std::move(rewarder)), createGameState(std::move(createGameState)) {}

Task<> CampaignGameplayViewController::CreateGameController(CancellationToken cancellation) {
	const auto transitions = viewControllerFactory.CreateGameplayTransitions(resolver.Get<IRosterReader>());
	const auto elements = viewControllerFactory.CreateGameplayElements();
	gameStateController = &createGameState();
	// Owned first, so that the flow is disposed before the views that it uses.
	gameFlowController = Own(
		resolver.Create<DefaultGameFlowController>(rewarder, std::shared_ptr<IGameplayElementsProvider>(elements),
			std::shared_ptr<IGameplayTransitionController>(transitions)));
	Own(elements);
	Own(transitions);
	co_await gameFlowController->Prepare(gameStateController);
	disposeToken().ThrowIfCancelled();

	co_await WhenAll({LoadBattleHud(elements, cancellation), LoadSideButtons(cancellation),
		transitions->Load(viewObject(), cancellation)});
	cancellation.ThrowIfCancelled();
	transitions->viewObject()->SetLast();

	gameFlowController->Start();
	for (const auto& [species, entry] : dexCache.cacheData()) {
		if (entry->babyCaptured || entry->adultCaptured) knownSpecies.insert(species);
	}
	disposables.Add(rosterCache.characterAddedBinder().Bind(this, &CampaignGameplayViewController::OnCharacterAdded));
}

Task<> CampaignGameplayViewController::LoadBattleHud(Child elements, CancellationToken cancellation) {
	ViewControllerFactory& factory = viewControllerFactory;
	bossButton = factory.CreateBossButton(gameFlowController);
	captureMode = factory.CreateCaptureMode(gameFlowController);
	const auto miniMap = factory.CreateMiniMap();
	const auto bossHpBar = factory.CreateBossHpBar(gameFlowController);
	const auto speedUp = factory.CreateSpeedUpButton(BoostedSpeed, SpeedBoostPreference, true);
	const auto autoCapture = factory.CreateAutoCaptureButton();
	resumeAdventure = std::dynamic_pointer_cast<IResumeAdventureButtonProvider>(miniMap);

	const Children backToFront{autoCapture, elements, factory.CreateAreaProgress(),
		factory.CreateFarmProgress(gameStateController), factory.CreateAreaInformation(), miniMap, bossButton,
		captureMode, bossHpBar, factory.CreateSettingsButton(), speedUp};
	co_await LoadChildren(backToFront, viewObject(), cancellation);

	uiPointsOfInterest.AssignButtonUIPositionProvider(GameplayButtonType::AutoCapture, autoCapture);
	uiPointsOfInterest.AssignButtonUIPositionProvider(GameplayButtonType::SpeedUp, speedUp);
	gameStateController->SetBossHealthBar(bossHpBar->healthBarInstance());
}

Task<> CampaignGameplayViewController::LoadSideButtons(CancellationToken cancellation) {
	ViewControllerFactory& factory = viewControllerFactory;
	const auto dexButton = factory.CreateDexButton();
	questsButton = factory.CreateQuestsButton();
	Children left{dexButton, factory.CreateHomeOfferButton()};
	Children right{questsButton};
	if (remoteConfig.featureFlags().leaderboardEnabled) left.push_back(factory.CreateStageLeaderboardButton());
	if (remoteConfig.featureFlags().featureUnlockPreviewPopupEnabled)
		right.push_back(factory.CreateFeaturesUnlockButton());
	co_await WhenAll({LoadChildren(left, view->leftSideButtons, cancellation),
		LoadChildren(right, view->rightSideButtons, cancellation)});

	uiPointsOfInterest.AssignButtonUIPositionProvider(GameplayButtonType::Dex, dexButton);
	uiPointsOfInterest.AssignButtonUIPositionProvider(GameplayButtonType::Quests, questsButton);
}

void CampaignGameplayViewController::OnCharacterAdded(const std::string& uniqueId) {
	const std::shared_ptr<NewCharacterHandler> critter = rosterCache.GetCharacterHandler(uniqueId);
	if (!critter || !knownSpecies.insert(critter->id()).second) return;
	// Nobody may be looking. The dex button tells of the reward.
	if (gameplayCache.autoCaptureEnabled().value() || !remoteConfig.featureFlags().openDexOnNewCritters) return;
	popupFactory.CreateDexPopup(/*openAchievementsTab=*/false, /*hasCrittersToCollect=*/false, critter->id(),
		/*presentBaby=*/true, /*presentAdult=*/false, /*enqueue=*/true);
}

void CampaignGameplayViewController::Dispose() {
	ViewController::Dispose();
	if (gameStateController) gameStateController->object().Destroy();
}

} // namespace critters
