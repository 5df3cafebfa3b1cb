/*
 * Binds the quests button to the claimable quests and to the unlocking of features, and opens the
 * quests popup on a press.
 */
#include "game/campaign/screens/buttons/QuestsButtonViewController.h"

#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/quests/IQuestsReader.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

QuestsButtonViewController::QuestsButtonViewController(ViewControllerContext& context)
	: BaseGameplayButtonViewController(context) {}

void QuestsButtonViewController::BindState() {
	// The event's value goes straight to the view as the notification state. BindAndInvoke also
	// delivers the present value, so no separate first refresh is needed.
	disposables.Add(
		questsCache.claimableQuestChangedBinder().BindAndInvoke(view.get(), &QuestsButtonView::SwitchNotifyState));
	disposables.Add(featuresUnlockService.onFeatureUnlockedBinder().BindAndInvoke(
		this, [this] { view->SetVisible(featuresUnlockService.IsFeatureUnlocked(FeatureType::DailyQuests)); }));
}

void QuestsButtonViewController::OnButtonPressed() { popupFactory.CreateQuests(); }

} // namespace critters
