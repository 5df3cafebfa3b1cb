/*
 * Keeps the dex button in step with the feature unlock and the two kinds of collectable rewards.
 * All three bindings lead to Refresh, which reads the whole state again, so it does not matter
 * which of them fired. A press reads the rewards once more to choose what the popup opens with.
 */
#include "game/campaign/screens/buttons/DexButtonViewController.h"

#include "game/dex/IDexReader.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

DexButtonViewController::DexButtonViewController(ViewControllerContext& context)
	: BaseGameplayButtonViewController(context) {}

void DexButtonViewController::BindState() {
	disposables.Add({featuresUnlockService.onFeatureUnlockedBinder().Bind(this, &DexButtonViewController::Refresh),
		dexCache.hasAnyCritterRewardToCollect().Bind(this, &DexButtonViewController::Refresh),
		dexCache.hasAnyBadgeRewardToCollect().Bind(this, &DexButtonViewController::Refresh)});
	// Bind only reports later changes, so the initial state is set here.
	Refresh();
}

bool DexButtonViewController::hasCrittersToCollect() const { return dexCache.hasAnyCritterRewardToCollect().value(); }

bool DexButtonViewController::hasAchievementsToCollect() const { return dexCache.hasAnyBadgeRewardToCollect().value(); }

void DexButtonViewController::Refresh() {
	view->SetVisible(featuresUnlockService.IsFeatureUnlocked(FeatureType::CritterDex));
	view->SwitchNotifyState(hasCrittersToCollect() || hasAchievementsToCollect());
}

void DexButtonViewController::OnButtonPressed() {
	// Critter rewards take precedence: with both kinds waiting, this is false.
	const bool openAchievementsTab = !hasCrittersToCollect() && hasAchievementsToCollect();
	popupFactory.CreateDexPopup(openAchievementsTab, hasCrittersToCollect(), "", false, false, false);
}

} // namespace critters
