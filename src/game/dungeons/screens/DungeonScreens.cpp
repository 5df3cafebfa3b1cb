#include "game/dungeons/screens/end/CharacterProgressionCard.h"
#include "game/dungeons/screens/end/DungeonDefeatPopupViewController.h"
#include "game/dungeons/screens/end/DungeonVictoryPopupView.h"
#include "game/dungeons/screens/end/DungeonVictoryPopupViewController.h"
#include "game/dungeons/screens/list/DungeonLevelCellView.h"
#include "game/dungeons/screens/list/DungeonListView.h"
#include "game/dungeons/screens/list/DungeonListViewController.h"
#include "game/dungeons/screens/run/DungeonAreaInformationView.h"
#include "game/dungeons/screens/run/DungeonAreaInformationViewController.h"
#include "game/dungeons/screens/run/DungeonGameplayLootView.h"
#include "game/dungeons/screens/run/DungeonGameplayLootViewController.h"
#include "game/dungeons/screens/run/DungeonGameplayViewController.h"
#include "game/dungeons/screens/run/DungeonModeView.h"
#include "game/dungeons/screens/run/DungeonModeViewController.h"
#include "game/rewards/Reward.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterDungeonScreens() {
	ComponentTypes::Add<CharacterProgressionCard>("CharacterProgressionCard");
	ComponentTypes::Add<ComingSoonCellView>("ComingSoonCellView");
	ComponentTypes::Add<DungeonAreaInformationView>("DungeonAreaInformationView");
	ComponentTypes::Add<DungeonDefeatPopupView>("DungeonDefeatPopupView");
	ComponentTypes::Add<DungeonGameplayLootView>("DungeonGameplayLootView");
	ComponentTypes::Add<DungeonLevelCellView>("DungeonLevelCellView");
	ComponentTypes::Add<DungeonListView>("DungeonListView");
	ComponentTypes::Add<DungeonModeView>("DungeonModeView");
	ComponentTypes::Add<DungeonVictoryPopupView>("DungeonVictoryPopupView");
	ComponentTypes::Add<MixedCell>("MixedCell");
}

ViewControllerFactory::Controller ViewControllerFactory::CreateDungeonMode(Wallet wallet, PopupStack) {
	return Create<DungeonModeViewController>(std::move(wallet));
}

std::shared_ptr<DungeonGameplayViewController> ViewControllerFactory::CreateDungeonGameplay() {
	return Create<DungeonGameplayViewController>();
}

ViewControllerFactory::Controller ViewControllerFactory::CreateDungeonAreaInfo() {
	return Create<DungeonAreaInformationViewController>();
}

std::shared_ptr<DungeonGameplayLootViewController> ViewControllerFactory::CreateDungeonGameplayLoot() {
	return Create<DungeonGameplayLootViewController>();
}

PopupFactory::Popup PopupFactory::CreateDungeonList() { return Push<DungeonListViewController>(MenuPresentation); }

PopupFactory::Popup PopupFactory::CreateDungeonVictory(std::vector<std::shared_ptr<Reward>> rewards) {
	return Push<DungeonVictoryPopupViewController>(DetailPresentation, std::move(rewards));
}

PopupFactory::Popup PopupFactory::CreateDungeonDefeat() {
	return Push<DungeonDefeatPopupViewController>(DetailPresentation);
}

} // namespace critters
