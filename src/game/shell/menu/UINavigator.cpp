/*
 * Maps three quest types to menu tabs and opens them through the menu bar. Navigate() picks the
 * tab, and OpenOrExplain() either selects it or names the stage to beat in a toast. Other quest
 * types do nothing.
 */
#include "game/shell/menu/UINavigator.h"

#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/features/IUIStateReader.h"
#include "game/quests/QuestData.h"
#include "game/rules/IToastFactory.h"
#include "game/shell/menu/MenuPopups.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/shell/menu/StageName.h"

namespace critters {

namespace {

// The stages that the toasts name: the second and the fifth level of the second area.
constexpr AreaIndex StageForDungeons{0, 1, 1};
constexpr AreaIndex StageForEquipment{0, 1, 4};

} // namespace

bool UINavigator::HasNavigation(const QuestData& quest) const {
	// Navigate() does not look at this flag itself.
	if (quest.type == QuestType::AcquireEquipments) return remoteConfig.featureFlags().improvedCollectionFtue;
	return quest.type == QuestType::BreedCritters || quest.type == QuestType::UpgradeEquipments;
}

void UINavigator::Navigate(const QuestData& quest) {
	const auto menu = menuBar.lock();
	// The bar is held weakly, so it may be gone, or disposed while something else still holds it.
	if (!menu || menu->disposed()) return;
	if (quest.type == QuestType::BreedCritters) menu->SelectTab(MenuTabType::Breed);
	if (quest.type == QuestType::AcquireEquipments) OpenOrExplain(*menu, MenuTabType::Dungeon, StageForDungeons);
	// The equipment tab is requested only if the roster was available; the cast gives null when no
	// popup is presented.
	if (quest.type == QuestType::UpgradeEquipments && OpenOrExplain(*menu, MenuTabType::Roster, StageForEquipment)) {
		if (auto* roster = dynamic_cast<IRosterPopup*>(menu->presentedPopup().get())) roster->PresentEquipmentOnLoad();
	}
}

bool UINavigator::OpenOrExplain(MenuTabViewController& menu, MenuTabType tab, const AreaIndex& stageToBeat) {
	const bool isAvailable = uiStateCache.GetAvailabilityBinder(tab).value();
	if (isAvailable)
		menu.SelectTab(tab);
	else
		toastFactory.ShowToast("beat_level_toast", ToastLayer::Popup, {StageName(areasManager, stageToBeat)});
	return isAvailable;
}

} // namespace critters
