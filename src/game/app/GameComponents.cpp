#include "game/app/GameComponents.h"

#include "game/app/AppDelegate.h"
#include "game/app/AppScope.h"
#include "game/app/Bootstrapper.h"
#include "game/app/GameScope.h"
#include "game/app/ProdPlatInitializer.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/platform/localization/LocalizedText.h"

namespace critters {

// Each feature registers its components for templates in one function. It is in <Feature>Components.cpp, or in
// <Feature>Screens.cpp together with the factory functions of the feature's screens.
void RegisterBattleComponents();
void RegisterBattleScreens();
void RegisterBreedingScreens();
void RegisterCampaignScreens();
void RegisterNewGameScreens();
void RegisterPartyScreens();
void RegisterCellComponents();
void RegisterCritterScreens();
void RegisterDebugComponents();
void RegisterAfkScreens();
void RegisterSettingsScreens();
void RegisterQuestScreens();
void RegisterProfileEditorScreens();
void RegisterLeaderboardScreens();
void RegisterFeatureScreens();
void RegisterDexScreens();
void RegisterDialogueScreens();
void RegisterEquipmentScreens();
void RegisterRosterScreens();
void RegisterDefeatScreens();
void RegisterDungeonScreens();
void RegisterMapScreens();
void RegisterPromptScreens();
void RegisterShellScreens();
void RegisterListComponents();
void RegisterSkillScreens();
void RegisterStatComponents();
void RegisterStoreScreens();
void RegisterTrainingScreens();
void RegisterUiComponents();

namespace {

void RegisterAppComponents() {
	ComponentTypes::Add<Bootstrapper>("Bootstrapper");
	ComponentTypes::Add<AppDelegate>("AppDelegate");
	ComponentTypes::Add<AppScope>("AppScope");
	ComponentTypes::Add<GameScope>("GameScope");
	ComponentTypes::Add<ProdPlatInitializer>("ProdPlatInitializer");
}

} // namespace

void RegisterGameComponents() {
	RegisterAppComponents();
	RegisterBattleComponents();
	RegisterBattleScreens();
	RegisterBreedingScreens();
	RegisterCampaignScreens();
	RegisterNewGameScreens();
	RegisterPartyScreens();
	RegisterCellComponents();
	RegisterCritterScreens();
	RegisterDebugComponents();
	RegisterAfkScreens();
	RegisterSettingsScreens();
	RegisterQuestScreens();
	RegisterProfileEditorScreens();
	RegisterLeaderboardScreens();
	RegisterFeatureScreens();
	RegisterDexScreens();
	RegisterDialogueScreens();
	RegisterEquipmentScreens();
	RegisterRosterScreens();
	RegisterDefeatScreens();
	RegisterDungeonScreens();
	RegisterMapScreens();
	RegisterPromptScreens();
	RegisterShellScreens();
	RegisterListComponents();
	RegisterSkillScreens();
	RegisterStatComponents();
	RegisterStoreScreens();
	RegisterTrainingScreens();
	RegisterUiComponents();
	LocalizedText::Register();
}

} // namespace critters
