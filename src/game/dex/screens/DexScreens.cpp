/*
 * Registers the components of the dex screens under string names and implements the popup
 * factory's methods that open the dex and its score table. Each of these methods chooses a
 * presentation and names the controller as a template argument. The two that open the dex also
 * pass a DexOpening, which carries the caller's wishes to the controller.
 */
#include "game/dex/screens/DexPopupViewController.h"
#include "game/dex/screens/DexScoreSystemPopupViewController.h"
#include "game/dex/screens/badges/DexAchievementView.h"
#include "game/dex/screens/badges/DexBadgeCardView.h"
#include "game/dex/screens/critters/DexCellView.h"
#include "game/dex/screens/critters/DexSquareView.h"
#include "game/dex/screens/page/DexCritterPageView.h"
#include "game/dex/screens/page/DexRelativesView.h"
#include "game/dex/screens/page/DexSkillListView.h"
#include "game/dex/screens/page/DexTraitTableView.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterDexScreens() {
	ComponentTypes::Add<DexAchievementView>("DexAchievementView");
	ComponentTypes::Add<DexBadgeCardView>("DexBadgeCardView");
	ComponentTypes::Add<DexCellView>("DexCellView");
	ComponentTypes::Add<DexCritterPageView>("DexCritterPageView");
	// The row is registered next to the popup that holds it, because it is a component type of its
	// own.
	ComponentTypes::Add<DexLeaderboardInfoRow>("DexLeaderboardInfoRow");
	ComponentTypes::Add<DexPopupView>("DexPopupView");
	ComponentTypes::Add<DexRelativesView>("DexRelativesView");
	ComponentTypes::Add<DexScoreSystemPopupView>("DexScoreSystemPopupView");
	ComponentTypes::Add<DexSkillListView>("DexSkillListView");
	ComponentTypes::Add<DexSquareView>("DexSquareView");
	ComponentTypes::Add<DexTraitTableView>("DexTraitTableView");
}

PopupFactory::Popup PopupFactory::CreateDexMenuPopup() {
	// Works on a copy, so the menu bar is switched on for this popup and the shared defaults stay
	// as they are.
	PopupPresentationArgs presentation = DefaultPresentationArgs;
	presentation.showMenuBar = true;
	return Push<DexPopupViewController>(presentation, DexOpening());
}

// Only a baby has an entrance animation; for an adult, the page just opens.
PopupFactory::Popup PopupFactory::CreateDexPopup(bool openAchievementsTab, bool hasCrittersToCollect,
	const std::string& targetCritterId, bool presentBaby, bool /*presentAdult*/, bool enqueue) {
	// The values of DexOpening are given by position. The two flags at its start are both bools,
	// so swapping them would still compile.
	return PushOrEnqueue<DexPopupViewController>(enqueue, DefaultPresentationArgs.With(PopupShowBehavior::CloseAll),
		DexOpening{openAchievementsTab, hasCrittersToCollect, targetCritterId, presentBaby});
}

PopupFactory::Popup PopupFactory::CreateDexScoreSystem() {
	return Push<DexScoreSystemPopupViewController>(DetailPresentation);
}

} // namespace critters
