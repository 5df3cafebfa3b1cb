// Registers the views of the campaign screen, and defines the factory functions for their controllers.

#include "game/battle/scene/GameStateController.h"
#include "game/campaign/screens/CampaignGameplayView.h"
#include "game/campaign/screens/CampaignGameplayViewController.h"
#include "game/campaign/screens/CampaignModeView.h"
#include "game/campaign/screens/CampaignModeViewController.h"
#include "game/campaign/screens/boss/BossButtonView.h"
#include "game/campaign/screens/boss/BossButtonViewController.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/campaign/screens/buttons/BaseGameplayButtonView.h"
#include "game/campaign/screens/buttons/DexButtonViewController.h"
#include "game/campaign/screens/buttons/FeaturesUnlockButtonViewController.h"
#include "game/campaign/screens/buttons/HomeOfferButtonViewController.h"
#include "game/campaign/screens/buttons/QuestsButtonViewController.h"
#include "game/campaign/screens/buttons/ResumeAdventureButtonView.h"
#include "game/campaign/screens/buttons/ResumeAdventureButtonViewController.h"
#include "game/campaign/screens/buttons/StageLeaderboardButtonViewController.h"
#include "game/campaign/screens/capture/AutoCaptureButtonView.h"
#include "game/campaign/screens/capture/AutoCaptureButtonViewController.h"
#include "game/campaign/screens/capture/CaptureModeView.h"
#include "game/campaign/screens/capture/CaptureModeViewController.h"
#include "game/campaign/screens/profile/PlayerProfileView.h"
#include "game/campaign/screens/profile/PlayerProfileViewController.h"
#include "game/campaign/screens/progress/AreaInformationView.h"
#include "game/campaign/screens/progress/AreaInformationViewController.h"
#include "game/campaign/screens/progress/AreaProgressView.h"
#include "game/campaign/screens/progress/AreaProgressViewController.h"
#include "game/campaign/screens/progress/FarmPip.h"
#include "game/campaign/screens/progress/FarmProgressView.h"
#include "game/campaign/screens/progress/FarmProgressViewController.h"
#include "game/party/screens/slots/PartySlotsView.h"
#include "game/party/screens/slots/PartySlotsViewController.h"
#include "game/party/screens/slots/SimplePartySlotsViewController.h"
#include "game/rules/MenuTabType.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterCampaignScreens() {
	ComponentTypes::Add<AreaInformationView>("AreaInformationView");
	ComponentTypes::Add<AreaProgressView>("AreaProgressView");
	ComponentTypes::Add<AutoBossAreaProgressView>("AutoBossAreaProgressView");
	ComponentTypes::Add<AutoCaptureButtonView>("AutoCaptureButtonView");
	ComponentTypes::Add<BossButtonView>("BossButtonView");
	ComponentTypes::Add<CampaignGameplayView>("CampaignGameplayView");
	ComponentTypes::Add<CampaignModeView>("CampaignModeView");
	ComponentTypes::Add<CaptureModeView>("CaptureModeView");
	ComponentTypes::Add<DexButtonView>("DexButtonView");
	ComponentTypes::Add<FarmPip>("FarmPip");
	ComponentTypes::Add<FarmProgressView>("FarmProgressView");
	ComponentTypes::Add<FeaturesUnlockButtonView>("FeaturesUnlockButtonView");
	ComponentTypes::Add<HomeOfferButtonView>("HomeOfferButtonView");
	ComponentTypes::Add<PartySlotsView>("PartySlotsView");
	ComponentTypes::Add<PlayerProfileView>("PlayerProfileView");
	ComponentTypes::Add<QuestsButtonView>("QuestsButtonView");
	ComponentTypes::Add<ResumeAdventureButtonView>("ResumeAdventureButtonView");
	ComponentTypes::Add<StageLeaderboardButtonView>("StageLeaderboardButtonView");
}

auto ViewControllerFactory::CreateCampaignMode(Wallet wallet, PopupStack popupStack, MenuTabType initialMenuTab)
	-> Controller {
	return Create<CampaignModeViewController>(std::move(wallet), std::move(popupStack), initialMenuTab);
}

std::shared_ptr<CampaignGameplayViewController> ViewControllerFactory::CreateCampaignGameplay() {
	CampaignGameplayViewController::GameStateFactory createGameState = [this]() -> GameStateController& {
		return *InstantiateGameState().Find<GameStateController>();
	};
	return Create<CampaignGameplayViewController>(gameplayRewarder(), std::move(createGameState));
}

std::shared_ptr<PartySlotsViewController> ViewControllerFactory::CreatePartySlots(Party party) {
	return Create<PartySlotsViewController>(std::move(party));
}

std::shared_ptr<SimplePartySlotsViewController> ViewControllerFactory::CreateSimplePartySlots(Party party) {
	return Create<SimplePartySlotsViewController>(std::move(party));
}

auto ViewControllerFactory::CreatePlayerProfileView() -> Controller { return Create<PlayerProfileViewController>(); }

std::shared_ptr<CaptureModeViewController> ViewControllerFactory::CreateCaptureMode(Flow flow) {
	return Create<CaptureModeViewController>(std::move(flow));
}

std::shared_ptr<AutoCaptureButtonViewController> ViewControllerFactory::CreateAutoCaptureButton() {
	return Create<AutoCaptureButtonViewController>();
}

std::shared_ptr<IBossButtonViewController> ViewControllerFactory::CreateBossButton(Flow flow) {
	return Create<BossButtonViewController>(std::move(flow));
}

auto ViewControllerFactory::CreateAreaProgress() -> Controller { return Create<AreaProgressViewController>(); }

auto ViewControllerFactory::CreateAreaInformation() -> Controller { return Create<AreaInformationViewController>(); }

auto ViewControllerFactory::CreateFarmProgress(Ref<GameStateController> gameState) -> Controller {
	return Create<FarmProgressViewController>(gameState);
}

std::shared_ptr<QuestsButtonViewController> ViewControllerFactory::CreateQuestsButton() {
	return Create<QuestsButtonViewController>();
}

std::shared_ptr<DexButtonViewController> ViewControllerFactory::CreateDexButton() {
	return Create<DexButtonViewController>();
}

auto ViewControllerFactory::CreateHomeOfferButton() -> Controller { return Create<HomeOfferButtonViewController>(); }

auto ViewControllerFactory::CreateStageLeaderboardButton() -> Controller {
	return Create<StageLeaderboardButtonViewController>();
}

auto ViewControllerFactory::CreateFeaturesUnlockButton() -> Controller {
	return Create<FeaturesUnlockButtonViewController>();
}

auto ViewControllerFactory::CreateResumeAdventureButton() -> Controller {
	return Create<ResumeAdventureButtonViewController>();
}

} // namespace critters
